// What the cards of players and coaches in the lists share: the icon, and what is marked on it.
//
//   void LobbyCharacterInvenCoachObj::Set(const CoachInfo& info) {
//       … _icon shows the coach …
//       ShowOwned(coach.get(), ConstantInfo::Coach.MaxRank, isNew);      // none: the player lacks it
//   }
#pragma once
#include <functional>

#include "data/records/UnitInstance.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CharacterCard;
class CommonEffect;
class QzButtonScale2;

class LobbyCharacterInvenObj : public Component {
  public:
    void OnWake() override;

  protected:
    void InitCard(CharacterCard* card, bool isBook, std::function<void()> clickAction);
    bool IsBook() const { return _isBook; }

    template <class T>  // a unit or coach
    void ShowOwned(const T* owned, int32_t highestRank, bool isNew) {
        bool hasPieces = owned && owned->Rank() < highestRank &&
                         owned->Piece >= UnitInstance::GetUnitPieceForRankUp(owned->Type(), owned->UnitType(),
                                                                             owned->Rank());
        ShowMarks(owned != nullptr, owned && owned->IsFavorite, isNew, hasPieces);
    }
    void ShowValue(const std::string& name, int32_t value);  // at the foot of the card
    void ShowOverall(int32_t overall);                       // there, too
    void ShowKind(UnitType kind);                            // over its upper edge

  private:
    void ShowMarks(bool isOwned, bool isFavorite, bool isNew, bool hasPieces);
    void ShowRankUpGlow(bool isShown);

    Ref<CharacterCard> _card;
    bool _isBook = false;
    std::function<void()> _clickAction;
    Ref<CommonEffect> _rankUpEffect;

    Beside<TouchBox> NAMED(_touches);
    Beside<QzButtonScale2> NAMED(_pressed);

  protected:
    Child<Object> NAMED(iconObj);

  private:
    Child<Label> NAMED(valueLabel);
    Child<Label> NAMED(kindLabel, StartsOff);
    Child<Sprite> NAMED(favoriteSprite, StartsOff);
};

}  // namespace vyr
