#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "core/Format.h"
#include "core/OrderedMap.h"
#include "core/Row.h"
#include "core/Singleton.h"

namespace game {

struct ItemData;
class LogicDataTextLoader;

// The numbers are stored in the preferences. 4 has no language any more; it reads as English.
enum class SupportLanguage : std::int32_t {
  kInvalid = 0,
  kEnglish = 1,
  kKorean = 2,
  kJapanese = 3,
  kChineseTC = 5,
  kIndonesian = 6,
  kThai = 7,
  kViet = 8,
};

// Every text that the player reads, by key, in the language chosen. Texts().GetString("ui_main_03").
class StringBagStorage : public TMonoSingleton<StringBagStorage> {
 public:
  ~StringBagStorage() override;

  // Chooses the language with this code ("kr"). It takes effect with the next Load().
  static void ChooseLanguage(std::string_view code);
  // Reads the texts of the language chosen, or of the device's language at the first start; what it lacks is English.
  // Until there is downloaded data, they come from the packaged files. Throws DataError and keeps the texts before when
  // it cannot.
  void Load(LogicDataTextLoader& loader);

  // The text of a key. A missing key gives "String Bag Key Not Found" and is reported as a mistake (core/Mistakes.h).
  std::string GetString(std::string_view key) const;
  // The text with its places filled: GetString("ui_level", 12) fills {0}.
  template <class... Values>
  requires(sizeof...(Values) > 0) std::string GetString(std::string_view key, const Values&... values)
  const { return Format(GetString(key), values...); }
  bool HasString(std::string_view key) const { return m_texts.Find(key) != nullptr; }
  // "Lv." in the language shown.
  const std::string& Lv() const { return m_lv; }

  SupportLanguage CurrentLanguage() const { return m_language; }
  // The choice is stored at once, but shown only when the texts are loaded again, at the next visit to the login scene.
  void SetCurrentLanguage(SupportLanguage language);

  // The time until `date` (isRemain) or since then, in its largest unit: days, hours, minutes, and seconds where
  // wanted.
  std::string GetRemainTimeString(DateTime date, bool needSecond, bool isRemain) const;
  // The time until `date` in days or hours; "under 1 hour" below that.
  std::string GetRemainTimeString(DateTime date) const;

  // Names by number. Every grade has one; the realms go from 0 to 4.
  std::string GetGradeName(int grade) const;
  std::string GetRealmName(int realm) const;
  std::string GetGradeColorText(int grade) const;
  std::string GetRealmColorText(int realm) const;
  // These are empty for a number without a name.
  std::string GetEquipmentType(int type) const;
  std::string GetJobString(int job) const;
  std::string GetEquipTypeString(int type) const;
  std::string GetItemIDString(int id) const;
  std::string GetMissionTypeString(int type) const;

  std::string GetColonString(std::string_view key) const;
  std::string GetItemName(Row<ItemData> item) const;

 private:
  // The text of the number's key, counted from `first`; empty outside the list.
  std::string ByNumber(int number, int first, std::initializer_list<std::string_view> keys) const;

  OrderedMap<std::string, std::string> m_texts;  // with their markup expanded
  SupportLanguage m_language = SupportLanguage::kEnglish;
  std::string m_lv;
};

inline StringBagStorage& Texts() { return *StringBagStorage::Instance(); }

}  // namespace game
