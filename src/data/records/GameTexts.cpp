/*
 * Turns enum values and rarities into the words the player reads. Where the language's keys follow
 * the enum's names, the key is built from the value's name through Named and ByKey; where they
 * don't, a switch picks the key. Renaming an enum value therefore changes the key that is looked
 * up in the first group, and a new value needs a case of its own in the second.
 */
#include "data/records/GameTexts.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

namespace {}  // namespace

// Named ends here, so its lookups share one way of treating a missing text.
std::string GameTexts::ByKey(const std::string& key) { return LanguageManager::TryParseGetText(key); }

std::string GameTexts::GetSkillTypeName(SkillInfo::SkillType type) {
    // Assist borrows the text of Special, so its own name is not used as a key.
    return Named("SkillType", type == SkillInfo::SkillType::Assist ? SkillInfo::SkillType::Special : type);
}

std::string GameTexts::GetSchoolCollectionTypeName(SchoolCollectionInfo::CollectType type) {
    // None has no name to show, so it returns before a key is built from it.
    return type == SchoolCollectionInfo::CollectType::None ? "" : Named("SchoolCollectionName", type);
}

std::string GameTexts::GetClanMemoTypeText(ClanMemoInstance::MemoType type,
                                           const std::vector<std::string>& arguments) {
    // The range constructor converts the strings one by one to format arguments, in the order
    // given.
    return FormatText(Named("ClanMemoType", type),
                      std::vector<FormatArgument>(arguments.begin(), arguments.end()));
}

std::string GameTexts::GetClanLevelUpConditionText(const ClanInfo::ConditionData& condition) {
    // Formatted before the lookup, so the text receives a finished string: with n0, 15000 gets a
    // thousands separator and no decimals.
    std::string value = FormatArgument(condition.ConditionValue).ToString("n0");
    return LanguageManager::TryParseGetText("ClanLevelUpCondition" + EnumName(condition.ConditionType),
                                            value);
}

// Spelled out because keys and values differ in name: GroupId reads as CharacterBook, Type as
// Grade, Spike as ShowStatPower. A value without a case gives an empty string, so a new order
// shows blank until it is added.
std::string GameTexts::GetCharacterOrderTypeName(CharacterOrderType type) {
    switch (type) {
        case CharacterOrderType::GroupId: return LanguageManager::GetText(LanguageKey::CharacterBook);
        case CharacterOrderType::Overall: return LanguageManager::GetText(LanguageKey::Overall);
        case CharacterOrderType::Level: return LanguageManager::GetText(LanguageKey::Level);
        case CharacterOrderType::Type: return LanguageManager::GetText(LanguageKey::Grade);
        case CharacterOrderType::Name: return LanguageManager::GetText(LanguageKey::Name);
        case CharacterOrderType::Favorite: return LanguageManager::GetText(LanguageKey::Favorite);
        case CharacterOrderType::Condition: return LanguageManager::GetText(LanguageKey::Condition);
        case CharacterOrderType::StatAttack: return LanguageManager::GetText(LanguageKey::StatAttack);
        case CharacterOrderType::StatDefence: return LanguageManager::GetText(LanguageKey::StatDefence);
        case CharacterOrderType::Rank: return LanguageManager::GetText(LanguageKey::OrderTypeRank);
        case CharacterOrderType::Spike: return LanguageManager::GetText(LanguageKey::ShowStatPower);
        // Serve, Block and Receive join two texts with a slash, the shown stat first and then the
        // basic one paired with it.
        case CharacterOrderType::Serve:
            return LanguageManager::GetText(LanguageKey::ShowStatServe) + "/" +
                   LanguageManager::GetText(LanguageKey::StatInt);
        case CharacterOrderType::Block:
            return LanguageManager::GetText(LanguageKey::ShowStatBlock) + "/" +
                   LanguageManager::GetText(LanguageKey::StatJump);
        case CharacterOrderType::Receive:
            return LanguageManager::GetText(LanguageKey::ShowStatReceive) + "/" +
                   LanguageManager::GetText(LanguageKey::StatAgi);
        case CharacterOrderType::GetDate: return LanguageManager::GetText(LanguageKey::GetDate);
        case CharacterOrderType::Bonus: return LanguageManager::GetText(LanguageKey::CharacterOrderBonus);
        case CharacterOrderType::Health: return LanguageManager::GetText(LanguageKey::Health);
        default: return "";
    }
}

// Rarities run from 1 to 4; anything else, 0 included, gives an empty name.
std::string GameTexts::GetSkillPieceRarityName(int32_t rarity) {
    switch (rarity) {
        case 1: return LanguageManager::GetText(LanguageKey::SkillGradeBronze);
        case 2: return LanguageManager::GetText(LanguageKey::SkillGradeSilver);
        case 3: return LanguageManager::GetText(LanguageKey::SkillGradeGold);
        case 4: return LanguageManager::GetText(LanguageKey::SkillGradeUnique);
        default: return "";
    }
}

std::string GameTexts::GetMasterSkillPieceName(int32_t rarity) {
    switch (rarity) {
        case 1: return LanguageManager::GetText(LanguageKey::MasterSkillPieceBronze);
        case 2: return LanguageManager::GetText(LanguageKey::MasterSkillPieceSilver);
        case 3: return LanguageManager::GetText(LanguageKey::MasterSkillPieceGold);
        // Unlike GetSkillPieceRarityName, there is no empty result: 4, but also 0 or a negative
        // rarity, reads as the iconic piece. A caller can't detect a wrong rarity from the text.
        default: return LanguageManager::GetText(LanguageKey::MasterSkillPieceIconic);
    }
}

}  // namespace vyr
