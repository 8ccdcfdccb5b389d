/*
 * Lists the likes from a server answer, newest first, and lets the player visit one of the people
 * who gave them. SetDetail fills _likeList before it sets the row count, since the rows read the
 * list by index. A chosen visit is only remembered at the click and starts once the popup has
 * closed.
 */
#include "lobby/myroom/popups/PopupVisitFriendRecord.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/myroom/popups/PopupVisitFriendRecordObj.h"
#include "lobby/myroom/visit/RoomVisits.h"
#include "net/web/MyRoomMessages.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupVisitFriendRecord)

namespace vyr {

void PopupVisitFriendRecord::InitDetail() {
    maxRecordTextLabel->SetText(
        LanguageManager::GetText(LanguageKey::MyRoomVisitRecordHelpLabel, MyRoomLikeInstance::MaxLikeCount));
    recordList->dragPanel->Init<PopupVisitFriendRecordObj>(
        [this](int, PopupVisitFriendRecordObj& row) {
            row.Init(Bound(this, &PopupVisitFriendRecord::ClickVisitBtn));
        },
        [this](int index, PopupVisitFriendRecordObj& row) {
            row.Set(*_likeList[size_t(index)], _currentVisitPlayerId);
        });
}

void PopupVisitFriendRecord::SetDetail(const Values& values) {
    _currentVisitPlayerId = values.playerId;
    _nextVisitPlayerId = 0;
    _likeList.clear();
    if (values.answer) _likeList.assign(values.answer->MyRoomLikes.begin(), values.answer->MyRoomLikes.end());
    // Must come before the sort, which reads LikeDate through each pointer.
    std::erase(_likeList, nullptr);
    // Likes with the same date keep the order they had in the answer.
    std::ranges::stable_sort(_likeList, std::greater(), &MyRoomLikeInstance::LikeDate);
    totalLikeCountLabel->SetText(FormatText("{0:n0}", values.answer ? values.answer->SumLikeCnt : 0));
    ShowLikesLeft();
    LayOutAgain(*countObj);
    recordList->SetCount(int(_likeList.size()), true);
}

// Only those who have a room can give likes.
void PopupVisitFriendRecord::ShowLikesLeft() {
    int32_t most = InfoManager::MyRoomInfo().MaxLikeTryCnt;
    const auto& today = MyPlayer()->DailyProperty;
    // Without a daily record no try counts as used. With 10 allowed and 3 used, 7 are left; more
    // tries than allowed still give 0.
    int32_t left = std::max(0, most - (today ? today->LikeTryCnt : 0));
    // Brings the open state up to date before IsExistOpenRoom is asked.
    MyPlayer()->RefreshMyRoomOpenState();
    todayExtraLikeCountLabel->SetText(MyPlayer()->IsExistOpenRoom() ? FormatText("{0}/{1}", left, most)
                                                                    : FormatText("-/{0}", most));
}

// ---- visiting ----

void PopupVisitFriendRecord::ClickVisitBtn(uint32_t playerId) {
    _nextVisitPlayerId = playerId;
    Close();
}

void PopupVisitFriendRecord::AfterCloseDetail() {
    // Takes the id and clears it in one step, so a later close without a choice visits nobody.
    // Closing by the close button leaves 0 here and goes nowhere.
    if (uint32_t playerId = std::exchange(_nextVisitPlayerId, 0)) RoomVisits::Visit(playerId);
}

}  // namespace vyr
