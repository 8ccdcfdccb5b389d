/*
 * Draws one card for a piece owner and reports a click with his id; Init has to run before Set,
 * which uses the icon made there.
 */
#include "lobby/store/LobbyStorePieceObj.h"

#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/store/PieceOwner.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::LobbyStorePieceObj)

namespace vyr {

void LobbyStorePieceObj::Init(std::function<void(uint64_t id)> clickAction) {
    _clickAction = std::move(clickAction);
    _itemIcon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.63f, nullptr, true);
}

void LobbyStorePieceObj::Set(const PieceOwner& owner) {
    // Only the id is kept, since the page replaces its list of owners while cards live on.
    _id = owner.Id;
    _itemIcon->Set(owner.PieceGood());
    _itemIcon->SetCountText("");
    nameLabel->SetText(GameTexts::GetGoodName(owner.PieceGood()));
    price->Set(owner.Price(1));
    lockObj->SetActive(owner.CanMaxRank());
}

}  // namespace vyr
