/*
 * Sums up, compares and edits squads, which are rows of unit ids where 0 marks an empty slot and
 * the first six stand on the court. For the labels, PowerOf adds up attack or defence, PowerToBeat
 * finds the opposing value, and ShowAgainst colours the result. RemoveUnitFromDeck takes units out
 * of the saved squads: it lists the squads concerned and lets RemoveFromDecks send one edit after
 * another to the server, storing each squad locally after its answer. Apart from that request the
 * work is done at once, on the current player's data.
 */
#include "client/rules/SquadRules.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/TournamentInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTween.h"
#include "match/rules/VyrBattleFunc.h"
#include "net/packets/DeckPackets.h"

namespace vyr {

namespace {

using Titles = StatMap<float>;
constexpr size_t MainCount = 6;  // the slots after them are on the bench

int32_t PowerOf(const UnitInstance& unit, bool isDefence, const Titles& titles) {
    return isDefence ? UnitStats::GetDef(unit, titles) : UnitStats::GetAtk(unit, titles);
}

// A slot that the player leaves to the stage counts with the unit that the stage puts there.
int32_t PowerOf(const DeckInstance& deck, const StageInfo* stage, bool isDefence, const Titles& titles) {
    int32_t power = 0;
    for (size_t i = 0; i < deck.UnitIds.size(); i++) {
        // An id that finds no unit leaves the slot to the stage, if the stage brings a team;
        // otherwise the slot adds nothing.
        if (auto unit = MyPlayer()->GetUnit(deck.UnitIds.Items()[i])) {
            power += PowerOf(*unit, isDefence, titles);
        } else if (stage && stage->PlayerTeam) {
            // The stage numbers its places from 1, so slot 0 looks up place 1. A UnitClassId of 0
            // there is an empty place.
            const auto* given = stage->PlayerTeam->Units.Find(static_cast<uint8_t>(i + 1));
            if (given && given->UnitClassId != 0)
                power += PowerOf(*UnitStats::MakeUnitInstance(*given), isDefence, titles);
        }
    }
    return power;
}

template <class F>
bool AnyUnit(const DeckInstance& deck, F check) {
    // Stops at the first unit that passes. Slots whose id finds no unit are skipped, so check gets
    // real units only.
    return std::ranges::any_of(deck.UnitIds, [&](uint64_t id) {
        std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(id);
        return unit && check(*unit);
    });
}

// What the opponents of the tournament's next round have together.
int32_t TournamentPower(const TournamentInstance& tournament, bool isDefence) {
    const TournamentInfo* info = InfoManager::TournamentInfos().Find(
        TournamentInstance::GetTournamentClassIdByTournamentLevel(tournament.TournamentLevel));
    // An unknown tournament or one that is cleared has no next opponents; the 0 makes any power
    // enough.
    if (!info || tournament.IsAllClear()) return 0;
    UnitGrowth growth;
    // The fraction is cut off before 1 is added: 2.5 levels per round give 7.5 at round 3, hence
    // level 8. At round 0 the opponents have level 1. Rank is worked out in the same way.
    growth.Level = static_cast<int32_t>(info->RoundAddLevel * tournament.Round) + 1;
    growth.Rank = static_cast<uint8_t>(static_cast<int32_t>(info->RoundAddRank * tournament.Round) + 1);
    // This object has to live through the whole loop, so that the stats of each opponent are taken
    // under it.
    UnitStats::WithoutCollections alone;
    int32_t power = 0;
    for (int32_t classId : tournament.GetTournamentUnitData(tournament.Round).Units) {
        const UnitInfo& unit = *InfoManager::UnitInfos().At(classId);
        power += isDefence ? UnitStats::GetDef(unit, growth) : UnitStats::GetAtk(unit, growth);
    }
    return power;
}

int32_t PowerToBeat(const StageInfo* stage, BattleType type, bool isDefence) {
    // A stage decides by itself, whatever the battle type. Without one, types other than the
    // tournament give 0, so their labels don't warn.
    if (stage) return isDefence ? stage->HurdleDefence : stage->HurdleAttack;
    const auto& tournament = MyPlayer()->Tournament;
    return type == BattleType::Tournament && tournament ? TournamentPower(*tournament, isDefence) : 0;
}

std::shared_ptr<DeckInstance> LastSquad(BattleType type) {
    DeckType last = ClientHost::Get().GetLastDeckType(type);
    const auto* saved = MyPlayer()->DeckList.Find(last);  // without one, what a first squad would have
    // A saved squad is handed out itself and not as a copy, so callers must only read from it.
    return saved ? *saved : MyPlayer()->GetDefaultDeck({.BattleType = type, .DeckType = last}, true);
}

// Too little pulses, with an arrow that tells what is wrong.
void ShowAgainst(Label& label, const std::string& power, Color color, bool isEnough) {
    constexpr Color TooLittle = Color::Hex(0xFF9A9A);
    // The pulse for a weak squad runs forever. It has to be cancelled before the label is used
    // again, or it would go on under a sufficient value, and a second one would be started on top.
    Tween::CancelAll(label.GetObject());
    label.SetText(isEnough ? power : power + " ▼");
    label.SetColor(isEnough ? color : TooLittle);
    if (!isEnough) TweenAlpha(label.GetObject(), 0.4f, 0.8f).ThereAndBack(Tween::Forever);
}

void ShowBoth(const DeckInstance& deck, const StageInfo* stage, BattleType type, Label& atkLabel,
              Label& defLabel, bool isReadyPopup) {
    SquadRules::SetSquadOverallLabel(deck, stage, type, false, atkLabel, isReadyPopup);
    SquadRules::SetSquadOverallLabel(deck, stage, type, true, defLabel, isReadyPopup);
}

BattleType BattleTypeOf(DeckType type) {
    if (type == DeckType::PvpDef) return BattleType::Pvp;
    // Relies on the tournament squads having neighbouring values in DeckType. Types that are not
    // named here, the squad in training among them, count as Story.
    bool isTournament = type >= DeckType::Tournament_1 && type <= DeckType::Tournament_5;
    return isTournament ? BattleType::Tournament : BattleType::Story;
}

// Places on the court are taken from the bench where nobody else is left.
void FillCourtFromBench(DeckInstance& deck) {
    for (size_t place = 0; place < MainCount; place++) {
        // The loop ends for this place as soon as somebody fills it. A bench unit that makes the
        // squad impossible is swapped back, which leaves the place at 0, and the next one is
        // tried. If slot 2 is empty and slot 6 doesn't fit but slot 7 does, slot 7 ends up empty.
        for (size_t bench = MainCount; bench < deck.UnitIds.size() && deck.UnitIds[place] == 0; bench++) {
            std::swap(deck.UnitIds[place], deck.UnitIds[bench]);
            if (DeckInstance::IsPossibleDeck(deck.UnitIds, MyPlayer()->UnitList) != ResultCode::Success)
                std::swap(deck.UnitIds[place], deck.UnitIds[bench]);
        }
    }
}

// One squad after another is made up without the units. The player has it when the server agrees.
void RemoveFromDecks(std::vector<DeckType> types, std::vector<uint64_t> unitIds,
                     std::function<void(bool)> end) {
    // The list shrinks by one squad per round, and end(true) is called when it is empty. Lists and
    // callback are taken by value because the answers come after this call has returned.
    if (types.empty()) return end(true);
    DeckType type = types.front();
    types.erase(types.begin());
    SquadPurpose purpose{.BattleType = BattleTypeOf(type), .DeckType = type};
    RequestDeckEdit order;
    order.Deck = MyPlayer()->GetDefaultDeck(purpose, false, unitIds);
    if (type == DeckType::AutoTraining) FillCourtFromBench(*order.Deck);
    // Newcomers all stand in the squad in training: its bench may have gaps.
    bool isComplete = type == DeckType::AutoTraining ? VyrBattleFunc::HasFullCourt(*order.Deck)
                                                     : !order.Deck->UnitIds.Contains(0);
    // Stops the whole chain at the first squad that can't be filled. Squads handled before it keep
    // their changes.
    if (!isComplete) {
        ClientHost::Get().ShowToast(LanguageManager::GetText(LanguageKey::AutoRemoveDeckUnitLackOtherUnit));
        return end(false);
    }
    if (const auto* saved = MyPlayer()->DeckList.Find(type)) {
        // The units are set aside because CopyDeck overwrites the whole squad. In the end the
        // saved name, coach and school remain, with the new units in them.
        auto units = order.Deck->UnitIds;
        SquadRules::CopyDeck(*order.Deck, **saved);
        order.Deck->UnitIds = units;
    }
    Ask(
        order,
        [=](const ResponseDeckEdit&) {
            // The player may be gone by the time the answer arrives.
            if (!MyPlayer()) return end(false);
            // The local list changes after the server has accepted, so a refusal leaves this squad
            // as it was.
            MyPlayer()->AddDeckList(order.Deck);
            RemoveFromDecks(types, unitIds, end);
        },
        [=](ResultCode code) { ShowRefusal(code, [=] { end(false); }); });
}

}  // namespace

// ---- power ----

int32_t SquadRules::GetAtk(const DeckInstance& deck, const StageInfo* stage, const Titles& addTitleStats) {
    return PowerOf(deck, stage, false, addTitleStats);
}
int32_t SquadRules::GetDef(const DeckInstance& deck, const StageInfo* stage, const Titles& addTitleStats) {
    return PowerOf(deck, stage, true, addTitleStats);
}

int32_t SquadRules::GetOverall(const DeckInstance& deck) {
    int32_t overall = 0;
    // AnyUnit serves as a plain walk here: returning false each time keeps it from stopping before
    // the last unit.
    AnyUnit(deck, [&](const UnitInstance& unit) {
        overall += unit.GetOverall();
        return false;
    });
    return overall;
}

std::shared_ptr<UnitInstance> SquadRules::GetBestUnit(const DeckInstance& deck, const Titles& addTitleStats) {
    std::shared_ptr<UnitInstance> best;
    int32_t bestPower = 0;
    for (uint64_t id : deck.UnitIds) {
        std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(id);
        if (!unit) continue;
        int32_t power = UnitStats::GetUnitStat(*unit, addTitleStats).GetTotalBattlePower();
        // Asking for best first lets the first unit in whatever its power. On equal power the
        // earlier slot stays, and a squad without units gives null.
        if (best && power <= bestPower) continue;
        best = unit;
        bestPower = power;
    }
    return best;
}

// ---- who is in it ----

bool SquadRules::IsExistUnit(const DeckInstance& deck, uint64_t id) { return deck.UnitIds.Contains(id); }

bool SquadRules::IsMainUnit(const DeckInstance& deck, uint64_t id) {
    // The smaller of the two counts keeps the end inside a list with fewer than six slots.
    auto end = deck.UnitIds.begin() + static_cast<std::ptrdiff_t>(std::min(MainCount, deck.UnitIds.size()));
    return std::find(deck.UnitIds.begin(), end, id) != end;
}

bool SquadRules::IsBackupUnit(const DeckInstance& deck, uint64_t id) {
    // With six slots or fewer this is the end of the list, so nobody is on the bench.
    auto begin = deck.UnitIds.begin() + static_cast<std::ptrdiff_t>(std::min(MainCount, deck.UnitIds.size()));
    return std::find(begin, deck.UnitIds.end(), id) != deck.UnitIds.end();
}

bool SquadRules::IsExistGroupId(const DeckInstance& deck, int32_t groupId) {
    return AnyUnit(deck, [=](const UnitInstance& unit) { return unit.Info->GroupId == groupId; });
}

bool SquadRules::IsExistLibero(const DeckInstance& deck) {
    return AnyUnit(deck, [](const UnitInstance& unit) { return unit.Info->Position == Position::Li; });
}

void SquadRules::RemoveUnit(DeckInstance& deck, uint64_t id) {
    auto slot = std::ranges::find(deck.UnitIds, id);
    // The slot is emptied and not erased, so that the units behind it keep their places on court
    // and bench.
    if (slot != deck.UnitIds.end()) *slot = 0;
}

// ---- copies ----

std::shared_ptr<DeckInstance> SquadRules::MakeCopyDeck(const DeckInstance& deck) {
    return std::make_shared<DeckInstance>(deck);
}
void SquadRules::CopyDeck(DeckInstance& target, const DeckInstance& source) { target = source; }

bool SquadRules::IsSameDeck(const DeckInstance& a, const DeckInstance& b, bool isCheckPosition) {
    return a.Name == b.Name && a.CoachId == b.CoachId && a.School == b.School &&
           IsUnitSameDeck(a, b, isCheckPosition);
}

bool SquadRules::IsUnitSameDeck(const DeckInstance& a, const DeckInstance& b, bool isCheckPosition) {
    if (isCheckPosition) return a.UnitIds == b.UnitIds;
    auto sorted = [](const DeckInstance& deck) {
        std::vector<uint64_t> ids = deck.UnitIds.Items();
        // Without positions, empty slots don't count either: 5, 0, 9 and 9, 5, 0 are the same
        // squad. With isCheckPosition they differ.
        std::erase(ids, 0u);
        std::ranges::sort(ids);
        return ids;
    };
    return sorted(a) == sorted(b);
}

int32_t SquadRules::GetDeckTypeOpenLevel(const PlayerExpRewardInfo& info, DeckType type) {
    // Squads up to BaseMaxDeckType are open from level 1. Those above are counted from there: with
    // a base of 3, type 5 is number 2 and reads the reward at index 1. Without such a reward the
    // level is 1 as well.
    int32_t number = static_cast<int32_t>(type) - ConstantInfo::Deck.BaseMaxDeckType;
    if (number <= 0) return 1;
    const auto* reward = info.GetStepRewardDeck(number - 1);
    return reward ? reward->Level : 1;
}

bool SquadRules::IsUseTempDeck(const StageInfo& stage) {
    return stage.IsForFew() || stage.PlayerTeam.has_value();
}

// ---- units that leave ----

std::vector<DeckType> SquadRules::GetExistUnitDeckList(const std::vector<uint64_t>& unitIds) {
    std::vector<DeckType> types;
    for (const auto& [type, deck] : MyPlayer()->DeckList) {
        if (std::ranges::any_of(unitIds, [&](uint64_t id) { return IsExistUnit(*deck, id); }))
            types.push_back(type);
    }
    return types;
}

void SquadRules::RemoveUnitFromDeck(const std::vector<uint64_t>& unitIds, std::function<void(bool)> end) {
    // An empty callback is replaced, so that the chain can call end without asking. If no squad
    // has any of the units, end(true) comes before this method returns.
    if (!end) end = [](bool) {};
    RemoveFromDecks(GetExistUnitDeckList(unitIds), unitIds, std::move(end));
}

// ---- labels ----

void SquadRules::ShowCurrentSquadOverall(const DeckInstance* deck, const StageInfo* stage, BattleType type,
                                         Label& atkLabel, Label& defLabel) {
    // The last argument picks the titles: a given squad gets the plain ones, while the last used
    // squad is named as such.
    if (deck) return ShowBoth(*deck, stage, type, atkLabel, defLabel, false);
    ShowBoth(*LastSquad(type), stage, type, atkLabel, defLabel, true);
}

void SquadRules::ShowLastSquadPower(const StageInfo& stage, Label& atkLabel, Label& defLabel) {
    constexpr Color Enough = Color::Hex(0x7CFFB6);
    std::shared_ptr<DeckInstance> squad = LastSquad(BattleType::Story);
    for (bool isDefence : {false, true}) {
        // The stage is passed on, so slots it fills itself count in the power that is held against
        // its hurdles. The label gets the bare number, without a title.
        int32_t power = PowerOf(*squad, &stage, isDefence, MyPlayer()->TitleStatAdds);
        ShowAgainst(isDefence ? defLabel : atkLabel, FormatText("{0:n0}", power), Enough,
                    power >= PowerToBeat(&stage, BattleType::Story, isDefence));
    }
}

void SquadRules::SetSquadOverallLabel(const DeckInstance& deck, const StageInfo* stage, BattleType type,
                                      bool isDefence, Label& label, bool isReadyPopup) {
    // Two choices give four titles: isDefence picks the stat, isReadyPopup whether it is named as
    // that of the last used squad.
    LanguageKey title = isDefence      ? isReadyPopup ? LanguageKey::LastUseDeckDef : LanguageKey::StatDefence
                        : isReadyPopup ? LanguageKey::LastUseDeckAtk
                                       : LanguageKey::StatAttack;
    ShowPower(label, title, isDefence, PowerOf(deck, stage, isDefence, MyPlayer()->TitleStatAdds),
              PowerToBeat(stage, type, isDefence));
}

void SquadRules::ShowPower(Label& label, LanguageKey title, bool isDefence, int32_t power, int32_t toBeat) {
    ShowAgainst(label, FormatText("{0} {1:n0}", LanguageManager::GetText(title), power),
                isDefence ? StatLimits::Unit::DefPowerColor : StatLimits::Unit::AtkPowerColor,
                power >= toBeat);
}

}  // namespace vyr
