// banner_packer FOLDER PICTURE...: paints these pictures of content/ into the bundles that the notice popup downloads,
// one for each picture and each kind of phone.
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>

#include "core/Error.h"
#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/draw/Cairo.h"
#include "engine/draw/Pictures.h"

namespace {

constexpr float kPixelsPerUnit = 1.5f;  // as many as a phone of 1125 pixels shows

// The name is checked before the lookup, so that a missing picture ends in an error that names it.
// Pixel counts lose their fraction: 200 by 101 units become 300 by 151.5 and so a surface of 300
// by 151, while Paint still gets the unrounded size.
std::string PaintPng(const std::string& name) {
  if (!engine::HasPicture(name)) throw game::DataError("there is no picture " + name);
  const engine::Picture picture = engine::FindPicture(name);
  const engine::Vec2 size = picture->NaturalSize() * kPixelsPerUnit;
  const engine::CairoSurface surface(
      cairo_image_surface_create(CAIRO_FORMAT_RGB24, static_cast<int>(size.X), static_cast<int>(size.Y)));
  // The context is a temporary that is gone at the end of this statement, before the surface is
  // written out as PNG.
  picture->Paint(engine::CairoContext(cairo_create(surface.get())).get(), size);
  std::string png;
  // Cairo hands over the PNG in pieces, one call after another; target is the string passed as the
  // last argument below.
  const auto append = [](void* target, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(target)->append(bytes, bytes + count);
    return CAIRO_STATUS_SUCCESS;
  };
  if (cairo_surface_write_to_png_stream(surface.get(), append, &png) != CAIRO_STATUS_SUCCESS) {
    throw game::DataError("cannot paint " + name);
  }
  return png;
}

void Pack(const std::filesystem::path& folder, const std::string& name) {
  const std::string bundle = engine::MakeArchive({{name, PaintPng(name)}});
  // Both platforms get the same bytes, painted once.
  for (const char* platform : {"Android", "iOS"}) {
    const auto file = folder / platform / name;
    if (!engine::WriteFile(file, bundle)) throw game::DataError("cannot write " + file.string());
  }
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 3) {
    std::fputs("usage: banner_packer FOLDER PICTURE...\n", stderr);
    return 2;
  }
  try {
    // The first failure ends the run; bundles written before it stay.
    for (int i = 2; i < argc; ++i) Pack(argv[1], argv[i]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "banner_packer: %s\n", error.what());
    return 1;
  }
  return 0;
}
