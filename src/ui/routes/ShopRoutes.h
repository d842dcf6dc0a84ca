#pragma once

#include <functional>

#include "core/Ref.h"
#include "protocol/core/Records.h"

namespace game {

// Opens the item shop on one of its two groups of tabs. Call Api().SendShopInfo() first, so that its goods are current.
struct ItemShopRoute {
  enum class Group { kTown = 0, kGuild = 1 };

  Group Shows = Group::kTown;
};

// Opens the buy popup for a ticket that is paid with cash. The popup checks the price; the opener knows the request.
struct BuyTicketRoute {
  Ref<protocol::ItemInfo> Ticket;
  int Price = 0;
  std::function<void(std::function<void()> bought)> Buy;  // sends the request, and calls `bought` when it has succeeded
  std::function<void()> Then;                             // runs then, before the popup closes
};

}  // namespace game
