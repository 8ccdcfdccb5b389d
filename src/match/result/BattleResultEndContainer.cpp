/*
 * Shows the banner that ends a match, then covers the screen and later clears it again. One of the
 * Show methods has to choose sprites and colours first; CoCover then unfolds the banner and lets
 * the cover grow over everything, and CoUncover takes it all away. The dimming and the sound are
 * chosen only in Show, so the other two leave those fields as they are.
 */
#include "match/result/BattleResultEndContainer.h"

#include "data/enums/ExceptionSfxType.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/SchoolInfo.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "match/result/ResultTexts.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::BattleResultEndContainer)

namespace vyr {

// ---- Whose end it is ----

void BattleResultEndContainer::Show(int32_t schoolClassId, bool isWin, bool isSkip) {
    // A skipped match is dimmed even when won, while its sprites, colours and sound remain those
    // of a win.
    _isDark = !isWin || isSkip;
    _winOrLoseSfx = isWin ? ExceptionSfxType::UiBattleWin01 : ExceptionSfxType::UiBattleLose01;
    if (isWin)
        SetUp("tex_battlewin_symbol", "tex_battlewin_win", schoolClassId, true);
    else
        SetUp("tex_battlelose_symbol", "tex_battlelose_lose", schoolClassId, false);
}

void BattleResultEndContainer::ShowOnAirResult(int32_t schoolClassId) {
    SetUp("tex_replay_symbol", "tex_replay_set", schoolClassId, true);
}

void BattleResultEndContainer::ShowWatchResult() {
    SetUp("tex_battlewin_symbol", "tex_battleend_end",
          ClientConstantInfo::Battle.BattleEndWatcherResultSchoolId, true);
}

void BattleResultEndContainer::SetUp(const char* symbol, const char* word, int32_t schoolClassId,
                                     bool isWin) {
    for (Sprite& deco : decoSprites) deco.SetName(symbol);
    textSprite->SetName(ResultTexts::Word(word));
    SetSchoolColor(schoolClassId, isWin);
}

void BattleResultEndContainer::SetSchoolColor(int32_t schoolClassId, bool isWin) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolClassId);
    // For an unknown school the sprites keep the colours they have.
    if (!school) return;
    auto color = [](const Vec4& rgba) { return Color{rgba.x, rgba.y, rgba.z, rgba.w}; };
    Color ground = color(isWin ? school->WinBgRgba : school->LoseBgRgba);
    Color ink = color(isWin ? school->WinTextRgba : school->LoseTextRgba);
    bgSprite->SetColor(ground);
    // The cover shares the banner's ground colour, so the banner melts into it as it grows.
    scaleSprite->SetColor(ground);
    textSprite->SetColor(ink);
    for (Sprite& deco : decoSprites) deco.SetColor(ink);
}

// ---- The show; a match may have changed the time scale ----

Routine BattleResultEndContainer::CoCover() {
    // All parts start folded: banner and decoration without width, the word without height, the
    // cover without either. Nothing shows until its own tween opens it.
    Object *banner = obj, *word = textSprite->GetObject(), *cover = scaleSprite->GetObject();
    blindSprite->SetAlpha(0);
    banner->SetLocalScale({0, 1, 1});
    for (Sprite& deco : decoSprites) deco.GetObject()->SetLocalScale({0, 1, 1});
    word->SetLocalScale({1, 0, 1});
    cover->SetLocalScale({0, 0, 1});
    if (_isDark) TweenAlpha(blindSprite->GetObject(), 1, 0.5f).RealTime();
    // Tweens do not hold up the routine, so each wait is set to match: 0.55 seconds outlast the
    // dimming of 0.5. The waits of the whole routine add up to 3.25 seconds.
    co_await RealSeconds(0.55f);

    TweenScaleX(banner, 1, 0.2f).Ease(EaseType::easeOutBack).RealTime();
    SoundManager::PlaySfxSound(_winOrLoseSfx);
    co_await RealSeconds(0.25f);
    TweenScaleY(word, 1, 0.2f).Ease(EaseType::easeOutBack).RealTime();
    co_await RealSeconds(0.25f);
    for (Sprite& deco : decoSprites)
        TweenScaleX(deco.GetObject(), 1, 0.2f).Ease(EaseType::easeOutBack).RealTime();
    co_await RealSeconds(1.2f);

    for (Sprite& deco : decoSprites) TweenAlpha(deco.GetObject(), 0, 0.25f).RealTime();
    TweenAlpha(word, 0, 0.25f).RealTime();
    // Symbols and word fade in 0.25 seconds, half the time of this first growth, so they are gone
    // before the second one stretches the cover over the screen.
    TweenScale(cover, {4, 4, 1}, 0.5f).Ease(EaseType::easeInOutQuart).RealTime();
    co_await RealSeconds(0.5f);
    TweenScale(cover, {15, 50, 1}, 0.5f).RealTime();
    co_await RealSeconds(0.5f);
}

Routine BattleResultEndContainer::CoUncover(bool toBlack) {
    constexpr float seconds = 0.5f;
    // The cover still fills the screen, so banner and dimming can vanish behind it unseen.
    obj->Off();
    blindSprite->SetAlpha(0);
    co_await RealSeconds(0.2f);
    Object* cover = scaleSprite->GetObject();
    (toBlack ? TweenColor(cover, {0, 0, 0}, seconds) : TweenAlpha(cover, 0, seconds)).RealTime();
    // As long as the tween, so that the container goes off only when the cover has turned black or
    // faded out.
    co_await RealSeconds(seconds);
    Off();
}

}  // namespace vyr
