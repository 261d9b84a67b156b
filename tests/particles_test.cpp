/*
 * Bursts particles into clouds and counts them frame by frame, to pin down lifetime, burst size
 * and drawing order. The clouds belong to one shared system that can outlive the Particles
 * objects, so each test starts by clearing it.
 */
#include <gtest/gtest.h>

#include "runtime/particles.h"

namespace {

class ParticlesTest : public testing::Test {
 protected:
  void SetUp() override { particles::clear_all(); }
};

int frames_until_empty(const ParticleType& type) {
  Particles cloud(0);
  cloud.burst(0, 0, type, 1);
  int frames = 0;
  for (; cloud.count() > 0; ++frames) particles::frame();
  return frames;
}

TEST_F(ParticlesTest, LiveAsLongAsTheirTypeSaid) {
  ParticleType spark;
  EXPECT_EQ(frames_until_empty(spark), 30);
  spark.life = 5;
  EXPECT_EQ(frames_until_empty(spark), 5);

  Particles cloud(0);
  cloud.burst(0, 0, spark, 1);
  spark.life = 100;  // comes too late for the one that flies
  for (int i = 0; i < 5; ++i) particles::frame();
  EXPECT_EQ(cloud.count(), 0);
}

TEST_F(ParticlesTest, CountIsCutAndANegativeOneIsAChance) {
  Particles cloud(0);
  cloud.burst(0, 0, {}, 3.9);
  // 3.9 gives 3 and 0.9 gives none; the fractions are not added up.
  cloud.burst(0, 0, {}, 0.9);
  EXPECT_EQ(cloud.count(), 3);
  cloud.clear();
  // -4 means one particle in a quarter of the calls, so about 1000 of 4000.
  for (int i = 0; i < 4000; ++i) cloud.burst(0, 0, {}, -4);
  EXPECT_NEAR(cloud.count(), 1000, 100);
}

TEST_F(ParticlesTest, OutliveTheirOwnerAndAreDrawnByDepth) {
  {
    Particles near(-700), far(19), empty(0);
    near.burst(0, 0, {}, 1);
    far.burst(0, 0, {}, 1);
  }
  // The cloud that never burst is not listed, and the greater depth comes first.
  ASSERT_EQ(particles::in_drawing_order().size(), 2u);
  EXPECT_EQ(particles::in_drawing_order().front().depth(), 19);
  for (int i = 0; i < 30; ++i) particles::frame();
  EXPECT_TRUE(particles::in_drawing_order().empty());
}

}  // namespace
