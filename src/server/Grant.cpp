/*
 * Changes what a player owns and gathers the same changes for the reply. Each payment or gift
 * first changes the account and then puts the resulting state, a total and not a difference, into
 * the rewards. Properties pass through SetProperty, which keeps them in range, while records are
 * found or made and then told. Draw picks from a reward group and hands the result to Give, which
 * sorts goods by type.
 */
#include "server/Grant.h"

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/RewardGroupInfo.h"

namespace vyr {

namespace {

// The record under that key, made new when there is none.
template <class K, class T>
const std::shared_ptr<T>& GetOrMake(Dict<K, std::shared_ptr<T>>& records, K key) {
    // A new key brings an empty pointer, which is filled in place, so the dictionary and the
    // caller share one record.
    std::shared_ptr<T>& record = records.GetOrAdd(key);
    if (!record) record = std::make_shared<T>();
    return record;
}

}  // namespace

Grant::Grant(PlayerAccount& account, DateTime now) : _account(account), _now(now) {
    // Stamina is brought up to now before its date is copied into the rewards; the other way round
    // the reply would carry the old date.
    account.Player->UpdateStamina(now);
    _rewards->SetPlayer(account.Player->TotalExp, account.Player->Property->StaminaDate);
}

void Grant::SetProperty(PropertyType type, int32_t value) {
    // What exceeds the maximum is lost: with a maximum of 999, a value of 1010 is kept and told as
    // 999.
    value = std::clamp(value, 0, PropertyInstance::GetMaxProperty(type));
    _account.Player->Property->SetProperty(type, value);
    _rewards->SetProperty(type, value);
}

void Grant::Pay(PropertyType type, int32_t count) {
    const PropertyInstance& property = *_account.Player->Property;
    // A negative count is refused too, because subtracting it would add to the property.
    if (count < 0 || property.GetProperty(type) < count) throw Refusal{ResultCode::NotEnoughProperty};
    if (type != PropertyType::RubyCommon) return SetProperty(type, property.GetProperty(type) - count);
    // With 30 free, 100 paid and a price of 50, all 30 free ones go and the paid ones fall by 50 -
    // 30 to 80.
    int32_t free = std::min(count, property.GetProperty(PropertyType::RubyFree));  // these go first
    SetProperty(PropertyType::RubyFree, property.GetProperty(PropertyType::RubyFree) - free);
    SetProperty(PropertyType::RubyPaid, property.GetProperty(PropertyType::RubyPaid) - (count - free));
}

void Grant::PayStamina(int32_t count) {
    PropertyInstance& property = *_account.Player->Property;
    if (_account.Player->GetStamina(_now) < count) throw Refusal{ResultCode::NotEnoughProperty};
    // Free stamina goes first here as well, and the paid part covers only the rest.
    int32_t free = std::min(count, property.GetProperty(PropertyType::StaminaFree));
    SetProperty(PropertyType::StaminaFree, property.GetProperty(PropertyType::StaminaFree) - free);
    SetProperty(PropertyType::StaminaPaid, property.GetProperty(PropertyType::StaminaPaid) - (count - free));
    // The constructor copied this date before the payment; the reply needs the one that holds
    // after it.
    _rewards->StaminaDate = property.StaminaDate;
}

void Grant::GiveExp(int32_t exp) {
    PlayerInstance& player = *_account.Player;
    // Taken before the experience is added, as the bonus depends on both levels. A gift that
    // crosses several levels passes the first and the last in one call.
    int32_t before = player.Level();
    player.SetTotalExp(player.TotalExp + exp);
    _rewards->TotalPlayerExp = player.TotalExp;
    if (player.Level() <= before) return;
    int32_t bonus = PlayerInstance::GetBonusFreeStaminaForLevelUp(before, player.Level());
    SetProperty(PropertyType::StaminaFree, player.Property->GetProperty(PropertyType::StaminaFree) + bonus);
}

void Grant::Draw(int32_t rewardGroupClassId) {
    const RewardGood* good = InfoManager::RewardGroupInfos().At(rewardGroupClassId)->GetRandomGood();
    // A group may yield nothing, and then the account stays as it is.
    if (!good) return;
    // A group can hold another group; drawing goes on until something else comes out.
    if (good->Type == GoodType::RewardGroup) return Draw(good->TypeValue);
    RewardType fixed = Rewards::GetFixedRewardType(good->Type, good->TypeValue, good->TypeValue2);
    Give({fixed.type, fixed.typeValue, fixed.typeValue2, good->Count.GetRandom()});
}

void Grant::Give(const RewardGoodFixed& good) {
    PlayerAccount& account = _account;
    switch (good.Type) {
        case GoodType::None: break;
        case GoodType::Property: {
            PropertyType type = static_cast<PropertyType>(good.TypeValue);
            SetProperty(type, account.Player->Property->GetProperty(type) + good.Count);
            break;
        }
        case GoodType::PlayerValue:
            // Other player values are passed over without a word.
            if (good.TypeValue == static_cast<int32_t>(PlayerValueType::AddExp)) GiveExp(good.Count);
            break;
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece: GiveUnit(good); break;
        case GoodType::Coach:
        case GoodType::CoachPiece:
        case GoodType::CoachOrPiece: GiveCoach(good); break;
        case GoodType::StackItem: {
            const auto& item = GetOrMake(account.StackItems, good.TypeValue);
            // Set takes the new total: 3 held and 2 given make 5.
            item->Set(good.TypeValue, item->Count + good.Count);
            Tell(item);
            break;
        }
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: {
            // Both values form the key, so the same equipment with another second value is a
            // record of its own.
            const auto& item = GetOrMake(account.Equipments, {good.TypeValue, good.TypeValue2});
            // Cut before the cast: 70000 wouldn't fit into 16 bits and would turn into 4464.
            int16_t count = static_cast<int16_t>(std::min(good.Count, 9999));
            bool isPiece = good.Type == GoodType::EquipmentPiece;
            // One record holds whole items and pieces; the gift raises one of them and the other
            // gets 0 added.
            item->SetNew(good.TypeValue, static_cast<uint8_t>(good.TypeValue2),
                         item->Count + (isPiece ? 0 : count), item->Piece + (isPiece ? count : 0));
            Tell(item);
            break;
        }
        case GoodType::Charm: {
            const auto& charm = GetOrMake(account.Charms, good.TypeValue);
            charm->CharmClassId = good.TypeValue;
            charm->Count += good.Count;
            Tell(charm);
            break;
        }
        case GoodType::Emoticon: {
            const auto& emoticon = GetOrMake(account.Emoticons, good.TypeValue);
            // There is no count, so a second gift of the same emoticon leaves the record as it
            // was.
            emoticon->EmoticonClassId = good.TypeValue;
            Tell(emoticon);
            break;
        }
        case GoodType::SkillPiece: {
            int32_t& count = account.SkillPieces.GetOrAdd({good.TypeValue, good.TypeValue2});
            // count refers to the account's own entry, so this raises it and tells the new total
            // in one step.
            _rewards->SetSkillPiece(good.TypeValue, good.TypeValue2, count += good.Count);
            break;
        }
        case GoodType::MasterSkillPiece: {
            int32_t& count = account.MasterSkillPieces.GetOrAdd(good.TypeValue);
            _rewards->SetMasterSkillPiece(good.TypeValue, count += good.Count);
            break;
        }
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach: {
            UnitType type = static_cast<UnitType>(good.TypeValue);
            int32_t count = account.Player->Property->GetPieceGold(good.Type, type) + good.Count;
            account.Player->Property->SetPieceGold(good.Type, type, count);
            _rewards->SetPieceGold(good.Type, type, count);
            break;
        }
        // The good is dropped with a warning and nothing is thrown, so the goods after it are
        // still given.
        default: Log::Warning("the server gives no " + EnumName(good.Type) + " yet");
    }
}

void Grant::GiveUnit(const RewardGoodFixed& good) {
    // The record is made even for a unit the player doesn't have yet, so that pieces can be
    // collected before it is born.
    UnitInstance& unit = _account.GetOrAddUnit(good.TypeValue);
    RewardGoodFixed fixed = good;
    if (good.Type == GoodType::UnitOrPiece) {
        // Whether it becomes the unit or pieces depends on the state before this gift, so this
        // must come before SetBorned.
        fixed = Rewards::GetFinalUnitOrPiece(good.Type, good.TypeValue, good.TypeValue2, good.Count,
                                             unit.IsBorned());
    }
    if (fixed.Type == GoodType::Unit)
        unit.SetBorned(true);
    else
        unit.Piece += fixed.Count;
    // Tell is given the shared record from the dictionary, as unit is only a reference to it.
    Tell(_account.Units.At(unit.Id()));
}

void Grant::GiveCoach(const RewardGoodFixed& good) {
    CoachInstance& coach = _account.GetOrAddCoach(good.TypeValue);
    RewardGoodFixed fixed = good;
    if (good.Type == GoodType::CoachOrPiece) {
        // The same function decides for units and coaches; the type passed in tells them apart.
        fixed = Rewards::GetFinalUnitOrPiece(good.Type, good.TypeValue, good.TypeValue2, good.Count,
                                             coach.IsBorned());
    }
    if (fixed.Type == GoodType::Coach)
        coach.SetBorned();
    else
        coach.Piece += fixed.Count;
    Tell(_account.Coaches.At(coach.Id()));
}

}  // namespace vyr
