/*
 * Covers the set-up of a match with a tip and a progress text, and leaves once the match can show
 * itself. Control runs in a chain: OnWake asks for the daily reset, its answer leads to
 * DialogueCheck, and that starts the loading routine directly or after a dialogue. The routine and
 * the match then talk only through BattleEntry, where one writes InitProgress and
 * IsShowLoadingComplete and the other reads them.
 */
#include "match/play/BattleLoadingManager.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Numbers.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TipInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/SmoothDamp.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "match/play/BattleEntry.h"
#include "match/play/FlowingStripes.h"
#include "match/result/StageExits.h"
#include "ui/InterfaceCamera.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::BattleLoadingManager)

namespace vyr {

namespace {

constexpr float cameraDepth = 10;  // above the match, which sets itself up behind this screen
constexpr double shortestSeconds = 3;
constexpr float clipHeight = 72;

}  // namespace

void BattleLoadingManager::OnWake() {
    GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::UI));
    uiCamera->Layers = LayerBit(CameraLayer::UI);
    uiCamera->Depth = cameraDepth;
    FrontUiManager::CloseLoading();
    // Without a chosen match there is nothing to load, so the chain is not started at all.
    if (BattleEntry::Now().BattleType == BattleType::None) return StageExits::GoHome();
    ShowTip();
    SetProgress(0);
    MyPlayer()->RequestDailyReset(Bound(this, &BattleLoadingManager::DialogueCheck));
}

void BattleLoadingManager::ShowTip() {
    const auto& tips = InfoManager::TipInfos();
    if (tips.empty()) return;
    auto drawn = tips.begin();
    std::advance(drawn, Random::Below(static_cast<int>(tips.size())));
    const TipInfo& tip = *(*drawn).second;
    tipNameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::TipName, tip.ClassId));
    tipTextLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::TipText, tip.ClassId));
    std::string language = ToLower(EnumName(LanguageManager::Code()));
    ResourceManager::SetExternalTexture(*tipTexture,
                                        "TipImg/tipimg_" + std::to_string(tip.ImgId) + "_" + language);
}

// The text lies there twice; the copy in front is uncovered from the left.
void BattleLoadingManager::SetProgress(float progress) {
    std::string text =
        FormatText("{0}[{1:0}%]", LanguageManager::GetText(LanguageKey::LoadingProgressText), progress * 100);
    progressBackLabel->SetText(text);
    progressFrontLabel->SetText(text);
    // Measured after the text is set, as it changes with the language and the digits. At a width
    // of 200 and a progress of 0.25 the offset is -150, which leaves the first 50 uncovered.
    float width = progressBackLabel->Width();
    progressPanel->SetClipRegion({0, 0}, {width, clipHeight});
    progressPanel->SetClipOffset({(std::clamp(progress, 0.0f, 1.0f) - 1) * width, 0});
}

// A stage that is played for the first time may begin with a dialogue.
void BattleLoadingManager::DialogueCheck(DailyResetType) {
    int32_t stageId = BattleEntry::Now().StageClassId;
    const StageInfo* stage = stageId > 0 ? InfoManager::StageInfos().Find(stageId) : nullptr;
    bool isNew = stage && !MyPlayer()->StageClearList.Contains(stageId);
    // ShowDialogue is asked last, and only its success hands the start over to the callback. In
    // all other cases the line below starts the loading, so it starts once.
    bool isShown = isNew && stage->StartDialogId > 0 &&
                   FrontUiManager::ShowDialogue(stage->StartDialogId,
                                                Bound(this, &BattleLoadingManager::StartBattleLoading));
    if (!isShown) StartBattleLoading();
}

void BattleLoadingManager::StartBattleLoading() { StartRoutine(CoBattleLoadingCheck()); }

Routine BattleLoadingManager::CoBattleLoadingCheck() {
    while (SignManager::IsSigningIn()) co_await NextFrame();
    BattleEntry& entry = BattleEntry::Now();
    // Must come before the scene change: the match waits for IsShowLoadingStart, and an old true
    // would let it show itself too early.
    entry.StartInit();
    GameManager::ChangeSceneAsync(SceneType::Battle, true);

    float progress = 0, speed = 0;
    for (double time = 0; time < shortestSeconds; time += Clock::RealDelta()) {
        progress = SmoothDamp(progress, entry.InitProgress, speed, 0.3f, Clock::RealDelta());
        SetProgress(progress);
        co_await NextFrame();
    }
    // After the shortest time the text runs to full whatever InitProgress says; the wait for
    // IsShowLoadingComplete is what really holds the screen until the match is ready. The limit
    // lies below 1 because the damping only creeps up to its goal.
    while (progress < 0.999f) {
        progress = SmoothDamp(progress, 1, speed, 0.1f, Clock::RealDelta());
        SetProgress(progress);
        co_await NextFrame();
    }
    SetProgress(1);
    co_await NextFrame();
    while (SignManager::IsSigningIn()) co_await NextFrame();
    entry.ShowLoadingStart();
    while (!entry.IsShowLoadingComplete) co_await NextFrame();
    Scenes::Unload(GetObject()->GetScene()->Name());
}

}  // namespace vyr
