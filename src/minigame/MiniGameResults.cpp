/*
 * Plays the word and the percentages that follow a serve, first for the strike and then for where
 * the ball went. Show resets the object with Open, looks up what it needs and starts CoPlayResult,
 * which pops the word in and then counts up one line after another. A strike counts up its chance
 * of success, and both kinds add a bonus line in a challenge. Nobody outside waits for these
 * routines: MiniGameManager waits fixed times of its own and then hides the object, so longer
 * steps here need longer waits there.
 */
#include "minigame/MiniGameResults.h"

#include "core/common/FormatText.h"
#include "data/enums/SfxSoundId.h"
#include "data/load/InfoManager.h"
#include "data/tables/AnimationCurveInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/ParticleEffect.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::MiniGameWord)
COMPONENT(vyr::MiniGameBonusLine)
COMPONENT(vyr::MiniGameHitResultObj)
COMPONENT(vyr::MiniGameBallResultObj)

namespace vyr {

// ---- The word ----

namespace {

struct WordColors {
    Color Letters, Outline;
};

// Whatever isn't listed gets the highlight colours, among them UIMiniGamePerfect,
// UIMiniGameBigSuccess and the words for two or three equal reels.
WordColors ColorsOf(UIEffect effect) {
    constexpr Color darkSun = Color::Hex(0x8A4A07), darkMint = Color::Hex(0x0D6A48),
                    darkSteel = Color::Hex(0x33415F);
    switch (effect) {
        case UIEffect::UIMiniGameGreat:
        case UIEffect::UIMiniGameSuccess: return {palette::Gain, darkMint};
        case UIEffect::UIMiniGameBad:
        case UIEffect::UIMiniGameMiss:
        case UIEffect::UIMiniGameFail:
        case UIEffect::UIMiniGameBigFail: return {palette::Soft, darkSteel};
        default: return {palette::Highlight, darkSun};
    }
}

}  // namespace

// The enum value of the effect is also the id of its text. Hiding first silences the effect of the
// word before, since one object serves many words.
void MiniGameWord::Show(UIEffect type) {
    Hide();
    On();
    auto id = static_cast<int32_t>(type);
    WordColors colors = ColorsOf(type);
    label->SetText(LanguageManager::GetTypeText(LanguageType::EffectText, id) + "!");
    label->SetColor(colors.Letters);
    label->SetEffectColor(colors.Outline);
    Ref<CommonEffect>& effect = _effects.GetOrAdd(type);
    // The entry is empty only the first time a type is shown. Later calls play the same effect
    // again, so it must be configured here, once.
    if (!effect) {
        effect = CommonEffect::Make(GetObject(), type);
        if (effect->Effect()) effect->Effect()->HasLabel = false;  // the label is larger
        effect->SetQueueBeside(*label, -1);
    }
    effect->Play();
}

void MiniGameWord::Hide() {
    for (const auto& [type, effect] : _effects) effect->Hide();
    Off();
}

// ---- A line ----

void MiniGameBonusLine::Hide() { Off(); }
void MiniGameBonusLine::SetCaption(std::string_view text) { captionLabel->SetText(text); }

// The caption shrinks from six times its size to half and springs back to full, then the number
// fades in at 0 and is counted. That takes 0.2 + 0.1 + 0.25 + 1 = 1.55 seconds. Scale and both
// alphas are set at the start, so the line can be shown again.
Routine MiniGameBonusLine::CoShow(int32_t value) {
    constexpr float fallSeconds = 0.2f, settleSeconds = 0.1f, numberSeconds = 0.25f;
    On();
    Object* caption = captionLabel->GetObject();
    caption->SetLocalScale({6, 6, 1});
    captionLabel->SetAlpha(0);
    numberLabel->SetAlpha(0);
    TweenScale(caption, {0.5f, 0.5f, 1}, fallSeconds);
    TweenAlpha(caption, 1, fallSeconds);
    co_await Seconds(fallSeconds);
    TweenScale(caption, {1, 1, 1}, settleSeconds);
    co_await Seconds(settleSeconds);
    ShowNumber(0);
    TweenAlpha(numberLabel->GetObject(), 1, numberSeconds);
    co_await Seconds(numberSeconds);
    co_await CoCountUp(value);
}

// This is no steady count: for a second random numbers from 0 to 100 flicker by, and the true
// value appears only at the end, even if it is above 100.
Routine MiniGameBonusLine::CoCountUp(int32_t value) {
    constexpr float seconds = 1, jitter = 9;
    constexpr int most = 100;
    Object& number = *numberLabel->GetObject();
    // Each frame is offset from this place and not from the last one, so the shaking can't drift
    // away. The label is put back here afterwards.
    glm::vec3 place = number.LocalPosition();
    int sound = SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameCountUp);
    for (float time = 0; time < seconds; time += Clock::Delta()) {
        ShowNumber(Random::Below(most + 1));
        number.SetLocalPosition(place + glm::vec3(Random::InDisc() * jitter, 0));
        co_await NextFrame();
    }
    number.SetLocalPosition(place);
    ShowNumber(value);
    SoundManager::StopSfx(sound);
}

void MiniGameBonusLine::ShowNumber(int32_t value) { numberLabel->SetText(FormatText(form, value)); }

// ---- What both have in common ----

const MiniGachaGameInfo::HitResultData* MiniGameResultObj::FindHit(Info::HitResultType hitResult) {
    return InfoManager::MiniGachaGameInfo().HitResults.Find(hitResult);
}

// Must come before StartRoutine, because switching off would end a routine that had just begun.
void MiniGameResultObj::Open() {
    Off();  // ends the show before
    On();
    word->Hide();
    bonusLine->Hide();
}

Routine MiniGameResultObj::CoPopIn(UIEffect effect, ExceptionSfxType sound) {
    constexpr int32_t popCurve = 1;
    // The curve gives both the scale over time and how long the word takes. The tween's value runs
    // from 0 to the length in just as many seconds, so it can be used as the time. Row 1 has to
    // exist, as the result is used unchecked.
    const AnimationCurve curve = InfoManager::AnimationCurveInfos().At(popCurve)->ToAnimationCurve();
    word->Show(effect);
    SoundManager::PlaySfxSound(sound);
    Object* object = word->GetObject();
    TweenValue(object, 0, curve.Length(), curve.Length(), [object, curve](float time) {
        object->SetLocalScale(glm::vec3(glm::vec2(curve.Evaluate(time)), 1));
    });
    co_await Seconds(curve.Length());
}

// ---- How the ball was struck ----

int32_t MiniGameHitResultObj::GetSuccessPercent(const Info::HitResultData& hit) {
    // The probabilities are weights and need not add up to 100: weights of 30 for hits and 10 for
    // misses give 75. Fractions are dropped, so 1 of 3 gives 33. No weights at all give 0 instead
    // of a division by zero.
    int64_t hits = 0, all = 0;
    for (const Info::BallResultData& ball : hit.BallResults) {
        all += ball.Probability;
        // Hits are a range of the enum, so its order matters: a value put between these two counts
        // as a hit here and in MiniGameBallResultObj.
        if (ball.Result >= Info::BallResultType::NormalHit && ball.Result <= Info::BallResultType::BallingHit)
            hits += ball.Probability;
    }
    return all == 0 ? 0 : static_cast<int32_t>(hits * 100 / all);
}

void MiniGameHitResultObj::Show(Info::HitResultType hitResult, bool isChallenge) {
    Open();
    // Open knows only the parts both kinds share, so this line is hidden separately.
    successLine->Hide();
    raysSprite->SetActive(hitResult == Info::HitResultType::Perfect);
    StartRoutine(CoPlayResult(hitResult, isChallenge));
}

Routine MiniGameHitResultObj::CoPlayResult(Info::HitResultType hitResult, bool isChallenge) {
    struct Look {
        UIEffect Effect;
        ExceptionSfxType Sound;
    };
    constexpr Look looks[] = {{UIEffect::UIMiniGameMiss, ExceptionSfxType::MiniGameHitMiss},
                              {UIEffect::UIMiniGamePerfect, ExceptionSfxType::MiniGameHitExcellent},
                              {UIEffect::UIMiniGameGreat, ExceptionSfxType::MiniGameHitGreat},
                              {UIEffect::UIMiniGameBad, ExceptionSfxType::MiniGameHitBad},
                              {UIEffect::UIMiniGameMiss, ExceptionSfxType::MiniGameHitMiss}};
    // The value itself is the index, so the table must keep the order of HitResultType and have a
    // row for every value passed in.
    const Look& look = looks[static_cast<size_t>(hitResult)];
    co_await CoPopIn(look.Effect, look.Sound);
    const Info::HitResultData* hit = FindHit(hitResult);
    // After the word come 0.15 + 1.55 seconds for the success line, and in a challenge 0.25 + 1.55
    // more for the bonus.
    co_await Seconds(0.15f);
    co_await successLine->CoShow(hit ? GetSuccessPercent(*hit) : 0);
    if (!isChallenge) co_return;
    co_await Seconds(0.25f);
    co_await bonusLine->CoShow(hit ? hit->AddBonusCountPercent : 0);
}

// ---- Where it went ----

void MiniGameBallResultObj::Show(Info::HitResultType hitResult, Info::BallResultType ballResult,
                                 bool isChallenge) {
    Open();
    const Info::HitResultData* hit = FindHit(hitResult);
    // A missing row for the strike or for the ball leaves a bonus of 0; the word is shown all the
    // same.
    const Info::BallResultData* ball = hit ? hit->GetBallResultData(ballResult) : nullptr;
    StartRoutine(CoPlayResult(ballResult, ball ? ball->AddBonusCountPercent : 0, isChallenge));
}

Routine MiniGameBallResultObj::CoPlayResult(Info::BallResultType ballResult, int32_t bonusPercent,
                                            bool isChallenge) {
    using enum Info::BallResultType;
    bool isHit = ballResult >= NormalHit && ballResult <= BallingHit;
    if (isHit) SoundManager::PlaySfxSound(static_cast<int32_t>(SfxSoundId::MiniGameCheer));
    // NormalHit is a hit too, so it has to be tested before isHit to get the bigger word. What is
    // neither in the range of hits nor in that of misses ends in the last branch.
    if (ballResult == NormalHit)
        co_await CoPopIn(UIEffect::UIMiniGameBigSuccess, ExceptionSfxType::MiniGameBallPerfectHit);
    else if (isHit)
        co_await CoPopIn(UIEffect::UIMiniGameSuccess, ExceptionSfxType::MiniGameBallHit);
    else if (ballResult >= BounceMiss && ballResult <= HomeRunMiss)
        co_await CoPopIn(UIEffect::UIMiniGameFail, ExceptionSfxType::MiniGameBallFail);
    else
        co_await CoPopIn(UIEffect::UIMiniGameBigFail, ExceptionSfxType::MiniGameBallMiss);
    if (!isChallenge) co_return;
    co_await Seconds(0.8f);
    co_await bonusLine->CoShow(bonusPercent);
}

}  // namespace vyr
