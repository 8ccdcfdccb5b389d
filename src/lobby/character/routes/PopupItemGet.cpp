/*
 * Shows one good with its icon, its name and how many the player has, together with the list of
 * ways to get it. SetDetail stores the request that ShowDetail draws from. RefreshCnt also serves
 * as the list's back callback, so the count is brought up to date after a visit to a store or
 * draw.
 */
#include "lobby/character/routes/PopupItemGet.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/character/routes/RouteList.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupItemGet)

namespace vyr {

void PopupItemGet::InitDetail() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 1.0f, nullptr, false);
    _icon->countLabel->Off();
    routeList->Init<PopupItemGetObj>();
    routeList->back = Bound(this, &PopupItemGet::RefreshCnt);
}

// What stores have left is asked once a day.
void PopupItemGet::CheckSteps(std::function<void(bool isReady)> end) {
    MyPlayer()->StoreRandomGoods->RefreshCheck(std::move(end));
}

void PopupItemGet::SetDetail(const Values& values) { _values = values; }

void PopupItemGet::ShowDetail() {
    const RewardGoodFixed& good = _values.good;
    _icon->Set(good);
    nameLabel->SetText(GameTexts::GetGoodName(good));
    routeList->stageReadyClosed = _values.stageReadyClosed;
    routeList->Show(good, ItemRoute::Find(good));
    RefreshCnt();
}

void PopupItemGet::CloseDetail() {
    // The callback is taken out before it runs, so a second close, even one made from inside it,
    // does not call it again.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

void PopupItemGet::RefreshCnt() {
    countLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(_values.good)));
}

}  // namespace vyr
