/*
 * Reads named lists of words and joins random draws from them into nicknames.
 */
#include "gamedata/tables/NicknameListData.h"

#include "core/RandomUtility.h"
#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

std::string NicknameListDataStorage::GetRandomNickname(bool isEN) const {
  if (isEN) return Draw("Suffix_en");
  // Drawn in a statement of its own, since C++ leaves open which side of a + is evaluated first.
  const std::string prefix = Draw("Prefix");
  return prefix + Draw("Suffix");
}

std::string NicknameListDataStorage::Draw(std::string_view list) const {
  const List<std::string>* words = m_lists.Find(list);
  // A missing or empty list gives an empty string, so a nickname may consist of its other half
  // alone.
  return words && !words->empty() ? RandomUtility::GenerateProbResult(*words) : std::string();
}

// Words stand under name001, name002 and so on, up to the first gap.
void NicknameListDataStorage::ReadList(Columns& list) {
  list.ForEach([this](std::string_view name, Columns& in) {
    // Added before its words are read, so a list without words still counts in Size.
    List<std::string>& words = m_lists.Add(std::string(name));
    // Reads 999 words at most; with name001, name002 and name004 filled, only the first two are
    // kept.
    for (int n = 1; n < 1000; ++n) {
      std::string word = in.Get<std::string>(ColumnName("name").With(n, 3));
      if (word.empty()) break;
      words.push_back(std::move(word));
    }
  });
}

ADD_LOAD_STEPS(NicknameListDataStorage);

}  // namespace game
