#include "match/result/ResultTexts.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

std::string ResultTexts::LoseSprite() {
    return LanguageManager::Code() == LanguageManager::LanguageCode::Jpn ? "lose_jpn" : "lose";
}

std::string ResultTexts::TournamentName() {
    const auto& tournament = MyPlayer()->Tournament;
    return tournament ? LanguageManager::GetTypeText(LanguageManager::LanguageType::TournamentName,
                                                     tournament->TournamentLevel)
                      : "";
}

}  // namespace vyr
