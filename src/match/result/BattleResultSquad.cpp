/*
 * Spreads a lineup over the large cards, the bench icons and the coach, brings them in and counts
 * up their experience. Set comes first, as it fills the cards and keeps the lineup that the later
 * steps read. Members are matched to cards by position, large cards first and icons after them,
 * and this order has to be the same everywhere.
 */
#include "match/result/BattleResultSquad.h"

#include "data/enums/ExceptionSfxType.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetTween.h"
#include "match/result/BattleResultTypeCoachIcon.h"
#include "match/result/BattleResultTypeUnitIcon.h"
#include "match/result/BattleResultTypeUnitObj.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::BattleResultSquad)

namespace vyr {

void BattleResultSquad::Set(const ResultLineup& lineup) {
    _lineup = lineup;
    // Brings the list to 12 places (6 + 6), so that each index below exists; added places are
    // empty members. Members beyond that are dropped before the best records are looked for.
    _lineup.Members.resize(size_t(unitObjs.Count() + unitIcons.Count()));
    std::vector<uint16_t> best = _lineup.BestRecords();
    for (int i = 0; i < unitObjs.Count(); i++) {
        const ResultMember& member = _lineup.Members[size_t(i)];
        unitObjs[i].Set(member, _lineup.SchoolId, _lineup.Type);
        unitObjs[i].SetRecord(member.Record, best);
    }
    for (int i = 0; i < unitIcons.Count(); i++) {
        const ResultMember& member = _lineup.Members[size_t(unitObjs.Count() + i)];
        unitIcons[i].Set(member, _lineup.SchoolId, _lineup.Type);
        unitIcons[i].SetRecord(member.Record, best);
    }
    coachIcon->Set(_lineup.Coach, _lineup.CoachGainedExp, _lineup.Type);
}

void BattleResultSquad::ShowExp(bool isShown) {
    for (auto& unit : unitObjs) unit.ShowExp(isShown);
    for (auto& unit : unitIcons) unit.ShowExp(isShown);
    coachIcon->ShowExp(isShown);
}

void BattleResultSquad::SetBeaten(ResultLineup lineup) {
    for (ResultMember& member : lineup.Members) member.Record = nullptr;
    Set(lineup);
    // Has to follow Set, which turns the coach's experience on again.
    ShowExp(false);
    MakeSad();
}

// Records hide whoever squats: there he does as another.
void BattleResultSquad::MakeSad() {
    // Indexed by card. Beside a record, card 1 uses 4 and card 4 uses 0; the others keep their own
    // number, as cards without a record do.
    constexpr int besideRecords[] = {0, 4, 2, 3, 0, 5};
    for (int i = 0; i < unitObjs.Count(); i++) {
        if (unitObjs[i].Unit) unitObjs[i].MakeSad(_lineup.Members[size_t(i)].Record ? besideRecords[i] : i);
    }
}

// ---- How they come in ----

static void SlideUp(Widget& icon, float delay) {
    constexpr float way = 40, seconds = 0.7f;
    Object* object = icon.GetObject();
    float place = object->LocalPosition().y;
    // The icon starts 40 lower and rises to the place read just before. CoEnter has made it
    // transparent already, so the tween to alpha 1 fades it in.
    object->SetLocalPosition(object->LocalPosition() - glm::vec3(0, way, 0));
    TweenY(object, place, seconds).Delay(delay).Ease(EaseType::easeOutExpo).RealTime();
    TweenAlpha(object, 1, seconds).Delay(delay).RealTime();
}

Routine BattleResultSquad::CoEnter() {
    constexpr float delays[] = {0.5f, 0.4f, 0.3f, 0.2f, 0, 0.1f}, iconGap = 0.08f;
    for (auto& icon : unitIcons) icon.widget->SetAlpha(0);
    coachIcon->widget->SetAlpha(0);

    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultSlide);
    for (int i = 0; i < unitObjs.Count(); i++) {
        // Cards 0 to 2 come from one side and 3 to 5 from the other. Card 4 starts at once, card 0
        // last after 0.5 s.
        if (unitObjs[i].Unit) unitObjs[i].RunIn(i < 3 ? -1 : 1, delays[i]);
    }
    co_await RealSeconds(0.8f);
    for (int i = 0; i < unitObjs.Count(); i++) {
        if (unitObjs[i].Unit) unitObjs[i].Slide(delays[i]);
    }
    for (int i = 0; i < unitIcons.Count(); i++) SlideUp(*unitIcons[i].widget, iconGap * float(i));
    // Six icons make 0.48 s, while the last of them starts at 0.40 s, so the coach follows as if
    // he were the seventh in the row.
    co_await RealSeconds(iconGap * float(unitIcons.Count()));
    SlideUp(*coachIcon->widget, 0);
    co_await RealSeconds(1.2f);
}

// ---- What they have gained ----

Routine BattleResultSquad::CoCountExp() {
    bool isCounted = _lineup.HasExp();
    auto show = [isCounted](auto& card) {
        if (isCounted) card.CountExp();
        // Runs without a count as well, so the gain is hidden even if nobody has any.
        card.HideGain();
    };
    for (auto& unit : unitObjs) {
        if (unit.Unit) show(unit);
    }
    for (auto& unit : unitIcons) {
        if (unit.Unit) show(unit);
    }
    if (coachIcon->Coach) show(*coachIcon);
    if (isCounted) co_await Seconds(1);
}

void BattleResultSquad::PlayBonusEffects() {
    for (size_t i = 0; i < _lineup.Members.size(); i++) {
        if (_lineup.Members[i].GainedExp <= 0) continue;
        // Member 7 gives 1, the second icon; member 2 gives -4, which is below zero and so means
        // large card 2.
        int place = int(i) - unitObjs.Count();
        place < 0 ? unitObjs[int(i)].PlayBonusEffect() : unitIcons[place].PlayBonusEffect();
    }
}

}  // namespace vyr
