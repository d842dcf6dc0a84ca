#pragma once

namespace engine {

// Whether small textures wait for one of the next frames when many are new at once; until then another size of the same
// picture is shown, or nothing. Only for a window, which draws one frame after the other: who looks at a single picture
// needs all of it.
void SpreadPainting(bool spread);
// Paints everything in the next frame, however long it takes: a new scene would appear in pieces.
void PaintNextFrameWhole();

}  // namespace engine
