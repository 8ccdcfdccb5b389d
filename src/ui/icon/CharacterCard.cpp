/*
 * Switches the shared parts of a card between an empty place and a filled one, and sets its rank,
 * health, ownership and marks. _isEmpty and _showsPieces are remembered so that the piece bar
 * comes back as wanted when an empty card is filled.
 */
#include "ui/icon/CharacterCard.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"

namespace vyr {

void CharacterCard::ShowEmpty(bool isEmpty, std::initializer_list<Object*> parts) {
    // Only the change from empty to filled restores the piece bar. Filling a filled card again
    // leaves it alone, so pieces hidden by SetHealth stay hidden.
    if (std::exchange(_isEmpty, isEmpty) && !isEmpty) pieceProgressObj->SetActive(_showsPieces);
    emptySprite->SetActive(isEmpty);
    for (Object* part : {bgSprite->GetObject(), frameSprite->GetObject(), rankGridObj.Get()})
        part->SetActive(!isEmpty);
    for (Object* part : parts) part->SetActive(!isEmpty);
    if (!isEmpty) return;
    nameLabel->SetText("");
    for (Object* part : {notHaveObj.Get(), healthProgressObj.Get(), pieceProgressObj.Get()}) part->Off();
}

void CharacterCard::SetRank(int32_t rank) { ShowStars(rankSprites, rank); }

void CharacterCard::SetHealth(int32_t health) {
    pieceProgressObj->Off();
    healthProgressObj->On();
    ShowHealth(*healthProgressBar, health);
}

void CharacterCard::SetHave(bool isOwned) {
    SetGrey(!isOwned);
    notHaveObj->SetActive(!isOwned);
    notHaveLabel->SetText(LanguageManager::GetText(LanguageKey::NotHave));
    // ShowEmpty(false) switches the stars on again, so SetHave has to follow the filling of a
    // card.
    rankGridObj->SetActive(isOwned);
}

void CharacterCard::SetNew(bool isNew) { newSprite->SetActive(isNew); }

void CharacterCard::SetSelect(bool isSelected) {
    selectSprite->SetActive(isSelected);
    selectCheckSprite->SetActive(isSelected);
}

void CharacterCard::SetShowPieceProgressObj(bool isShown) {
    _showsPieces = isShown;
    // On an empty card the wish is only stored; ShowEmpty applies it later.
    pieceProgressObj->SetActive(isShown && !_isEmpty);
}

}  // namespace vyr
