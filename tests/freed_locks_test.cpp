/*
 * Destroys a mutex that another thread holds for 50 ms and expects a wait and then 0, where plain
 * glibc would return EBUSY at once; opened proves the wait.
 */
#include <gtest/gtest.h>
#include <pthread.h>

#include <atomic>
#include <chrono>
#include <thread>

namespace {

TEST(FreedLocks, WaitForWhoeverStillHoldsThem) {
  pthread_mutex_t lock = PTHREAD_MUTEX_INITIALIZER;
  std::atomic<bool> held = false, opened = false;
  std::thread holder([&] {
    pthread_mutex_lock(&lock);
    held = true;
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    opened = true;
    pthread_mutex_unlock(&lock);
  });
  while (!held) std::this_thread::yield();
  EXPECT_EQ(pthread_mutex_destroy(&lock), 0);
  EXPECT_TRUE(opened);
  holder.join();
}

}  // namespace
