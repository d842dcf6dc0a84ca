/*
 * Writes small XML files into a temporary folder, loads them as blueprints and checks the built
 * nodes or the exact error text. The component classes here stand for real screens: Read takes
 * attributes, Bind ties fields and handlers to ids and names in the XML, and the strings they
 * collect show what was called and in which order. The files must be written before their folder
 * is added and a blueprint is loaded. Scenes, which are opened from the same files, come last.
 */
#include "engine/look/Blueprint.h"

#include <gmock/gmock.h>

#include "core/Error.h"
#include "core/List.h"
#include "engine/Scene.h"
#include "engine/look/Binder.h"
#include "support/EngineTest.h"

using namespace engine;
using ::testing::ElementsAre;

namespace {

// A control that tests fire by hand.
class Switch : public Component {
 public:
  void Read(Attributes& in) override {
    // Event ties an attribute to a listener, so the XML names the handler; Link takes the id of
    // another node.
    in("start", Start).Event("tap", OnClick).Event("change", OnChange).Event("write", OnWrite).Link("knob", Knob);
  }
  int Start = 0;
  Listener<> OnClick;
  Listener<bool> OnChange;
  Listener<const std::string&> OnWrite;
  Weak<Node> Knob;
};

class Badge : public Component {
 public:
  void Bind(Binder& b) override { b("m_dot", m_dot)("m_friendNotice", m_friendNotice); }
  void OnCreate() override { m_calls += "create "; }
  void OnShow(bool) override { m_calls += "show "; }
  std::string m_calls;
  Weak<Node> m_dot;
  Weak<Node> m_friendNotice;  // may lie outside of its own blueprint
};

class Marker : public Component {
 public:
  // The array's own size says how many m_tabs there must be, so no count is passed.
  void Bind(Binder& b) override { b("m_dot", m_dot)("m_tabs", m_tabs); }
  Weak<Node> m_dot;
  std::array<Weak<Node>, 2> m_tabs;
};

enum class Tab { kHome, kShop, kGuild };

class ShopScreen : public Component {
 public:
  void Bind(Binder& b) override {
    // The count 2 makes both m_tabs required, while m_badges takes as many as the file has. Only
    // m_extra may be missing.
    b("m_top", m_top)("m_switch", m_switch)("m_tabs", m_tabs, 2)("m_badges", m_badges)("m_rowTemplate", m_rowTemplate)
        .Optional("m_extra", m_extra)
        .On("OnClickTab", &ShopScreen::OnClickTab)
        .On("OnClickClose", &ShopScreen::OnClickClose)
        .On("OnMute", &ShopScreen::OnMute)
        .On("OnName", &ShopScreen::OnName);
  }
  // Shows that nested parts are bound before the screen's OnCreate: the second badge already has
  // its m_dot, so the story begins with "created last".
  void OnCreate() override { m_story += "created " + std::string(m_badges.at(1)->m_dot ? "last" : "first"); }

  Weak<Node> m_top;
  Weak<Switch> m_switch;
  game::List<Weak<Node>> m_tabs;
  std::vector<Weak<Badge>> m_badges;
  Blueprint<Badge> m_rowTemplate;
  Weak<Node> m_extra;
  std::string m_story;

 private:
  // The Tab comes from the text after the handler's name: "OnClickTab 2" arrives as kGuild.
  void OnClickTab(Tab tab) { m_story += " tab " + std::to_string(static_cast<int>(tab)); }
  void OnClickClose() { m_story += " close"; }
  void OnMute(bool mute) { m_story += mute ? " mute" : " loud"; }
  void OnName(const std::string& name) { m_story += " " + name; }
};

// Elements are registered under a tag of their own, classes for use in the class attribute.
const RegisterElement<Switch> kSwitch("switch");
const RegisterClass<Badge> kBadge;
const RegisterClass<Marker> kMarker;
const RegisterClass<ShopScreen> kShopScreen;

class BlueprintTest : public EngineTest {
 protected:
  // Files share one library, so each test takes names of its own.
  void Write(const std::string& name, std::string_view text) { std::ofstream(m_folder.Path() / name) << text; }
  Node& Spawn(std::string_view name) {
    AddBlueprintFolder(m_folder.Path());
    return Blueprint<>::Load(name).Spawn(Root());
  }
  std::string ErrorsOf(std::string_view name) {
    // Only DataError is turned into text; another exception goes on and fails the test.
    try {
      Spawn(name);
    } catch (const game::DataError& error) {
      return error.what();
    }
    return "none";
  }

  TempFolder m_folder;
};

TEST_F(BlueprintTest, BindsFieldsListsHandlersAndNestedFiles) {
  // low-bar takes the size from bar, which takes it from the word wide, and puts its own alpha
  // 0.25 in place of 0.5.
  Write("styles.xml", R"(<styles>
    <word name="wide" value="700 80"/>
    <style name="bar" size="$wide" alpha="0.5"/>
    <style name="low-bar" base="bar" alpha="0.25"/>
  </styles>)");
  Write("TestDot.xml", R"(<node id="ignored" size="10"><node id="m_dot"/></node>)");
  Write("TestShop.xml", R"(<screen class="ShopScreen" fill="parent">
    <node id="m_top" style="low-bar" anchor="top" pos="0 -10"/>
    <node id="m_friendNotice"/>
    <switch id="m_switch" start="7" tap="OnClickTab 2" change="OnMute" write="OnName" knob="m_top">
      <switch id="m_tabs[0]" tap="OnClickClose"/>
    </switch>
    <node id="m_tabs[1]"/>
    <use blueprint="TestDot" class="Badge" id="m_badges[0]" size="20"><node id="m_extra"/></use>
    <use blueprint="TestDot" class="Badge Marker" id="m_badges[1]"/>
    <template id="m_rowTemplate"><node class="Badge"><node id="m_dot"/><node id="m_friendNotice"/></node></template>
  </screen>)");
  ShopScreen& shop = *Spawn("TestShop").Get<ShopScreen>();
  EXPECT_EQ(shop.GetNode().Name(), "ShopScreen");
  EXPECT_EQ(shop.m_top->Size(), (Vec2{700, 80}));
  EXPECT_EQ(shop.m_top->Alpha(), 0.25f);
  EXPECT_EQ(shop.m_top->WorldRect().Max.Y, 657);
  EXPECT_EQ(shop.m_switch->Start, 7);
  EXPECT_EQ(shop.m_switch->Knob, shop.m_top);
  EXPECT_EQ(shop.m_badges.size(), 2u);
  // What the use element says wins over the file's own root: 20 here, while the second badge keeps
  // the file's 10.
  EXPECT_EQ(shop.m_badges[0]->GetNode().Size(), (Vec2{20, 20}));
  EXPECT_EQ(shop.m_badges[1]->GetNode().Size(), (Vec2{10, 10}));
  EXPECT_NE(shop.m_badges[0]->m_dot, shop.m_badges[1]->m_dot);
  // The badge's file has no such node, so the search went on into the screen around it.
  EXPECT_EQ(shop.m_badges[0]->m_friendNotice, shop.GetNode().Find("m_friendNotice").Get());
  const Marker& marker = *shop.m_badges[1]->GetNode().Get<Marker>();  // a second class of the same element
  EXPECT_EQ(marker.m_dot, shop.m_badges[1]->m_dot);
  EXPECT_EQ(marker.m_tabs[1], shop.m_tabs[1]);
  // The node was put inside a use element, yet it belongs to the screen that wrote it there.
  EXPECT_TRUE(shop.m_extra);

  shop.m_switch->OnClick();
  shop.m_switch->OnChange(true);
  shop.m_switch->OnWrite("Mira");
  // A copy of the listener, so it can still be called after the screen is gone.
  const auto close = shop.m_tabs[0]->Get<Switch>()->OnClick;
  close();
  EXPECT_EQ(shop.m_story, "created last tab 2 mute Mira close");

  // Rows spawned under a hidden node are created but not shown; OnShow waits until the parent
  // appears.
  shop.m_top->Hide();
  Badge& row = shop.m_rowTemplate.Spawn(*shop.m_top);
  EXPECT_NE(&row, &shop.m_rowTemplate.Spawn(*shop.m_top));
  EXPECT_EQ(shop.m_top->Children().size(), 2u);
  EXPECT_EQ(row.m_calls, "create ");
  shop.m_top->Show();
  EXPECT_EQ(row.m_calls, "create show ");

  // Taken out of the screen, a button must not call a screen that is gone.
  shop.m_tabs[0]->SetParent(Root());
  shop.Destroy();
  Step();
  close();
}

TEST_F(BlueprintTest, ReportsAllErrorsOfAFileTogetherAndBuildsNothing) {
  Write("TestBroken.xml", R"(<screen class="ShopScreen" colour="red">
  <node id="m_top" size="12 abc"/>
  <node id="m_switch" style="none"/>
  <switch tap="OnClickBotomTab" knob="m_nobody"/>
  <switch tap="OnClickTab"/>
  <switch tap="OnClickTab two"/>
  <node id="m_top"/>
  <picture id="m_tabs[0]"/>
  <node class="Shop"/>
  <use blueprint="Nowhere"/>
  <use blueprint="TestBadBadge" id="m_badges[0]"/>
</screen>)");
  Write("TestBadBadge.xml", R"(<node class="Badge">
  <node touch="maybe"/>
</node>)");
  EXPECT_EQ(ErrorsOf("TestBroken"),
            "TestBroken.xml:1: unknown attribute colour\n"
            "TestBroken.xml:2: size is no number: 12 abc\n"
            "TestBroken.xml:3: unknown style none\n"
            "TestBroken.xml:7: a second m_top\n"
            "TestBroken.xml:8: unknown element picture\n"
            "TestBroken.xml:9: unknown class Shop\n"
            "TestBroken.xml:10: no blueprint Nowhere\n"
            "TestBadBadge.xml:2: touch is no true or false: maybe\n"
            "TestBroken.xml:4: no fitting m_nobody\n"
            "TestBadBadge.xml: Badge needs m_dot\n"
            "TestBadBadge.xml: Badge needs m_friendNotice\n"
            "TestBroken.xml: ShopScreen: m_switch is no Switch\n"
            "TestBroken.xml: ShopScreen needs m_tabs[1]\n"
            "TestBroken.xml: ShopScreen needs the template m_rowTemplate\n"
            "TestBroken.xml:5: OnClickTab does not take this\n"
            "TestBroken.xml:6: OnClickTab does not take two\n"
            "TestBroken.xml:4: ShopScreen has no handler OnClickBotomTab");
  // One fault is enough to keep the whole tree from being built.
  EXPECT_TRUE(Root().Children().empty());
}

TEST_F(BlueprintTest, NamesTheLineOfBrokenXmlAndAMissingFile) {
  Write("TestTorn.xml", "<screen>\n  <node>\n</screen>");
  EXPECT_EQ(ErrorsOf("TestTorn"), "TestTorn.xml:3: Start-end tags mismatch");
  EXPECT_EQ(ErrorsOf("TestAbsent"), "there is no blueprint TestAbsent.xml");
  // A file that uses itself must be refused while loading, since building it would have no end.
  Write("TestLoop.xml", R"(<node><use blueprint="TestLoop"/></node>)");
  EXPECT_EQ(ErrorsOf("TestLoop"), "TestLoop.xml:1: TestLoop uses itself");
}

TEST_F(BlueprintTest, AFileMayBeAnotherOneWithMoreInIt) {
  Write("TestSpot.xml", R"(<node size="10"/>)");
  // The root may itself be a use element: its size 30 replaces the 10, and its children are added
  // to the node.
  Write("TestBigSpot.xml", R"(<use blueprint="TestSpot" size="30"><node name="ring"/></use>)");
  AddBlueprintFolder(m_folder.Path());
  const Node& dot = Spawn("TestBigSpot");
  EXPECT_EQ(dot.Size(), (Vec2{30, 30}));
  EXPECT_TRUE(dot.Find("ring"));
}

TEST_F(BlueprintTest, ChecksFilesWithTheirTemplatesBeforeAPlayerDoes) {
  // Its root has no class that could own the handler, so the unknown name is no error here, unlike
  // in a file whose screen has a class.
  Write("TestPart.xml", R"(<switch tap="OnClickAnything"/>)");  // serves classes that others give it
  Write("TestFaulty.xml", R"(<node><template id="row"><node class="Badge" siez="3"/></template></node>)");
  AddBlueprintFolder(m_folder.Path());
  EXPECT_EQ(CheckBlueprint("TestPart"), "");
  // The template is checked although nothing spawns it, so its faults show before a row is needed.
  EXPECT_EQ(CheckBlueprint("TestFaulty"),
            "TestFaulty.xml:1: unknown attribute siez\nTestFaulty.xml: Badge needs m_dot\n"
            "TestFaulty.xml: Badge needs m_friendNotice");
}

TEST_F(BlueprintTest, ANameThatTwoStyleFilesDefineIsAnErrorNamingBoth) {
  // Styles, words and animations have separate names: "twice" is defined anew in each round
  // without a clash between the kinds.
  for (const std::string kind : {"style", "word", "animation"}) {
    const TempFolder first, second;
    const std::string definition = "<" + kind + " name='twice'><state name='Idle'/></" + kind + "></styles>";
    std::ofstream(first.Path() / "styles.xml") << "<styles>" << definition;
    std::ofstream(second.Path() / "styles.xml") << "<styles>\n" << definition;
    AddBlueprintFolder(first.Path());
    AddBlueprintFolder(first.Path());  // the same definition again is no second one
    EXPECT_THAT([&] { AddBlueprintFolder(second.Path()); },
                ::testing::ThrowsMessage<game::DataError>(second.Path().string() + "/styles.xml:2: " + kind +
                                                          " twice is already defined at " + first.Path().string() +
                                                          "/styles.xml:1"));
  }
}

// --- Scenes

TEST_F(BlueprintTest, AScenePutsItselfInThePlaceOfTheOneBefore) {
  Write("TestHall.xml", R"(<node>
    <node name="Canvas" fill="parent" canvas="true" order="40"/>
  </node>)");
  AddBlueprintFolder(m_folder.Path());
  const Weak<Node> first = OpenScene("TestHall");
  Node& music = first->AddChild("music");
  // Moved out of the scene, the node must survive the scene's end.
  music.SetParent(Root());
  EXPECT_EQ(Scene()->Find("Canvas")->Sorting()->Order, 40);

  OpenScene("TestHall");
  // The old scene is checked after a frame has passed. Then the root holds the music and the new
  // scene, in this order.
  Step();
  EXPECT_FALSE(first);
  EXPECT_EQ(Root().Children().size(), 2u);
  EXPECT_EQ(Root().Children().front().get(), &music);
}

}  // namespace
