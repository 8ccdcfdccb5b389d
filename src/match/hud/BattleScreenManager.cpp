/*
 * Plays a skill's pictures over the screen, frame by frame, with the clock stopped, and can end
 * with a flash. The loops can't go by the stopped clock, so they add up GetStep, which uses real
 * time, the battle's own time scale and the pause. PlaySkillSprites holds the picture and the
 * clock in a local object that puts both back, then starts CoFinish as a routine of its own. Init
 * must come first, because GetStep calls the function stored there.
 */
#include "match/hud/BattleScreenManager.h"

#include "client/rules/ScreenStyles.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Picture.h"
#include "engine/world/ParticleEffect.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::BattleScreenManager)

namespace vyr {

namespace {

constexpr int overWidgets = 3010;  // a render queue

// Everything stands still, and goes on as before, however the show ends.
struct StoppedClock {
    // Set before the constructor's body runs, so it holds the scale from before the stop.
    float Before = Clock::Scale();
    StoppedClock() { Clock::SetScale(0); }
    ~StoppedClock() {
        // If something else has set a scale meanwhile, say 0.5, that one stays.
        if (Clock::Scale() == 0) Clock::SetScale(Before);
    }
    StoppedClock(const StoppedClock&) = delete;
};

}  // namespace

void BattleScreenManager::Init(std::function<float()> getBattleTimeScale) {
    _getBattleTimeScale = std::move(getBattleTimeScale);
    ScreenStyles::SetScreenRateWidget(*skillTexture);
}

// A real frame of 0.02 seconds at a battle scale of 2 counts as 0.04. In a pause it is 0, so the
// loops keep waiting frame by frame without getting on.
float BattleScreenManager::GetStep() const {
    return _isPause ? 0 : Clock::RealDelta() * _getBattleTimeScale();
}

// What the pictures bring with them ends with them.
void BattleScreenManager::PlayFrameEffect(const SkillSpriteInfo::EffectData& effect) {
    Object* parent = skillTexture->GetObject();
    VyrEffectManager::PlayEffect(effect.EffectId, GetObject()->Layer(), overWidgets, parent,
                                 {effect.X, effect.Y, 0}, true);
    // With the clock at 0 the particles would stand still unless they go by real time.
    for (ParticleEffect* particles : parent->GetComponentsInChildren<ParticleEffect>())
        particles->IsRealTime = true;
}

Routine BattleScreenManager::PlaySkillSprites(const SkillSpriteInfo* info, float hitTime, bool endFlash,
                                              const std::vector<ShowDataSound>* sounds) {
    {
        struct CutIn {  // gone with the routine, however that ends
            explicit CutIn(BattleScreenManager& screen) : Screen(&screen) {
                screen._isPlaying = true;
                screen.skillTexture->On();
            }
            ~CutIn() {
                // The Ref is tested because the routine may be torn down after the screen itself
                // has gone.
                if (!Screen) return;
                Screen->skillTexture->Off();
                Screen->_isPlaying = false;
            }
            Ref<BattleScreenManager> Screen;
            // As a member it is destroyed after the body of ~CutIn, so the picture is off before
            // the clock goes on.
            StoppedClock Stopped;
        } cutIn(*this);
        size_t nextSound = 0;
        ResourceManager::SetExternalTexture(*skillTexture,
                                            "SkillSprite/skillsprite_" + std::to_string(info->ClassId));
        for (const SkillSpriteInfo::FrameData& frame : info->FrameDatas) {
            const auto& rect = info->RectDatas.At(frame.FrameId).Rect;
            skillTexture->SetUvRect({rect.x, rect.y, rect.width, rect.height});
            if (frame.Effect) PlayFrameEffect(*frame.Effect);
            for (float time = 0; time < frame.Time; time += GetStep()) {
                bool isDue = sounds && nextSound < sounds->size() && (*sounds)[nextSound].ShowTime <= time;
                if (isDue) SoundManager::PlaySfxSound((*sounds)[nextSound++].SoundId, false);
                co_await NextFrame();
            }
        }
    }
    // The block above has closed by now, so the flash comes with the picture gone and the clock
    // released.
    if (endFlash) StartRoutine(CoFinish(hitTime));
}

Routine BattleScreenManager::CoFinish(float hitTime) {
    constexpr float fadeTime = 0.6f;
    _isPlaying = true;
    flashImg->On();
    for (float time = 0; time < hitTime; time += GetStep()) {
        flashImg->SetAlpha(time / hitTime);
        co_await NextFrame();
    }
    for (float left = fadeTime; left > 0; left -= GetStep()) {
        flashImg->SetAlpha(left / fadeTime);
        co_await NextFrame();
    }
    flashImg->Off();
    _isPlaying = false;
}

}  // namespace vyr
