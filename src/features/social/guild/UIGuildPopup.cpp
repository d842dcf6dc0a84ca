/*
 * Edits the settings of a guild on a local copy, m_settings, and sends them to the server when the
 * player confirms. ShowCreation() or ShowManagement() fills the copy and sets m_isCreate, which
 * decides the price of a name, the buttons shown and whether a new name needs its own request. An
 * edit changes the copy and then calls ShowSettings(), which redraws the whole popup from it.
 * Creation ends in OnClickCreateGuild() and management in OnClickOk(), which compares the copy
 * with the player's guild first.
 */
#include "features/social/guild/UIGuildPopup.h"

#include <tuple>

#include "features/social/guild/GuildTexts.h"
#include "features/social/guild/UIGuild.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildPopup> kClass;

using protocol::GuildInfo;
using protocol::GuildJoinType;

const GameConstantsData& Constants() { return Player().GameConstants(); }

std::string OrPlaceholder(const Text& text, std::string_view placeholderKey) {
  return text.IsEmpty() ? Texts().GetString(placeholderKey) : text.Str();
}

// The server takes no empty notice, so a guild without one gets the placeholder.
std::string NoticeOf(const GuildInfo& guild) { return OrPlaceholder(guild.Notice, "ui_guild_notice_placeholder"); }

// From a value that is not among the choices, a step leads to the first or the last one.
template <class Value>
Value StepThrough(const List<Value>& choices, Value current, int step) {
  // The choices must not be empty, because the result is taken modulo their number. With three
  // choices, index 2 and step 1 give 3 % 3 = 0, the first one; index 0 and step -1 give -1, which
  // the next line turns into the last one.
  const int index = choices.IndexOf(current) + step;
  if (index < 0) return choices.back();
  return choices[static_cast<std::size_t>(index) % choices.size()];
}

// The five fields of a guild that its leader sets.
auto SettingsOf(const GuildInfo& guild) {
  // std::tie holds references and copies nothing, so the result is good only while the guild
  // lives. Two results compare field by field, which is how OnClickOk() finds out whether anything
  // was edited.
  return std::tie(guild.EmbelmIndex, guild.Name, guild.Notice, guild.RestrictionAccountLevel, guild.JoinType);
}

void ChangeSettings(const GuildInfo& changed, const Call<>& done) {
  // The guild's info panel is refreshed before the caller's own callback runs, which may close the
  // popup.
  const auto onChanged = [done] {
    Ui().Get<UIGuild>()->OnPanel(UIGuild::GuildPanelEnum::kInfo);
    done();
  };
  // NoticeOf() is needed here because Rename() passes the stored guild, whose notice may be empty.
  // The copy in m_settings already had its notice filled in by ShowManagement().
  Api().SendGuildInfoChangeRequest(changed.EmbelmIndex, changed.Name, NoticeOf(changed),
                                   changed.RestrictionAccountLevel, changed.JoinType, onChanged);
}

}  // namespace

void UIGuildPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_emblem", m_emblem)("m_textName", m_textName)("m_textNotice", m_textNotice);
  b("m_textJoinType", m_textJoinType)("m_textRequiredLevel", m_textRequiredLevel)("m_buttonOk", m_buttonOk);
  b("m_creationGo", m_creationGo)("m_cost", m_cost)("m_createOn", m_createOn)("m_createOff", m_createOff);
  b("m_emblemPopup", m_emblemPopup)("m_namePopup", m_namePopup)("m_noticePopup", m_noticePopup);
  b.On("OnClickName", &UIGuildPopup::OnClickName)
      .On("OnClickNotice", &UIGuildPopup::OnClickNotice)
      .On("OnClickEmblem", &UIGuildPopup::OnClickEmblem)
      .On("UpdateJoinType", &UIGuildPopup::UpdateJoinType)
      .On("RestrictionAccountLevel", &UIGuildPopup::RestrictionAccountLevel)
      .On("OnClickCreateGuild", &UIGuildPopup::OnClickCreateGuild)
      .On("OnClickOk", &UIGuildPopup::OnClickOk);
}

void UIGuildPopup::Initialize() {
  // A name takes the way through OnNameChosen(), since it may need a request of its own. The
  // notice and the emblem only change the copy.
  m_namePopup->OnChosen = [this](const std::string& name) { OnNameChosen(name); };
  m_noticePopup->OnChosen = [this](const std::string& notice) {
    m_settings.Notice = notice;
    ShowSettings();
  };
  m_emblemPopup->OnChosen = [this](int emblem) {
    m_settings.EmbelmIndex = emblem;
    ShowSettings();
  };
}

void UIGuildPopup::ShowCreation() {
  m_isCreate = true;
  // The whole struct is replaced, so nothing from an earlier showing is left, and the name starts
  // out empty. The required level starts at the first entry of the table that
  // RestrictionAccountLevel() steps through.
  m_settings = {.Level = 1,
                .EmbelmIndex = 1,
                .JoinType = GuildJoinType::Nocondition,
                .RestrictionAccountLevel = Constants().GuildRestrictionAccountLevel[0]};
  // OnClickCreateGuild() sends this notice as it stands, so the placeholder has to be in the copy
  // from the start.
  m_settings.Notice = NoticeOf(m_settings);
  m_textTitle->SetText(Texts().GetString("ui_guild_create"));
  m_cost->SetInfo(ItemID::Cash, Constants().GuildCreatePrice);
  ShowSettings();
}

void UIGuildPopup::ShowManagement() {
  m_isCreate = false;
  // This copies the guild by value. Edits to m_settings therefore leave the stored guild alone,
  // and OnClickOk() still has the old values to compare with.
  m_settings = *MyGuild().GuildInfo;
  m_settings.Notice = NoticeOf(m_settings);
  m_textTitle->SetText(Texts().GetString("ui_guild_management"));
  ShowSettings();
}

void UIGuildPopup::ShowSettings() {
  m_emblem->SetPicture(Sprites().GetGuildEmblemSprite(m_settings.EmbelmIndex, /*isSmall=*/false));
  // The placeholder goes to the label only. m_settings.Name stays empty, and the create button
  // below depends on that.
  m_textName->SetText(OrPlaceholder(m_settings.Name, "ui_guild_name_explain_type"));
  m_textNotice->SetText(m_settings.Notice.Str());
  m_textJoinType->SetText(GetGuildJoinTypeString(m_settings.JoinType));
  m_textRequiredLevel->SetText(std::to_string(m_settings.RestrictionAccountLevel));
  ShowTwin(m_creationGo, m_buttonOk, m_isCreate);
  // Founding needs both a typed name and enough cash. The choice is made anew at each redraw, so
  // it follows a name as soon as OnNameChosen() stores it.
  ShowTwin(m_createOn, m_createOff, !m_settings.Name.IsEmpty() && CanAffordGuild(Constants(), Player().Cash()));
}

// --- Editing

void UIGuildPopup::OnClickName() {
  m_namePopup->Open();
  // A new guild's name costs nothing extra, so the price is 0; an existing guild pays for the
  // change.
  m_namePopup->SetInfo(m_settings.Name, m_isCreate ? 0 : Constants().GuildNameChangePrice);
}

void UIGuildPopup::OnClickNotice() {
  m_noticePopup->Open();
  m_noticePopup->SetInfo(m_settings.Notice);
}

void UIGuildPopup::OnClickEmblem() {
  m_emblemPopup->Open();
  m_emblemPopup->SetInfo(m_settings.EmbelmIndex, m_settings.Level);
}

void UIGuildPopup::OnNameChosen(const std::string& name) {
  // Only a different name for an existing guild goes to the server. A new guild's name is just
  // stored, and an unchanged name falls through and closes the name popup without a request.
  if (!m_isCreate && m_settings.Name != name) return Rename(name);
  m_settings.Name = name;
  ShowSettings();
  m_namePopup->Close();
}

// The popup's other edits are not sent along: the player has not confirmed them yet.
void UIGuildPopup::Rename(const std::string& name) {
  GuildInfo renamed = *MyGuild().GuildInfo;
  renamed.Name = name;
  // The copy takes the name only in the callback, and only the name, so the player's other unsent
  // edits stay in m_settings.
  const auto onRenamed = [this, name] {
    m_settings.Name = name;
    ShowSettings();
    m_namePopup->Close();
  };
  ChangeSettings(renamed, Alive(this, onRenamed));
}

void UIGuildPopup::UpdateJoinType(int step) {
  Accept();
  // The order of this list is the order in which the player steps through the join types.
  m_settings.JoinType = StepThrough<GuildJoinType>(
      {GuildJoinType::Nocondition, GuildJoinType::Approve, GuildJoinType::Prevent}, m_settings.JoinType, step);
  ShowSettings();
}

void UIGuildPopup::RestrictionAccountLevel(int step) {
  Accept();
  m_settings.RestrictionAccountLevel =
      StepThrough(Constants().GuildRestrictionAccountLevel, m_settings.RestrictionAccountLevel, step);
  ShowSettings();
}

// --- Confirming

void UIGuildPopup::OnClickCreateGuild() {
  Accept();
  // The join screen is closed along with this popup, so the player goes on to his new guild's
  // screen.
  const auto onCreated = [this] {
    Close();
    Ui().Close(UIType::kGuildJoin);
    Ui().Open(UIType::kGuild);
  };
  Api().SendGuildCreateRequest(m_settings.EmbelmIndex, m_settings.Name, m_settings.Notice,
                               m_settings.RestrictionAccountLevel, m_settings.JoinType, Alive(this, onCreated));
}

void UIGuildPopup::OnClickOk() {
  Accept();
  // Equal settings need no request, so the popup just closes.
  if (SettingsOf(m_settings) == SettingsOf(*MyGuild().GuildInfo)) return Close();
  ChangeSettings(m_settings, Alive(this, [this] { Close(); }));
}

}  // namespace game
