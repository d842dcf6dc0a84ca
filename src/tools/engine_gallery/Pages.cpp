// These classes answer the taps on the gallery's pages, whose looks stand in pages/.
#include <algorithm>
#include <string>

#include "core/List.h"
#include "engine/Audio.h"
#include "engine/animation/Animator.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/InputField.h"
#include "engine/controls/Label.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/ShapeView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/TouchArea.h"
#include "engine/draw/SpriteSortingManager.h"
#include "engine/look/Attributes.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace {

using namespace engine;

// Lets each control give a visible answer, most of them as a sentence in m_said. The sword can be
// dragged and returns to its place when it is let go, whether or not the chest took it.
class ControlsPage : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_said", m_said)("m_gauge", m_gauge)("m_sword", m_sword);
    b.On("OnClickButton", &ControlsPage::OnClickButton).On("OnHoldButton", &ControlsPage::OnHoldButton);
    b.On("OnCheck", &ControlsPage::OnCheck).On("OnSlide", &ControlsPage::OnSlide);
    b.On("OnDropSword", &ControlsPage::OnDropSword);
  }
  void OnCreate() override {
    auto& area = m_sword->Add<TouchArea>();
    // Remembered before any drag, because dragging sets the world position and so overwrites the
    // offset that the layout gave.
    m_home = m_sword->Offset();
    area.On(Touch::kDrag, [this](const TouchEvent& event) { m_sword->SetWorldPosition(event.Position); });
    area.On(Touch::kDragEnd, [this](const TouchEvent&) {
      // Undoes what the start of the drag switched off; without it the sword could be picked up
      // just once.
      m_sword->SetTouchable(true);
      m_sword->SetOffset(m_home);
    });
    // The dragged sword must not catch the drop itself.
    area.On(Touch::kDragBegin, [this](const TouchEvent&) { m_sword->SetTouchable(false); });
  }

 private:
  // Counts before it writes, so the first press shows 1.
  void OnClickButton() { m_said->SetText("Pressed " + std::to_string(++m_clicks)); }
  void OnHoldButton() { m_said->SetText("Held"); }
  void OnCheck(bool on) { m_said->SetText(on ? "Power saving is on" : "Power saving is off"); }
  void OnSlide(float value) { m_gauge->SetValue(value); }
  void OnDropSword() { m_said->SetText("The sword is in the chest"); }

  Weak<Label> m_said;
  Weak<Gauge> m_gauge;
  Weak<Node> m_sword;
  Vec2 m_home;
  int m_clicks = 0;
};
// Nothing in the code creates the page classes directly. Registering them at start-up lets a look
// name its class, and the same holds for the registrations below.
const RegisterClass<ControlsPage> kControls;

class HeroCard : public Component {
 public:
  void Bind(Binder& b) override { b("m_picture", m_picture)("m_name", m_name); }
  // Fills a freshly spawned card: number 7 shows the picture hero/1007 and the name Hero 7. The
  // Button is looked up on the card's own node, so the template needs one there, and assigning
  // OnClick replaces an earlier listener.
  void Set(int number, Listener<> onClick) {
    m_picture->SetPicture("hero/" + std::to_string(1000 + number));
    m_name->SetText("Hero " + std::to_string(number));
    GetNode().Get<Button>()->OnClick = std::move(onClick);
  }

 private:
  Weak<Image> m_picture;
  Weak<Label> m_name;
};
const RegisterClass<HeroCard> kCard;

// Fills two lists from one card template, and a tap on any card reports its number in the shared
// label.
class ListPage : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_rows", m_rows)("m_rowContent", m_rowContent)("m_heroTemplate", m_heroTemplate)("m_said", m_said);
  }
  void OnCreate() override {
    for (int i = 1; i <= 23; ++i) AddTo(*m_rows, i);
    for (int i = 1; i <= 12; ++i) AddTo(*m_rowContent, i);
  }

 private:
  void AddTo(Node& list, int number) {
    // The number is copied into the listener, since the parameter is gone by the time of a tap.
    // The page is held as a plain pointer, so it has to outlive its cards.
    m_heroTemplate.Spawn(list).Set(number, [=, this] { m_said->SetText("Tapped hero " + std::to_string(number)); });
  }

  Weak<Node> m_rows;
  Weak<Node> m_rowContent;
  Blueprint<HeroCard> m_heroTemplate;
  Weak<Label> m_said;
};
const RegisterClass<ListPage> kList;

// Shows a grid of characters: a column for each animation state and a row for each colour, with
// the state's name under each figure.
class CharactersPage : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_stage", m_stage)("m_heroTemplate", m_heroTemplate)("m_nameTemplate", m_nameTemplate);
  }
  void OnShow(bool first) override {
    // The grid is built once; without this test each further showing would add twelve more heroes
    // and names.
    if (!first) return;
    const char* states[] = {"Idle", "Move", "Attack", "Death"};
    const Color colors[] = {{200, 60, 70, 255}, {70, 130, 220, 255}, {90, 170, 90, 255}};
    for (int row = 0; row < 3; ++row) {
      for (int column = 0; column < 4; ++column) {
        Node& hero = m_heroTemplate.Spawn(*m_stage);
        // Columns are 172 apart and rows 320: column 3 of row 2 is at -260 + 516 = 256 and 330 -
        // 640 = -310.
        const Vec2 place{-260.0f + static_cast<float>(column) * 172, 330.0f - static_cast<float>(row) * 320};
        hero.SetOffset(place);
        // The second row looks the other way, as enemies do.
        if (row == 1) hero.SetScale({-1, 1});
        if (row == 2) hero.SetScale(1.25f);
        TintShapes(hero, colors[row]);
        hero.Get<Animator>()->Play(states[column], 0.2f * static_cast<float>(column));
        // The name hangs on the stage and not on the hero, or the second row's text would be
        // mirrored and the third row's enlarged.
        Node& name = m_nameTemplate.Spawn(*m_stage);
        name.SetOffset(place - Vec2{0, 140});
        name.Get<Label>()->SetText(states[column]);
      }
    }
  }

 private:
  Weak<Node> m_stage;
  Blueprint<> m_heroTemplate;
  Blueprint<> m_nameTemplate;
};
const RegisterClass<CharactersPage> kCharacters;

class PopupsPage : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_popup", m_popup);
    b.On("OnClickOpen", &PopupsPage::OnClickOpen).On("OnClickClose", &PopupsPage::OnClickClose);
  }

 private:
  void OnClickOpen() { m_popup->Show(); }
  void OnClickClose() { m_popup->Hide(); }
  Weak<Node> m_popup;
};
const RegisterClass<PopupsPage> kPopups;

class EffectsPage : public Component {
 public:
  void Bind(Binder& b) override { b("m_effects", m_effects).On("OnClickEffect", &EffectsPage::OnClickEffect); }

 private:
  void OnClickEffect(int index) {
    Node& effect = *m_effects[static_cast<std::size_t>(index)];
    // Hiding first makes Show a real change even if the effect is still visible, so another tap
    // starts it again. The index comes from the look and must be that of a bound effect.
    effect.Hide();
    effect.Show();
  }
  game::List<Weak<Node>> m_effects;
};
const RegisterClass<EffectsPage> kEffects;

// A tap brings a card to the front, or sends it to the back if it is already there. m_front
// remembers which card that is, so both moves have to update it.
class SortingPage : public Component {
 public:
  void Bind(Binder& b) override { b("m_cards", m_cards).On("OnClickCard", &SortingPage::OnClickCard); }
  void OnCreate() override {
    // Each push goes in front of the ones before, so the last card of the list ends up in front
    // and in m_front.
    for (const auto& card : m_cards) BringToFront(*card);
  }

 private:
  static constexpr auto kByOrder = SpriteSortingManager::SortingType::kSpriteOrder;

  void OnClickCard(int index) {
    Node& card = *m_cards[static_cast<std::size_t>(index)];
    m_front == &card ? SendToBack(card) : BringToFront(card);
  }
  void BringToFront(Node& card) {
    SpriteSortingManager::Create().PushEnd(card, kByOrder);
    m_front = card;
  }
  void SendToBack(Node& card) {
    SpriteSortingManager::Create().PushFront(card, kByOrder);
    // Looks for the new front card after the push, when the sent card already has its low order.
    // With A, B and C pushed in turn, a tap on C sends it back and makes B the front, so a tap on
    // B then sends B back.
    m_front = *std::ranges::max_element(m_cards, {}, [](const Weak<Node>& one) { return one->Sorting()->Order; });
  }

  game::List<Weak<Node>> m_cards;
  Weak<Node> m_front;
};
const RegisterClass<SortingPage> kSorting;

class SoundsPage : public Component {
 public:
  void Bind(Binder& b) override {
    // The look calls this text m_music, while the field is m_musicText.
    b("m_music", m_musicText)("m_state", m_state);
    b.On("OnClickOnce", &SoundsPage::OnClickOnce).On("OnClickMusic", &SoundsPage::OnClickMusic);
    b.On("OnVolume", &SoundsPage::OnVolume);
  }
  void OnCreate() override {
    m_source.SetClip(FindClip("sounds/march"));
    m_source.SetLoop(true);
  }
  // Without this the loop would play on after the page is hidden.
  void OnHide() override { m_source.Stop(); }
  // Asks the source in every update instead of remembering the taps, so the text also follows a
  // stop that no tap caused.
  void OnUpdate(float) override { m_state->SetText(m_source.IsPlaying() ? "The loop plays" : "Silence"); }

 private:
  void OnClickOnce() { m_source.PlayOneShot(FindClip("sounds/chime")); }
  void OnClickMusic() {
    m_source.IsPlaying() ? m_source.Stop() : m_source.Play();
    // Asked again after the switch, so the text names what the next tap will do.
    m_musicText->SetText(m_source.IsPlaying() ? "Stop the loop" : "Start the loop");
  }
  void OnVolume(float volume) { m_source.SetVolume(volume); }

  AudioSource m_source{"BGM"};
  Weak<Label> m_musicText;
  Weak<Label> m_state;
};
const RegisterClass<SoundsPage> kSounds;

}  // namespace
