/*
 * Hands work from any thread to the frame through one list under a lock.
 */
#include "engine/base/Post.h"

#include <mutex>
#include <utility>

namespace engine {
namespace {

std::mutex s_mutex;
std::vector<std::function<void()>> s_posted;

}  // namespace

void Post(std::function<void()> work) {
  const std::scoped_lock lock(s_mutex);
  s_posted.push_back(std::move(work));
}

std::vector<std::function<void()>> TakePosted() {
  const std::scoped_lock lock(s_mutex);
  // Run outside the lock, the work may itself call Post(); that lands in the next batch.
  return std::exchange(s_posted, {});
}

}  // namespace engine
