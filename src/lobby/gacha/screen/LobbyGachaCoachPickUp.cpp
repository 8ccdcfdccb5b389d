/*
 * Shows one coach whom the draw favours, with his animation, icon, school, name and buff.
 * RefreshDetail asks ChooseCoach for a table row, taken from the active pick-up group or, without
 * a group, from the draw's default shows, and keeps it in _focusCoach. The detail button later
 * opens the character book on that same coach, so it relies on a refresh that found one.
 */
#include "lobby/gacha/screen/LobbyGachaCoachPickUp.h"

#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/gacha/screen/LobbyGachaManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::LobbyGachaCoachPickUp)

namespace vyr {

void LobbyGachaCoachPickUp::InitDetail() {
    coachAnimator->Init(0, 1.5f);
    _coachIcon = MakeIcon<CommonCoachIcon>(iconObj, 30, 0.55f, false, nullptr);
    _coachIcon->SetShowPieceProgressObj(false);
    _coachIcon->nameLabel->Off();
}

const CoachInfo* LobbyGachaCoachPickUp::ChooseCoach() {
    const auto& coaches = InfoManager::CoachInfos();
    if (const GachaInfo::PickUpGroup* group = Group()) {
        const auto& goods = group->PickUpGoods;
        // An empty group gives null here and doesn't fall back to the default shows below.
        return goods.empty() ? nullptr
                             : coaches.Find(goods[size_t(ChooseNext(int(goods.size())))].Good.TypeValue);
    }
    const auto& shows = Gacha().DefaultShows;
    return shows.empty() ? nullptr : coaches.Find(shows[size_t(ChooseNext(int(shows.size())))].RewardValue);
}

bool LobbyGachaCoachPickUp::RefreshDetail() {
    _focusCoach = ChooseCoach();
    if (!_focusCoach) return false;
    auto coach = std::make_shared<CoachInstance>();
    // The icon is set from an instance, not from a table row, so a fresh one is made for display
    // alone.
    coach->SetNewCoach(_focusCoach->ClassId, false);
    coachAnimator->Set(_focusCoach);
    Pose(*coachAnimator);
    _coachIcon->Set(coach, false);
    ShowSchool(_focusCoach->School);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::CoachName, _focusCoach->ClassId));
    buffLabel->SetText(
        LanguageManager::GetTypeTextWithLevel(LanguageType::BuffSimpleText, _focusCoach->BuffClassId, {}));
    return true;
}

void LobbyGachaCoachPickUp::ClickDetailBtn() {
    // The callback refreshes the manager without RefreshPickUp, so by that path the coach on show
    // stays.
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyCharacterBook,
        SceneLobbyCharacterBookArg{.InitClassId = _focusCoach->ClassId, .BookType = CharacterBookType::Coach},
        Bound(_manager, &LobbyGachaManager::RefreshCurrentGachaFixPickUp));
}

}  // namespace vyr
