#include "lobby/character/inven/LobbyCharacterInvenObj.h"

#include "core/client/QzButtonScale.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CharacterCard.h"

COMPONENT(vyr::LobbyCharacterInvenObj)

namespace vyr {

void LobbyCharacterInvenObj::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) {
        if (_clickAction) _clickAction();
    });
}

void LobbyCharacterInvenObj::InitCard(CharacterCard* card, bool isBook, std::function<void()> clickAction) {
    _card = card;
    _isBook = isBook;
    _clickAction = std::move(clickAction);
    if (!isBook) return;
    // The album has no pieces: the value stands in their place, and all of it in the middle.
    constexpr glm::vec3 Lower{0, -18, 0}, Higher{0, 22, 0};
    iconObj->SetLocalPosition(iconObj->LocalPosition() + Lower);
    valueLabel->GetObject()->SetLocalPosition(valueLabel->GetObject()->LocalPosition() + Higher);
}

void LobbyCharacterInvenObj::ShowValue(const std::string& name, int32_t value) {
    valueLabel->SetText(FormatText("{0} [b]{1:n0}[/b]", name, value));
}

void LobbyCharacterInvenObj::ShowOverall(int32_t overall) {
    ShowValue(LanguageManager::GetText(LanguageKey::Overall), overall);
}

// Several kinds of one person stand side by side.
void LobbyCharacterInvenObj::ShowKind(UnitType kind) {
    kindLabel->SetActive(kind != UnitType::Normal);
    kindLabel->SetText(GameTexts::GetUnitTypeName(kind));
}

// What can be done for a character now is told where it is raised, not in the album.
void LobbyCharacterInvenObj::ShowMarks(bool isOwned, bool isFavorite, bool isNew, bool hasPieces) {
    _card->SetHave(isOwned);
    _card->SetShowPieceProgressObj(!_isBook);
    _card->SetNew(isNew && !_isBook);
    ShowRankUpGlow(hasPieces && !_isBook);
    favoriteSprite->SetActive(isFavorite);
}

void LobbyCharacterInvenObj::ShowRankUpGlow(bool isShown) {
    constexpr int32_t EffectId = 90134;
    if (isShown && !_rankUpEffect) {
        _rankUpEffect = CommonEffect::Make(_card->pieceProgressObj, EffectId);
        _rankUpEffect->SetQueueBeside(*_card->pieceProgressBar);
    }
    if (isShown)
        _rankUpEffect->Play();
    else if (_rankUpEffect)
        _rankUpEffect->Hide();
}

}  // namespace vyr
