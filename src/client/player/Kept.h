// What no login tells the player: what screens have fetched, and what only the client knows. Each part of the
// player names it, and a new login takes it over:
//
//   std::vector<std::shared_ptr<MailInstance>> MailLogList;
//   KEPT(MailLogList, …)
//
// All else comes anew with each login, or is fetched again by it before screens see the new player.
#pragma once
#include <memory>
#include <tuple>

#include "core/common/Collections.h"

#define KEPT(...) \
    auto Kept() { return std::tie(__VA_ARGS__); }

namespace vyr {

template <class T>
void TakeOver(T& value, const T& before) {
    value = before;
}
// What the login has told counts.
template <class T>
void TakeOver(std::shared_ptr<T>& record, const std::shared_ptr<T>& before) {
    if (!record) record = before;
}
template <class Key, class T>
void TakeOver(engine::Dict<Key, T>& records, const engine::Dict<Key, T>& before) {
    for (const auto& [key, record] : before) records.TryAdd(key, record);
}
template <class... Values>
void TakeOver(std::tuple<Values&...> values, std::tuple<Values&...> before) {
    [&]<size_t... I>(std::index_sequence<I...>) { (TakeOver(std::get<I>(values), std::get<I>(before)), ...); }
    (std::index_sequence_for<Values...>());
}

}  // namespace vyr
