// Every text that the player sees, in the language of this run.
//
//   LanguageManager::GetText(LanguageKey::BuyCount, 3)                      a fixed text with a value in it
//   LanguageManager::GetTypeText(LanguageType::UnitName, unit->ClassId)     the name of a table's row
//
// Looking up never fails: where a text is missing, its key or a short message shows. Texts are kept until the
// game restarts, so references to them stay good.
#pragma once
#include <array>
#include <optional>
#include <string>

#include "core/common/FormatText.h"

namespace vyr {
using namespace engine;

enum class LanguageKey : int32_t;  // include data/enums/LanguageKey.h where you name one
enum class MailType : int32_t;
enum class ResultCode : int32_t;
enum class WebPacketResult : int32_t;
class QzStringParser;
class XElement;

class LanguageManager {
  public:
    CLASS_ENUM(LanguageCode, int32_t, Kor = 1, Eng, Jpn)

    // The tables whose rows have texts, and which text of the row it is.
    CLASS_ENUM(LanguageType, int32_t, UnitName, StageName, StageHint, ActName, SchoolName, SchoolBattleName,
               EquipmentName, StackItemName, StackItemText, SkillName, SkillText, TournamentName,
               TournamentText, HelpName, HelpTextTitle, HelpText, TipName, TipText, PackageName, PackageText,
               EffectText, QuestName, CoachName, UnitGachaText, BuffName, BuffSimpleText, BuffDetailText,
               GoodMakeName, GoodMakeText, GachaName, UnitVoiceActor, StoryReplayName, DialogName,
               CouponInfoText, StepPackageName, StepPackageStoreName, StepPackageText, StepPackageSimpleText,
               GuideExplanText, CharmName, SkillGoodTargetDesc, ActEventName, CoolTimeRewardName,
               DailyStageDivisionName, EventActNameText, ChoiceGoodName, ChoiceGoodText, SkillGoodTargetDesc2,
               PackageGachaText, GachaText, RealPvpTierName1, RealPvpTierName2, TimeBoxName, DayDungeonName,
               MiniGachaGameBallName, EmoticonName, EventStageName, EventStageSimpleName, EventStageInfoText,
               GachaMainTitle, GachaText1, GachaText2, AttendanceRewardName, ActEventCategoryName,
               PackageConfirmText, BundlePackageName, BundlePackageSubtitle, QuestMissionEventText,
               ClanBuffName, ClanBuffText, MyRoomObjectName, MyRoomObjectCoolTimeReward, MyRoomObjectText,
               RoomName, MyRoomObjectThemaName, MyRoomOperatorText, PlayerTitleItemName)

    // Sentences under keys of their own.
    CLASS_ENUM(CustomLanguageType, int32_t, QuestText, QuestTextTypeValue, StageClearStarText, MailText,
               QuestSimpleInfoText)

    static LanguageCode Code();
    static bool IsInitialized();
    static QzStringParser& LevelStringParser();  // of the formulas in texts that grow with a level

    static void Init(LanguageCode code);   // reads the texts that came with the program
    static void UpdateExternalLanguage();  // adds the patched ones, when there are any
    static void ReadMailTexts();           // the same of mails, which the former does, too
    // These and no others.
    static void UpdateLanguageXmlInit(LanguageCode code, const XElement& category);
    static void Clear();  // the end of the program

    // ---- fixed texts ----

    static const std::string& GetText(LanguageKey key);
    static std::string GetText(LanguageKey key, std::span<const FormatArgument> arguments);
    template <class... Args>
    requires(sizeof...(Args) > 0 && (std::convertible_to<const Args&, FormatArgument> &&
                                     ...)) static std::string GetText(LanguageKey key, const Args&... args) {
        return GetText(key, std::span<const FormatArgument>(std::array{FormatArgument(args)...}));
    }
    // Of the key with that name, in any letter case; a text that is no key answers itself.
    static std::optional<LanguageKey> FindKey(const std::string& keyText);
    static std::string TryParseGetText(const std::string& keyText);
    template <class... Args>
    requires(sizeof...(Args) > 0 &&
             (std::convertible_to<const Args&, FormatArgument> && ...)) static std::string
        TryParseGetText(const std::string& keyText, const Args&... args) {
        std::optional<LanguageKey> key = FindKey(keyText);
        return key ? GetText(*key, args...) : keyText;
    }

    static const std::string& GetPacketError(ResultCode code);
    static const std::string& GetWebError(WebPacketResult code);

    // ---- texts of table rows ----

    static const std::string& GetTypeText(LanguageType type, int32_t classId);
    template <class... Args>
    requires(sizeof...(Args) > 0 &&
             (std::convertible_to<const Args&, FormatArgument> && ...)) static std::string
        GetTypeText(LanguageType type, int32_t classId, const Args&... args) {
        return FormatText(GetTypeText(type, classId), args...);
    }
    // Empty when it is missing.
    static const std::string& GetTypeTextEmpty(LanguageType type, int32_t classId);
    static std::string GetTypeTextList(LanguageType type, int32_t classId,
                                       std::span<const FormatArgument> arguments);
    static int32_t GetTypeTextCount(LanguageType type);
    // Lv1, Lv2 … in the text stand for these values, and its formulas are computed.
    static std::string GetTypeTextWithLevel(LanguageType type, int32_t classId,
                                            std::span<const float> levels);

    // ---- sentences, mails and the tutorial ----

    static const std::string& GetCustomTypeText(CustomLanguageType type, const std::string& key);
    template <class... Args>
    requires(sizeof...(Args) > 0 &&
             (std::convertible_to<const Args&, FormatArgument> && ...)) static std::string
        GetCustomTypeText(CustomLanguageType type, const std::string& key, const Args&... args) {
        const std::string* text = FindCustomTypeText(type, key);
        return text ? FormatText(*text, args...) : key;
    }
    static std::string GetCustomTypeTextQuest(CustomLanguageType type, const std::string& key,
                                              const std::string& o1, const std::string& o2,
                                              const std::string& o3);
    static const std::string& GetMailText(MailType type, int32_t typeValue);  // typeValue: a LogActionType
    static const std::string* GetTutoText(int32_t chatId);  // none when there is no such line

  private:
    static const std::string* FindCustomTypeText(CustomLanguageType type, const std::string& key);
};

using LanguageCode = LanguageManager::LanguageCode;
using LanguageType = LanguageManager::LanguageType;
using CustomLanguageType = LanguageManager::CustomLanguageType;

}  // namespace vyr
