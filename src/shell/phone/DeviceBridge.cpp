/*
 * Turns a file, or the Base64 text of a picked image, into a picture; input that cannot be read or
 * decoded goes on as empty bytes.
 */
#include "shell/phone/DeviceBridge.h"

#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/draw/ForeignPictures.h"

namespace game {

engine::Picture DeviceBridge::LoadImageFromFile(const std::filesystem::path& file) {
  return engine::ReadPngOrJpeg(engine::TryReadFile(file).value_or(""));
}

void DeviceBridge::OnPickImageSuccess(std::string_view base64) const {
  const engine::Picture picture = engine::ReadPngOrJpeg(engine::FromBase64(base64).value_or(""));
  // Returns here so that a pick is answered by one event only.
  if (!picture) return OnPickImageFailedEvent("invalid");
  OnPickImageSuccessEvent(picture);
}

}  // namespace game
