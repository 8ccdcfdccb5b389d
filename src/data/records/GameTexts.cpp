#include "data/records/GameTexts.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

namespace {

std::string Text(LanguageKey key) { return LanguageManager::GetText(key); }

}  // namespace

std::string GameTexts::ByKey(const std::string& key) { return LanguageManager::TryParseGetText(key); }

std::string GameTexts::GetSkillTypeName(SkillInfo::SkillType type) {
    return Named("SkillType", type == SkillInfo::SkillType::Assist ? SkillInfo::SkillType::Special : type);
}

std::string GameTexts::GetSchoolCollectionTypeName(SchoolCollectionInfo::CollectType type) {
    return type == SchoolCollectionInfo::CollectType::None ? "" : Named("SchoolCollectionName", type);
}

std::string GameTexts::GetClanMemoTypeText(ClanMemoInstance::MemoType type,
                                           const std::vector<std::string>& arguments) {
    return FormatText(Named("ClanMemoType", type),
                      std::vector<FormatArgument>(arguments.begin(), arguments.end()));
}

std::string GameTexts::GetClanLevelUpConditionText(const ClanInfo::ConditionData& condition) {
    std::string value = FormatArgument(condition.ConditionValue).ToString("n0");
    return LanguageManager::TryParseGetText("ClanLevelUpCondition" + EnumName(condition.ConditionType),
                                            value);
}

std::string GameTexts::GetCharacterOrderTypeName(CharacterOrderType type) {
    switch (type) {
        case CharacterOrderType::GroupId: return Text(LanguageKey::CharacterBook);
        case CharacterOrderType::Overall: return Text(LanguageKey::Overall);
        case CharacterOrderType::Level: return Text(LanguageKey::Level);
        case CharacterOrderType::Type: return Text(LanguageKey::Grade);
        case CharacterOrderType::Name: return Text(LanguageKey::Name);
        case CharacterOrderType::Favorite: return Text(LanguageKey::Favorite);
        case CharacterOrderType::Condition: return Text(LanguageKey::Condition);
        case CharacterOrderType::StatAttack: return Text(LanguageKey::StatAttack);
        case CharacterOrderType::StatDefence: return Text(LanguageKey::StatDefence);
        case CharacterOrderType::Rank: return Text(LanguageKey::OrderTypeRank);
        case CharacterOrderType::Spike: return Text(LanguageKey::ShowStatPower);
        case CharacterOrderType::Serve:
            return Text(LanguageKey::ShowStatServe) + "/" + Text(LanguageKey::StatInt);
        case CharacterOrderType::Block:
            return Text(LanguageKey::ShowStatBlock) + "/" + Text(LanguageKey::StatJump);
        case CharacterOrderType::Receive:
            return Text(LanguageKey::ShowStatReceive) + "/" + Text(LanguageKey::StatAgi);
        case CharacterOrderType::GetDate: return Text(LanguageKey::GetDate);
        case CharacterOrderType::Bonus: return Text(LanguageKey::CharacterOrderBonus);
        case CharacterOrderType::Health: return Text(LanguageKey::Health);
        default: return "";
    }
}

std::string GameTexts::GetSkillPieceRarityName(int32_t rarity) {
    switch (rarity) {
        case 1: return Text(LanguageKey::SkillGradeBronze);
        case 2: return Text(LanguageKey::SkillGradeSilver);
        case 3: return Text(LanguageKey::SkillGradeGold);
        case 4: return Text(LanguageKey::SkillGradeUnique);
        default: return "";
    }
}

std::string GameTexts::GetMasterSkillPieceName(int32_t rarity) {
    switch (rarity) {
        case 1: return Text(LanguageKey::MasterSkillPieceBronze);
        case 2: return Text(LanguageKey::MasterSkillPieceSilver);
        case 3: return Text(LanguageKey::MasterSkillPieceGold);
        default: return Text(LanguageKey::MasterSkillPieceIconic);
    }
}

}  // namespace vyr
