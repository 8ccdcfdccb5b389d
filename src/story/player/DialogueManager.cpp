/*
 * Runs one story from its first scene to its end and puts the device and the game back as they
 * were. Play makes the object, PlayAt shows the title or goes straight to StartPlay, and CoPlay
 * then works through the data of one scene as the routine in _currentPlay. A jump replaces that
 * routine with one for the next scene; a choice lets it end, and ChoiceText starts the next. The
 * clock's scale is shared by skipping and holding, so both set it through SetSkipping and SetHeld.
 */
#include "story/player/DialogueManager.h"

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoryReplayInfo.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Camera.h"
#include "story/commands/DialogueCommands.h"
#include "story/player/DialogueChatBox.h"
#include "story/player/DialogueChatLogPanel.h"
#include "story/player/DialogueDownload.h"
#include "story/player/DialogueIntro.h"
#include "story/player/DialogueMenu.h"
#include "story/player/DialogueMovie.h"
#include "story/player/DialoguePictures.h"
#include "story/player/DialogueSelectBox.h"
#include "story/player/DialogueStage.h"
#include "ui/SoundManager.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::DialogueManager)

namespace vyr {

using DataType = DialogueInfo::DataType;

// ---- Its life ----

Ref<DialogueManager> DialogueManager::_instance;

// Ends what plays, then builds the next. Nothing here clears _instance, so the loop relies on the
// reference being empty once Finish has destroyed its object.
void DialogueManager::Play(Script info, Texts textInfo, Action finish) {
    while (_instance) _instance->Finish();  // its action may have shown the next one
    Object* object = Object::Create("DialogueManager");
    object->SetLayer(static_cast<int>(CameraLayer::Dialog));
    auto* manager = object->AddComponent<DialogueManager>();
    manager->Info = std::move(info);
    manager->TextInfo = std::move(textInfo);
    manager->_finishAction = std::move(finish);
    // No earlier scenes, scene 1 and frame 0 mean the very beginning. Info has to be set by now,
    // as ShowIntro and CoPlay read it.
    manager->PlayAt({}, 1, 0);
}

void DialogueManager::OnWake() {
    _instance = this;
    _prevSleepTimeout = Engine::Get<Device>().SleepTimeout();  // automatic play changes it
    // Read before the next line sets the scale to 1; the other way round, OnDestroy would give
    // back 1 instead of what the screen had.
    _savedTimeScale = Clock::Scale();
    GameManager::SetTimeScale(1);
    FrontUiManager::SetShowTouchEffect(false);

    // The later a part stands in this list, the higher its depth: blindImg gets 2, stage 4, movie
    // 6, and so on. Steps of two leave the odd numbers free for DialogueMovie::Show.
    int depth = 0;
    for (Component* part : std::initializer_list<Component*>{blindImg, stage, movie, screenImg, chatBox, menu,
                                                             download, selectBox, chatLogPanel, intro})
        part->GetComponent<Panel>()->SetDepth(depth += 2);  // movies have their place between two
}

void DialogueManager::OnReady() {
    chatBox->Init(*this);
    selectBox->Init(*this);
    chatLogPanel->Init(*this);
    menu->Init(*this);
    movie->Init(*this);
    intro->Init(Bound(this, &DialogueManager::StartPlay));
    background->Pressed.Add(this, [this](TouchBox&, bool isDown) { Press(isDown); });
    background->Clicked.Add(this, [this](TouchBox&) { _touchedFrame = Clock::Frame(); });
    background->DragChanged.Add(this, [](TouchBox&, bool) {});  // so that a finger that moves doesn't click
    BackKey::Add(this, BackKeyOrder::Dialogue, [this] { return PressBackKey(); });
}

// The action is taken out first, so a second call finds none and can't run it twice. It runs last,
// when this story has been stopped and destroyed, and may therefore call Play itself.
void DialogueManager::Finish() {
    Action finish = std::exchange(_finishAction, nullptr);
    _currentPlay.Stop();
    SoundManager::StopBgm();
    GetObject()->Destroy();
    if (finish) finish();
}

// Also when its screen goes before the story has ended.
void DialogueManager::OnDestroy() {
    SoundManager::StopVoice();
    PopupManager::ClearPopupCache();
    DialoguePictures::Clear();
    // These values go back here rather than in Finish, because the object can also be destroyed
    // without Finish being called.
    Engine::Get<Device>().SetSleepTimeout(_prevSleepTimeout);
    GameManager::SetTimeScale(_savedTimeScale);
    FrontUiManager::SetShowTouchEffect(true);
}

// ---- Scenes ----

void DialogueManager::PlayAt(std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame) {
    SetSkipping(false);
    SoundManager::StopBgm();
    menu->Off();
    // ShowIntro takes the list by const reference, so it is still whole when it is moved into
    // StartPlay. When the title is shown, StartPlay comes later, from the intro's end action.
    if (!ShowIntro(exScenes, startScene, startFrame)) StartPlay(std::move(exScenes), startScene, startFrame);
}

// An episode that can be seen again begins with its title.
bool DialogueManager::ShowIntro(const std::vector<int32_t>& exScenes, int32_t startScene,
                                int32_t startFrame) {
    using LanguageType = LanguageManager::LanguageType;
    if (!InfoManager::IsLoaded<StoryReplayInfo>()) return false;  // during the first download
    for (const auto& [classId, replay] : InfoManager::StoryReplayInfos()) {
        for (size_t i = 0; i < replay->DialogDatas.size(); i++) {
            const StoryReplayInfo::DialogData& episode = replay->DialogDatas[i];
            if (episode.DialogId != Info->ClassId) continue;
            intro->Show({.seasonId = replay->GetSeasonId(),
                         .num1 = classId % 100,
                         .num2 = static_cast<int32_t>(i) + 1,
                         .name1 = LanguageManager::GetTypeText(LanguageType::StoryReplayName, classId),
                         .name2 = LanguageManager::GetTypeText(LanguageType::DialogName, Info->ClassId),
                         .startBgData = episode.StartBgData},
                        exScenes, startScene, startFrame);
            return true;
        }
    }
    return false;
}

// Reached from PlayAt directly or from the end of the title, so the menu comes on at the moment
// the story can be played.
void DialogueManager::StartPlay(std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame) {
    menu->On();
    StartRoutine(_currentPlay, CoPlay(std::move(exScenes), startScene, startFrame));
}

void DialogueManager::GoToScene(int32_t sceneIndex) {
    _currentPlay.Stop();
    StartRoutine(_currentPlay, CoPlay({}, sceneIndex, 0));
}

// The index counts the answers from 0; at() throws if it lies outside the list.
void DialogueManager::ChoiceText(const DialogueInfo::SelectSceneData& selectData, int index) {
    GoToScene(selectData.ContentList.at(static_cast<size_t>(index)).GoTo);
}

// The log and the stage are emptied here because GoToScene leaves both to its caller. It doesn't
// go through PlayAt, so no title is shown and the skipping speed stays as it is.
void DialogueManager::Restart() {
    _currentPlay.Stop();
    stage->ClearData();
    TextLog.clear();
    chatBox->Hide(true);
    GoToScene(1);
}

Routine DialogueManager::CoPlay(std::vector<int32_t> exScenes, int32_t sceneIndex, int32_t startFrame) {
    const DialogueInfo::SceneData* scene = Info->SceneDatas.Find(sceneIndex);
    if (!scene) {  // a damaged script ends here
        Log::Error("story " + std::to_string(Info->ClassId) + " has no scene " + std::to_string(sceneIndex));
        Finish();
        co_return;
    }
    stage->StopDrag();
    stage->Restore(*Info, *TextInfo, exScenes, *scene, startFrame);

    // Data before startFrame are not played; Restore was given the same number to account for
    // them. A start at or past the end of the list skips the loop, and the story finishes.
    for (size_t i = static_cast<size_t>(startFrame); i < scene->DataList.size(); i++) {
        const DialogueInfo::Data* data = scene->DataList[i].get();
        // Whatever follows a jump or a choice in the list is not reached, since both leave the
        // routine.
        if (const auto* jump = data->To<DialogueInfo::GoToSceneData>()) {
            IsEndless(jump->GoTo) ? Finish() : GoToScene(jump->GoTo);
            co_return;
        }
        if (const auto* choice = data->To<DialogueInfo::SelectSceneData>()) {
            // The player has to read the answers, so the speed goes back to normal. An empty
            // choice could not be answered and ends the story.
            SetSkipping(false);
            choice->ContentList.empty() ? Finish() : selectBox->Set(choice);
            co_return;
        }
        co_await CoPlayData(data);
    }
    // A scene that runs out of data without a jump or a choice is the last one.
    Finish();
}

// A command that fails is left out, and the story goes on.
Routine DialogueManager::CoPlayData(const DialogueInfo::Data* data) {
    try {
        co_await PlayData(*this, data);
    } catch (...) {
        Engine::LogException(Path() + ", " + EnumName(data->Type));
    }
}

// Scenes that lead to each other without ever waiting would never let a frame end.
bool DialogueManager::IsEndless(int32_t sceneIndex) {
    // The set holds the targets of the current frame and is cleared at the first jump of a later
    // one. Jumps to 2, 3 and 2 again within one frame: the third finds 2 in the set, returns true,
    // and CoPlay finishes the story. The same circle with a wait in it passes, as each new frame
    // starts with an empty set.
    if (std::exchange(_jumpFrame, Clock::Frame()) != Clock::Frame()) _jumps.Clear();
    return !_jumps.Add(sceneIndex);
}

// ---- What the player does ----

void DialogueManager::SetSkipping(bool isSkipping) {
    constexpr float fast = 5;
    _isSkipping = isSkipping;
    GameManager::SetTimeScale(isSkipping ? fast : 1);
}

void DialogueManager::SetHeld(bool isHeld) {
    movie->SetHeld(isHeld);
    // Letting go applies _isSkipping again, so a story that was hurrying before the popup goes on
    // at five times the speed, and any other at 1.
    isHeld ? GameManager::SetTimeScale(0) : SetSkipping(_isSkipping);
}

bool DialogueManager::WasTouched() const { return _touchedFrame == Clock::Frame(); }

void DialogueManager::Press(bool isDown) {
    if (!isDown) return stage->ReleaseDrag();
    // The chat box is asked only while the menu and chat box are shown. If it takes the press, no
    // drag of the stage begins; a release goes to the stage in either case.
    if (!menu->IsShowUi() || !chatBox->ClickTounch()) stage->BeginDrag();
}

// The log lies over the menu and is closed first. During the title the key does nothing, yet the
// answer is still true.
bool DialogueManager::PressBackKey() {
    if (chatLogPanel->IsActive())
        chatLogPanel->Hide();
    else if (!intro->IsActive())  // it is over in a moment
        menu->PressBackKey();
    return true;
}

}  // namespace vyr
