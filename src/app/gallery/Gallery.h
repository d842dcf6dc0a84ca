#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace game {

struct GalleryChoice {
  std::string Only;             // screens whose name contains this
  std::string Form;             // "phone", "tall" or "tablet" alone
  std::string Language = "en";  // as the files of texts name it
};

// Writes a picture of each screen and popup of the game, and of the pages in app/gallery/, as a phone, a tall phone
// with a notch and a tablet show them. A sample player plays on a local server of its own.
//
// New screens join by themselves; one that needs content to show something gets a sample (GallerySamples.h). Returns
// the number of failures, each with a line in the log: screens that could not be shown, and mistakes (core/Mistakes.h)
// such as an unknown text key or a request that the server has no function for.
int WriteGallery(const std::filesystem::path& folder, const GalleryChoice& choice = {});

// The same way through the screens of the main scene on a phone, for measuring: no pictures are written.
struct GalleryWalk {
  int Rounds = 1;
  std::function<void(const std::string& screen)> OnOpen;  // just before it opens
  std::function<void()> OnRoundOver;
};
void WalkGallery(const std::filesystem::path& device, const GalleryWalk& walk);

}  // namespace game
