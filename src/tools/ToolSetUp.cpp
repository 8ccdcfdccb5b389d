/*
 * Puts the texts into Korean and gives the screens an empty player where there is none.
 */
#include "tools/ToolSetUp.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/TextTable.h"

namespace vyr {

void SpeakKorean() {
    LanguageManager::Init(LanguageManager::LanguageCode::Kor);
    LanguageManager::UpdateExternalLanguage();
    Engine::Get<TextTable>().Version++;
}

ToolPlayer::ToolPlayer() {
    // A player who is there already stays, and _player stays null.
    if (MyPlayer()) return;
    _player = std::make_unique<ClientPlayerInstance>();
    _player->ResetDate = InfoManager::Now();  // its day has begun
    SetMyPlayer(_player.get());
}

// Defined here because unique_ptr needs the complete ClientPlayerInstance to destroy it.
ToolPlayer::~ToolPlayer() = default;

}  // namespace vyr
