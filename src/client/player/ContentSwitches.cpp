// What the server has opened for all. Which of it is open to the player is told in ContentUnlocks.cpp.
#include "client/PlayerNews.h"
#include "client/player/ContentUnlocks.h"
#include "data/records/ClanInstances.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/PlayerTitleInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

void ContentUnlocks::SetContentOpen(std::shared_ptr<ContentsOpenInstance> contentOpen) {
    ContentOpen = std::move(contentOpen);
    auto isOpen = [&](SystemContent content) { return ContentOpen && ContentOpen->IsOpenContent(content); };
    VyrBattlePlay::UseSchoolCollection = isOpen(SystemContent::SchoolCollection);
    FanCoinInfo::UseFanCoin = isOpen(SystemContent::FanCoin);
    ClanInstance::UseClan = isOpen(SystemContent::Clan);
    MyRoomInfo::UseMyRoom = isOpen(SystemContent::MyRoom);
    PlayerTitleInfo::UsePlayerTitle = isOpen(SystemContent::PlayerTitle);
    PlayerNews::NoteAll();
}

}  // namespace vyr
