#include "match/hud/BattleScreenManager.h"

#include "app/ResourceManager.h"
#include "app/SoundManager.h"
#include "client/rules/ScreenStyles.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillSpriteInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Picture.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/popup/ScreenFill.h"

COMPONENT(vyr::BattleScreenManager)

namespace vyr {

namespace {

constexpr int overWidgets = 3010;  // a render queue

// Everything stands still, and goes on as before, however the show ends.
struct StoppedClock {
    float Before = Clock::Scale();
    StoppedClock() { Clock::SetScale(0); }
    ~StoppedClock() {
        if (Clock::Scale() == 0) Clock::SetScale(Before);
    }
    StoppedClock(const StoppedClock&) = delete;
};

}  // namespace

void BattleScreenManager::Init(std::function<float()> getBattleTimeScale) {
    _getBattleTimeScale = std::move(getBattleTimeScale);
    ScreenStyles::SetScreenRateWidget(*skillTexture);
}

float BattleScreenManager::GetStep() const {
    return _isPause ? 0 : Clock::RealDelta() * _getBattleTimeScale();
}

Routine BattleScreenManager::PlaySkillSprites(const SkillSpriteInfo* info, float hitTime, bool endFlash,
                                              const std::vector<ShowDataSound>* sounds) {
    _isPlaying = true;
    {
        StoppedClock stopped;
        size_t nextSound = 0;
        ResourceManager::SetExternalTexture(*skillTexture,
                                            "SkillSprite/skillsprite_" + std::to_string(info->ClassId));
        skillTexture->On();
        for (const SkillSpriteInfo::FrameData& frame : info->FrameDatas) {
            const auto& rect = info->RectDatas.At(frame.FrameId).Rect;
            skillTexture->SetUvRect({rect.x, rect.y, rect.width, rect.height});
            if (frame.Effect) {
                VyrEffectManager::PlayEffect(frame.Effect->EffectId, GetObject()->Layer(), overWidgets,
                                             GetObject(), {frame.Effect->X, frame.Effect->Y, 0}, true);
            }
            for (float time = 0; time < frame.Time; time += GetStep()) {
                bool isDue = sounds && nextSound < sounds->size() && (*sounds)[nextSound].ShowTime <= time;
                if (isDue) SoundManager::PlaySfxSound((*sounds)[nextSound++].SoundId, false);
                co_await NextFrame();
            }
        }
        skillTexture->Off();
    }
    if (endFlash)
        StartRoutine(CoFinish(hitTime));
    else
        _isPlaying = false;
}

Routine BattleScreenManager::CoFinish(float hitTime) {
    constexpr float fadeTime = 0.6f;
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
