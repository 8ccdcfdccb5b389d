/*
 * Shows one stage as a card in its row, together with the piece of road below it, and passes a
 * click on to the action it was given. Init comes first, since Set reads the entrance type to
 * choose number, name and hurdles. Set keeps the stars, and ShowPlace, SetOpen and IsCleared work
 * from what it stored, so they come after it. SetSelect then swaps the scene on the road for the
 * ground of the selected stage.
 */
#include "lobby/stage/LobbyGameStoryStageObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::LobbyGameStoryStageObj)

namespace vyr {

void LobbyGameStoryStageObj::Init(WorldEntranceType entranceType, Action clickAction) {
    _entranceType = entranceType;
    _clickAction = std::move(clickAction);
}

void LobbyGameStoryStageObj::Set(const vyr::StageInfo& stage, int actNum, int stageNum, int32_t clearStar) {
    _clearStar = clearStar;
    bool isDayDungeon = _entranceType == WorldEntranceType::DayDungeon;
    std::string number =
        isDayDungeon ? FormatText("{0} {1}", LanguageManager::GetText(LanguageKey::StageText), stageNum)
                     : FormatText("{0}-{1}", actNum, stageNum);
    SetStage(stage, number,
             isDayDungeon ? "" : LanguageManager::GetTypeText(LanguageType::StageName, stage.ClassId));
    hurdleInfoContainer->SetActive(isDayDungeon);
    auto hurdle = [](LanguageKey name, int32_t power) {
        return FormatText("{0} {1:n0}", LanguageManager::GetText(name), power);
    };
    hurdleAtkLabel->SetText(hurdle(LanguageKey::StatAttack, stage.HurdleAttack));
    hurdleDefLabel->SetText(hurdle(LanguageKey::StatDefence, stage.HurdleDefence));
}

// ---- the road below the card ----

// Hard acts lead along the same road; the first of them begins one stage further.
static int32_t SceneOf(int32_t stageClassId) {
    constexpr int32_t Hard = 10000, FirstHardAct = 1201;
    // The ten-thousands digit tells a hard stage. 120205 has a 2 there and becomes 110205; 120103
    // belongs to the first hard act, so it becomes 110104; 110205 has a 1 there and stays as it
    // is.
    if (stageClassId / Hard % 10 != 2) return stageClassId;
    return stageClassId - Hard + (stageClassId / 100 == FirstHardAct ? 1 : 0);
}

static void ShowPart(Picture& picture, const std::string& name) {
    ResourceManager::SetExternalTexture(picture, "main/" + name);
    picture.MakePixelPerfect();
    picture.On();
}

void LobbyGameStoryStageObj::ShowPlace(const std::string& place, int stageNum) {
    for (Picture& post : postTextures) ShowPart(post, place + "_post");
    constexpr int ScenesOfAPlace = 5;  // each stage of the story has its own
    // Outside the story the five scenes come round again: stage 5 shows scene 5, stage 6 scene 1
    // and stage 7 scene 2.
    ShowPart(*sceneTexture, place.starts_with("act_")
                                ? FormatText("stop_{0}", SceneOf(StageInfo()->ClassId))
                                : FormatText("stop_{0}_{1}", place, (stageNum - 1) % ScenesOfAPlace + 1));
    ShowStop(false);
}

void LobbyGameStoryStageObj::ShowStop(bool isSelected) {
    sceneTexture->SetActive(!isSelected);
    ShowPart(*stopTexture, isSelected ? "stop_now" : IsCleared() ? "stop_done" : "stop");
}

// ---- its state ----

void LobbyGameStoryStageObj::SetOpen(bool isOpen) {
    constexpr Color closed = Color::Hex(0x6D6D6D), attack = Color::Hex(0xF15395),
                    defence = Color::Hex(0x479CFF);
    ShowOpen(isOpen);
    SetLook(isOpen ? Look::Open : Look::Closed);
    ShowStars(_clearStar);
    hurdleAtkLabel->SetColor(isOpen ? attack : closed);
    hurdleDefLabel->SetColor(isOpen ? defence : closed);
    ShowNext(isOpen && IsStillToPlay());
}

// A story stage is looked up in the player's list of cleared stages; stages of events and day
// dungeons go by the stars given to Set. Other entrances show no marker.
bool LobbyGameStoryStageObj::IsStillToPlay() const {
    switch (_entranceType) {
        case WorldEntranceType::Story:
            return !StageClearInstance::IsClearedStage(MyPlayer()->StageClearList, StageInfo()->ClassId);
        case WorldEntranceType::SpecialEvent:
        case WorldEntranceType::DayDungeon: return _clearStar == 0;
        default: return false;
    }
}

void LobbyGameStoryStageObj::ShowNext(bool isShown) {
    Object* marker = nextSprite->GetObject();
    // The endless tween of an earlier call has to end first, or it would go on moving the marker
    // after its height is reset.
    Tween::CancelAll(marker);
    marker->SetActive(isShown);
    // Taken once, at the first call, before a tween has moved the marker; later it might be read
    // in mid bounce.
    if (!_nextHeight) _nextHeight = marker->LocalPosition().y;
    marker->SetLocalPosition({marker->LocalPosition().x, *_nextHeight, 0});
    if (isShown)
        TweenY(marker, *_nextHeight + 10, 0.5f).Ease(EaseType::easeOutQuint).ThereAndBack(Tween::Forever);
}

void LobbyGameStoryStageObj::SetSelect(bool isSelect) {
    // Taking the selection away gives the open look, so a closed stage must not come here.
    SetLook(isSelect ? Look::Selected : Look::Open);
    ShowStop(isSelect);
}

void LobbyGameStoryStageObj::ClickSelf() {
    if (_clickAction) _clickAction(*this);
}

}  // namespace vyr
