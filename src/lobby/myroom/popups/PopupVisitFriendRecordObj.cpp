/*
 * Fills one row with a like and the player who gave it. Set keeps that player's id for the profile
 * and visit buttons, and needs the icon that Init makes.
 */
#include "lobby/myroom/popups/PopupVisitFriendRecordObj.h"

#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/ShowProfile.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::PopupVisitFriendRecordObj)

namespace vyr {

void PopupVisitFriendRecordObj::Init(std::function<void(uint32_t)> visitAction) {
    _visitAction = std::move(visitAction);
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 5, 0.45f);
}

void PopupVisitFriendRecordObj::Set(const MyRoomLikeInstance& like, uint32_t currentVisitPlayerId) {
    const PlayerSimpleInstance& player = like.Player.Value;
    _playerId = player.Id;
    _leaderIcon->Set(player.LeaderUnitClassId, like.Outline);
    playerNameLabel->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    // The level is not read from the record but derived from the total experience.
    teamLevelLabel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
    teamOverallLabel->SetText(FormatText("{0:n0}", like.DeckAtk + like.DeckDef));
    const DateTime& date = like.LikeDate;
    // Only hour and minute are padded to two digits: 9 and 5 read 09:05.
    timeLabel->SetText(FormatText("{0}  {1}/{2}/{3} {4:d2}:{5:d2}",
                                  LanguageManager::GetText(LanguageKey::MyRoomLike), date.Year(),
                                  date.Month(), date.Day(), date.Hour(), date.Minute()));
    // No visit to the player whose room is already on the screen. An id of 0 stands for the
    // player's own room.
    visitButton->SetEnabled(_playerId != currentVisitPlayerId);
}

void PopupVisitFriendRecordObj::ClickProfileBtn() { ShowProfile(_playerId); }

}  // namespace vyr
