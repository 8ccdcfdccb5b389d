// Units, coaches, what they wear, and the squads that they make.
#include "client/ClientPlayerInstance.h"
#include "client/answers/Answers.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "net/packets/CheatPackets.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/EquipmentPackets.h"
#include "net/packets/SquadPackets.h"
#include "net/packets/TrainingPackets.h"
#include "net/packets/UnitPackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;

// In place of the old record, which screens may keep as a picture of what was before.
template <class F>
void ChangeUnit(Player& player, uint64_t id, F change) {
    // The stored record is never changed in place: the copy takes the change and UpdateUnit puts
    // it in. An id that the player does not hold ends here, so an answer about such a unit does
    // nothing.
    std::shared_ptr<UnitInstance> old = player.GetUnit(id);
    if (!old) return;
    auto unit = std::make_shared<UnitInstance>(*old);
    change(*unit);
    player.UpdateUnit(unit);
}
template <class F>
void ChangeCoach(Player& player, uint64_t id, F change) {
    // Works as ChangeUnit does, for coaches. The change must be callable on a CoachInstance, which
    // is why the favorite mark below takes its argument as auto.
    std::shared_ptr<CoachInstance> old = player.GetCoach(id);
    if (!old) return;
    auto coach = std::make_shared<CoachInstance>(*old);
    change(*coach);
    player.UpdateCoach(coach);
}

}  // namespace

// Two kinds of handler are registered. Where the new value is read from the order, the request is
// passed in beside its answer, and the change is made only now that the answer has come. The
// others take whole records from the answer itself.
void AddUnitAnswers(Answers& all) {
    all.On([](const ResponseCheatUnitFullHealth&, Player& player) {
        for (const auto& unit : player.UnitList.Values()) {
            // Each unit goes through ChangeUnit rather than being healed through the list's
            // pointer, so records that a screen holds keep their old health.
            ChangeUnit(player, unit->Id(), [](UnitInstance& rested) {
                rested.SetHealthDaily(100);
                rested.SetHealthTournament(100);
            });
        }
    });
    all.On([](const RequestUnitLock& order, const ResponseUnitLock&, Player& player) {
        ChangeUnit(player, order.UnitId, [&](auto& unit) { unit.IsLocked = order.IsLocked; });
    });
    all.On([](const RequestUnitFavorite& order, const ResponseUnitFavorite&, Player& player) {
        // One generic lambda serves both record types, since each has an IsFavorite.
        auto mark = [&](auto& one) { one.IsFavorite = order.IsFavorite; };
        // Any target type other than Coach is taken as a unit, so TargetId is then looked up among
        // the units.
        if (order.TargetType == RewardInstanceType::Coach)
            ChangeCoach(player, order.TargetId, mark);
        else
            ChangeUnit(player, order.TargetId, mark);
    });
    all.On([](const RequestUnitSelectWildSkill& order, const ResponseUnitSelectWildSkill&, Player& player) {
        ChangeUnit(player, order.UnitId, [&](auto& unit) { unit.WildSkill = order.SkillClassId; });
    });
    all.On([](const RequestUnitCharmEquip& order, const ResponseUnitCharmEquip&, Player& player) {
        ChangeUnit(player, order.UnitId, [&](auto& unit) { unit.Charm = order.CharmClassId; });
    });
    all.On([](const ResponseUnitChangeModelId& answer, Player& player) {
        // An answer without a unit leaves the stored one as it was.
        if (answer.Unit) player.UpdateUnit(answer.Unit);
    });
    all.On([](const ResponseEquipmentEquip& answer, Player& player) {
        if (answer.Unit) player.UpdateUnit(answer.Unit);
    });
    // In pages. Whoever asks empties the conditions before.
    all.On([](const ResponseUnitGetBuffCondition& page, Player& player) {
        // Each page is handed on under Normal as it comes, with no clearing here, because clearing
        // would lose the pages before it.
        player.AddEventBuffCondition(BuffConditionType::Normal, page.UnitConditions);
    });

    all.On([](const RequestDeckEdit& order, const ResponseDeckEdit&, Player& player) {
        if (order.Deck) player.AddDeckList(order.Deck);
    });
    all.On([](const ResponseSquadTakeReward& answer, Player& player) {
        // Without a squad in the answer the present one stays, so a reward answer cannot empty it.
        if (answer.Squad) player.Squad = answer.Squad;
    });

    all.On([](const ResponseTrainingStart& answer, Player& player) { player.SetTraining(answer.Training); });
    all.On([](const ResponseTrainingTakeReward& answer, Player& player) {
        player.SetTraining(answer.Training);
    });
    all.On([](const ResponseTrainingTakeCoolTimeReward& answer, Player& player) {
        if (answer.CoolTimeReward) player.AddCoolTimeRewardList(answer.CoolTimeReward);
    });
}

}  // namespace vyr
