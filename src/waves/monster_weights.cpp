#include <array>

#include "wave_table.h"

namespace {

using Weights = std::array<double, EnemyTypeCount + 1>;
struct Weight {
  double weight;
  std::vector<int> types;
};

void weigh(Weights& weights, const std::vector<Weight>& table) {
  for (const Weight& row : table)
    for (const int type : row.types) weights[type] = row.weight;
}

Weights common() {
  Weights weights;
  weights.fill(0.5);
  weigh(weights,
        {
            {1, {2, 6, 11, 14, 19, 20, 66, 104, 106, 111, 118, 134, 206, 208, 213, 216, 223, 231, 249, 254, 271, 286}},
            {1.5, {12, 13, 15, 102, 120, 124, 242, 243, 246, 247, 275, 276, 280, 281, 292}},
            {2, {5, 10, 16, 100, 129, 135, 202, 218, 222, 230, 232, 233, 240, 245, 267}},
            {2.5, {108, 112, 205, 250}},
            {3, {7, 8, 9, 21, 23, 25, 27, 105, 115, 282, 293, 297, 298}},
            {3.5, {107, 203, 217, 227, 261, 262}},
            {4, {3, 17, 101, 114, 117, 119, 121, 128, 136, 209, 214, 248, 251, 263, 268, 287, 291}},
            {4.5, {22, 24, 123, 132, 137, 211, 274}},
            {5, {103}},
            {5.5, {99, 113, 116, 284, 290, 296}},
            {6.5, {18, 110, 127, 201, 219, 224, 225, 226, 252, 253, 255, 266}},
            {7, {26, 97, 98, 109, 126, 130, 200, 204, 234, 236, 237, 241, 244}},
            {10, {63}},
            {12, {122}},
            {14, {62}},
            {30, {125, 264}},
        });
  return weights;
}

Weights of_endless_levels() {
  Weights weights = common();
  weigh(weights, {
                     {0.5, {281, 282, 284, 286, 287, 291, 292, 293, 296}},
                     {1.5, {230}},
                     {3, {274}},
                     {4, {200, 236, 237, 275, 280, 298}},
                     {4.5, {276}},
                     {30, {290, 297}},
                 });
  return weights;
}

}  // namespace

double enemy_get_weight(int type, bool endless) {
  static const Weights weights = common(), endless_weights = of_endless_levels();
  return type >= 1 && type <= EnemyTypeCount ? (endless ? endless_weights : weights)[type] : 0.5;
}
