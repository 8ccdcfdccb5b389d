#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "core/client/QzButtonScale.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbyCharacterInvenUnitObj)

namespace vyr {

void LobbyCharacterInvenUnitObj::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) {
        if (_info && _clickAction) _clickAction(*_info);
    });
}

void LobbyCharacterInvenUnitObj::Init(bool isBook, std::function<void(const UnitInfo&)> clickAction) {
    _isBook = isBook;
    _clickAction = std::move(clickAction);
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 5, 0.7f, true);
    _icon->overallLabel->On();
    // The album has no pieces: the strength stands in their place.
    if (isBook) _icon->overallLabel->GetObject()->SetLocalPosition(_icon->pieceProgressObj->LocalPosition());
}

void LobbyCharacterInvenUnitObj::Set(const UnitInfo& info) {
    _info = &info;
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    bool isOwned = unit && unit->IsBorned();
    if (isOwned)
        _icon->Set(unit);
    else
        _icon->Set(&info, 0, 1, 1);
    _icon->SetHave(isOwned);
    _icon->SetShowPieceProgressObj(!_isBook);
    favoriteSprite->SetActive(isOwned && unit->IsFavorite);
    ShowGrowth();
}

// What can be done for the player now.
void LobbyCharacterInvenUnitObj::ShowGrowth() {
    const std::shared_ptr<const UnitInstance>& unit = _icon->Unit;
    bool isShown = unit && !_isBook;
    _icon->SetNew(isShown && UnitStats::IsSetNewIcon(*unit));
    _rankUpGlow.Show(*_icon->pieceProgressBar,
                     isShown && RankUpGlow::HasPieces(*unit, ConstantInfo::Unit.MaxRank));
}

}  // namespace vyr
