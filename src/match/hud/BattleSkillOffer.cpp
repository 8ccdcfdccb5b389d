// Which skill cards a choice has, and how they lie.
#include "core/common/Log.h"
#include "engine/Random.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Widget.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "ui/SoundManager.h"

namespace vyr {

using SkillType = SkillInfo::SkillType;
using LockType = BattleSkillButton::LockType;

bool BattleSkillContainer::IsOffered(const BattleUnit::BattleSkill& skill) const {
    const SkillInfo& info = *skill.Data->Info;
    const BattleUnit& unit = *_turn.Unit;
    if (info.UseType != UseType::Active) return false;
    // The roll is from 0 to 99, so a value of 30 passes for 0 to 29, which is 30 times in 100; 0
    // does not pass and 100 does each time. It is rolled anew at each layout, so the same skill
    // can be missing from the next one.
    if (info.NeedCheckShow && info.ShowProbability.GetValue(skill.SkillLevel) <= Random::Below(100))
        return false;
    if (info.NeedCourtUnit > _manager->GetCourtTeamUnitCount(unit.Team)) return false;
    uint32_t targetId;
    // PickAutomatically asks again with the last flag set, so a card that is offered here may
    // still count as unsuitable there.
    if (!_manager->CanUseSkill(unit, _manager->GetUnit(_turn.TargetUnitId), *skill.Data, _turn.Type,
                               _turn.Ball, false, false, targetId))
        return false;
    // Receive skills join a toss when the ball is far off, and then just those made for a far
    // ball.
    if (_turn.Type != SkillType::Toss || info.Type != SkillType::Receive) return true;
    const auto* receive = info.GetData<SkillInfo::DataReceive>();
    return receive && receive->GoodState == SkillInfo::ReceiveState::Far;
}

void BattleSkillContainer::Collect(SkillType type, Skills& usable, Skills& lacking) const {
    const BattleUnit& unit = *_turn.Unit;
    const auto* skills = unit.Skills.Find(type);
    if (!skills) return;
    for (const BattleUnit::BattleSkill* skill : *skills) {
        // The limit is tested first, so a full hand costs no more rolls. It counts usable skills
        // alone; LayOutCards cuts the lacking ones to the places left.
        if (static_cast<int>(usable.size()) >= cards.Count() || !IsOffered(*skill)) continue;
        if (skill->SkillLevel > 0)
            usable.push_back(skill);
        else if (!unit.IsLockedSkillByUpgrade(skill->SkillClassId()))
            lacking.push_back(skill);
    }
}

LockType BattleSkillContainer::GetLock(const BattleUnit::BattleSkill& skill) const {
    // Missing points come before the tutorial's lock, so the card shows that reason even if the
    // tutorial wants another skill. A TutorialSkillClassId of 0 locks nothing.
    if (!skill.HasEnoughPoint()) return LockType::NeedPoint;
    bool isOther = _turn.TutorialSkillClassId > 0 && skill.SkillClassId() != _turn.TutorialSkillClassId;
    return isOther ? LockType::Normal : LockType::None;
}

void BattleSkillContainer::LayOutCards() {
    BattleUnit& unit = *_turn.Unit;
    Skills usable, lacking;
    Collect(_turn.Type, usable, lacking);
    if (_turn.Type == SkillType::Toss && _turn.Ball.Toss == SkillInfo::TossState::FarToss)
        Collect(SkillType::Receive, usable, lacking);
    // Just logged: special skills can still fill the list below, and with none PickAutomatically
    // passes.
    if (usable.empty()) {
        Log::Warning("Unit:" + std::to_string(unit.ClassId()) + ", skillType:" + EnumName(_turn.Type) +
                     ", tossState:" + EnumName(_turn.Ball.Toss));
    }
    if (BattleEntry::Now().BattleType == BattleType::Tutorial)
        lacking.clear();  // plain cards only: special ones come with the first real match
    else
        Collect(SkillType::Special, usable, lacking);
    if (!_manager->IsAuto()) SoundManager::PlaySfxSound(ExceptionSfxType::CardShuffle);
    // In the order of the table.
    std::ranges::stable_sort(usable, {}, [&](const BattleUnit::BattleSkill* skill) {
        // The index in the unit's table is the sort key. A skill that is not in it gets the
        // highest one and goes last.
        return std::ranges::find(unit.ClassSkills->Skills, skill->Data) - unit.ClassSkills->Skills.begin();
    });

    // All places are emptied first, so those beyond the new count stay hidden.
    SkillButtonHideAll();
    int count = 0;
    for (const BattleUnit::BattleSkill* skill : usable) {
        auto counter = _turn.LastSkillClassId > 0
                           ? VyrBattleFunc::GetSkillGoodResult(skill->SkillClassId(), _turn.LastSkillClassId)
                           : AttributeResult::None;
        BattleSkillButton& card = cards[count++];
        card.Show();
        card.Set(unit, *skill, counter);
        card.SetLocked(GetLock(*skill));
    }
    // Taken before the lacking skills are added, as PickAutomatically draws from the first
    // _playableCount cards. Locked cards and specials are among them, and it skips those itself.
    _playableCount = count;
    for (const BattleUnit::BattleSkill* skill : lacking) {
        // With 7 usable skills and 9 places, two lacking ones are shown and the rest dropped.
        if (count == cards.Count()) break;
        BattleSkillButton& card = cards[count++];
        card.Show();
        card.Set(unit, *skill, AttributeResult::None);
        card.SetLackLevelOrRank();
        card.SetLocked(LockType::NeedOpen);
    }
    FitCards(count);
}

// From the right edge towards the unit's panel. Many are smaller, on the same lower edge; the bar lies on them.
void BattleSkillContainer::FitCards(int count) {
    constexpr float gap = 22, fullSize = 4, smallest = 0.76f, barCards = 2;
    // Up to 4 cards keep full size if the row has room; 5 get 4 / 5 = 0.8, and 9 would get 0.44
    // but are held at 0.76. The width of obj comes last and can push the scale below that. A count
    // of 0 is treated as 1 to avoid dividing by zero.
    float cardCount = static_cast<float>(std::max(count, 1)),
          scale = std::min(std::clamp(fullSize / cardCount, smallest, 1.0f),
                           obj->Width() / (BattleSkillButton::Width * cardCount)),
          lower = obj->Height() * (1 - scale);
    _rowWidth = BattleSkillButton::Width * cardCount * scale;
    auto standAt = [](Object& object, float y) {
        object.SetLocalPosition({object.LocalPosition().x, y, object.LocalPosition().z});
    };
    obj->GetObject()->SetLocalScale({scale, scale, 1});
    // Shrinking around the middle lifts the lower edge by half of the lost height, so the cards go
    // down by that half, and the bar on their upper edge by all of it. At 0.8 and a height of 200
    // that is 20 and 40.
    standAt(*obj->GetObject(), _cardsY - lower / 2);
    standAt(*timerBar->GetObject(), _barY - lower);
    // The bar spans two full-size cards at most, less the gap, however many there are.
    timerBar->SetWidth(BattleSkillButton::Width * std::min(cardCount, barCards) - gap);
}

}  // namespace vyr
