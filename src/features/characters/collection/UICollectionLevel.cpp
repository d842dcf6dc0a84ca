/*
 * Shows the level of the player's collection with its experience and a bar. Refresh reads
 * everything anew from the player's data and keeps nothing, so it has to be called again after
 * that data changes.
 */
#include "features/characters/collection/UICollectionLevel.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Encyclopedia.h"

namespace game {
namespace {

const RegisterClass<UICollectionLevel> kClass;

}  // namespace

void UICollectionLevel::Bind(Binder& b) { b("m_textLevel", m_textLevel)("m_textExp", m_textExp)("m_expBar", m_expBar); }

void UICollectionLevel::Refresh() {
  const protocol::EncyclopediaInfo& collection = *Player().EncyclopediaInfo;
  const auto level = Data().EncyclopediaDataStorage()->GetEncyclopediaData(collection.Level);
  // A missing row counts as 0, just like a highest level. With 1200 of 2000 the text reads
  // 1,200/2,000, and with 0 needed it is 1,200 alone.
  const int needed = level ? level->NextEncExp : 0;
  m_textLevel->SetText(Format("<size=28>Lv.</size><color=white>{0}</color>", collection.Level));
  // No level follows the highest one, so its experience stands alone.
  m_textExp->SetText(Format(needed > 0 ? "{0:N0}/{1:N0}" : "{0:N0}", collection.Exp, needed));
  m_expBar->SetValue(Share(collection.Exp, needed));
}

}  // namespace game
