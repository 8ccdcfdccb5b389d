/*
 * Presents the best player of a match with a short show. The static Show finds him in the lineup
 * and opens the popup; SetDetail dresses the figure and its shadows and fills in the texts, and
 * ShowDetail starts the routine that moves them. The routine plays the run, then the record, and
 * only then offers the button that closes the popup. Closing calls the callback that Show was
 * given, so the caller's flow goes on whether or not there was a player to present.
 */
#include "match/result/PopupBattleResultMvp.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ContentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleUnitRecord.h"
#include "data/tables/BattleBalanceInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/FigureShape.h"
#include "engine/world/Material.h"
#include "match/result/RecordKinds.h"
#include "match/result/ResultLineup.h"
#include "ui/SoundManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/FallingPaper.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupBattleResultMvp)
COMPONENT(vyr::PopupBattleResultMvpRecordObj)

namespace vyr {

// Used both where the shadows are set up and where their fade begins; two different values would
// make them jump.
constexpr float ShadowAlpha = 0.6f;

void PopupBattleResultMvp::Show(const ResultLineup& lineup, bool hasBonus, std::function<void()> closed) {
    const ResultMember* mvp = lineup.FindMvp();
    if (!mvp) return closed();
    // The best counts are handed over as a vector, but the record stays a pointer into the match's
    // data. The bonus is told only if he gained experience at all.
    PopupManager::Show<PopupBattleResultMvp>({.unitClassId = mvp->Unit->ClassId(),
                                              .schoolId = lineup.SchoolId,
                                              .record = mvp->Record,
                                              .bestRecords = lineup.BestRecords(),
                                              .hasBonus = hasBonus && mvp->GainedExp > 0,
                                              .isWon = lineup.IsWon,
                                              .closed = std::move(closed)});
}

// ---- Who it is ----

void PopupBattleResultMvp::SetDetail(const Values& values) {
    _values = values;
    SetFigure(*mainUnitAnimator);
    mainUnitAnimator->UnitAnimator()->SetRim({1, 1, 1});
    for (CommonUnitAnimator& shadow : shadowAnimators) SetFigure(shadow);
    const UnitInfo* info = InfoManager::UnitInfos().Find(values.unitClassId);
    if (info) positionSprite->SetName("position_" + EnumName(info->Position));
    nameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, values.unitClassId));
    mvpBonusTextSprite->SetActive(values.hasBonus);
    mvpBonusTextSprite->SetName(FormatText("kit/word:mint \"{0} +{1}%\"",
                                           LanguageManager::GetText(LanguageKey::UnitExp),
                                           InfoManager::BattleBalanceInfo().Mvp.BonusExpPercent));
    SetRecords();
    paper->SetActive(values.isWon);
    // Only the last of the lines takes its picture from the outcome.
    lines[lines.Count() - 1].SetName(values.isWon ? "main/best_pane" : "main/best_pane_quiet");
}

// In the costume that the player has chosen; a player that he does not own wears its first one.
void PopupBattleResultMvp::SetFigure(CommonUnitAnimator& figure) {
    auto owned = MyPlayer()->GetUnitByClassId(_values.unitClassId);
    figure.Init(nullptr);
    figure.SetUnit(_values.unitClassId, _values.schoolId, owned ? owned->GetModelId() : 0);
    _values.isWon ? figure.Act("best_Pose", Mood::Shouting) : figure.Act("lose_5", Mood::Eager);
}

void PopupBattleResultMvp::SetRecords() {
    // A count can be judged only against the squad's best, so both must be there. The loop tests
    // this as well, which keeps it from reading a record that is null.
    bool isKnown = _values.record && !_values.bestRecords.empty();
    recordWidget->SetActive(isKnown);
    for (int i = 0; isKnown && i < recordObjs.Count(); i++) {
        // One index serves the labels, RecordKinds and the best counts, so all three must keep the
        // same order, and the latter two need an entry for each label.
        BattleRecordDataType type = RecordKinds[size_t(i)];
        int32_t count = _values.record->GetCount(type), best = _values.bestRecords[size_t(i)];
        // A best of 0 marks nobody; without that test a player with 0 blocks would stand out in a
        // match where no one blocked. With a best of 7, a count of 7 is marked and 6 is not.
        recordObjs[i].Set(ContentRules::GetRecordTypeName(type), count, best != 0 && count == best,
                          type == BattleRecordDataType::Fault);
    }
}

void PopupBattleResultMvpRecordObj::Set(const std::string& text, int32_t count, bool isMax, bool isFault) {
    textLabel->SetText(text);
    countLabel->SetText(FormatText("{0:n0}", count));
    // Most faults is no merit, so it gets a colour of its own instead of the one for the best.
    countLabel->SetColor(!isMax ? Color{1, 1, 1} : Color::Hex(isFault ? 0xF15395 : 0x51FF00));
    countLabel->SetEffectColor(isFault ? isMax ? Color{1, 1, 1} : Color::Hex(0x56607A)
                                       : Color::Hex(0x0C1833));
}

// ---- The show ----

static void MoveFrom(Object* object, glm::vec3 way, float seconds, EaseType ease) {
    // The place is read first because it is also where the movement ends. The way is subtracted:
    // {-600, 0, 0} starts at x + 600 and travels back. A call while an earlier move still runs
    // would take a passing point for the place.
    glm::vec3 place = object->LocalPosition();
    object->SetLocalPosition(place - way);
    TweenPosition(object, place, seconds).Ease(ease);
}

void PopupBattleResultMvp::ShowDetail() { StartRoutine(CoShow()); }

Routine PopupBattleResultMvp::CoShow() {
    // The record is hidden before the first wait, or it would be seen during the run.
    mvpRecord->SetAlpha(0);
    nextButton->Off();
    {
        // The lock lasts to the end of this block, so it covers both routines and is gone before
        // the button appears.
        ScreenLock lock;
        co_await CoRushIn();
        co_await CoShowRecord();
    }
    nextButton->On();
    MoveFrom(nextButton->GetObject(), {-600, 0, 0}, 0.15f, EaseType::easeOutExpo);
}

// Three shadows catch up with him before he turns to the one who looks at him.
Routine PopupBattleResultMvp::CoRushIn() {
    constexpr int32_t rushSound = 4201;
    constexpr float running = 130, standing = 180;
    SoundManager::PlaySfxSound(rushSound);
    for (Sprite& line : lines) MoveFrom(line.GetObject(), {600, 1300, 0}, 0.9f, EaseType::easeOutExpo);
    // The shadows and the main figure are all inside this object, so moving it carries them
    // together and their gaps stay as SetShadow made them.
    MoveFrom(unitObj, {900, 0, 0}, 0.8f, EaseType::easeOutExpo);
    mainUnitAnimator->RelativeRotation.y = running;
    for (int i = 0; i < shadowAnimators.Count(); i++) SetShadow(i, running);
    // Shorter than the 0.8 and 0.9 seconds of the moves above, so the shadows begin to close up
    // while the run is still easing out.
    co_await Seconds(0.75f);
    for (CommonUnitAnimator& shadow : shadowAnimators) {
        TweenX(shadow.GetObject(), mainUnitAnimator->GetObject()->LocalPosition().x, 0.1f);
        // The fade takes slightly longer than the 0.1 seconds of the move, so a shadow reaches him
        // before it vanishes. The captured reference names the child itself, which is still there
        // after the loop.
        TweenValue(shadow.GetObject(), ShadowAlpha, 0, 0.12f, [&shadow](float alpha) {
            shadow.SetAlpha(alpha);
        }).Then([&shadow] { shadow.Off(); });
    }
    // Leaves time for the 0.12 seconds of fading, so he turns only when the shadows are gone.
    co_await Seconds(0.2f);
    TweenValue(mainUnitAnimator->GetObject(), running, standing, 0.15f,
               [this](float degrees) { mainUnitAnimator->RelativeRotation.y = degrees; });
    co_await Seconds(0.25f);
}

void PopupBattleResultMvp::SetShadow(int index, float angle) {
    // Shadows 0, 1 and 2 stand 45, 100 and 155 behind him on the x axis. Each has its own tint, so
    // another shadow needs another entry in the list.
    constexpr float gap = 55, first = 45;
    constexpr const char* tints[] = {"B1FFFF", "FFB1FF", "FFFFAF"};
    CommonUnitAnimator& shadow = shadowAnimators[index];
    shadow.On();
    shadow.SetAlpha(ShadowAlpha);
    shadow.RelativeRotation.y = angle;
    shadow.UnitAnimator()->Material().SetColor("_Color", Color::FromHex(tints[index]));
    shadow.GetObject()->SetLocalPosition(mainUnitAnimator->GetObject()->LocalPosition() -
                                         glm::vec3(gap * float(index) + first, 0, 0));
}

static void FadeIn(Widget& widget, float delay) {
    // Set at once, not with the tween, since otherwise the widget would be visible during the
    // delay.
    widget.SetAlpha(0);
    TweenAlpha(widget.GetObject(), 1, 0.15f).Delay(delay);
}

Routine PopupBattleResultMvp::CoShowRecord() {
    MoveFrom(mvpRecord->GetObject(), {440, 30, 0}, 0.15f, EaseType::easeOutCubic);
    TweenAlpha(mvpRecord->GetObject(), 1, 0.15f);
    for (Sprite* word : {mvpTextSprite.Get(), mvpBonusTextSprite.Get()}) {
        // The words start at no size and stay unseen until their delay is over; easeOutBack lets
        // them swell a little past full size.
        word->GetObject()->SetLocalScale({0, 0, 1});
        TweenScale(word->GetObject(), {1, 1, 1}, 0.25f).Delay(0.3f).Ease(EaseType::easeOutBack);
    }
    FadeIn(*nameLabel, 0.5f);
    FadeIn(*positionSprite, 0.5f);
    lineSprite->GetObject()->SetLocalScale({0, 1, 1});
    TweenScaleX(lineSprite->GetObject(), 1, 0.15f).Delay(0.8f).Ease(EaseType::easeOutSine);
    FadeIn(*recordWidget, 1);
    // The last piece starts after 1 second and takes 0.15, so this wait outlasts all the tweens
    // above. A longer delay there needs a longer wait here, or the button comes too early.
    co_await Seconds(1.3f);
}

void PopupBattleResultMvp::AfterCloseDetail() {
    // Emptied before the call, so the caller goes on once and not twice.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
