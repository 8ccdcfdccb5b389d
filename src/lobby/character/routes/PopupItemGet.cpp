#include "lobby/character/routes/PopupItemGet.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/ItemRoutes.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupItemGet)
COMPONENT(vyr::PopupItemGetObj)

namespace vyr {

void PopupItemGet::InitDetail() {
    _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 1.0f, nullptr, false);
    _icon->countLabel->Off();
    routeList->dragPanel->Init<PopupItemGetObj>(
        [this](int, PopupItemGetObj& row) { row.Init([this](int index) { ClickGo(index); }); },
        [this](int index, PopupItemGetObj& row) {
            const ItemGetData& route = *_routes[static_cast<size_t>(index)];
            row.Set(index, ItemRoute::Of(route), ItemRoutes::IsOpenItemGetData(route));
        });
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
    _routes = ItemRoute::Find(good);
    routeList->SetCount(static_cast<int>(_routes.size()), true);
    RefreshCnt();
}

void PopupItemGet::CloseDetail() {
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

void PopupItemGet::RefreshCnt() {
    countLabel->SetText(FormatText("{0:n0}", MyPlayer()->GetGoodCount(_values.good)));
}

void PopupItemGet::ClickGo(int index) {
    ItemRoute::Data route = _routes[static_cast<size_t>(index)];
    ItemRoute::GoTo(*route, {.good = _values.good,
                             .stageReadyClosed = _values.stageReadyClosed,
                             .back = Bound(this, &PopupItemGet::RefreshCnt)});
}

// ---- a row ----

void PopupItemGetObj::Set(int index, const ItemRoute& route, bool isOpen) {
    _index = index;
    titleSprite->SetColor(route.TitleColor);
    titleLabel->SetText(route.Title);
    nameLabel->SetText(route.Name);
    noteLabel->SetText(route.Note);
    noteLabel->SetActive(!route.Note.empty());
    difficultySprite->SetActive(route.Difficulty != Difficulty::None);
    difficultySprite->SetColor(route.Difficulty == Difficulty::Hard ? Color::Hex(0xF35B8D)
                                                                    : Color::Hex(0x28C6E8));
    difficultyLabel->SetText(route.Difficulty == Difficulty::Hard ? "HARD" : "NORMAL");
    for (int i = 0; i < clearStars.Count(); i++) {
        clearStars[i].SetActive(route.Stars != ItemRoute::NoStage);
        clearStars[i].SetName(route.Stars >> i & 1 ? "cha_rank_star_on" : "cha_rank_star_off");
    }
    GetComponent<Sprite>()->SetGrey(!isOpen);
    lockSprite->SetActive(!isOpen);
    LayOutAgain(*GetObject());
}

}  // namespace vyr
