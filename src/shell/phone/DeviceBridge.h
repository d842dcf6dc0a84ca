#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

#include "core/Signal.h"
#include "engine/draw/Pictures.h"

namespace game {

// Where a country code comes from; the lower the number, the better the source.
enum class CountrySource : std::int32_t { kNetwork, kSim, kDevice, kNothing };

// What only the phone's own code can tell or do.
class DeviceBridge {
 public:
  virtual ~DeviceBridge() = default;
  virtual void AskCountry(CountrySource source) = 0;
  // The country's code in either letter case; it may be empty.
  Signal<CountrySource, std::string> OnCountry;

  // Lets the player choose a picture in the phone's gallery. One of the two events answers.
  virtual void PickImage() = 0;
  Signal<const engine::Picture&> OnPickImageSuccessEvent;
  Signal<const std::string&> OnPickImageFailedEvent;  // with a code for the reason

  virtual void SetClipboard(const std::string& text) = 0;

  // Empty unless the file is a PNG or a JPEG.
  static engine::Picture LoadImageFromFile(const std::filesystem::path& file);

 protected:
  // The phone hands a picked file over in Base64. Anything but a PNG or a JPEG is a failed pick, with "invalid".
  void OnPickImageSuccess(std::string_view base64) const;
};

}  // namespace game
