#include "shell/phone/DeviceBridge.h"

#include "engine/base/Encoding.h"
#include "engine/base/Files.h"

namespace game {
namespace {

// The engine reads many more formats, but a file from outside is only handed to the two well-tried decoders.
engine::Picture ReadPngOrJpeg(std::string_view bytes) {
  const bool isPng = bytes.starts_with("\x89PNG\r\n\x1A\n");
  const bool isJpeg = bytes.starts_with("\xFF\xD8\xFF");
  return isPng || isJpeg ? engine::ReadPicture(bytes) : nullptr;
}

}  // namespace

engine::Picture DeviceBridge::LoadImageFromFile(const std::filesystem::path& file) {
  return ReadPngOrJpeg(engine::TryReadFile(file).value_or(""));
}

void DeviceBridge::OnPickImageSuccess(std::string_view base64) const {
  const engine::Picture picture = ReadPngOrJpeg(engine::FromBase64(base64).value_or(""));
  if (!picture) return OnPickImageFailedEvent("invalid");
  OnPickImageSuccessEvent(picture);
}

}  // namespace game
