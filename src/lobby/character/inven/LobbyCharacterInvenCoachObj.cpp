#include "lobby/character/inven/LobbyCharacterInvenCoachObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/client/QzButtonScale.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::LobbyCharacterInvenCoachObj)

namespace vyr {

void LobbyCharacterInvenCoachObj::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) {
        if (_info && _clickAction) _clickAction(*_info);
    });
}

void LobbyCharacterInvenCoachObj::Init(bool isBook, std::function<void(const CoachInfo&)> clickAction) {
    _isBook = isBook;
    _clickAction = std::move(clickAction);
    _icon = MakeIcon<CommonCoachIcon>(iconObj, 5, 0.7f, true, nullptr);
}

void LobbyCharacterInvenCoachObj::Set(const CoachInfo& info) {
    _info = &info;
    std::shared_ptr<CoachInstance> coach = MyPlayer()->GetCoachByClassId(info.ClassId);
    bool isOwned = coach && coach->IsBorned();
    if (isOwned)
        _icon->Set(coach, false);
    else
        _icon->Set(&info, 0, 1, 0, false);
    _icon->SetHave(isOwned);
    _icon->SetShowPieceProgressObj(!_isBook);
    bool isManaged = isOwned && !_isBook;
    _icon->SetNew(isManaged && MyPlayer()->IsCanRankUpCheck(*coach));
    _rankUpGlow.Show(*_icon->pieceProgressBar,
                     isManaged && RankUpGlow::HasPieces(*coach, ConstantInfo::Coach.MaxRank));
    favoriteSprite->SetActive(isOwned && coach->IsFavorite);
}

}  // namespace vyr
