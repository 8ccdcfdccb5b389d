// Tells screens what of the player has changed:
//
//   PlayerNews::Listen(this, {PlayerPart::Purse}, &CurrencyBar::Refresh);
//
// Changes are collected, and told once at the start of the next frame, so that ten rewards make one refresh.
// A new login changes everything.
#pragma once
#include <functional>
#include <initializer_list>

#include "core/common/Enum.h"
#include "engine/Ref.h"

namespace vyr {

ENUM(PlayerPart, int32_t,
     Purse,  // currencies, stamina, and all goods that are kept by the number
     Level,  // and with it, what is open
     Units,  // coaches too
     Decks, Quests, Mail, Friends, Attendance, Events, Store,
     Clan,       // the clan, its members and buffs
     ClanCalls,  // invitations, requests to join, requests for help
     ClanDonations, Room,
     Titles)  // and all else by which others know the player: leader, frame, chat bubble

namespace PlayerNews {

void Note(PlayerPart part);
void NoteAll();

void Listen(std::initializer_list<PlayerPart> parts, std::function<bool()> tell);  // false: no longer there
template <class T>
void Listen(T* screen, std::initializer_list<PlayerPart> parts, void (T::*refresh)()) {
    Listen(parts, [life = engine::Ref<T>(screen), refresh] {
        if (T* target = life.Get()) return (target->*refresh)(), true;
        return false;
    });
}

}  // namespace PlayerNews
}  // namespace vyr
