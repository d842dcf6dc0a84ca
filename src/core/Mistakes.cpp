/*
 * Logs each mistake and also adds it to the living collector's list, if there is one. A shared
 * pointer leads to that list, and one mutex guards both.
 */
#include "core/Mistakes.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "core/Log.h"

namespace game {
namespace {

std::mutex s_mutex;
std::vector<std::string>* s_collected = nullptr;

}  // namespace

void ReportMistake(const std::string& text) {
  LogError(text);
  const std::scoped_lock lock(s_mutex);
  // Compared only with what came since the last Take().
  if (s_collected && std::ranges::count(*s_collected, text) == 0) s_collected->push_back(text);
}

MistakeCollector::MistakeCollector() {
  const std::scoped_lock lock(s_mutex);
  s_collected = &m_mistakes;
}

MistakeCollector::~MistakeCollector() {
  const std::scoped_lock lock(s_mutex);
  s_collected = nullptr;
}

std::vector<std::string> MistakeCollector::Take() {
  const std::scoped_lock lock(s_mutex);
  return std::exchange(m_mistakes, {});
}

}  // namespace game
