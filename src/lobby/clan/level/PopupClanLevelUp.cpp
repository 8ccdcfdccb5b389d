/*
 * Announces a new clan level with a short timed show. InitDetail hangs the glow on the clan mark,
 * SetDetail writes the mark, the level and the limits that come with it, and ShowDetail starts
 * CoPlay. CoPlay plays the effect made in InitDetail, so that has to run first.
 */
#include "lobby/clan/level/PopupClanLevelUp.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClanInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/clan/ClanMark.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupClanLevelUp)

namespace vyr {

void PopupClanLevelUp::InitDetail() {
    constexpr int32_t GlowEffect = 90361;
    _effect = CommonEffect::Make(clanMark->GetObject(), GlowEffect);
    // The glow's place in the drawing queue is given relative to the band, by an offset of -1.
    _effect->SetQueueBeside(*levelInfoBgSprite, -1);
}

void PopupClanLevelUp::SetDetail(const Values& values) {
    clanMark->Set(values.mark);
    levelLabel->SetText(FormatText("Lv.{0}", values.level));
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(values.level);
    auto show = [](Label& label, LanguageKey key, int32_t count) {
        label.SetText(LanguageManager::GetText(key, FormatArgument(count).ToString("n0")));
    };
    // A level missing from the table shows 0 for both limits.
    show(*weekExpLabel, LanguageKey::ClanWeekExpUpNormal, level ? level->MaxWeekExp : 0);
    show(*memberCountLabel, LanguageKey::ClanMemberCountUpNormal, level ? level->MaxMemberCount : 0);
}

void PopupClanLevelUp::ShowDetail() { StartRoutine(CoPlay()); }

// The glow, then the band that opens, then the way on.
Routine PopupClanLevelUp::CoPlay() {
    // Lives as long as the routine, so the screen stays locked through all the waits: 0.75 + 0.5 +
    // 0.25 = 1.5 seconds.
    ScreenLock lock;
    Object* band = levelInfoBgSprite->GetObject();
    // Band and button are faded before the first wait, so the glow plays without them.
    levelInfoBgSprite->SetAlpha(0.01f);
    okButton->GetComponent<Widget>()->SetAlpha(0);
    _effect->Play();
    SoundManager::PlaySfxSound(ExceptionSfxType::ClanLevelUp);
    co_await Seconds(0.75f);
    // Only the width starts at 0, so the band opens sideways at full height.
    band->SetLocalScale({0, 1, 1});
    TweenAlpha(band, 1, 0.15f);
    TweenScaleX(band, 1, 0.15f);
    // The tweens take 0.15 of these 0.5 seconds; the rest is a pause before the button appears.
    co_await Seconds(0.5f);
    TweenAlpha(okButton->GetObject(), 1, 0.25f);
    // As long as the button's fade, so the lock ends when the button is fully visible.
    co_await Seconds(0.25f);
}

}  // namespace vyr
