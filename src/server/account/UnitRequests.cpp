// Players and coaches grow: experience, ranks, tiers, skills, fans, equipment and charms.
#include "data/tables/CharmGroupInfo.h"
#include "data/tables/CharmLevelUpInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/FanCoinStatInfo.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/RecipeInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/UnitGrowPriceInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "net/packets/EquipmentPackets.h"
#include "net/packets/UnitPackets.h"
#include "server/LocalServer.h"
#include "server/account/TutorialRequests.h"

namespace vyr {

namespace {

using Deeds = QuestInfo::QuestType;
using SkillData = UnitSkillInfo::SkillData;

RewardGoodFixed Gold(int32_t count) {
    return {GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, count};
}

// Theirs, and not only pieces of them.
const std::shared_ptr<UnitInstance>& FindUnit(PlayerAccount& account, uint64_t id) {
    // A record may exist for pieces alone, so finding it is not enough, and the two cases are
    // refused differently. The reference leads to the account's own record: what callers set
    // through it is set in the account.
    const auto* unit = account.Units.Find(id);
    if (!unit) throw Refusal{ResultCode::NotFoundUnit};
    if (!(*unit)->IsKnown() || !(*unit)->IsBorned()) throw Refusal{ResultCode::UnitNotBorned};
    return *unit;
}
const std::shared_ptr<CoachInstance>& FindCoach(PlayerAccount& account, uint64_t id) {
    const auto* coach = account.Coaches.Find(id);
    // Unlike units, a coach who is missing and one who has only pieces get the same refusal.
    if (!coach || !(*coach)->IsKnown() || !(*coach)->IsBorned()) throw Refusal{ResultCode::NotFoundCoach};
    return *coach;
}

// For requests that mean a unit or a coach.
template <class F>
void WithTarget(PlayerAccount& account, RewardInstanceType type, uint64_t id, F change) {
    // The change is called with a pointer to a unit or to a coach, so it has to be a generic
    // lambda, and what it calls must exist in both types. Any other target type is refused before
    // the change runs.
    switch (type) {
        case RewardInstanceType::Unit: return change(FindUnit(account, id));
        case RewardInstanceType::Coach: return change(FindCoach(account, id));
        default: throw Refusal{ResultCode::NotFoundTarget};
    }
}

// ---- levels and ranks ----

void UsePotions(Peer& peer, const RequestUnitUseExpPotion& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const StackItemInfo* potion = InfoManager::StackItemInfos().Find(order.UseItemClassId);
    bool isPotion = potion && potion->Type == StackItemInfo::StackItemType::UnitExpPotion;
    // Counts below 1 are refused here, so that neither the price nor the experience can become
    // negative.
    if (!isPotion || order.UseItemCount < 1) throw Refusal{ResultCode::NotFoundStackItem};
    Grant grant(account, now);
    WithTarget(account, order.TargetType, order.TargetId, [&](const auto& target) {
        bool isUnit = order.TargetType == RewardInstanceType::Unit;
        // Nobody is raised above the player's own level: at player level 40 a unit of level 40 is
        // refused even if the table allows more.
        int32_t highest = std::min(account.Player->Level(),
                                   isUnit ? ConstantInfo::Unit.MaxLevel : ConstantInfo::Coach.MaxLevel);
        if (target->Level() >= highest) throw Refusal{ResultCode::NotEnoughUnitLevel};
        // Comes after the checks, so a refused request costs no potions.
        grant.Take({{GoodType::StackItem, potion->ClassId, 0, order.UseItemCount}});
        int32_t bonus = account.Player->GetPlayerBuffPower(PlayerBuffType::UnitExpPotionPer, potion->ClassId);
        // The bonus is in percent and is rounded down per potion, before the count is applied.
        // Power 250 with a bonus of 15 gives 250 * 115 / 100 = 287, and four potions give 1148,
        // not 1150.
        grant.GiveExp(target, int64_t{potion->Power * (100 + bonus) / 100} * order.UseItemCount);
        account.Note(Deeds::UseExpPotion, potion->ClassId, order.UseItemCount);
    });
    // Reached only if nothing was refused. The tutorial's push goes out before the answer.
    TutorialProgress::NoteButton(peer, TutorialInfo::TutoButtonType::PopupAutoLevelUpConfirm, now);
    AnswerGrant<ResponseUnitUseExpPotion>(peer, grant);
}

void RankUp(Peer& peer, const RequestUnitRankUp& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    Grant grant(account, now);
    WithTarget(account, order.TargetType, order.TargetId, [&](const auto& target) {
        bool isUnit = order.TargetType == RewardInstanceType::Unit;
        int32_t highest = isUnit ? ConstantInfo::Unit.MaxRank : ConstantInfo::Coach.MaxRank;
        if (target->Rank() >= highest) throw Refusal{ResultCode::UnitMaxRank};
        // The game names the rank it expects. If the same request comes twice, the second one no
        // longer fits and is refused instead of raising the rank again.
        if (order.NextRank != target->Rank() + 1) throw Refusal{ResultCode::StateError};
        UnitType type = target->UnitType();
        GoodType piece = isUnit ? GoodType::UnitPiece : GoodType::CoachPiece;
        // Pieces and gold are both priced by the rank still held, so they must be read before
        // SetRank.
        int32_t pieces = UnitInstance::GetUnitPieceForRankUp(order.TargetType, type, target->Rank());
        int32_t gold = InfoManager::UnitGrowPriceInfo().GetRankUpGoldPrice(type, target->Rank());
        grant.Take({{piece, target->ClassId(), 0, pieces}, Gold(gold)});
        target->SetRank(order.NextRank);
        grant.Tell(target);
        account.Note(isUnit ? Deeds::UnitRankUp : Deeds::CoachRankUp, target->ClassId());
    });
    AnswerGrant<ResponseUnitRankUp>(peer, grant);
}

void TierUp(Peer& peer, const RequestUnitTierUp& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    // The rank sets how high the tier may go, so a unit at that limit needs a new rank first.
    if (!unit->CanTierUp() || unit->Tier() >= UnitInstance::GetMaxTierByRank(unit->Rank()))
        throw Refusal{ResultCode::UnitCanNotTierUp};
    Grant grant(account, now);
    // Priced by the old tier, so it stands before the change.
    grant.Take({Gold(UnitInstance::GetGoldPriceForTierUp(unit->UnitType(), unit->Tier()))});
    unit->SetTier(static_cast<uint8_t>(unit->Tier() + 1));
    // Equip passes over places that are filled, so without this nothing could be put on for the
    // new tier.
    unit->ClearEquip();
    grant.Tell(unit);
    account.Note(Deeds::UnitTierUp, unit->ClassId());
    TutorialProgress::NoteButton(peer, TutorialInfo::TutoButtonType::PopupTierUpConfirm, now);
    AnswerGrant<ResponseUnitTierUp>(peer, grant);
}

void BuyPieces(Peer& peer, const RequestUnitBuyPiece& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    Grant grant(account, now);
    bool isUnit = order.TargetType == RewardInstanceType::Unit;
    // Only defined here; it runs from WithTarget below, after the count was checked.
    auto buy = [&](const auto& target) {
        const auto& prices = InfoManager::PieceGoldInfo().GetPriceData(order.TargetType, target->UnitType());
        if (!prices.IsForSale(target->PieceBuyCount(), order.BuyCount))
            throw Refusal{ResultCode::UnitPieceCanNotBuyMore};
        GoodType currency = isUnit ? GoodType::PieceGoldUnit : GoodType::PieceGoldCoach;
        // The price depends on how many were bought before as well as on how many are wanted. With
        // 20 bought and 5 ordered it is asked for from 20 on, so the bought count may be raised
        // only afterwards.
        grant.Take({{currency, static_cast<int32_t>(prices.UnitType), 0,
                     prices.GetPrice(target->PieceBuyCount(), order.BuyCount)}});
        target->SetPieceBuyCount(target->PieceBuyCount() + order.BuyCount);
        grant.Give(
            {isUnit ? GoodType::UnitPiece : GoodType::CoachPiece, target->ClassId(), 0, order.BuyCount});
    };
    constexpr int32_t mostAtOnce = 10000;
    // The limits keep the count positive and the sums that are built on it small.
    if (order.BuyCount < 1 || order.BuyCount > mostAtOnce) throw Refusal{ResultCode::UnitPieceBuyCountError};
    WithTarget(account, order.TargetType, order.TargetId, buy);
    AnswerGrant<ResponseUnitBuyPiece>(peer, grant);
}

// ---- skills ----

const SkillData& FindSkill(const UnitInstance& unit, int32_t skillClassId) {
    // Searched under the unit's own class, so a skill that belongs to another unit is not found.
    const SkillData* skill = InfoManager::UnitSkillInfo().GetSkill(unit.ClassId(), skillClassId);
    if (!skill) throw Refusal{ResultCode::NotFoundSkill};
    return *skill;
}

// A skill that is learned, or a stronger form of one that was.
void BuySkill(Peer& peer, const RequestUnitSkillBuy& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    const SkillData& skill = FindSkill(*unit, order.SkillClassId);
    if (unit->Rank() < skill.NeedRank) throw Refusal{ResultCode::NotEnoughUnitRank};
    if (unit->Level() < skill.NeedLevel) throw Refusal{ResultCode::NotEnoughUnitLevel};
    // Three cases follow. A new skill must not be learned yet, a form needs a learned skill, and a
    // form is bought once for each rank it asks for.
    bool isLearned = unit->GetSkillLevel(skill.SkillClassId) > 0;
    bool isForm = skill.OriginSkillClassId != skill.SkillClassId;
    if (isForm && !isLearned) throw Refusal{ResultCode::UnitNeedBuySkill};
    // With a form that needs rank 4, a skill opened for rank 2 may go on, while one opened for 4
    // or more was already bought.
    if (isLearned && (!isForm || unit->GetSkillRankOpen(skill.SkillClassId) >= skill.NeedRank))
        throw Refusal{ResultCode::UnitSkillAlreadyBought};
    Grant grant(account, now);
    // Some skills cost nothing, and then nothing is taken.
    if (skill.PriceCount > 0)
        grant.Take({{GoodType::Property, static_cast<int32_t>(skill.PriceType), 0, skill.PriceCount}});
    // A form leaves the skill's level alone and raises the rank it is opened for. A new skill
    // starts at level 1, which is what marks it as learned.
    if (isForm)
        unit->SetSkillRankOpen(skill.SkillClassId, static_cast<uint8_t>(skill.NeedRank));
    else
        unit->SetSkillLevel(skill.SkillClassId, 1);
    grant.Tell(unit);
    AnswerGrant<ResponseUnitSkillBuy>(peer, grant);
}

// The sum over one or more levels of a single skill.
struct SkillPrice {
    int32_t Pieces = 0;
    int32_t Gold = 0;
};

// From its level to another; Refusal: it does not go there.
SkillPrice PriceOf(const UnitInstance& unit, const SkillData& skill, int32_t nextLevel) {
    // Changes nothing, so callers can price a whole order before they take or set anything.
    int32_t level = unit.GetSkillLevel(skill.SkillClassId);
    if (level == 0) throw Refusal{ResultCode::UnitNeedBuySkill};
    if (!skill.Info->UseLevelUp) throw Refusal{ResultCode::UnitSkillForbiddenLevelUp};
    // Also keeps the loop below from giving a price of nothing for a step that leads nowhere.
    if (nextLevel <= level) throw Refusal{ResultCode::UnitSkillNotLevelUp};
    SkillPrice sum;
    for (; level < nextLevel; level++) {
        // The row of a level holds the price of the step up from it. Going from 3 to 6 adds the
        // rows of 3, 4 and 5. A missing row means that the skill can go no higher.
        const auto* price = InfoManager::SkillLevelUpInfo().GetLevelUpPrice(skill.Info->Rarity, level);
        if (!price) throw Refusal{ResultCode::UnitMaxSkillLevel};
        sum.Pieces += price->NeedPiece;
        sum.Gold += price->NeedGold;
    }
    return sum;
}

void LevelUpSkill(Peer& peer, const RequestUnitSkillLevelUp& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    const SkillData& skill = FindSkill(*unit, order.SkillClassId);
    int32_t level = unit->GetSkillLevel(skill.SkillClassId);
    // Priced for the next level before the order is compared, so a skill at its highest level is
    // refused as such and not as a wrong order.
    SkillPrice price = PriceOf(*unit, skill, level + 1);
    if (order.NextSkillLevel != level + 1) throw Refusal{ResultCode::UnitSkillNotLevelUp};
    int32_t master = order.UseMasterPieceCount;
    // Master pieces stand in for the skill's own, one for one. With a price of 30 and 12 master
    // pieces, 18 of its own are taken. The range keeps both counts from falling below 0.
    if (master < 0 || master > price.Pieces) throw Refusal{ResultCode::StateError};
    Grant grant(account, now);
    grant.Take({{GoodType::SkillPiece, skill.OriginSkillClassId, unit->Info->GroupId, price.Pieces - master},
                {GoodType::MasterSkillPiece, skill.Info->Rarity, 0, master},
                Gold(price.Gold)});
    unit->SetSkillLevel(skill.OriginSkillClassId, order.NextSkillLevel);
    grant.Tell(unit);
    account.Note(Deeds::UnitSkillUp, unit->ClassId());
    AnswerGrant<ResponseUnitSkillLevelUp>(peer, grant);
}

void LevelUpSkills(Peer& peer, const RequestUnitSkillLevelUpAuto& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    std::vector<RewardGoodFixed> price;
    int32_t gold = 0, levels = 0;
    // Runs through the whole order first and only adds up. One skill that cannot be raised refuses
    // everything, before anything was paid or changed.
    for (const auto& [skillClassId, next] : order.SkillLevelUps) {
        const SkillData& skill = FindSkill(*unit, skillClassId);
        SkillPrice one = PriceOf(*unit, skill, next);
        price.emplace_back(GoodType::SkillPiece, skill.OriginSkillClassId, unit->Info->GroupId, one.Pieces);
        gold += one.Gold;
        // Counted in levels and not in skills, because the deed is noted with this number: from 2
        // to 5 adds 3.
        levels += next - unit->GetSkillLevel(skillClassId);
    }
    // PriceOf refuses steps that do not rise, so the sum is 0 only when the order is empty.
    if (levels == 0) throw Refusal{ResultCode::UnitSkillNotLevelUp};
    price.push_back(Gold(gold));
    Grant grant(account, now);
    grant.Take(price);
    // A second pass, after the payment. It sets what was priced above, under the id of the origin
    // skill.
    for (const auto& [skillClassId, next] : order.SkillLevelUps)
        unit->SetSkillLevel(FindSkill(*unit, skillClassId).OriginSkillClassId, next);
    grant.Tell(unit);
    account.Note(Deeds::UnitSkillUp, unit->ClassId(), levels);
    AnswerGrant<ResponseUnitSkillLevelUpAuto>(peer, grant);
}

void ChooseWildSkill(Peer& peer, const RequestUnitSelectWildSkill& order) {
    const auto& unit = FindUnit(peer.Account(), order.UnitId);
    // An id of 0 clears the choice and needs no checks.
    if (order.SkillClassId != 0) {
        const SkillData& skill = FindSkill(*unit, order.SkillClassId);
        if (skill.SkillType != UnitSkillInfo::UnitSkillType::Wild)
            throw Refusal{ResultCode::UnitSkillNotWild};
        if (unit->GetSkillLevel(skill.SkillClassId) == 0) throw Refusal{ResultCode::UnitNeedBuySkill};
    }
    unit->WildSkill = order.SkillClassId;
    peer.Answer(ResponseUnitSelectWildSkill());
}

// The kind of the ticket says what begins anew. A part of what was paid comes back.
void ResetUnit(Peer& peer, const RequestUnitReset& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    int32_t ticket = order.ResetTicketClassId;
    // Filled in by the call for the skills below, which takes it by reference.
    int32_t gold = 0;
    Dict<int32_t, int32_t> items = unit->GetUnitLevelResetReward(ticket);
    Dict<int32_t, int32_t> skills = unit->GetUnitSkillResetReward(ticket, gold);
    // A ticket that gives nothing back for this unit is refused here, before it is used up.
    if (items.Count() == 0 && skills.Count() == 0) throw Refusal{ResultCode::UnitResetError};
    Grant grant(account, now);
    grant.Take({{GoodType::StackItem, ticket, 0, 1}});
    // What comes back was worked out above from the experience and levels that are wiped here, so
    // the order must not be turned round.
    if (items.Count() > 0) unit->SetTotalExp(0);
    if (skills.Count() > 0) {
        // Back to 1 and not to 0, so the skills stay learned and need not be bought again.
        for (const auto& [skill, level] : unit->SkillLevels) unit->SetSkillLevel(skill, 1);
    }
    for (const auto& [item, count] : items) grant.Give({GoodType::StackItem, item, 0, count});
    for (const auto& [skill, count] : skills)
        grant.Give({GoodType::SkillPiece, skill, unit->Info->GroupId, count});
    if (gold > 0) grant.Give(Gold(gold));
    grant.Tell(unit);
    AnswerGrant<ResponseUnitReset>(peer, grant);
}

// ---- charms and fans ----

void LevelUpCharm(Peer& peer, const RequestUnitCharmLevelUp& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    const CharmLevelUpInfo& table = InfoManager::CharmLevelUpInfo();
    if (!InfoManager::CharmInfos().Contains(order.CharmClassId)) throw Refusal{ResultCode::NotFoundTarget};
    uint8_t level = unit->GetCharmLevel(order.CharmClassId);
    // The next level must be exactly one higher, which also refuses an order that was already
    // carried out.
    if (level >= table.MaxLevel || order.CharmNextLevel != level + 1) throw Refusal{ResultCode::StateError};
    // Levels count from 1 and rows from 0: the step from 1 to 2 is in row 0. The level read above
    // must therefore be at least 1.
    const auto& price = table.PriceDatas[level - 1u];
    Grant grant(account, now);
    grant.Take({{GoodType::Charm, order.CharmClassId, 0, price.NeedPiece}, Gold(price.NeedGold)});
    unit->SetCharmLevel(order.CharmClassId, order.CharmNextLevel);
    grant.Tell(unit);
    AnswerGrant<ResponseUnitCharmLevelUp>(peer, grant);
}

// Of those of its group; pieces only raise them.
void WearCharm(Peer& peer, const RequestUnitCharmEquip& order) {
    const auto& unit = FindUnit(peer.Account(), order.UnitId);
    const CharmGroupInfo* group = InfoManager::CharmGroupInfos().Find(unit->Info->CharmGroup);
    // An id of 0 takes the charm off. For a unit without a group, any other id is refused.
    if (order.CharmClassId != 0 && !(group && group->CharmClassIds.Contains(order.CharmClassId)))
        throw Refusal{ResultCode::NotFoundTarget};
    unit->Charm = order.CharmClassId;
    peer.Answer(ResponseUnitCharmEquip());
}

void RaiseStat(Peer& peer, const RequestUnitFanCoinStatUp& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    const FanCoinInfo& fans = InfoManager::FanCoinInfo();
    const FanCoinStatInfo* stats = InfoManager::FanCoinStatInfos().Find(unit->Info->FanCoinStatId);
    int32_t next = unit->GetFanStatLevel(order.StatId) + 1;
    // The missing table entry is tested first, since the next condition reads from it.
    if (!stats || !stats->StatUps.Contains(order.StatId) || order.NextStatLevel != next)
        throw Refusal{ResultCode::UnitFanStatLevelError};
    if (!fans.CanStatLevelUp(unit->UnitType(), unit->Rank(), next))
        throw Refusal{ResultCode::UnitFanStatCanNotLevelUp};
    // Fan coins belong to the unit and not to the account, so they are checked and taken by hand
    // here. The grant serves just to tell of the unit and to answer.
    int32_t price = fans.GetStatLevelUpPrice(unit->UnitType(), next);
    if (unit->FanCoin < price) throw Refusal{ResultCode::NotEnoughUnitFanCoin};
    Grant grant(account, now);
    unit->SetFanCoin(unit->FanCoin - price);
    unit->SetFanStatLevel(order.StatId, order.NextStatLevel);
    grant.Tell(unit);
    AnswerGrant<ResponseUnitFanCoinStatUp>(peer, grant);
}

// ---- equipment ----

void MakeEquipment(Peer& peer, const RequestEquipmentMake& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const EquipmentInfo* info = InfoManager::EquipmentInfos().Find(order.EquipmentClassId);
    if (!info || !InfoManager::SchoolInfos().Contains(order.School))
        throw Refusal{ResultCode::NotFoundEquipment};
    std::vector<RewardGoodFixed> materials = InfoManager::RecipeInfo().GetMaterials(*info, order.School);
    // No materials means that there is no recipe. Without this check the piece would be made for
    // nothing.
    if (materials.empty()) throw Refusal{ResultCode::NotFoundEquipment};
    Grant grant(account, now);
    grant.Take(materials);
    // The school goes in as the second value, so the same class made for two schools counts as two
    // different goods.
    grant.Give({GoodType::Equipment, info->ClassId, order.School, 1});
    account.Note(Deeds::MakeEquipment, info->ClassId);
    AnswerGrant<ResponseEquipmentMake>(peer, grant);
}

// Into one place, or into all that are empty and have their piece.
void Equip(Peer& peer, const RequestEquipmentEquip& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& unit = FindUnit(account, order.UnitId);
    if (!unit->CanEquip()) throw Refusal{ResultCode::EquipmentCanNotEquip};
    Grant grant(account, now);
    std::vector<RewardGoodFixed> price;
    std::vector<EquipType> places;
    // With None as the ordered place, all of them are looked at; otherwise the others are passed
    // over. Places that are filled or whose piece is not held are left out without a refusal.
    for (EquipType place : AllEquipTypes) {
        if (unit->IsEquipped(place) || (order.EquipType != EquipType::None && order.EquipType != place))
            continue;
        auto [classId, school] = unit->GetEquipTierClassKey(place);
        RewardGoodFixed piece{GoodType::Equipment, classId, school, 1};
        if (grant.Held(piece) < 1) continue;
        price.push_back(piece);
        places.push_back(place);
    }
    // Covers a named place that cannot be filled as well as a unit for whom nothing fits.
    if (places.empty()) throw Refusal{ResultCode::EquipmentNoEquip};
    int32_t count = static_cast<int32_t>(places.size());
    // One sum of gold for all places together, by the unit's tier and their count. It is added to
    // the pieces so that everything is paid in one go.
    price.push_back(Gold(InfoManager::UnitGrowPriceInfo().GetUnitEquipGoldPrice(unit->Tier(), count)));
    grant.Take(price);
    for (EquipType place : places) unit->Equip(place);
    TutorialProgress::NoteButton(peer, TutorialInfo::TutoButtonType::LobbyCharacterAutoEquipConfirm, now);
    account.Note(Deeds::UnitEquip, unit->ClassId(), count);
    // Written out by hand, because this answer carries the unit beside the rewards.
    ResponseEquipmentEquip answer;
    answer.Unit = unit;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- marks ----

void ChangeModel(Peer& peer, const RequestUnitChangeModelId& order) {
    const auto& unit = FindUnit(peer.Account(), order.UnitId);
    // The model must be one of the unit's own, and choosing the one already shown is refused.
    if (!unit->Info->ModelIds.Contains(order.ModelId)) throw Refusal{ResultCode::UnitModelIdError};
    if (unit->GetModelId() == order.ModelId) throw Refusal{ResultCode::UnitModelIdSame};
    unit->ModelId = order.ModelId;
    ResponseUnitChangeModelId answer;
    answer.Unit = unit;
    peer.Answer(answer);
}

}  // namespace

// The server is given no names or numbers of requests: which one a handler serves shows in the
// type of its second parameter. Handlers without a date are accepted too.
void AddUnitRequests(LocalServer& server) {
    server.On(UsePotions);
    server.On(RankUp);
    server.On(TierUp);
    server.On(BuyPieces);
    server.On(BuySkill);
    server.On(LevelUpSkill);
    server.On(LevelUpSkills);
    server.On(ResetUnit);
    server.On(LevelUpCharm);
    server.On(RaiseStat);
    server.On(MakeEquipment);
    server.On(Equip);
    server.On(ChooseWildSkill);
    server.On(WearCharm);
    server.On(ChangeModel);
    server.On([](Peer& peer, const RequestUnitLock& order) {
        FindUnit(peer.Account(), order.UnitId)->IsLocked = order.IsLocked;
        // Noted when a unit is locked, not when it is unlocked.
        if (order.IsLocked) peer.Account().Note(Deeds::TryUnitLock);
        peer.Answer(ResponseUnitLock());
    });
    server.On([](Peer& peer, const RequestUnitFavorite& order) {
        // Works for units and coaches alike, whereas the lock above is for units.
        WithTarget(peer.Account(), order.TargetType, order.TargetId,
                   [&](const auto& target) { target->IsFavorite = order.IsFavorite; });
        peer.Answer(ResponseUnitFavorite());
    });
}

}  // namespace vyr
