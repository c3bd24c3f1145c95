// The texts of errors when a purchase fails. They are in Russian and must stay as they are, because
// error reports from all versions of the game are searched for them.
#pragma once
#include <fmt/format.h>

#include <stdexcept>

#include "engine/enum_names.h"

namespace game {

template <class Item>
std::logic_error AlreadyBought(Item item) {
  return std::logic_error(fmt::format("{} уже куплен", engine::NameOf(item)));
}

template <class Currency, class Item>
std::logic_error CannotPay(Currency currency, Item item) {
  return std::logic_error(
      fmt::format("Не хватает {} для покупки {}", engine::NameOf(currency), engine::NameOf(item)));
}

}  // namespace game
