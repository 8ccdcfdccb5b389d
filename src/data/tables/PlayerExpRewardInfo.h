// What a player's level brings: goods, squads, content, and more stamina.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"

namespace vyr {

// Keeps the rewards of all kinds in StepRewards, which owns them, and beside it pointers sorted by
// kind, so that lookups need no casts. The constructor fills both together. StepRewards must not
// lose entries later, or the pointers could be left dangling.
class PlayerExpRewardInfo {
  public:
    CLASS_ENUM(StepRewardType, int32_t, None, Good, Deck, Content)

    class StepReward {
      public:
        // Virtual because Parse returns the reward as a pointer to this base, through which it is
        // also deleted.
        virtual ~StepReward() = default;
        int32_t Level = 0;

        virtual StepRewardType Type() const = 0;
        static std::unique_ptr<StepReward> Parse(const XElement& e);  // the element's name tells its kind

      protected:
        // Called by Parse once the level is set; a new kind of reward reads its own attributes
        // here and also needs a case in Parse and a branch in the constructor.
        virtual void SetData(const XElement& e) = 0;
    };

    class StepRewardGood : public StepReward {
      public:
        RewardGoodFixed Reward;
        StepRewardType Type() const override { return StepRewardType::Good; }

      protected:
        void SetData(const XElement& e) override;
    };

    class StepRewardDeck : public StepReward {
      public:
        int32_t AddDeckCount = 0;
        int32_t TotalAddDeckCount = 0;  // with those of all lower levels
        StepRewardType Type() const override { return StepRewardType::Deck; }
        // Needs AddDeckCount to have been read: 2 squads from before and 1 of its own make 3.
        void SetTotalAddDeckCount(int32_t exTotalAddDeckCount) {
            TotalAddDeckCount = exTotalAddDeckCount + AddDeckCount;
        }

      protected:
        void SetData(const XElement& e) override;
    };

    class StepRewardContent : public StepReward {
      public:
        OpenContentType OpenType{};
        int32_t NeedStageClear = 0;  // also needed
        int32_t OpenImgId = 0;
        int32_t OpenEffectId = 0;
        bool IsLanguageImg = false;
        StepRewardType Type() const override { return StepRewardType::Content; }

      protected:
        void SetData(const XElement& e) override;
    };

    // The maximum holds from this level until the next step; it is the full value, not an
    // addition.
    struct StepStamina {
        int32_t Level;
        int32_t MaxStamina;

        explicit StepStamina(const XElement& e)
            : Level(GetInt(e, "Level")), MaxStamina(GetInt(e, "MaxStamina")) {}
    };

    explicit PlayerExpRewardInfo(const XElement& category);

    List<std::shared_ptr<const StepReward>> StepRewards;
    List<StepStamina> StepStaminas;  // by rising level

    const StepRewardGood* GetNextStepReward(uint8_t currentRewardLevel) const;  // none after the last
    int32_t GetMaxStamina(int32_t playerLevel) const;
    int32_t GetAddDeckCount(int32_t playerLevel) const;
    const StepRewardDeck* GetStepRewardDeck(int32_t index) const;
    const StepRewardContent* GetOpenContent(OpenContentType contentType) const;
    int32_t GetContentOpenLevel(OpenContentType contentType) const;  // 0 when no level opens it

  private:
    // Filled in table order, which GetNextStepReward and GetAddDeckCount take to be by rising
    // level.
    std::vector<const StepRewardGood*> _stepRewardGoods;
    std::vector<const StepRewardDeck*> _stepRewardDecks;
    // Keyed by the content, for GetOpenContent and, through it, GetContentOpenLevel.
    Dict<OpenContentType, const StepRewardContent*> _openContentList;
};

}  // namespace vyr
