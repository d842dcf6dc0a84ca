/*
 * Loads design tables from property lists. By default the entries of each text go one by one to
 * ReadRow, and Finish runs once, after the last text.
 */
#include "gamedata/Table.h"

#include <pugixml.hpp>

#include "core/Format.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "core/PList.h"
#include "gamedata/Columns.h"

namespace game {

void LogicDataStorageBase::Load(List<std::string> propertyLists, LoadedFrom from) {
  for (std::string& text : propertyLists) {
    pugi::xml_document document;
    Columns list;
    list.Open(ParsePList(document, text).internal_object());
    // Caught inside the loop, because Explain needs the list of this very text.
    try {
      ReadList(list);
    } catch (const std::exception& error) {
      throw DataError(list.Explain(error));
    }
  }
  Finish(from);
}

void LogicDataStorageBase::ReadList(Columns& list) {
  list.ForEach([this](std::string_view key, Columns& in) {
    const std::optional<std::int32_t> id = ParseInt(key);
    if (!id) throw DataError("its key is not a number");
    // Must come before ReadRow, so that a record's Read can take the id.
    in.SetId(*id);
    ReadRow(*id, in);
  });
}

void LogicDataStorageBase::WarnOfMiss(std::string_view record, std::int32_t id) {
  LogWarning(Format("Can't find {0} {1}", record, id));
}

}  // namespace game
