/*
 * Compares the totals of a reward with what the player has now to list the gains, and then writes
 * those totals into the player. For one reward the list has to come first: once SetReward has run,
 * the differences are gone. Gains from mails, clan properties and a new purse wait in members
 * until the next GetRewardList shows and empties them. The clan experience is only read there and
 * stays until SetReward has stored it. Records go through two switches on their type, one for the
 * lines and one for the state.
 */
#include "client/player/RewardTaking.h"

#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/CoachInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/GachaInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/Rewards.h"
#include "data/tables/StackItemInfo.h"
#include "net/packets/ClanPackets.h"

namespace vyr {

namespace {

// The lists hold shared pointers and Find returns a pointer to one, hence the two dereferences.
// Null means that the player has no such record.
template <class T, class Map, class Key>
const T* FindRecord(const Map& records, const Key& key) {
    const auto* record = records.Find(key);
    return record ? &**record : nullptr;
}

// The lines of gains: each kind of record against the one that the player has now.
class GainList {
  public:
    explicit GainList(ClientPlayerInstance& player) : _player(player) {}

    // A total that fell or stayed gives no line: 5 now against 8 before is -3 and is dropped. So
    // callers can pass the plain difference without testing it.
    void Add(GoodType type, int32_t value1, int32_t value2, int32_t count) {
        if (count > 0) Lines.push_back({{type, value1, value2, count}, false});
    }
    // Received although no more of it can be held.
    void AddFull(GoodType type, int32_t value1) { Lines.push_back({{type, value1, 0, 0}, false}); }

    // The kinds of ruby end up in one line and both kinds of stamina in another, while other
    // properties get a line each. A property that did not change gives a line only if it stands at
    // its maximum, which tells the player that the gain had no room.
    void AddProperties(const auto& properties, int32_t levelUpStamina) {
        int32_t ruby = 0, stamina = 0;
        for (const auto& [key, count] : properties) {
            PropertyType type = static_cast<PropertyType>(key);
            bool isStamina = type == PropertyType::StaminaFree || type == PropertyType::StaminaPaid;
            // What has come back by itself is no gain.
            if (isStamina) _player.UpdateStamina(InfoManager::Now());
            int32_t before = _player.Property->GetProperty(type);
            int32_t gain = count - before;
            // Each kind is cut off at zero before it is summed, so a loss in one does not hide a
            // gain in another: free rubies up by 20 and paid ones down by 5 show 20, not 15.
            if (isStamina)
                stamina += std::max(0, gain);
            else if (type == PropertyType::RubyFree || type == PropertyType::RubyPaid ||
                     type == PropertyType::RubyCommon)
                ruby += std::max(0, gain);
            else if (gain == 0 && before == PropertyInstance::GetMaxProperty(type))
                AddFull(GoodType::Property, static_cast<int32_t>(type));
            else
                Add(GoodType::Property, static_cast<int32_t>(type), 0, gain);
        }
        // Rubies are shown as RubyCommon, whichever kind rose, and stamina below as StaminaFree.
        // Stamina up by 50 with 30 of it for the new level gives a line of 20; if the level
        // accounts for all of it, Add drops the line.
        Add(GoodType::Property, static_cast<int32_t>(PropertyType::RubyCommon), 0, ruby);
        // The stamina of a new level is shown with the level.
        Add(GoodType::Property, static_cast<int32_t>(PropertyType::StaminaFree), 0, stamina - levelUpStamina);
    }
    // The counts are new totals as well, so what the purse holds of the same kind and type is
    // taken off.
    void AddPieceGold(GoodType kind, const Dict<UnitType, int32_t>& counts) {
        for (const auto& [type, count] : counts)
            Add(kind, static_cast<int32_t>(type), 0, count - _player.Property->GetPieceGold(kind, type));
    }

    // The casts are unchecked and rely on Type() matching the class of the record. Kinds without a
    // case here, such as MyRoom or GachaBilling, give no line although TakeRecord still stores
    // them.
    void AddRecord(const RewardInstance& record) {
        switch (record.Type()) {
            case RewardInstanceType::Unit: {
                const auto& unit = static_cast<const UnitInstance&>(record);
                // Units and coaches share AddCharacter and differ only in the list that is
                // searched and in the two types of good.
                AddCharacter(unit, FindRecord<UnitInstance>(_player.UnitList, unit.Id()), GoodType::Unit,
                             GoodType::UnitPiece);
                break;
            }
            case RewardInstanceType::Coach: {
                const auto& coach = static_cast<const CoachInstance&>(record);
                AddCharacter(coach, FindRecord<CoachInstance>(_player.CoachList, coach.Id()), GoodType::Coach,
                             GoodType::CoachPiece);
                break;
            }
            case RewardInstanceType::Equipment: {
                const auto& now = static_cast<const EquipmentInstance&>(record);
                // One record counts both whole items and pieces, so it can give two lines. Without
                // an old record both count from zero.
                const auto* old = FindRecord<EquipmentInstance>(_player.EquipmentList, now.ClassKey());
                Add(GoodType::Equipment, now.ClassId, now.School, now.Count - (old ? old->Count : 0));
                Add(GoodType::EquipmentPiece, now.ClassId, now.School, now.Piece - (old ? old->Piece : 0));
                break;
            }
            case RewardInstanceType::StackItem: {
                const auto& now = static_cast<const StackItemInstance&>(record);
                const auto* old = FindRecord<StackItemInstance>(_player.StackItemList, now.ClassId);
                int32_t before = old ? old->Count : 0;
                // A stack that was full and stays full is shown as received in vain, with a count
                // of 0. With a MaxStack of 999, going from 999 to 999 takes this way, while 990 to
                // 999 is a usual gain of 9.
                if (now.Count == before && before == now.Info->MaxStack)
                    AddFull(GoodType::StackItem, now.ClassId);
                else
                    Add(GoodType::StackItem, now.ClassId, 0, now.Count - before);
                break;
            }
            case RewardInstanceType::Charm: {
                const auto& now = static_cast<const CharmInstance&>(record);
                const auto* old = FindRecord<CharmInstance>(_player.CharmList, now.CharmClassId);
                Add(GoodType::Charm, now.CharmClassId, 0, now.Count - (old ? old->Count : 0));
                break;
            }
            case RewardInstanceType::ActEvent: {
                const auto& now = static_cast<const ActEventInstance&>(record);
                const auto* old = FindRecord<ActEventInstance>(_player.ActEventList, now.ActEventScheduleId);
                // An event that the player does not have gives no line, in step with TakeRecord,
                // which does not store its record either.
                if (!old) break;
                Add(GoodType::ActEventGold, static_cast<int32_t>(now.ActEventScheduleId), 0,
                    now.ActEventGold - old->ActEventGold);
                break;
            }
            case RewardInstanceType::Emoticon: {
                int32_t classId = static_cast<const EmoticonInstance&>(record).EmoticonClassId;
                // An emoticon has no count: it is a gain of one if it is not in the list yet, and
                // otherwise nothing.
                if (!_player.EmoticonList.Contains(classId)) Add(GoodType::Emoticon, classId, 0, 1);
                break;
            }
            case RewardInstanceType::MyRoomInven: {
                const auto& now = static_cast<const MyRoomInvenInstance&>(record);
                const auto* old =
                    FindRecord<MyRoomInvenInstance>(_player.MyRoomInventoryList, now.ObjectClassId);
                Add(GoodType::MyRoomObject, now.ObjectClassId, 0,
                    now.StackCount - (old ? old->StackCount : 0));
                break;
            }
            case RewardInstanceType::PlayerTitleItem: {
                int32_t classId = static_cast<const PlayerTitleItemInstance&>(record).ClassId;
                // What matters is whether the title can be used at this moment, not whether a
                // record of it exists. One that is already usable gives no line.
                if (!_player.IsUseAbleMyTitleItem(classId, InfoManager::Now()))
                    Add(GoodType::PlayerTitleItem, classId, 0, 1);
                break;
            }
            default: break;
        }
    }

    std::vector<RewardGoodShowData> Lines;

  private:
    // A record can exist before the character is born and then holds only its pieces. That is why
    // having an old record is not enough to tell that the character was owned.
    template <class T>
    void AddCharacter(const T& now, const T* old, GoodType whole, GoodType piece) {
        // The whole character is a gain only when it turns from not born to born. With 40 pieces
        // unborn before and 10 pieces born now, this adds one character, and the piece line is
        // dropped because its difference is -30.
        if (now.IsBorned() && !(old && old->IsBorned())) Add(whole, now.ClassId(), 0, 1);
        Add(piece, now.ClassId(), 0, now.Piece - (old ? old->Piece : 0));
    }

    ClientPlayerInstance& _player;
};

// The same good that came by mail as well is shown once, at the end.
void MergeMails(std::vector<RewardGoodShowData>& lines, const std::vector<RewardGoodFixed>& mails) {
    // Each mail is copied because its count grows below, and the waiting list itself stays as it
    // was.
    for (RewardGoodFixed mail : mails) {
        // All three of type and values have to agree. Lines of earlier mails are searched too, so
        // a line of 5 with mails of 3 and 2 becomes 8 and then 10.
        auto same = std::ranges::find_if(lines, [&](const RewardGoodShowData& line) {
            const RewardGoodFixed& good = line.Reward;
            return good.Type == mail.Type && good.TypeValue == mail.TypeValue &&
                   good.TypeValue2 == mail.TypeValue2;
        });
        if (same != lines.end()) {
            // The count has to be read before the erase, which makes the iterator invalid. A line
            // from AddFull has a count of 0 and so adds nothing, but it is replaced by the mail
            // all the same.
            mail.Count += same->Reward.Count;
            lines.erase(same);
        }
        lines.push_back({mail, true});
    }
}

// What the records of one kind have more than the player's, by id.
template <class T, class Gain, class Map>
Dict<uint64_t, Gain> CollectGains(const Rewards* rewards, const Map& owned, auto amountOf) {
    // Without rewards the result is an empty dictionary. An id that is missing from the result
    // means that there was no gain for it.
    Dict<uint64_t, Gain> gains(Present);
    if (!rewards) return gains;
    for (const auto& good : rewards->GoodList) {
        // The goods of a reward are mixed, and the cast gives null for those of another kind,
        // which are passed over.
        const T* now = dynamic_cast<const T*>(good.get());
        if (!now) continue;
        const T* old = FindRecord<T>(owned, now->Id());
        // A record that the player does not have yet counts with its whole amount: a new unit with
        // 300 experience gains 300.
        Gain gain = amountOf(*now) - (old ? amountOf(*old) : Gain());
        if (std::is_unsigned_v<Gain> ? gain != 0 : gain > 0) gains.Set(now->Id(), gain);
    }
    return gains;
}

// Marks a title as new in the interface when it was not usable until now, and stores it in any
// case. The question has to come before the update, since it is about the state without the new
// record. An id without table data is stored unmarked.
void TakeTitleItem(ClientPlayerInstance& player, std::shared_ptr<PlayerTitleItemInstance> item) {
    const PlayerTitleItemInfo* info = InfoManager::PlayerTitleItemInfos().Find(item->ClassId);
    if (info && !player.IsUseAbleMyTitleItem(item->ClassId, InfoManager::Now())) {
        if (info->Type == PlayerTitleItemInfo::ItemType::Outline)
            InterfaceMarks::AddNewTitleItemOutline(item->ClassId);
        if (info->Type == PlayerTitleItemInfo::ItemType::ChatBox)
            InterfaceMarks::AddNewTitleItemChatBox(item->ClassId);
        InterfaceMarks::SaveNewTitleItemList();
    }
    player.UpdatePlayerTitleItem(std::move(item));
}

// The counterpart of AddRecord: it hands the record to the update method for its kind. Types that
// are not listed are ignored. As there, the cast is unchecked and Type() has to tell the true
// class.
void TakeRecord(ClientPlayerInstance& player, const std::shared_ptr<RewardInstance>& record) {
    // The argument only carries the type: a template lambda can deduce T from it, whereas naming T
    // in the call would need the longer operator() form.
    auto as = [&]<class T>(std::type_identity<T>) { return std::static_pointer_cast<T>(record); };
    switch (record->Type()) {
        case RewardInstanceType::Unit: player.UpdateUnit(as(std::type_identity<UnitInstance>())); break;
        case RewardInstanceType::Coach: player.UpdateCoach(as(std::type_identity<CoachInstance>())); break;
        case RewardInstanceType::Equipment:
            player.AddEquipmentList(as(std::type_identity<EquipmentInstance>()));
            break;
        case RewardInstanceType::StackItem:
            player.AddStackItemList(as(std::type_identity<StackItemInstance>()));
            break;
        case RewardInstanceType::VyrPass: player.SetVyrPass(as(std::type_identity<VyrPassInstance>())); break;
        case RewardInstanceType::Charm: player.AddCharm(as(std::type_identity<CharmInstance>())); break;
        case RewardInstanceType::ActEvent: {
            auto actEvent = as(std::type_identity<ActEventInstance>());
            // Only that of an event which the player has entered.
            if (player.ActEventList.Contains(actEvent->ActEventScheduleId)) player.AddActEventList(actEvent);
            break;
        }
        case RewardInstanceType::Emoticon:
            player.UpdateEmoticon(as(std::type_identity<EmoticonInstance>()));
            break;
        case RewardInstanceType::GachaBilling:
            player.UpdatePlayerGachaBilling(as(std::type_identity<PlayerGachaBillingInstance>()));
            break;
        case RewardInstanceType::MyRoomInven:
            player.UpdateMyRoomInventory(as(std::type_identity<MyRoomInvenInstance>()));
            break;
        case RewardInstanceType::MyRoomObject:
            player.UpdateMyRoomObject(as(std::type_identity<MyRoomObjectInstance>()));
            break;
        case RewardInstanceType::MyRoom: player.UpdateMyRoom(as(std::type_identity<MyRoomInstance>())); break;
        case RewardInstanceType::PlayerTitleItem:
            TakeTitleItem(player, as(std::type_identity<PlayerTitleItemInstance>()));
            break;
        default: break;
    }
}

// The counts are totals and are set, not added. Properties that the reward does not mention keep
// their value.
void TakeProperties(ClientPlayerInstance& player, const Rewards& rewards) {
    PropertyInstance& purse = *player.Property;
    for (const auto& [key, count] : rewards.ChangeProperties) {
        PropertyType type = static_cast<PropertyType>(key);
        // The date belongs to the stamina amounts and is taken only if one of them is in the
        // reward. Otherwise a reward without stamina would overwrite the date that goes with the
        // amount in the purse.
        if (type == PropertyType::StaminaFree || type == PropertyType::StaminaPaid)
            purse.StaminaDate = rewards.StaminaDate;
        purse.SetProperty(type, count);
    }
    for (const auto& [type, count] : rewards.ChangePieceGoldUnit)
        purse.SetPieceGold(GoodType::PieceGoldUnit, type, count);
    for (const auto& [type, count] : rewards.ChangePieceGoldCoach)
        purse.SetPieceGold(GoodType::PieceGoldCoach, type, count);
}

}  // namespace

// ---- what is gained ----

std::vector<RewardGoodShowData> RewardTaking::GetRewardList(const Rewards* rewards) {
    // Leaving here keeps the waiting gains of mails and clan, which then appear with the next list
    // that has a reward.
    if (!rewards) return {};
    ClientPlayerInstance& player = PlayerOf(this);
    GainList gains(player);
    gains.Add(GoodType::PlayerValue, static_cast<int32_t>(PlayerValueType::AddExp), 0,
              rewards->TotalPlayerExp - player.TotalExp);
    // The level is worked out from the new experience, because the player still has the old one.
    // The bonus stamina between the two levels is then taken off the stamina line.
    int32_t levelAfter = PlayerInstance::GetLevelFromTotalExp(rewards->TotalPlayerExp);
    gains.AddProperties(rewards->ChangeProperties,
                        player.Level() < levelAfter
                            ? PlayerInstance::GetBonusFreeStaminaForLevelUp(player.Level(), levelAfter)
                            : 0);
    gains.AddPieceGold(GoodType::PieceGoldUnit, rewards->ChangePieceGoldUnit);
    gains.AddPieceGold(GoodType::PieceGoldCoach, rewards->ChangePieceGoldCoach);
    for (const auto& record : rewards->GoodList) gains.AddRecord(*record);
    for (const auto& [rarity, count] : rewards->MasterSkillPieces)
        gains.Add(GoodType::MasterSkillPiece, rarity, 0, count - player.GetMasterSkillPiece(rarity));
    // The key is a pair, and its two halves become the two values of the line.
    for (const auto& [skill, count] : rewards->SkillPieces)
        gains.Add(GoodType::SkillPiece, skill.first, skill.second,
                  count - player.GetGoodCount(GoodType::SkillPiece, skill.first, skill.second));
    // The push is not emptied here, unlike the other waiting gains, because TakeClanExp still has
    // to store it. Without a member record there is no earlier week total to compare with, and so
    // no line.
    if (_clanExp && player.PlayerClanMemberMine)
        gains.Add(GoodType::PlayerValue, static_cast<int32_t>(PlayerValueType::AddClanExp), 0,
                  _clanExp->WeekExp - player.PlayerClanMemberMine->WeekExp);
    // These are changes and not totals, so they need no comparison. They also bypass Add, so a
    // change of zero or less gets its line too.
    for (const auto& [type, count] : std::exchange(_clanProperties, Dict<ClanPropertyType, int32_t>()))
        gains.Lines.push_back({{GoodType::ClanProperty, static_cast<int32_t>(type), 0, count}, false});

    for (const RewardGoodShowData& line : std::exchange(_otherGains, {})) gains.Lines.push_back(line);
    // The mails come last so that they can merge with every line gathered above, the clan's and
    // the other gains included.
    MergeMails(gains.Lines, std::exchange(_mailRewards, {}));
    return gains.Lines;
}

// Listing and applying have to alternate, because each reward tells totals that include the ones
// before it. With 100 of a property and rewards that tell 110 and 130, the lines are 10 and 20;
// listing both first would give 10 and 30. Lines of different rewards are not merged.
std::vector<RewardGoodShowData> RewardTaking::GetRewardListWithSet(const List<RewardsPtr>& rewards) {
    std::vector<RewardGoodShowData> all;
    for (const RewardsPtr& one : rewards) {
        std::vector<RewardGoodShowData> gains = GetRewardList(one);
        all.insert(all.end(), gains.begin(), gains.end());
        SetReward(one);
    }
    return all;
}

// Applies nothing, so SetReward is left to the caller. It does use up the waiting gains as
// GetRewardList does, so a second call would lack the lines of mails and clan properties.
Gains RewardTaking::GetGains(const Rewards* rewards) {
    return {GetRewardList(rewards), GetPlusUnitExp(rewards), GetPlusCoachExp(rewards),
            GetPlusUnitFanCoin(rewards), GetPlusUnitFanTotal(rewards)};
}

Dict<uint64_t, int32_t> RewardTaking::GetPlusUnitExp(const Rewards* rewards) const {
    return CollectGains<UnitInstance, int32_t>(rewards, PlayerOf(this).UnitList,
                                               [](const UnitInstance& unit) { return unit.TotalExp; });
}
Dict<uint64_t, int32_t> RewardTaking::GetPlusCoachExp(const Rewards* rewards) const {
    return CollectGains<CoachInstance, int32_t>(rewards, PlayerOf(this).CoachList,
                                                [](const CoachInstance& coach) { return coach.TotalExp; });
}
Dict<uint64_t, int32_t> RewardTaking::GetPlusUnitFanCoin(const Rewards* rewards) const {
    return CollectGains<UnitInstance, int32_t>(rewards, PlayerOf(this).UnitList,
                                               [](const UnitInstance& unit) { return unit.FanCoin; });
}
Dict<uint64_t, uint64_t> RewardTaking::GetPlusUnitFanTotal(const Rewards* rewards) const {
    return CollectGains<UnitInstance, uint64_t>(rewards, PlayerOf(this).UnitList,
                                                [](const UnitInstance& unit) { return unit.FanTotal; });
}

// The comparison with the purse is made at once, so this has to be called before the new purse is
// stored. A second call before the next list replaces the first one's gains instead of adding to
// them.
void RewardTaking::AddRewardList(const PropertyInstance& property) {
    GainList gains(PlayerOf(this));
    gains.AddProperties(property.Properties, 0);
    gains.AddPieceGold(GoodType::PieceGoldUnit, property.PieceGoldUnit);
    gains.AddPieceGold(GoodType::PieceGoldCoach, property.PieceGoldCoach);
    _otherGains = std::move(gains.Lines);
}

void RewardTaking::AddMailReward(const std::shared_ptr<MailInstance>& mail) {
    _mailRewards.emplace_back(mail->RewardType, mail->RewardValue, mail->RewardValue2, mail->Count);
}

// The push tells totals, so a later one replaces an earlier one and nothing needs summing. It is
// copied to outlive the call.
void RewardTaking::SetClanChangeExp(const ResponseClanChangeExp& push) {
    _clanExp = std::make_shared<ResponseClanChangeExp>(push);
}

// These pushes tell amounts, so they add up until the next list: 5 and then 3 of the same property
// show 8.
void RewardTaking::AddClanChangeProperty(const ResponseClanChangeProperty& push) {
    _clanProperties.GetOrAdd(push.ClanPropertyType) += push.AddCount;
}

// Returns a copy, which stays valid after ClearRewardArrayList.
std::vector<RewardGoodFixed> RewardTaking::GetRewardArray(int32_t index) const {
    if (index < 0 || index >= GetRewardArrayCount()) ThrowIndex(index, _rewardArrays.size());
    return _rewardArrays[static_cast<size_t>(index)];
}

// ---- the new state ----

void RewardTaking::SetReward(const Rewards* rewards) {
    if (!rewards) return;
    ClientPlayerInstance& player = PlayerOf(this);
    // Has to be read before the experience changes, since the comparison at the end needs the old
    // level.
    int32_t levelBefore = player.Level();
    player.SetTotalExp(rewards->TotalPlayerExp);
    TakeProperties(player, *rewards);
    // Remembered here so that the collection is refreshed once after the whole loop, when all
    // units and coaches are in place, and not once for each record.
    bool isCollectionChanged = false;
    for (const auto& record : rewards->GoodList) {
        TakeRecord(player, record);
        RewardInstanceType type = record->Type();
        isCollectionChanged |= type == RewardInstanceType::Unit || type == RewardInstanceType::Coach;
    }
    for (const auto& [rarity, count] : rewards->MasterSkillPieces)
        player.UpdateMaterSkillPiece(rarity, count);
    for (const auto& [skill, count] : rewards->SkillPieces) player.SkillPieceList.Set(skill, count);
    TakeClanExp();
    if (isCollectionChanged) player.RefreshSchoolCollectionStat();

    PlayerNews::Note(PlayerPart::Purse);
    if (player.Level() != levelBefore) PlayerNews::Note(PlayerPart::Level);
}

// Emptied first, so a push that does not fit the present clan is dropped and cannot be applied
// later. The member's part is skipped if there is no member record, while the clan's totals are
// still stored.
void RewardTaking::TakeClanExp() {
    std::shared_ptr<ResponseClanChangeExp> change = std::exchange(_clanExp, nullptr);
    const auto& clan = PlayerOf(this).PlayerClan;
    if (!change || !clan || clan->ClanId != change->ClanId) return;
    clan->TotalExp = change->ClanTotalExp;
    clan->WeekExp = change->ClanWeekExp;
    if (const auto& member = PlayerOf(this).PlayerClanMemberMine) {
        member->BuffTotalExp = change->BuffTotalExp;
        member->WeekExp = change->WeekExp;
    }
    PlayerNews::Note(PlayerPart::Clan);
}

}  // namespace vyr
