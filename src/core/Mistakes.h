#pragma once

#include <string>
#include <vector>

namespace game {

// Logs a mistake in our own code or data that the game survives, such as an unknown text key. Any thread may call it.
void ReportMistake(const std::string& text);

// Collects what is reported while it exists. The gallery and the tests of the whole game hold one and fail on what it
// finds. There is at most one at a time.
class MistakeCollector {
 public:
  MistakeCollector();
  MistakeCollector(const MistakeCollector&) = delete;
  MistakeCollector& operator=(const MistakeCollector&) = delete;
  ~MistakeCollector();

  // Returns the mistakes since the last call, each of them once.
  std::vector<std::string> Take();

 private:
  std::vector<std::string> m_mistakes;
};

}  // namespace game
