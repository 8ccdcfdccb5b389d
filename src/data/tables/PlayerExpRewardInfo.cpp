/*
 * Loads what each player level brings and answers questions about it. Parse makes an object of the
 * right kind for each child of StepReward; the constructor files a plain pointer to it by kind and
 * then moves the object into StepRewards, which keeps it alive. Goods and squads are not sorted
 * here, so the table must list them by rising level for the lookups to work. Stamina steps are
 * sorted after reading.
 */
#include "data/tables/PlayerExpRewardInfo.h"

namespace vyr {

std::unique_ptr<PlayerExpRewardInfo::StepReward> PlayerExpRewardInfo::StepReward::Parse(const XElement& e) {
    std::unique_ptr<StepReward> step;
    switch (GetEnum<StepRewardType>(e)) {
        case StepRewardType::Good: step = std::make_unique<StepRewardGood>(); break;
        case StepRewardType::Deck: step = std::make_unique<StepRewardDeck>(); break;
        case StepRewardType::Content: step = std::make_unique<StepRewardContent>(); break;
        // None lands here too, so an element of that name is refused like an unknown kind.
        default: throw DataError(std::string(e.Name()) + " is no kind of level reward");
    }
    // Level is common to all kinds and is read here; SetData then reads only what its own kind
    // adds.
    step->Level = GetInt(e, "Level");
    step->SetData(e);
    return step;
}

void PlayerExpRewardInfo::StepRewardGood::SetData(const XElement& e) { Reward = RewardGoodFixed(e); }
void PlayerExpRewardInfo::StepRewardDeck::SetData(const XElement& e) {
    AddDeckCount = GetInt(e, "AddDeckCount");
}

void PlayerExpRewardInfo::StepRewardContent::SetData(const XElement& e) {
    OpenType = GetEnum<OpenContentType>(e, "OpenType");
    NeedStageClear = GetInt(e, "NeedStageClear");
    OpenImgId = GetInt(e, "OpenImgId");
    OpenEffectId = GetInt(e, "OpenEffectId");
    IsLanguageImg = GetBool(e, "IsLanguageImg");
}

PlayerExpRewardInfo::PlayerExpRewardInfo(const XElement& category) {
    XElement table = category.Element("PlayerExpReward");
    // Without the table all lists stay as they were made, and the lookups find nothing.
    if (!table) return;
    StepRewards = List<std::shared_ptr<const StepReward>>(Present);
    for (XElement e : table.Element("StepReward").Elements()) {
        std::unique_ptr<StepReward> step = StepReward::Parse(e);
        if (auto* good = dynamic_cast<StepRewardGood*>(step.get())) {
            _stepRewardGoods.push_back(good);
        } else if (auto* deck = dynamic_cast<StepRewardDeck*>(step.get())) {
            // back() is still the squad reward before this one, as the new one is pushed only
            // afterwards. Rewards of 1 and then 2 squads get the totals 1 and 3.
            deck->SetTotalAddDeckCount(_stepRewardDecks.empty() ? 0
                                                                : _stepRewardDecks.back()->TotalAddDeckCount);
            _stepRewardDecks.push_back(deck);
        } else if (auto* content = dynamic_cast<StepRewardContent*>(step.get())) {
            _openContentList.Add(content->OpenType, content);
        }
        // Moving hands over ownership but not the address, so the pointers filed above stay valid.
        StepRewards.push_back(std::move(step));
    }
    StepStaminas = ReadChildren<StepStamina>(table, "StepStamina");
    // Stable, so steps of the same level keep the table's order, and GetMaxStamina takes the last
    // of them.
    std::stable_sort(StepStaminas.begin(), StepStaminas.end(),
                     [](const StepStamina& a, const StepStamina& b) { return a.Level < b.Level; });
}

const PlayerExpRewardInfo::StepRewardGood* PlayerExpRewardInfo::GetNextStepReward(
    uint8_t currentRewardLevel) const {
    if (_stepRewardGoods.empty() || currentRewardLevel >= _stepRewardGoods.back()->Level) return nullptr;
    for (const StepRewardGood* good : _stepRewardGoods) {
        // Strictly above: with goods at levels 2, 5 and 9, level 5 leads to 9, and level 9 has
        // already left by the check above.
        if (good->Level > currentRewardLevel) return good;
    }
    return nullptr;
}

int32_t PlayerExpRewardInfo::GetMaxStamina(int32_t playerLevel) const {
    // Searches from the top, so the first step reached is the highest: with steps at 1 and 10,
    // level 12 takes the second and level 9 the first. Below the lowest step the result is 0.
    for (size_t i = StepStaminas.size(); i-- > 0;) {
        const StepStamina& step = StepStaminas.Items()[i];
        if (playerLevel >= step.Level) return step.MaxStamina;
    }
    return 0;
}

int32_t PlayerExpRewardInfo::GetAddDeckCount(int32_t playerLevel) const {
    for (size_t i = _stepRewardDecks.size(); i-- > 0;) {
        // The total already holds the earlier rewards, so one entry is enough and nothing is
        // summed here.
        if (playerLevel >= _stepRewardDecks[i]->Level) return _stepRewardDecks[i]->TotalAddDeckCount;
    }
    return 0;
}

const PlayerExpRewardInfo::StepRewardDeck* PlayerExpRewardInfo::GetStepRewardDeck(int32_t index) const {
    // A negative index is an error, but one past the end is a normal question and gives null.
    if (index < 0) ThrowIndex(index, static_cast<int64_t>(_stepRewardDecks.size()));
    return static_cast<size_t>(index) < _stepRewardDecks.size() ? _stepRewardDecks[static_cast<size_t>(index)]
                                                                : nullptr;
}

const PlayerExpRewardInfo::StepRewardContent* PlayerExpRewardInfo::GetOpenContent(
    OpenContentType contentType) const {
    const StepRewardContent* const* content = _openContentList.Find(contentType);
    return content ? *content : nullptr;
}

int32_t PlayerExpRewardInfo::GetContentOpenLevel(OpenContentType contentType) const {
    const StepRewardContent* content = GetOpenContent(contentType);
    return content ? content->Level : 0;
}

}  // namespace vyr
