#pragma once

namespace engine_bench {

constexpr int kScreens = 120;
constexpr int kNodesOfAScreen = 200;

// From files on the disk to bound classes on the tree.
double MillisecondsToLoadAllScreens();

}  // namespace engine_bench
