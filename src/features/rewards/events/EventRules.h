#pragma once

#include "core/List.h"
#include "core/Row.h"
#include "gamedata/tables/EventData.h"

namespace game {

// The events that run now and still have something for the player, in the order of their list.
List<Row<EventData>> ListedEvents();
// Whether the event is an attendance with a day or a bonus to claim.
bool HasPresent(const EventData& event);
// An end that is a year or more away stands for "never" and gets no countdown.
bool EndsSoon(DateTime end);

}  // namespace game
