/*
 * Plays the clips of the show with their sounds, waits for taps, and puts to rest what lies
 * behind. Enter locks the back key, HideBehind switches off the cameras below and ShowBehind
 * brings them back; OnDisable does the cleaning up when the show is broken off before that.
 * CoLoadVideo gets sounds and clips ready, and CoVideoPlay then runs one clip at a time. Taps
 * reach the routines only through flags that PressBack sets and the routines look at in each
 * frame.
 */
#include "lobby/gacha/show/GachaShowStage.h"

#include "core/common/FormatText.h"
#include "core/common/QzProgress.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SfxSoundInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/world/Camera.h"
#include "lobby/gacha/film/FilmGrade.h"
#include "lobby/gacha/film/GachaFilm.h"
#include "lobby/gacha/show/GachaShowWho.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/CourtPorts.h"

namespace vyr {

namespace {

constexpr double Patience = 10;  // real seconds for a clip that does not get ready

enum Sound : int32_t {
    DoorSlide = 1001,
    DoorSwing,
    Cheer = 1012,
    BallStart = 4005,
    Run = 4161,
    Jump,
    Lamp = 4171,
    Burst = 4177
};

// What is heard in a clip, when, and from which grade on.
struct ClipCue {
    int Clip, Level;
    float Second;
    int32_t Sound;
};
constexpr ClipCue Cues[] = {{2, 1, 0, Sound::DoorSwing},   {2, 1, 0.3f, Sound::Cheer},
                            {3, 1, 0.3f, Sound::Lamp},     {3, 2, 0.7f, Sound::Lamp + 2},
                            {3, 3, 1.1f, Sound::Lamp + 4}, {4, 1, 0, Sound::BallStart},
                            {5, 1, 0.4f, Sound::Burst}};

std::vector<int> ClipsOf(GachaType type) {
    if (type == GachaType::Equipment) return {2};
    if (type == GachaType::Skill) return {1, 2, 6};
    return {1, 2, 3, 4, 5, 7};
}

}  // namespace

void GachaShowStage::OnWake() {
    Open();
    gachaCamera->Layers = LayerBit(CameraLayer::GachaShow);
}

void GachaShowStage::OnReady() {
    touchTextLabel->SetText(LanguageManager::GetTypeText(
        LanguageType::EffectText, static_cast<int32_t>(UIEffect::UILobbyGachaTouchText)));
    // Only a flag is set here; CoVideoPlay looks at it while it waits for the clip to get ready.
    rendererVideo->player->Failed.Add(this, [this](VideoPlayer&, const std::string&) { _hasFailed = true; });
}

// ---- what lies behind it ----

void GachaShowStage::Enter() {
    BackDepthCameraOn();
    gachaCamera->Background.reset();
    // Also serves as the mark that this show holds the locks, which OnDisable goes by.
    _locked = FrontUiManager::GetInstance();
    FrontUiManager::SetEscapeKeyLock(true);
}

// What draws and moves behind the show rests meanwhile.
static void MoveBehind(bool isMoving) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (!lobby) return;
    if (lobby->IsCurrent(SceneType::LobbyHome)) {
        HomeCourtPort::Get().ShowBackdrop(isMoving);
        HomeCourtPort::Get().LobbyHomeBattleShow(isMoving);
    } else if (lobby->IsCurrent(SceneType::LobbyMyRoom)) {
        MyRoomPort::Get().LobbyMyRoomObjShow(isMoving);
    }
}

void GachaShowStage::HideBehind() {
    gachaCamera->Background = Color::Hex(0x0C1833);
    BackDepthCameraOff();
    MoveBehind(false);
}

void GachaShowStage::ShowBehind() {
    // With the mark gone, OnDisable only sees to the cameras and leaves the locks as they are.
    _locked = nullptr;
    rendererVideo->player->SetSource("");
    rendererVideo->Forget();
    BackDepthCameraOn();
    MoveBehind(true);
}

// Off, so that it does not stand there when its screen comes back: nothing would move it any more.
void GachaShowStage::OnDisable() {
    BackDepthCameraOn();
    // Taking the mark out first lets the cleanup run once; a further call, even one caused by Off
    // below, ends here.
    if (!std::exchange(_locked, nullptr)) return;
    FrontUiManager::SetEscapeKeyLock(false);
    FrontUiManager::SetScreenLock(false);
    Off();
}

void GachaShowStage::BackDepthCameraOff() {
    // Switches on first what an earlier call switched off, so that the list holds just the cameras
    // of this call. Those at the same depth or above, the show's own among them, stay on.
    BackDepthCameraOn();
    for (Camera* camera : Camera::Running()) {
        if (camera->Depth >= gachaCamera->Depth) continue;
        camera->SetEnabled(false);
        _backDepthCameraList.push_back(camera);
    }
}

void GachaShowStage::BackDepthCameraOn() {
    // The list is emptied before the loop, so this may be called at any time and as often as
    // needed. A camera that has gone meanwhile leaves an empty Ref.
    for (Ref<Camera>& camera : std::exchange(_backDepthCameraList, {})) {
        if (camera) camera->SetEnabled(true);
    }
}

// ---- touches ----

void GachaShowStage::PressBack() {
    _isHurried = true;
    // A tap always hurries, but it answers the request for a touch only while that text is up.
    if (touchText->IsActive()) _isPressBack = true;
}

Routine GachaShowStage::CoWaitForTouch() {
    // Forgets an earlier tap, which would end the wait at once.
    _isPressBack = false;
    touchText->On();
    LayOutAgain(*touchText);  // around its text
    Tween breath = TweenScale(touchText, glm::vec3(1.08f), 0.45f).ThereAndBack(Tween::Forever);
    co_await Until([this] { return _isPressBack; });
    breath.Cancel();
    touchText->Off();
}

// ---- clips ----

Routine GachaShowStage::CoLoadVideo(GachaType type) {
    // The progress callback sets the value to 1 when the sounds are in, so later shows skip this
    // block and load only clips.
    if (_preLoadSoundProgress < 1) {
        std::vector<int32_t> sounds;
        for (ExceptionSfxType type :
             {ExceptionSfxType::GachaUpgradeUnitBuff, ExceptionSfxType::GachaUpgradeUnitIconic}) {
            if (int32_t id = InfoManager::SfxSoundInfo().GetSoundId(type); id > 0) sounds.push_back(id);
        }
        for (const ClipCue& cue : Cues) sounds.push_back(cue.Sound);
        for (int32_t id : {Sound::Run, Sound::Jump}) sounds.push_back(id);
        QzProgress progress({100}, [this](float part) { _preLoadSoundProgress = part; });
        co_await SoundManager::PreloadSfxSounds(sounds, &progress);
    }
    for (int clip : ClipsOf(type)) co_await GachaFilm::CoLoad(clip);
}

// A clip that fails, or is not ready after ten seconds, is passed over, and the action and the
// wait for a touch still follow. A looping clip skips the frame loop, so its action runs right
// after the start.
Routine GachaShowStage::CoVideoPlay(int videoIndex, int typeIndex, bool isTouchNext, bool isLooping,
                                    float actionTime, Action playAction) {
    VideoPlayer& player = *rendererVideo->player;
    std::string name = FormatText("{0}_{1}", videoIndex, typeIndex);
    rendererVideo->On();
    // Cleared before the source is set, so that a failure of the new clip is not lost and an old
    // one does not count.
    _isHurried = _hasFailed = false;
    player.SetSource(GachaFilm::HasClip(name) ? name : "");
    player.Loops = isLooping;
    player.Volume = SoundManager::FinalSfxVolume();
    player.Prepare();
    double latest = Clock::RealTime() + Patience;
    co_await Until(
        [&player, this, latest] { return player.IsPrepared() || _hasFailed || Clock::RealTime() >= latest; });
    if (player.IsPrepared()) {
        player.Play();
        PlayClipSound(videoIndex, typeIndex);
    }
    for (float time = 0; !isLooping && player.IsPlaying() && !_isHurried; time += Clock::Delta()) {
        // The exchange empties the action as it runs, so the line after the loop cannot run it
        // again. With an actionTime of 2 and a tap after 1 second, it runs there instead.
        if (playAction && time >= actionTime) std::exchange(playAction, nullptr)();
        co_await NextFrame();
    }
    if (playAction) playAction();  // the clip was too short, or is not there
    if (isTouchNext) co_await CoWaitForTouch();
}

void GachaShowStage::PlayClipSound(int videoIndex, int typeIndex) {
    // Variant 1 of the first clip gets no door sound, variant 2 slides, and higher ones swing.
    if (videoIndex == 1 && typeIndex > 1) Hear(typeIndex == 2 ? Sound::DoorSlide : Sound::DoorSwing);
    // Only clips 3, 4, 5 and 7 take their level from the variant; for the others typeIndex means
    // something else, so level 1 is used.
    bool hasGrade = videoIndex > 2 && videoIndex != 6;
    int level = hasGrade ? FilmGrade::OfVariant(typeIndex).Level : 1;
    for (const ClipCue& cue : Cues) {
        if (cue.Clip != videoIndex || cue.Level > level) continue;
        // The name is kept from the start of the clip. If the player has tapped on to another one
        // before the cue is due, the names differ and it stays silent.
        StartRoutine([this, cue, name = rendererVideo->player->Source()]() -> Routine {
            co_await Seconds(cue.Second);
            bool isSeen = rendererVideo->player->IsPlaying() && rendererVideo->player->Source() == name;
            if (isSeen) Hear(cue.Sound);
        });
    }
}

void GachaShowStage::LeaveFilm() {
    rendererVideo->Off();
    who->Off();
}

void GachaShowStage::Hear(int32_t soundId) { _sounds.push_back(SoundManager::PlaySfxSound(soundId)); }

void GachaShowStage::StopSfxSound() {
    // Hear has collected the ids since the last call, those of sounds that ended by themselves
    // included.
    for (int sound : _sounds) SoundManager::StopSfx(sound);
    _sounds.clear();
}

}  // namespace vyr
