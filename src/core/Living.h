#pragma once

#include <memory>

namespace game {

// Makes managers one after another; they end the other way round.
template <class... Managers>
struct Living;
template <>
struct Living<> {};
template <class First, class... Rest>
struct Living<First, Rest...> {
  Living() {
    First::Create();
    m_rest = std::make_unique<Living<Rest...>>();
  }
  ~Living() {
    m_rest.reset();
    First::Destroy();
  }
  std::unique_ptr<Living<Rest...>> m_rest;
};

}  // namespace game
