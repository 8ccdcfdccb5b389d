/*
 * Loads the draws and rolls their goods by weight. SetData reads the tables and adds up the group
 * weights; ChargePickUps has to follow once, when the tables it looks goods up in are there.
 * MakeGachaResult then lays the pick-up goods first and the reduced groups behind them on one
 * scale and finds where a single random number falls. GetPickUpIndex tells from the time which
 * pick-up set applies.
 */
#include "data/tables/GachaInfo.h"

#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/Rewards.h"
#include "data/tables/WeightedPick.h"

namespace vyr {

namespace {

// Bounds the search in DrawFromGroup, which then takes what it has, even a good it wanted to
// avoid.
constexpr int32_t MaxRedraws = 10;

void CheckSingle(const RewardGoodFixed& good, const char* what) {
    if (good.Count > 1)
        throw DataError(std::string("GachaInfo ") + what + " count must be zero\n" + good.ToString());
}

RewardType TypeOf(const RewardGoodFixed& good) { return {good.Type, good.TypeValue, good.TypeValue2}; }

// Pick-up periods since the start of the schedule, with fractions.
double PeriodsSince(DateTime start, DateTime now, int32_t minutes) {
    return (now - start).TotalMinutes() / minutes;
}

}  // namespace

GachaInfo::DefaultShow::DefaultShow(const XElement& e)
    : RewardType(GetEnum<GoodType>(e, "RewardType")), RewardValue(GetInt(e, "RewardValue")) {}

GachaInfo::GroupData::GroupData(const XElement& e)
    : Probability(GetInt(e, "Probability")), Goods(ReadChildren<RewardGoodFixed>(e, "Good")) {
    for (const RewardGoodFixed& good : Goods) CheckSingle(good, "GroupData");
}

int32_t GachaInfo::GroupData::GetProbability(int32_t pickUpIndex) const {
    // An index that was never charged, such as -1, leaves the full weight. With 1000 for the group
    // and 200 taken, 800 remain. Bonus groups are never charged.
    const int32_t* taken = PickUpProbability.Find(pickUpIndex);
    return taken ? Probability - *taken : Probability;
}

GachaInfo::PickUpGood::PickUpGood(const XElement& e) : Probability(GetInt(e, "Probability")), Good(e) {
    CheckSingle(Good, "pickUpGood");
}

GachaInfo::PickUpGroup::PickUpGroup(const XElement& e)
    : PickUpGoods(ReadChildren<PickUpGood>(e, "PickUpGood")) {
    for (const PickUpGood& good : PickUpGoods) TotalProbability = Sum(TotalProbability, good.Probability);
}

bool GachaInfo::PickUpGroup::IsPickUpGood(const RewardType& rewardType) const {
    return std::any_of(PickUpGoods.begin(), PickUpGoods.end(), [&](const PickUpGood& good) {
        // The good asked about is the source, so an open good counts as soon as it could turn into
        // a favoured one.
        return Rewards::IsPossibleFixedType(rewardType, TypeOf(good.Good));
    });
}

GachaInfo::PickUpData::PickUpData(const XElement& e)
    : PickUpMinutes(GetInt(e, "PickUpMinutes")),
      ChangePriceRuby(GetInt(e, "ChangePriceRuby")),
      PickUpDatas(ReadChildren<PickUpGroup>(e, "PickUpGroup")) {}

GachaInfo::MileageStep::MileageStep(const XElement& e) : Step(GetByte(e, "Step")), Reward(e) {}

GachaInfo::MileageCycle::MileageCycle(const XElement& e)
    : Cycle(GetByte(e, "Cycle")), MileageSteps(ReadChildren<MileageStep>(e, "MileageStep")) {}

void GachaInfo::SetData(const XElement& e) {
    LobbyBannerId = GetInt(e, "LobbyBannerId");
    BannerImgId = GetInt(e, "BannerImgId");
    ShowBookIds = GetIntArray(e, "ShowBookIds", true);
    IconId = GetInt(e, "IconId");
    LobbyIconId = GetInt(e, "LobbyIconId");
    IsShowMileageStore = GetBool(e, "IsShowMileageStore");
    UseTranslation = GetBool(e, "UseTranslation");
    DefaultShows = ReadChildren<DefaultShow>(e, "DefaultShow");
    GachaType = GetEnum<vyr::GachaType>(e, "GachaType");
    PriceType = GetEnum<PropertyType>(e, "PriceType");
    OncePrice = GetInt(e, "OncePrice");
    TenthPrice = GetInt(e, "TenthPrice");
    OnceMileage = GetInt(e, "OnceMileage");
    TenthMileage = GetInt(e, "TenthMileage");
    GroupDatas = ReadChildren<GroupData>(e, "GroupData");
    BonusDatas = ReadChildren<GroupData>(e, "BonusData");
    _groupDataTotalProbability = WeightedPick(GroupDatas, &GroupData::Probability).Total();
    _bonusDataTotalProbability = WeightedPick(BonusDatas, &GroupData::Probability).Total();
    MileageCycles = ReadChildren<MileageCycle>(e, "MileageCycle", &MileageCycle::Cycle);
    if (XElement pickUp = e.Element("PickUpData")) PickUp.emplace(pickUp);
}

void GachaInfo::ChargePickUps(const InfoDict<GachaInfo>& gachaInfos) {
    for (const auto& [id, gacha] : gachaInfos) WhileLoading(gacha).ChargePickUps();
}

void GachaInfo::ChargePickUps() {
    if (!PickUp) return;
    for (size_t i = 0; i < PickUp->PickUpDatas.size(); i++) {
        for (const PickUpGood& good : PickUp->PickUpDatas[i].PickUpGoods) {
            SetGroupDataPickUpProbability(static_cast<int32_t>(i), good);
        }
    }
}

// The weight of a favoured good comes out of the first group that could give it.
void GachaInfo::SetGroupDataPickUpProbability(int32_t pickUpIndex, const PickUpGood& pickUpGood) {
    for (GroupData& group : GroupDatas) {
        for (const RewardGoodFixed& good : group.Goods) {
            if (!Rewards::IsPossibleFixedType(TypeOf(good), TypeOf(pickUpGood.Good))) continue;
            int32_t& taken = group.PickUpProbability.GetOrAdd(pickUpIndex);
            // Favoured goods of one set add up: 30 and 20 from the same group take 50. A second
            // run would take them again.
            taken = Sum(taken, pickUpGood.Probability);
            // Stopping at the first match keeps several groups from paying for the same good.
            return;
        }
    }
}

int32_t GachaInfo::GetPrice(GachaBuyType buyType) const {
    if (buyType == GachaBuyType::Tenth) return TenthPrice;
    return buyType == GachaBuyType::Once ? OncePrice : 0;
}

int32_t GachaInfo::GetMileage(GachaBuyType buyType) const {
    if (buyType == GachaBuyType::Tenth) return TenthMileage;
    return buyType == GachaBuyType::Once ? OnceMileage : 0;
}

const std::vector<GachaInfo::MileageStep>* GachaInfo::GetMileageSteps(
    uint8_t currentPlayerGachaRewardCycle) const {
    if (MileageCycles.empty()) return nullptr;
    // Cycle 2 asks for 3; if that is not there, it starts over with cycle 0, which must exist once
    // there are cycles at all. The cast wraps 256 to 0.
    const MileageCycle* next = MileageCycles.Find(static_cast<uint8_t>(currentPlayerGachaRewardCycle + 1));
    return next ? &next->MileageSteps : &MileageCycles.At(uint8_t{0}).MileageSteps;
}

int32_t GachaInfo::GetPickUpIndex(DateTime scheduleStartDate, DateTime now) const {
    if (!PickUp || PickUp->PickUpDatas.empty()) return -1;
    // 0 minutes keeps the first set and must be caught before the division.
    if (PickUp->PickUpMinutes == 0) return 0;
    int32_t periods = Truncate(PeriodsSince(scheduleStartDate, now, PickUp->PickUpMinutes));
    // The sets take turns: with 60 minutes and 3 sets, 250 minutes after the start are 4 full
    // periods, and 4 % 3 gives set 1.
    return periods % static_cast<int32_t>(PickUp->PickUpDatas.size());
}

DateTime GachaInfo::GetNextPickUpChangeTime(DateTime scheduleStartDate, DateTime now) const {
    if (!PickUp || PickUp->PickUpMinutes == 0) return scheduleStartDate;
    // Counts to the end of the running period: 250 minutes after the start at 60 minutes each
    // makes 4 + 1 periods, so the change comes at minute 300.
    int64_t next = Truncate<int64_t>(PeriodsSince(scheduleStartDate, now, PickUp->PickUpMinutes)) + 1;
    return scheduleStartDate + TimeSpan(0, next * PickUp->PickUpMinutes, 0);
}

const RewardGoodFixed& GachaInfo::MakeGachaResult(bool useBonusGroup, int32_t pickUpIndex,
                                                  HashSet<RewardType>* sameList) const {
    const std::vector<GroupData>& groups = useBonusGroup ? BonusDatas : GroupDatas;
    // One number serves pick-up goods and groups alike. With a total of 1000, pick-up goods of 100
    // and a first group of 600 charged with those 100, 0 to 99 is a pick-up good, 100 to 599 the
    // first group and the rest later groups.
    int32_t drawn = QzRandom::Next(useBonusGroup ? _bonusDataTotalProbability : _groupDataTotalProbability);

    int32_t sum = 0;
    const PickUpGroup* pickUp = nullptr;
    if (pickUpIndex >= 0 && !useBonusGroup) {
        if (!PickUp || static_cast<size_t>(pickUpIndex) >= PickUp->PickUpDatas.size()) {
            ThrowIndex(pickUpIndex, PickUp ? static_cast<int64_t>(PickUp->PickUpDatas.size()) : 0);
        }
        pickUp = &PickUp->PickUpDatas[static_cast<size_t>(pickUpIndex)];
        if (const RewardGoodFixed* good = DrawPickUpGood(*pickUp, drawn, sameList)) return *good;
        // If no pick-up good comes out although the number lies in their range, the first group
        // with goods takes over.
        sum = pickUp->TotalProbability;
    }
    for (const GroupData& group : groups) {
        sum += group.GetProbability(pickUpIndex);
        // A group without goods hands its share to the next one that has some.
        if (drawn < sum && !group.Goods.empty()) return DrawFromGroup(group, pickUp, sameList);
    }
    throw DataError("MakeGachaResult Error : " + std::to_string(ClassId) + ", useBonusGroup:" +
                    (useBonusGroup ? "True" : "False") + ". pickUpIndex:" + std::to_string(pickUpIndex));
}

const RewardGoodFixed* GachaInfo::DrawPickUpGood(const PickUpGroup& group, int32_t drawn,
                                                 HashSet<RewardType>* sameList) const {
    int32_t sum = 0;
    for (const PickUpGood& good : group.PickUpGoods) {
        sum += good.Probability;
        // The range is tested before Add, so only a good that was hit enters the list. When it is
        // there already, the later pick-up goods are tried in turn.
        if (drawn < sum && (!sameList || sameList->Add(TypeOf(good.Good)))) return &good.Good;
    }
    return nullptr;
}

const RewardGoodFixed& GachaInfo::DrawFromGroup(const GroupData& group, const PickUpGroup* pickUp,
                                                HashSet<RewardType>* sameList) const {
    int32_t count = static_cast<int32_t>(group.Goods.size());
    auto goodAt = [&group](int32_t i) -> const RewardGoodFixed& {
        return group.Goods[static_cast<size_t>(i)];
    };
    int32_t i = QzRandom::Next(count);
    if (sameList) {
        // Walks on from the drawn place and wraps at the end, so up to 11 goods are looked at, and
        // a group of that size or less is searched in full.
        for (int32_t moves = 0; moves < MaxRedraws && sameList->Contains(TypeOf(goodAt(i))); moves++)
            i = (i + 1) % count;
        sameList->Add(TypeOf(goodAt(i)));
    } else if (pickUp) {
        // Favoured goods already had their share through DrawPickUpGood, so a hit on a good that
        // could become one is drawn again.
        for (int32_t draws = 0; draws < MaxRedraws && pickUp->IsPickUpGood(TypeOf(goodAt(i))); draws++)
            i = QzRandom::Next(count);
    }
    return goodAt(i);
}

}  // namespace vyr
