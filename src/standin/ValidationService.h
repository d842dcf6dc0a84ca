#pragma once

#include <memory>
#include <string>

#include "core/List.h"

namespace game {

// Hands out reported battles and takes the verdicts on them: each battle once, to whoever asks first and knows the key.
class ValidationService {
 public:
  struct Verdict {
    std::string UID;
    bool IsValid = false;
    bool IsGuildHunt = false;

    bool operator==(const Verdict&) const = default;
    std::string Line() const;  // "17: true"
  };

  // Port 0 takes a free one. Throws when the port is taken.
  explicit ValidationService(const std::string& key, int port = 0);
  ~ValidationService();

  // A battle as it travels, or whatever else the service should say once.
  void HandOut(std::string text);
  List<Verdict> TakeVerdicts();  // since the last look, in order

  // The lines of a settings file that name this service, without the key.
  std::string SettingsText() const;

 private:
  struct Running;
  std::unique_ptr<Running> m_running;
};

}  // namespace game
