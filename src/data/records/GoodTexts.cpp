// Names and descriptions of goods.
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"

namespace vyr {

namespace {

// Turns a good, given as a type and one or two type values, into words: the name of its kind, its
// own name, its name in the store and its description. The public methods switch on the type and
// leave the harder kinds to the helpers in the unnamed namespace, which look up records in
// InfoManager and words in LanguageManager. The type decides what the values mean, be it a class
// id, a property, a unit type or a school. A type that a switch doesn't list yields an empty
// string. The one shared state is the function below; until SetDelegateUnitClassId sets it, names
// of skill pieces lack their unit.
std::function<int32_t(int32_t)> getDelegateUnitClassId;

// A good's name and its description stand under the same key, the latter with "Text" behind it.
const char* KeyOfProperty(PropertyType type) {
    switch (type) {
        case PropertyType::Gold: return "Gold";
        // Free, paid and common rubies share one key, so their names and descriptions can't tell
        // them apart. The two kinds of stamina below do the same.
        case PropertyType::RubyFree:
        case PropertyType::RubyPaid:
        case PropertyType::RubyCommon: return "Ruby";
        case PropertyType::BettingGold: return "BettingGold";
        case PropertyType::LiveCoin: return "LiveCoin";
        case PropertyType::StaminaFree:
        case PropertyType::StaminaPaid: return "Stamina";
        case PropertyType::MyRoomCoin: return "MyRoomCoin";
        // The strings are looked up as they are spelled here and need not match the enumerator:
        // ClanCoin goes by "PlayerClanCoin", SkipTicketDailyStage by "SkipTicketDailyMatch".
        // Renaming an enumerator must not change its key.
        case PropertyType::ClanCoin: return "PlayerClanCoin";
        case PropertyType::SkipTicket: return "SkipTicket";
        case PropertyType::SkipTicketDailyStage: return "SkipTicketDailyMatch";
        case PropertyType::PvpCoin: return "PvPCoin";
        case PropertyType::GachaMileage: return "GachaMileage";
        case PropertyType::TournamentCoin: return "TournamentCoin";
        case PropertyType::RealPvpCoin: return "RealPvpCoin";
        case PropertyType::FanCoin: return "TeamFanCoin";
        case PropertyType::GachaTicket: return "Gachaticket";
        case PropertyType::SoulSpike: return "SoulSpike";
        case PropertyType::SoulServe: return "SoulServe";
        case PropertyType::SoulReceive: return "SoulReceive";
        case PropertyType::SoulSetting: return "SoulSetting";
        case PropertyType::SoulBounce: return "SoulBounce";
        case PropertyType::SoulBrain: return "SoulBrain";
        case PropertyType::SoulSpeed: return "SoulSpeed";
        case PropertyType::SoulBlock: return "SoulBlock";
        // Null tells the callers that a property has no key: CountedText then returns an empty
        // text, and GetManyName falls back to GetGoodName.
        default: return nullptr;
    }
}

// Works as KeyOfProperty does, null for no key included. AddExp and AddExpPer share their words,
// so a caller that must tell them apart has to do it by other means.
const char* KeyOfPlayerValue(PlayerValueType type) {
    switch (type) {
        case PlayerValueType::AddExp:
        case PlayerValueType::AddExpPer: return "PlayerExp";
        case PlayerValueType::AddPassPoint: return "VyrPassPoint";
        case PlayerValueType::AddClanExp: return "ClanExp";
        default: return nullptr;
    }
}

// Builds the language key at run time, from the key of the value and a suffix. For Gold, an empty
// suffix asks for "Gold", the name, and "Text" asks for "GoldText", the description. The type
// decides which enum typeValue belongs to: PlayerValueType for PlayerValue, PropertyType for
// whatever else is passed.
std::string CountedText(GoodType type, int32_t typeValue, const char* after) {
    const char* key = type == GoodType::PlayerValue
                          ? KeyOfPlayerValue(static_cast<PlayerValueType>(typeValue))
                          : KeyOfProperty(static_cast<PropertyType>(typeValue));
    // The test for null has to come first, as a std::string must not be built from a null pointer.
    return key ? LanguageManager::TryParseGetText(std::string(key) + after) : "";
}

// Nothing is put between the two texts, so a blank between them can only come from the texts
// themselves.
std::string PieceName(LanguageKey owner) {
    return LanguageManager::GetText(owner) + LanguageManager::GetText(LanguageKey::PieceOf);
}

// Lists join what belongs together. All gear of a tier then bears the tier for an id, all skills of a player
// their rarity.
std::string GearName(GoodType type, int32_t classIdOrTier) {
    bool isPiece = type == GoodType::EquipmentPiece;
    // An id that the equipment table doesn't hold is taken for a tier and gets the joint name.
    // This works only as long as no tier equals the class id of a piece of equipment; otherwise a
    // joined entry would bear the name of that single item.
    if (!InfoManager::EquipmentInfos().Find(classIdOrTier))
        return LanguageManager::GetText(isPiece ? LanguageKey::UnifiedEquipmentPieceText
                                                : LanguageKey::UnifiedEquipmentText);
    std::string name = LanguageManager::GetTypeText(LanguageType::EquipmentName, classIdOrTier);
    return isPiece ? name + LanguageManager::GetText(LanguageKey::PieceOf) : name;
}

// The unit comes as a group id, which the delegate turns into the class id that unit names are
// stored under. A known skill gives skill name, blank, unit name and the piece suffix; an unknown
// one gives the unit name before the joint text.
std::string SkillPieceName(int32_t skillClassId, int32_t unitGroupId) {
    std::string unit =
        getDelegateUnitClassId
            ? LanguageManager::GetTypeText(LanguageType::UnitName, getDelegateUnitClassId(unitGroupId))
            : "";
    const SkillInfo* skill = InfoManager::SkillInfos().Find(skillClassId);
    // Here the id is not that of a skill: the entry joins pieces by rarity, and the name says only
    // whose they are.
    if (!skill) return unit + " " + LanguageManager::GetText(LanguageKey::UnifiedSkillPieceText);
    return GameTexts::GetSkillName(*skill) + " " + unit + LanguageManager::GetText(LanguageKey::PieceOf);
}

// "… of this school", or "… of any school".
std::string RandomText(int32_t schoolId, LanguageKey ofSchool, LanguageKey ofAll, const std::string& kind) {
    // School 0 means any school. The two texts take different arguments: the one for all gets only
    // the kind, the other gets the school's name first and the kind second, so their placeholders
    // must be numbered to match.
    if (schoolId == 0) return LanguageManager::GetText(ofAll, kind);
    return LanguageManager::GetText(ofSchool,
                                    LanguageManager::GetTypeText(LanguageType::SchoolName, schoolId), kind);
}

std::string RandomSkillPieceText(GoodType type, int32_t schoolId) {
    // The grade is the distance from the first of the four types, plus one: T1 gives 0 + 1 = 1,
    // and T3 gives 2 + 1 = 3. This needs T1 to T4 to stay next to each other and in this order in
    // GoodType.
    int32_t grade = static_cast<int32_t>(type) - static_cast<int32_t>(GoodType::RandomSkillPiece_T1) + 1;
    return RandomText(schoolId, LanguageKey::RandomSkillPieceText, LanguageKey::RandomSkillPieceTextAll,
                      GameTexts::GetSkillPieceRarityName(grade));
}

// Only the letter with the first teammate is called as its draw.
std::string CouponName(LanguageType nameOfDraw, int32_t gachaClassId) {
    // The caller picks the text type, so the same rule serves GetGoodName with GachaName and
    // GetStorePackageGoodName with GachaMainTitle.
    std::string name = LanguageManager::GetTypeText(nameOfDraw, gachaClassId);
    const GachaInfo* gacha = InfoManager::GachaInfos().Find(gachaClassId);
    // A draw that the table lacks is treated like an ordinary one and gets the suffix as well.
    if (gacha && gacha->GachaType == GachaType::TutoGacha) return name;
    return name + LanguageManager::GetText(LanguageKey::GachaCouponNameText);
}

// Gives the word for what a draw yields, to be set into the description of its coupon. All three
// unit draws share one word.
std::string GachaKind(int32_t gachaClassId) {
    const GachaInfo* gacha = InfoManager::GachaInfos().Find(gachaClassId);
    // A missing draw is mapped to None, which has no case of its own, so it ends in the default
    // with an empty word instead of a null access.
    switch (gacha ? gacha->GachaType : GachaType::None) {
        case GachaType::UnitPremium:
        case GachaType::UnitPickUp:
        case GachaType::UnitIconic: return LanguageManager::GetText(LanguageKey::Unit);
        case GachaType::Equipment: return LanguageManager::GetText(LanguageKey::Equipment);
        case GachaType::Coach: return LanguageManager::GetText(LanguageKey::Coach);
        case GachaType::Skill: return LanguageManager::GetText(LanguageKey::Skill);
        default: return "";
    }
}

// With what it makes as long as it is new.
std::string FurnitureText(int32_t classId) {
    const MyRoomObjectInfo* object = InfoManager::MyRoomObjectInfos().Find(classId);
    if (!object) return "";
    // The counts fill the placeholders of the text in the order of the reward list, so reordering
    // the rewards of an object changes which number stands where. Furniture without a timed reward
    // passes an empty list.
    std::vector<FormatArgument> counts;
    if (object->CoolTimeReward) {
        for (const RewardGoodFixed& good : object->CoolTimeReward->Rewards) counts.push_back(good.Count);
    }
    return LanguageManager::GetTypeTextList(LanguageType::MyRoomObjectText, classId, counts);
}

std::string TitleItemText(int32_t classId) {
    const PlayerTitleItemInfo* item = InfoManager::PlayerTitleItemInfos().Find(classId);
    if (!item) return "";
    // Outline and ChatBox start with a sentence on their kind, and other types start empty. The
    // remark on the season is added behind that, whatever the type.
    std::string text;
    if (item->Type == PlayerTitleItemInfo::ItemType::Outline)
        text = LanguageManager::GetText(LanguageKey::OutlineText);
    if (item->Type == PlayerTitleItemInfo::ItemType::ChatBox)
        text = LanguageManager::GetText(LanguageKey::ChatBoxText);
    bool isForSeason = item->Expire == PlayerTitleItemInfo::ExpireType::RealTimeSeason;
    return isForSeason ? text + " " + LanguageManager::GetText(LanguageKey::PlayerTitleItemRealTimeSeasonText)
                       : text;
}

}  // namespace

// Supplies the step from unit group to class id that SkillPieceName needs. Names built earlier are
// not renewed, so set it before asking for names of skill pieces.
void GameTexts::SetDelegateUnitClassId(std::function<int32_t(int32_t)> get) {
    getDelegateUnitClassId = std::move(get);
}

// Names the kind alone, without looking at type values, so one answer fits all goods of a type.
// UnitOrPiece and CoachOrPiece go by the word for the whole, not the piece.
std::string GameTexts::GetGoodTypeName(GoodType type) {
    switch (type) {
        case GoodType::Property:
        case GoodType::VyrTvProperty: return LanguageManager::GetText(LanguageKey::Property);
        case GoodType::Unit:
        case GoodType::UnitOrPiece: return LanguageManager::GetText(LanguageKey::Unit);
        case GoodType::UnitPiece: return PieceName(LanguageKey::Unit);
        case GoodType::Equipment: return LanguageManager::GetText(LanguageKey::Equipment);
        case GoodType::EquipmentPiece: return PieceName(LanguageKey::Equipment);
        case GoodType::StackItem: return LanguageManager::GetText(LanguageKey::StackItem);
        case GoodType::MasterSkillPiece: return LanguageManager::GetText(LanguageKey::MasterSkillPiece);
        case GoodType::SkillPiece:
        // The four random types are named like a plain skill piece; their grade shows only in
        // GetGoodText.
        case GoodType::RandomSkillPiece_T1:
        case GoodType::RandomSkillPiece_T2:
        case GoodType::RandomSkillPiece_T3:
        case GoodType::RandomSkillPiece_T4: return PieceName(LanguageKey::Skill);
        case GoodType::Package:
        case GoodType::StepPackage: return LanguageManager::GetText(LanguageKey::Package);
        case GoodType::Coach:
        case GoodType::CoachOrPiece: return LanguageManager::GetText(LanguageKey::Coach);
        case GoodType::CoachPiece: return PieceName(LanguageKey::Coach);
        case GoodType::GachaCoupon: return LanguageManager::GetText(LanguageKey::GachaCoupon);
        case GoodType::PieceGoldUnit: return LanguageManager::GetText(LanguageKey::PieceGold);
        case GoodType::PieceGoldCoach: return LanguageManager::GetText(LanguageKey::PieceGoldCoach);
        case GoodType::Emoticon:
            // GetGoodName puts this same text straight behind an emoticon's name, where a leading
            // blank is of use. Standing alone here, it is trimmed.
            return std::string(Trim(LanguageManager::GetText(LanguageKey::EmoticonNameText)));
        default: return "";
    }
}

// Overrides only the types that the store calls otherwise. The rest fall through to
// GetGoodTypeName, so a new type needs a case here only if its store name differs.
std::string GameTexts::GetStoreGoodTypeName(GoodType type) {
    switch (type) {
        case GoodType::UnitPiece: return LanguageManager::GetText(LanguageKey::StoreNameUnitPiece);
        case GoodType::EquipmentPiece: return LanguageManager::GetText(LanguageKey::StoreNameEquipmentPiece);
        case GoodType::MasterSkillPiece:
            return LanguageManager::GetText(LanguageKey::StoreNameMasterSkillPiece);
        case GoodType::PieceGoldUnit: return LanguageManager::GetText(LanguageKey::StoreNamePieceGold);
        default: return GetGoodTypeName(type);
    }
}

// Only SkillPiece reads typeValue2, as the unit group that the skill belongs to. For the other
// types it has no effect on the name.
std::string GameTexts::GetGoodName(GoodType type, int32_t typeValue1, int32_t typeValue2) {
    switch (type) {
        case GoodType::Property:
        case GoodType::VyrTvProperty:
        case GoodType::PlayerValue: return CountedText(type, typeValue1, "");
        case GoodType::Unit:
        case GoodType::UnitOrPiece: return LanguageManager::GetTypeText(LanguageType::UnitName, typeValue1);
        case GoodType::UnitPiece:
            return LanguageManager::GetTypeText(LanguageType::UnitName, typeValue1) +
                   LanguageManager::GetText(LanguageKey::PieceOf);
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: return GearName(type, typeValue1);
        case GoodType::StackItem:
            return LanguageManager::GetTypeText(LanguageType::StackItemName, typeValue1);
        case GoodType::MasterSkillPiece: return GetMasterSkillPieceName(typeValue1);
        case GoodType::SkillPiece: return SkillPieceName(typeValue1, typeValue2);
        // All four grades and every school share one name. Two such goods can be told apart only
        // by GetGoodText, which adds rarity and school.
        case GoodType::RandomSkillPiece_T1:
        case GoodType::RandomSkillPiece_T2:
        case GoodType::RandomSkillPiece_T3:
        case GoodType::RandomSkillPiece_T4: return LanguageManager::GetText(LanguageKey::RandomSkillPiece);
        case GoodType::Package: return LanguageManager::GetTypeText(LanguageType::PackageName, typeValue1);
        case GoodType::StepPackage:
            return LanguageManager::GetTypeText(LanguageType::StepPackageName, typeValue1);
        case GoodType::Coach:
        case GoodType::CoachOrPiece: return LanguageManager::GetTypeText(LanguageType::CoachName, typeValue1);
        case GoodType::CoachPiece:
            return LanguageManager::GetTypeText(LanguageType::CoachName, typeValue1) +
                   LanguageManager::GetText(LanguageKey::PieceOf);
        case GoodType::GachaCoupon: return CouponName(LanguageType::GachaName, typeValue1);
        case GoodType::ActEventGold: return LanguageManager::GetText(LanguageKey::ActEventGold);
        case GoodType::RandomEquipment: return LanguageManager::GetText(LanguageKey::RandomEquipmentPiece);
        case GoodType::RandomUnit:
        case GoodType::RandomUnitOrPiece: return LanguageManager::GetText(LanguageKey::RandomUnit);
        case GoodType::RandomUnitPiece:
            // For random unit pieces and piece gold, typeValue1 is a unit type rather than a class
            // id, hence the cast.
            return LanguageManager::GetText(LanguageKey::RandomUnitPiece,
                                            GetUnitTypeName(static_cast<UnitType>(typeValue1)));
        case GoodType::PieceGoldUnit:
            // The id for all must be caught before the cast below, which would otherwise take it
            // for a unit type.
            if (typeValue1 == PieceGoldAllId) return LanguageManager::GetText(LanguageKey::PieceGoldAllName);
            return LanguageManager::GetText(LanguageKey::PieceGold) + " (" +
                   GetUnitTypeName(static_cast<UnitType>(typeValue1)) + ")";
        case GoodType::PieceGoldCoach:
            return LanguageManager::GetText(LanguageKey::PieceGoldCoach) + " (" +
                   GetUnitTypeName(static_cast<UnitType>(typeValue1)) + ")";
        case GoodType::ChoiceGood:
            return LanguageManager::GetTypeText(LanguageType::ChoiceGoodName, typeValue1);
        case GoodType::Emoticon:
            return LanguageManager::GetTypeText(LanguageType::EmoticonName, typeValue1) +
                   LanguageManager::GetText(LanguageKey::EmoticonNameText);
        case GoodType::PlayerTitleItem:
            return LanguageManager::GetTypeText(LanguageType::PlayerTitleItemName, typeValue1);
        case GoodType::MyRoomObject:
            return LanguageManager::GetTypeText(LanguageType::MyRoomObjectName, typeValue1);
        case GoodType::Charm: return LanguageManager::GetTypeText(LanguageType::CharmName, typeValue1);
        case GoodType::ClanProperty:
            // Value 1 is the only clan property with a name; GetGoodText holds to the same rule.
            return typeValue1 == 1 ? LanguageManager::GetText(LanguageKey::ClanCoin) : "";
        default: return "";
    }
}

// Prefers a plural where the language tables have one: Gold asks for the key "GoldMany". If the
// good is no property, has no key or lacks the plural, the plain name is used, so a missing plural
// does no harm.
std::string GameTexts::GetManyName(const RewardGoodFixed& good) {
    bool isProperty = good.Type == GoodType::Property || good.Type == GoodType::VyrTvProperty;
    const char* key = isProperty ? KeyOfProperty(static_cast<PropertyType>(good.TypeValue)) : nullptr;
    auto many = key ? LanguageManager::FindKey(std::string(key) + "Many") : std::nullopt;
    return many ? LanguageManager::GetText(*many) : GetGoodName(good);
}

// Differs from GetGoodName for coupons alone, which take the main title of their draw in place of
// its name.
std::string GameTexts::GetStorePackageGoodName(GoodType type, int32_t typeValue1, int32_t typeValue2) {
    if (type == GoodType::GachaCoupon) return CouponName(LanguageType::GachaMainTitle, typeValue1);
    return GetGoodName(type, typeValue1, typeValue2);
}

std::string GameTexts::GetGoodText(GoodType type, int32_t typeValue1, int32_t typeValue2) {
    // Kept as a function so that typeValue1 is read as a unit type only in the cases that call it;
    // elsewhere it may be a class id or a school.
    auto unitType = [=] { return GetUnitTypeName(static_cast<UnitType>(typeValue1)); };
    switch (type) {
        case GoodType::Property:
        case GoodType::VyrTvProperty:
        case GoodType::PlayerValue: return CountedText(type, typeValue1, "Text");
        case GoodType::UnitPiece: return LanguageManager::GetText(LanguageKey::UnitPieceText);
        case GoodType::EquipmentPiece:  // all of a tier; others tell their own kind
            return InfoManager::EquipmentInfos().Find(typeValue1)
                       ? ""
                       : LanguageManager::GetText(LanguageKey::RandomEquipmentPieceText);
        case GoodType::StackItem:
            return LanguageManager::GetTypeText(LanguageType::StackItemText, typeValue1);
        case GoodType::MasterSkillPiece: return LanguageManager::GetText(LanguageKey::MasterSkillPieceText);
        case GoodType::SkillPiece: return LanguageManager::GetText(LanguageKey::SkillPieceText);
        // Here the school is typeValue1, as the type itself already tells the grade. For
        // RandomUnit and RandomUnitPiece below, typeValue1 is the unit type and the school is
        // typeValue2.
        case GoodType::RandomSkillPiece_T1:
        case GoodType::RandomSkillPiece_T2:
        case GoodType::RandomSkillPiece_T3:
        case GoodType::RandomSkillPiece_T4: return RandomSkillPieceText(type, typeValue1);
        case GoodType::Package: return LanguageManager::GetTypeText(LanguageType::PackageText, typeValue1);
        case GoodType::CoachPiece: return LanguageManager::GetText(LanguageKey::CoachPieceText);
        case GoodType::GachaCoupon:
            // The first line is the common sentence with the kind of draw set in; the second is
            // the text of this very draw.
            return LanguageManager::GetText(LanguageKey::GachaCouponDetailText, GachaKind(typeValue1)) +
                   "\n" + LanguageManager::GetTypeText(LanguageType::CouponInfoText, typeValue1);
        case GoodType::ActEventGold: return LanguageManager::GetText(LanguageKey::ActEventGoldText);
        case GoodType::RandomEquipment:
            return LanguageManager::GetText(LanguageKey::RandomEquipmentPieceText);
        case GoodType::RandomUnit:
            return RandomText(typeValue2, LanguageKey::RandomUnitText, LanguageKey::RandomUnitTextAll,
                              unitType());
        case GoodType::RandomUnitPiece:
            return RandomText(typeValue2, LanguageKey::RandomUnitPieceText,
                              LanguageKey::RandomUnitPieceTextAll, unitType());
        case GoodType::RandomUnitOrPiece:
            // This type takes no school: typeValue2 is ignored, unlike in the two cases above.
            return LanguageManager::GetText(LanguageKey::RandomUnitOrPieceText, unitType());
        case GoodType::PieceGoldUnit:
            return LanguageManager::GetText(typeValue1 == PieceGoldAllId ? LanguageKey::PieceGoldAllText
                                                                         : LanguageKey::PieceGoldText);
        case GoodType::PieceGoldCoach: return LanguageManager::GetText(LanguageKey::PieceGoldCoachText);
        case GoodType::ChoiceGood:
            return LanguageManager::GetTypeText(LanguageType::ChoiceGoodText, typeValue1);
        case GoodType::Emoticon: return LanguageManager::GetText(LanguageKey::EmoticonText);
        case GoodType::PlayerTitleItem: return TitleItemText(typeValue1);
        case GoodType::MyRoomObject: return FurnitureText(typeValue1);
        case GoodType::ClanProperty:
            return typeValue1 == 1 ? LanguageManager::GetText(LanguageKey::ClanCoinText) : "";
        // Units, equipment, coaches, charms and step packages have a name in GetGoodName but end
        // here, without a description.
        default: return "";
    }
}

}  // namespace vyr
