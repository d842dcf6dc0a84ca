#pragma once

#include "ui/kit/Kit.h"

namespace game {

// A place in a ranking: a medal for the first three, else the number.
class UIRankMark : public Component {
 public:
  void Bind(Binder& b) override;
  // Ranks count from 1. Anything lower stands for somebody who is not ranked, and shows a dash.
  void SetRank(int rank);

 private:
  Weak<Image> m_rankIcon;
  Weak<Label> m_textRank;
};

}  // namespace game
