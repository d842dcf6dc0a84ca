#include "engine/base/Post.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/Guard.h"

namespace engine {
namespace {

std::mutex s_mutex;
std::vector<std::function<void()>> s_posted;

}  // namespace

void Post(std::function<void()> work) {
  const std::scoped_lock lock(s_mutex);
  s_posted.push_back(std::move(work));
}

void RunPosted() {
  std::vector<std::function<void()>> posted;
  {
    const std::scoped_lock lock(s_mutex);
    posted.swap(s_posted);
  }
  for (const auto& work : posted) Guarded("posted work", work);
}

}  // namespace engine
