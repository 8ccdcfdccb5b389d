#include "match/result/ResultTexts.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "match/result/BattleOutcome.h"

namespace vyr {

std::string ResultTexts::Word(const std::string& sprite) {
    return LanguageManager::Code() == LanguageManager::LanguageCode::Jpn ? sprite + "_jpn" : sprite;
}

std::string ResultTexts::TournamentName() {
    const auto& tournament = MyPlayer()->Tournament;
    return tournament ? LanguageManager::GetTypeText(LanguageManager::LanguageType::TournamentName,
                                                     tournament->TournamentLevel)
                      : "";
}

std::string ResultTexts::PlayerName(const BattleOutcome& outcome, size_t side) {
    if (side >= outcome.Players.size()) return {};
    const VyrBattlePlayerArg& player = outcome.Players[side];
    if (!player.Name.IsNullOrEmpty()) return player.Name.Get();
    return LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolBattleName, player.SchoolId);
}

}  // namespace vyr
