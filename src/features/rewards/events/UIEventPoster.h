#pragma once

#include "gamedata/tables/EventData.h"
#include "ui/kit/Kit.h"

namespace game {

// The large picture of an event with its titles on it and its description below, as three popups show it.
class UIEventPoster : public Component {
 public:
  void Bind(Binder& b) override;

  void SetTexts(const EventData& event);
  // Shows the texts, and the picture that belongs to the event's banner.
  void Setup(const EventData& event);
  Image& Picture() const { return *m_picture; }

 private:
  Weak<Image> m_picture;
  List<Weak<Label>> m_titles;
  Weak<Label> m_textDescription;
};

}  // namespace game
