// Squads: their power, who is in them, copies, and units that leave them.
#pragma once
#include <functional>
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "data/tables/StatMap.h"

namespace engine {
class Label;
}

namespace vyr {

class PlayerExpRewardInfo;
enum class LanguageKey : int32_t;
class StageInfo;

class SquadRules {
  public:
    static int32_t GetAtk(const DeckInstance& deck, const StageInfo* stage,
                          const StatMap<float>& addTitleStats);
    static int32_t GetDef(const DeckInstance& deck, const StageInfo* stage,
                          const StatMap<float>& addTitleStats);
    static int32_t GetOverall(const DeckInstance& deck);
    static std::shared_ptr<UnitInstance> GetBestUnit(const DeckInstance& deck,
                                                     const StatMap<float>& addTitleStats);

    static bool IsExistUnit(const DeckInstance& deck, uint64_t id);
    static void RemoveUnit(DeckInstance& deck, uint64_t id);

    static std::shared_ptr<DeckInstance> MakeCopyDeck(const DeckInstance& deck);
    static void CopyDeck(DeckInstance& target, const DeckInstance& source);
    static bool IsSameDeck(const DeckInstance& a, const DeckInstance& b, bool isCheckPosition);
    static bool IsUnitSameDeck(const DeckInstance& a, const DeckInstance& b, bool isCheckPosition);
    static int32_t GetDeckTypeOpenLevel(const PlayerExpRewardInfo& info, DeckType type);
    static bool IsUseTempDeck(const StageInfo& stage);  // it is played with a squad of its own

    // The saved squads that hold one of the units, and the server's order to take them out.
    static std::vector<DeckType> GetExistUnitDeckList(const std::vector<uint64_t>& unitIds);
    static void RemoveUnitFromDeck(const std::vector<uint64_t>& unitIds, std::function<void(bool)> end);

    // Without a squad the one used last, which is made when there is none.
    static void ShowCurrentSquadOverall(const DeckInstance* deck, const StageInfo* stage, BattleType type,
                                        Label& atkLabel, Label& defLabel);
    // Numbers alone, against those of a stage.
    static void ShowLastSquadPower(const StageInfo& stage, Label& atkLabel, Label& defLabel);
    static void SetSquadOverallLabel(const DeckInstance& deck, const StageInfo* stage, BattleType type,
                                     bool isDefence, Label& label, bool isReadyPopup);
    // It pulses when the opponents are stronger.
    static void ShowPower(Label& label, LanguageKey title, bool isDefence, int32_t power, int32_t toBeat);

    // ---- nobody uses these so far ----

    static bool IsMainUnit(const DeckInstance& deck, uint64_t id);
    static bool IsBackupUnit(const DeckInstance& deck, uint64_t id);
    static bool IsExistGroupId(const DeckInstance& deck, int32_t groupId);
    static bool IsExistLibero(const DeckInstance& deck);
};

}  // namespace vyr
