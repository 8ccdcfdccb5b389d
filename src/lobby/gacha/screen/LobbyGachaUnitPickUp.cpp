/*
 * Shows one unit whom the draw favours, with figure, icon, school, voice, skill and values at
 * their maximum. ChooseUnit picks from the current group, or from DefaultShows where there is no
 * group. RefreshDetail then builds a temporary UnitInstance of that class, which feeds the icon
 * and the two stat labels. FocusUnit keeps the choice for the detail button, which opens the
 * character book at that class.
 */
#include "lobby/gacha/screen/LobbyGachaUnitPickUp.h"

#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RandomUnitPieceInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/screen/LobbyGachaManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbyGachaUnitPickUp)

namespace vyr {

void LobbyGachaUnitPickUp::InitDetail() {
    unitAnimator->Init(0, 1.5f);
    _unitIcon = MakeIcon<CommonUnitIcon>(iconObj, 30, 0.55f, false);
    _unitIcon->SetShowPieceProgressObj(false);
    _unitIcon->nameLabel->Off();
    _unitIcon->healthProgressObj->Off();
}

// The list may name a kind of players in place of one.
const UnitInfo* LobbyGachaUnitPickUp::ChooseUnit() {
    const auto& units = InfoManager::UnitInfos();
    const GachaInfo::PickUpGroup* group = Group();
    if (!group) {
        // Both lists are tested for emptiness before ChooseNext, which gives 0 even for a count of
        // 0.
        const auto& shows = Gacha().DefaultShows;
        return shows.empty() ? nullptr : units.Find(shows[size_t(ChooseNext(int(shows.size())))].RewardValue);
    }
    if (group->PickUpGoods.empty()) return nullptr;
    const RewardGoodFixed& good = group->PickUpGoods[size_t(ChooseNext(int(group->PickUpGoods.size())))].Good;
    // False only for RandomUnitNoUnique, and handed on inverted as the last argument of
    // MakeRandomUnit. A plain Unit is looked up directly, the two random kinds go on to the roll,
    // and a good of another kind gives null.
    bool isUnique = good.Type != GoodType::RandomUnitNoUnique;
    if (good.Type == GoodType::Unit) return units.Find(good.TypeValue);
    if (good.Type != GoodType::RandomUnit && isUnique) return nullptr;
    return units.Find(InfoManager::RandomUnitPieceInfo()
                          .MakeRandomUnit(good.TypeValue, good.TypeValue2, !isUnique)
                          .typeValue);
}

bool LobbyGachaUnitPickUp::RefreshDetail() {
    // Assigned before the test, so a look that finds nobody also clears the choice of the look
    // before.
    FocusUnit = ChooseUnit();
    if (!FocusUnit) return false;
    int32_t classId = FocusUnit->ClassId;
    // This record is made for display and is not taken from the player's units. It has to be
    // raised to its maximum before the icon, GetAtk and GetDef read it.
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(0, classId);
    unit->InitInfo();
    unit->SetBorned(true);
    UnitStats::SetMaxUnit(*unit);

    unitAnimator->Set(FocusUnit, false);
    Pose(*unitAnimator);
    _unitIcon->Set(unit);
    ShowSchool(FocusUnit->School);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, classId));
    // The voice is looked up by GroupId, while the name above goes by ClassId. An empty voice
    // drops the prefix too, so that no bare "CV." shows.
    std::string voice = LanguageManager::GetTypeTextEmpty(LanguageType::UnitVoiceActor, FocusUnit->GroupId);
    voiceActorLabel->SetText(voice.empty() ? "" : "CV. " + voice);
    atkLabel->SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatAttack),
                                 UnitStats::GetAtk(*unit)));
    defLabel->SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatDefence),
                                 UnitStats::GetDef(*unit)));
    ShowOriginalSkill(*FocusUnit, *skillObj, *skillSprite, *skillLabel);
    return true;
}

// Needs a FocusUnit. The button lies inside contentObj, which RefreshPickUp switches off when
// RefreshDetail found nobody.
void LobbyGachaUnitPickUp::ClickDetailBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyCharacterBook,
        SceneLobbyCharacterBookArg{.InitClassId = FocusUnit->ClassId, .BookType = CharacterBookType::Unit},
        Bound(_manager, &LobbyGachaManager::RefreshCurrentGachaFixPickUp));
}

}  // namespace vyr
