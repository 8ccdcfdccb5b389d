/*
 * Changes what an account holds and gathers the new state in _rewards, from which the answer to
 * the game is made. Give settles what a good really is and sends it down its path: packages,
 * groups and draws come back to Give piece by piece, units and coaches have paths of their own,
 * and what is merely counted ends in Add. Take goes the other way, checking a whole list of prices
 * with Held before it calls Add with negative counts. What exceeds a limit is mailed in several of
 * these paths, while clan gold and clan experience are only summed for the caller to pass on.
 */
#include "server/account/Grant.h"

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/MostHeld.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/BillingInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/GachaOutcomes.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/RewardGroupInfo.h"
#include "data/tables/StepPackageInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrPassInfo.h"

namespace vyr {

namespace {

// The record under that key, made new when there is none.
template <class K, class T>
const std::shared_ptr<T>& GetOrMake(Dict<K, std::shared_ptr<T>>& records, K key) {
    // The reference points into the Dict, so filling it stores the new record as well. A new
    // record does not know its key: callers write the class id into it themselves.
    std::shared_ptr<T>& record = records.GetOrAdd(key);
    if (!record) record = std::make_shared<T>();
    return record;
}

// Picks the code that Take refuses with. Kinds without a code of their own, such as Charm, share
// the one for properties.
ResultCode LackOf(GoodType type) {
    switch (type) {
        case GoodType::UnitPiece: return ResultCode::NotEnoughUnitPiece;
        case GoodType::CoachPiece: return ResultCode::NotEnoughCoachPiece;
        case GoodType::StackItem: return ResultCode::NotEnoughStackItem;
        case GoodType::Equipment: return ResultCode::NotEnoughEquipment;
        case GoodType::EquipmentPiece: return ResultCode::NotEnoughEquipmentPiece;
        case GoodType::SkillPiece: return ResultCode::NotEnoughSkillPiece;
        case GoodType::MasterSkillPiece: return ResultCode::NotEnoughMasterSkillPiece;
        case GoodType::ActEventGold: return ResultCode::NotEnoughActEventGold;
        case GoodType::PieceGoldUnit: return ResultCode::NotEnoughPieceGoldUnit;
        case GoodType::PieceGoldCoach: return ResultCode::NotEnoughPieceGoldCoach;
        default: return ResultCode::NotEnoughProperty;
    }
}

}  // namespace

// Stamina is brought up to now before anything else, because SetPlayer copies the StaminaDate and
// later sums start from the stored amounts.
Grant::Grant(PlayerAccount& account, DateTime now, LogActionType reason)
    : _account(account), _now(now), _reason(reason) {
    account.Player->UpdateStamina(now);
    _rewards->SetPlayer(account.Player->TotalExp, account.Player->Property->StaminaDate);
}

// Account and answer get the same clamped value, so the two can't drift apart. Whatever lies above
// the maximum is lost here; a caller that wants to keep it must mail it first, as Add does.
void Grant::SetProperty(PropertyType type, int32_t value) {
    value = std::clamp(value, 0, PropertyInstance::GetMaxProperty(type));
    _account.Player->Property->SetProperty(type, value);
    _rewards->SetProperty(type, value);
}

void Grant::Pay(PropertyType type, int32_t count) {
    const PropertyInstance& property = *_account.Player->Property;
    // A negative count would add instead of take, so it is refused like a lack. The check stands
    // before the notes, so that a refused payment doesn't count for a quest.
    if (count < 0 || property.GetProperty(type) < count) throw Refusal{ResultCode::NotEnoughProperty};
    if (type == PropertyType::ClanCoin) _account.Note(QuestInfo::QuestType::ClanUseMemberCoin, 0, count);
    if (type == PropertyType::MyRoomCoin) _account.Note(QuestInfo::QuestType::UseMyRoomCoin, 0, count);
    // RubyCommon is not written itself: its price is split over the free and the paid rubies. With
    // 30 free and 100 paid, a price of 50 takes all 30 free ones and then 50 - 30 = 20 paid ones.
    if (type != PropertyType::RubyCommon) return SetProperty(type, property.GetProperty(type) - count);
    int32_t free = std::min(count, property.GetProperty(PropertyType::RubyFree));  // these go first
    SetProperty(PropertyType::RubyFree, property.GetProperty(PropertyType::RubyFree) - free);
    SetProperty(PropertyType::RubyPaid, property.GetProperty(PropertyType::RubyPaid) - (count - free));
}

void Grant::PayStamina(int32_t count) {
    PropertyInstance& property = *_account.Player->Property;
    // The amount is asked for the time of this grant, and the price is then split as for rubies,
    // free stamina before paid.
    if (_account.Player->GetStamina(_now) < count) throw Refusal{ResultCode::NotEnoughProperty};
    int32_t free = std::min(count, property.GetProperty(PropertyType::StaminaFree));
    SetProperty(PropertyType::StaminaFree, property.GetProperty(PropertyType::StaminaFree) - free);
    SetProperty(PropertyType::StaminaPaid, property.GetProperty(PropertyType::StaminaPaid) - (count - free));
    // The constructor has already put a date into the answer; it is set again so that it matches
    // the account after the payment.
    _rewards->StaminaDate = property.StaminaDate;
}

void Grant::GiveExp(int32_t exp) {
    PlayerInstance& player = *_account.Player;
    // The level must be read before SetTotalExp, since it is the only trace of where the player
    // stood. The bonus is worked out from both levels, so one gift that lifts the player from 5 to
    // 7 is covered by a single call.
    int32_t before = player.Level();
    player.SetTotalExp(player.TotalExp + exp);
    _rewards->TotalPlayerExp = player.TotalExp;
    if (player.Level() <= before) return;
    int32_t bonus = PlayerInstance::GetBonusFreeStaminaForLevelUp(before, player.Level());
    // The bonus goes through SetProperty, so stamina above the maximum is cut off and not mailed.
    SetProperty(PropertyType::StaminaFree, player.Property->GetProperty(PropertyType::StaminaFree) + bonus);
}

template <class Target>
void Grant::GiveExp(const std::shared_ptr<Target>& target, int64_t exp, int32_t highestLevel,
                    QuestInfo::QuestType deed) {
    // Nobody in the team may outgrow the player. At player level 20 and a table limit of 50 the
    // highest level is 20, and a unit that stands there gets no experience at all.
    int32_t highest = std::min(_account.Player->Level(), highestLevel), before = target->Level();
    if (before >= highest) return;
    // The sum is made in 64 bits and cut to INT32_MAX before the cast, because a large gift on top
    // of a large total would not fit into 32 bits.
    target->SetTotalExp(static_cast<int32_t>(std::min<int64_t>(target->TotalExp + exp, INT32_MAX)), highest);
    // The quest counts levels, not gifts: going from 18 to 20 notes 2, and experience that reaches
    // no new level notes nothing.
    if (target->Level() > before) _account.Note(deed, target->ClassId(), target->Level() - before);
    Tell(target);
}
void Grant::GiveExp(const std::shared_ptr<UnitInstance>& unit, int64_t exp) {
    GiveExp(unit, exp, ConstantInfo::Unit.MaxLevel, QuestInfo::QuestType::UnitLevelUp);
}
void Grant::GiveExp(const std::shared_ptr<CoachInstance>& coach, int64_t exp) {
    GiveExp(coach, exp, ConstantInfo::Coach.MaxLevel, QuestInfo::QuestType::CoachLevelUp);
}

void Grant::GiveSquadExp(DeckType squad, int32_t exp) {
    const DeckInstance* deck = _account.FindDeck(squad);
    if (!deck) return;
    // Each member gets the full amount, not a share of it. Ids that lead to no unit or coach are
    // passed over, as is a squad that doesn't exist.
    for (uint64_t unitId : deck->UnitIds) {
        if (const auto* unit = _account.Units.Find(unitId)) GiveExp(*unit, exp);
    }
    if (const auto* coach = _account.Coaches.Find(deck->CoachId)) GiveExp(*coach, exp);
}

RewardGoodFixed Grant::DrawFrom(int32_t rewardGroupClassId) {
    const RewardGood* good = InfoManager::RewardGroupInfos().At(rewardGroupClassId)->GetRandomGood();
    // A group that yields nothing gives an empty good. One that yields another group is followed
    // down until a real good comes out; the inner group is drawn once, whatever count stands
    // beside it.
    if (!good) return {};
    if (good->Type == GoodType::RewardGroup) return DrawFrom(good->TypeValue);
    return {good->Type, good->TypeValue, good->TypeValue2, good->Count.GetRandom()};
}

void Grant::GivePlayerValue(PlayerValueType type, int32_t count) {
    switch (type) {
        case PlayerValueType::AddExp: return GiveExp(count);
        case PlayerValueType::AddPassPoint:
            _account.Pass->SetPoint(_account.Pass->Point + count);
            return Tell(_account.Pass);
        // A clan is not reached from here, so its experience is only added up.
        case PlayerValueType::AddClanExp: _clanExp += count; break;
        default: Log::Warning("the server gives no " + EnumName(type) + " yet");
    }
}

void Grant::OpenPaidPass() {
    _account.Pass->PaidStep = 0;
    // The points of the purchase come on top of those already earned.
    _account.Pass->SetPoint(_account.Pass->Point +
                            InfoManager::VyrPassInfos().At(_account.Pass->ClassId)->BuyPoint);
    Tell(_account.Pass);
}

void Grant::Give(const RewardGoodFixed& wanted) {
    // The kind may change here, so everything below must go by good and not by wanted. Only the
    // count is taken over as it was.
    RewardType fixed = Rewards::GetFixedRewardType(wanted.Type, wanted.TypeValue, wanted.TypeValue2);
    const RewardGoodFixed good{fixed.type, fixed.typeValue, fixed.typeValue2, wanted.Count};
    // _given lists what the player has got. A reward group is left out from the start, while other
    // containers are entered here and removed again in their own cases.
    if (good.Type != GoodType::None && good.Type != GoodType::RewardGroup) _given.push_back(good);
    switch (good.Type) {
        case GoodType::None: break;
        case GoodType::PlayerValue:
            GivePlayerValue(static_cast<PlayerValueType>(good.TypeValue), good.Count);
            break;
        case GoodType::RewardGroup:
            for (int32_t i = 0; i < good.Count; i++) Draw(good.TypeValue);
            break;
        case GoodType::GachaInstant:
            _given.pop_back();  // what is drawn counts
            DrawWith(good);
            break;
        case GoodType::Package:
            // The entry must go before the contents are given. Each of them adds its own entry at
            // the end, so a later pop_back would remove one of those instead of the package.
            _given.pop_back();
            for (int32_t i = 0; i < good.Count; i++)
                GiveAll(InfoManager::PackageInfos().At(good.TypeValue)->Goods);
            break;
        case GoodType::StepPackage:
            _given.pop_back();
            GiveAll(InfoManager::StepPackageInfos().At(good.TypeValue)->FirstRewards);
            break;
        case GoodType::Billing:
            // Only the purchase of a pass has an effect of its own here; other purchases are just
            // entered in _given.
            if (InfoManager::BillingInfos().At(good.TypeValue)->BillingGood == BillingGood::VyrPass)
                OpenPaidPass();
            break;
        case GoodType::GachaCoupon:  // the player opens them there
        case GoodType::ChoiceGood:
            // What goes out by mail as a whole is not counted as given yet, so its entry is
            // removed.
            _given.pop_back();
            SendByMail(_reason, good);
            break;
        case GoodType::Unit:
        case GoodType::UnitOrPiece: GiveUnit(good); break;
        case GoodType::Coach:
        case GoodType::CoachOrPiece: GiveCoach(good); break;
        case GoodType::Emoticon: {
            const auto& emoticon = GetOrMake(_account.Emoticons, good.TypeValue);
            emoticon->EmoticonClassId = good.TypeValue;
            Tell(emoticon);
            break;
        }
        case GoodType::ClanProperty: _clanGold += good.Count; break;
        case GoodType::MyRoomObject: {
            int32_t sum = _account.Home->Count(good.TypeValue) + good.Count;
            // Only the part that doesn't fit is mailed. With 3 held, 5 new and room for 6, the sum
            // is 8, so 2 are mailed and 3 stored. The clamp to good.Count matters when more than
            // the limit is held already: otherwise more would be mailed than was given, and the
            // stored count would turn negative.
            int32_t rest = std::clamp(sum - GetMostHeld(good.Type, good.TypeValue), 0, good.Count);
            SendRestByMail(good, rest);
            const auto& item = _account.Home->Store(good.TypeValue, good.Count - rest);
            item->LatestBuyDate = _now;
            Tell(item);
            break;
        }
        case GoodType::PlayerTitleItem: {
            const auto& item = GetOrMake(_account.TitleItems, good.TypeValue);
            item->ClassId = good.TypeValue;
            // A date far ahead serves for titles that don't end with a season.
            item->ExpireDate = DateTime(2099, 1, 1);
            if (InfoManager::PlayerTitleItemInfos().At(good.TypeValue)->Expire ==
                PlayerTitleItemInfo::ExpireType::RealTimeSeason) {
                constexpr auto content = RankContentType::RealPvp;
                // The title ends when the following season starts, hence the id of the present
                // season plus one.
                uint32_t next = SeasonBasicInstance::GetPvpSeasonId(content, _now) + 1;
                item->ExpireDate = SeasonBasicInstance::GetSeasonStartTime(content, next);
            }
            _account.Player->PlayerTitle->Renew(item);
            Tell(item);
            break;
        }
        default: Add(good, good.Count);
    }
}

void Grant::DrawWith(const RewardGoodFixed& coupon) {
    const GachaInfo& draw = *InfoManager::GachaInfos().At(coupon.TypeValue);
    // The count is a number of draws: a count of 10 makes ten separate draws, and each is noted
    // for the quests.
    for (int32_t i = 0; i < coupon.Count; i++) DrawGood(draw);
}

static QuestInfo::QuestType DeedOfDraw(GachaType type) {
    switch (type) {
        case GachaType::Equipment: return QuestInfo::QuestType::GachaEquipment;
        case GachaType::Coach: return QuestInfo::QuestType::GachaCoach;
        case GachaType::Skill: return QuestInfo::QuestType::GachaSkill;
        // Any other kind of draw counts as one for units.
        default: return QuestInfo::QuestType::GachaUnit;
    }
}

void Grant::DrawGood(const GachaInfo& gacha, bool useBonusGroup, int32_t pickUpIndex) {
    _account.Note(DeedOfDraw(gacha.GachaType));
    RewardGoodFixed good = GachaOutcomes::Draw(gacha, useBonusGroup, pickUpIndex);
    // One draw yields one good, whatever count the outcome carries.
    good.Count = 1;
    GiveDrawn(good);
}

void Grant::GiveDrawn(const RewardGoodFixed& wanted) {
    // The kind is settled before the comparisons below, which look for exactly Unit or Coach.
    RewardType fixed = Rewards::GetFixedRewardType(wanted.Type, wanted.TypeValue, wanted.TypeValue2);
    const RewardGoodFixed good{fixed.type, fixed.typeValue, fixed.typeValue2, wanted.Count};
    bool isUnit = good.Type == GoodType::Unit, isCoach = good.Type == GoodType::Coach;
    _drawn.push_back(good);
    // This must be asked before Give, which brings the unit into the team: afterwards even a first
    // unit would look like a second one. Only the type of the entry in _drawn changes; good itself
    // stays a unit, and GiveUnit or GiveCoach turns it into piece gold.
    if ((isUnit || isCoach) && HasUnit(good))
        _drawn.back().Type = isUnit ? GoodType::PieceGoldUnit : GoodType::PieceGoldCoach;
    Give(good);
}

// The game hears of it ahead of the answer, and shows it beside the rest.
void Grant::SendByMail(LogActionType reason, const RewardGoodFixed& good) {
    auto mail = _account.AddMail(reason, good, _now);
    // Goods of a purchase get their own type of mail, so the reason passed in decides more than
    // the log.
    if (reason == LogActionType::BillingBuy) mail->Type = MailType::PackageGood;
    _account.RewardMails.push_back(mail->Id);
}

// ---- what is kept by the number ----

int32_t Grant::Held(const RewardGoodFixed& good) const {
    // A record that was never made counts as 0. Find gives a pointer to the shared pointer, hence
    // the two stars.
    auto find = [](const auto& records, auto key, auto count) {
        const auto* record = records.Find(key);
        return record ? static_cast<int32_t>(count(**record)) : 0;
    };
    // Units and coaches are kept under the id of the instance, while a good names the class, so
    // they have to be searched one by one.
    auto piecesOf = [&](const auto& units) {
        auto one = std::ranges::find_if(
            units, [&](const auto& unit) { return unit.second->ClassId() == good.TypeValue; });
        return one == units.end() ? 0 : one->second->Piece;
    };
    auto number = [](const int32_t* count) { return count ? *count : 0; };
    std::pair<int32_t, int32_t> key{good.TypeValue, good.TypeValue2};
    switch (good.Type) {
        case GoodType::Property:
            return _account.Player->Property->GetProperty(static_cast<PropertyType>(good.TypeValue));
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach:
            return _account.Player->Property->GetPieceGold(good.Type, static_cast<UnitType>(good.TypeValue));
        case GoodType::UnitPiece: return piecesOf(_account.Units);
        case GoodType::CoachPiece: return piecesOf(_account.Coaches);
        case GoodType::StackItem:
            return find(_account.StackItems, good.TypeValue, [](const auto& item) { return item.Count; });
        case GoodType::Equipment:
            return find(_account.Equipments, key, [](const auto& item) { return item.Count; });
        case GoodType::EquipmentPiece:
            return find(_account.Equipments, key, [](const auto& item) { return item.Piece; });
        case GoodType::Charm:
            return find(_account.Charms, good.TypeValue, [](const auto& charm) { return charm.Count; });
        case GoodType::SkillPiece: return number(_account.SkillPieces.Find(key));
        case GoodType::MasterSkillPiece: return number(_account.MasterSkillPieces.Find(good.TypeValue));
        case GoodType::ActEventGold:
            return find(_account.ActEvents, int64_t{good.TypeValue},
                        [](const auto& event) { return event.Purse->ActEventGold; });
        // Kinds that aren't counted are held 0 times, so Take refuses any price above zero in
        // them.
        default: return 0;
    }
}

void Grant::Add(const RewardGoodFixed& good, int32_t count) {
    // The change is count, which may be negative; good only says what is changed. Apart from
    // properties nothing here checks for a lack, so whoever takes must have compared with Held
    // first, as Take does.
    switch (good.Type) {
        case GoodType::Property: {
            PropertyType type = static_cast<PropertyType>(good.TypeValue);
            // Pay splits rubies and notes the spending for quests, which a plain subtraction would
            // miss.
            if (count < 0) return Pay(type, -count);
            int32_t sum = _account.Player->Property->GetProperty(type) + count;
            // The excess is mailed before SetProperty cuts it off. With 90 held, 30 new and a
            // maximum of 100, the sum is 120: 20 go to the mailbox and 100 stay.
            SendRestByMail(good, sum - PropertyInstance::GetMaxProperty(type));
            return SetProperty(type, sum);
        }
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach: {
            UnitType type = static_cast<UnitType>(good.TypeValue);
            int32_t sum = _account.Player->Property->GetPieceGold(good.Type, type) + count;
            _account.Player->Property->SetPieceGold(good.Type, type, sum);
            return _rewards->SetPieceGold(good.Type, type, sum);
        }
        case GoodType::UnitPiece: {
            // The pieces lie on the unit's record, which is made if need be. Having a record
            // therefore doesn't mean having the unit; IsBorned tells that.
            UnitInstance& unit = _account.GetOrAddUnit(good.TypeValue);
            unit.Piece += count;
            // Tell takes the shared pointer, and GetOrAddUnit gives only a reference, so the
            // record is looked up once more by its id.
            return Tell(_account.Units.At(unit.Id()));
        }
        case GoodType::CoachPiece: {
            CoachInstance& coach = _account.GetOrAddCoach(good.TypeValue);
            coach.Piece += count;
            return Tell(_account.Coaches.At(coach.Id()));
        }
        case GoodType::StackItem: {
            const auto& item = GetOrMake(_account.StackItems, good.TypeValue);
            int32_t sum = item->Count + count;
            item->Set(good.TypeValue, sum);
            // Set may keep less than the sum, so the rest is what is missing from item->Count
            // afterwards. The sum has to be taken before Set for this to work.
            SendRestByMail(good, sum - item->Count);
            return Tell(item);
        }
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: {
            const auto& item = GetOrMake(_account.Equipments, {good.TypeValue, good.TypeValue2});
            bool isPiece = good.Type == GoodType::EquipmentPiece;
            int32_t sum = (isPiece ? item->Piece : item->Count) + count;
            SendRestByMail(good, sum - EquipmentInstance::MostOfOne);
            // Copies and pieces each have the limit MostOfOne. The sum is cut to it before the
            // cast to 16 bits.
            auto held = static_cast<int16_t>(std::min(sum, EquipmentInstance::MostOfOne));
            // SetNew writes both numbers, so the one that doesn't change is passed as it stands.
            item->SetNew(good.TypeValue, static_cast<uint8_t>(good.TypeValue2), isPiece ? item->Count : held,
                         isPiece ? held : item->Piece);
            return Tell(item);
        }
        case GoodType::Charm: {
            const auto& charm = GetOrMake(_account.Charms, good.TypeValue);
            charm->CharmClassId = good.TypeValue;
            charm->Count += count;
            return Tell(charm);
        }
        case GoodType::SkillPiece: {
            int32_t& held = _account.SkillPieces.GetOrAdd({good.TypeValue, good.TypeValue2});
            // The answer carries the new total, not the change: the addition writes the account
            // and passes the sum in one step.
            return _rewards->SetSkillPiece(good.TypeValue, good.TypeValue2, held += count);
        }
        case GoodType::MasterSkillPiece: {
            int32_t& held = _account.MasterSkillPieces.GetOrAdd(good.TypeValue);
            return _rewards->SetMasterSkillPiece(good.TypeValue, held += count);
        }
        case GoodType::ActEventGold: {  // of the schedule with that id
            const auto& purse = _account.ActEventOf(static_cast<uint32_t>(good.TypeValue)).Purse;
            purse->ActEventGold += count;
            return Tell(purse);
        }
        // A new counted kind needs a case in Held as well, or it can't be paid with, and one in
        // LackOf if it has its own code.
        default: Log::Warning("the server gives no " + EnumName(good.Type) + " yet");
    }
}

// What there is no room for waits in the mailbox.
void Grant::SendRestByMail(RewardGoodFixed good, int32_t count) {
    good.Count = count;
    // Callers pass the plain difference between sum and limit, so zero or less means that
    // everything fitted.
    if (count > 0) SendByMail(LogActionType::MailReward, good);
}

// Only some kinds are held apart by their second value; the others pay from one purse.
static bool IsSamePurse(const RewardGoodFixed& good, const RewardGoodFixed& other) {
    // Equipment with the same TypeValue but a TypeValue2 of 1 and 2 is two purses; for a stack
    // item the second value makes no difference.
    bool isApart = good.Type == GoodType::Equipment || good.Type == GoodType::EquipmentPiece ||
                   good.Type == GoodType::SkillPiece;
    return good.Type == other.Type && good.TypeValue == other.TypeValue &&
           (!isApart || good.TypeValue2 == other.TypeValue2);
}

void Grant::Take(const std::vector<RewardGoodFixed>& goods) {
    // All prices are checked before the first is paid, so that a lack at the last good doesn't
    // leave the earlier ones spent.
    for (const RewardGoodFixed& good : goods) {
        int64_t needed = 0;
        // Prices from the same purse are added up, because each alone could pass. With 100 held,
        // two prices of 60 need 120 and are refused. The sum has 64 bits so that it can't
        // overflow.
        for (const RewardGoodFixed& other : goods) needed += IsSamePurse(good, other) ? other.Count : 0;
        if (good.Count < 0 || Held(good) < needed) throw Refusal{LackOf(good.Type)};
    }
    for (const RewardGoodFixed& good : goods) {
        // A price of zero is skipped, since Add would otherwise make an empty record and tell of
        // it.
        if (good.Count > 0) Add(good, -good.Count);
    }
}

bool Grant::HasRoomFor(const RewardGoodFixed& good) const {
    if (good.Type == GoodType::MyRoomObject)
        return vyr::HasRoomFor(good, _account.Home->Count(good.TypeValue));
    PropertyType type =
        good.Type == GoodType::Property ? static_cast<PropertyType>(good.TypeValue) : PropertyType::None;
    bool isStamina = type == PropertyType::StaminaFree || type == PropertyType::StaminaPaid;
    // Stamina is measured as a whole, as free and paid stamina would each look too low alone.
    return vyr::HasRoomFor(good, isStamina ? _account.Player->Stamina() : Held(good));
}

bool Grant::HasUnit(const RewardGoodFixed& good) const {
    auto isHere = [&](const auto& units) {
        return std::ranges::any_of(units, [&](const auto& unit) {
            // A record may be there for its pieces alone, so the class id is not enough.
            return unit.second->ClassId() == good.TypeValue && unit.second->IsBorned();
        });
    };
    bool isCoach = good.Type == GoodType::Coach || good.Type == GoodType::CoachOrPiece;
    return isCoach ? isHere(_account.Coaches) : isHere(_account.Units);
}

// What becomes of one who is in the team already.
void Grant::GivePieceGold(GoodType good, RewardInstanceType owner, UnitType type) {
    // The amount depends on the type of the unit, not on its class, and it is paid into the purse
    // of that type.
    int32_t count = InfoManager::PieceGoldInfo().GetPriceData(owner, type).AddPieceGoldByGacha;
    Add({good, static_cast<int32_t>(type), 0, count}, count);
}

void Grant::GiveUnit(const RewardGoodFixed& good) {
    UnitInstance& unit = _account.GetOrAddUnit(good.TypeValue);
    RewardGoodFixed fixed = good;
    if (good.Type == GoodType::UnitOrPiece) {
        // Whether it becomes the unit or something else depends on whether the unit is in the
        // team, so the record is fetched first. Anything but a unit is merely counted and goes to
        // Add.
        fixed = Rewards::GetFinalUnitOrPiece(good.Type, good.TypeValue, good.TypeValue2, good.Count,
                                             unit.IsBorned());
    }
    if (fixed.Type != GoodType::Unit) return Add(fixed, fixed.Count);
    // A unit can join only once; a second one is turned into piece gold.
    if (unit.IsBorned())
        return GivePieceGold(GoodType::PieceGoldUnit, RewardInstanceType::Unit,
                             InfoManager::UnitInfos().At(good.TypeValue)->Type);
    unit.SetBorned(true);
    Tell(_account.Units.At(unit.Id()));
}

// Takes the same steps as GiveUnit, with the records and tables of coaches, so a change to the
// rules there usually belongs here too.
void Grant::GiveCoach(const RewardGoodFixed& good) {
    CoachInstance& coach = _account.GetOrAddCoach(good.TypeValue);
    RewardGoodFixed fixed = good;
    if (good.Type == GoodType::CoachOrPiece) {
        fixed = Rewards::GetFinalUnitOrPiece(good.Type, good.TypeValue, good.TypeValue2, good.Count,
                                             coach.IsBorned());
    }
    if (fixed.Type != GoodType::Coach) return Add(fixed, fixed.Count);
    if (coach.IsBorned())
        return GivePieceGold(GoodType::PieceGoldCoach, RewardInstanceType::Coach,
                             InfoManager::CoachInfos().At(good.TypeValue)->Type);
    coach.SetBorned();
    Tell(_account.Coaches.At(coach.Id()));
}

}  // namespace vyr
