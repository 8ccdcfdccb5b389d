// Reveals a player or a coach: his card falls together part by part, the light tells his grade, and then he
// stands there with all that is to know about him.
#pragma once
#include "lobby/gacha/show/GachaCharacter.h"
#include "lobby/gacha/show/GachaShowGoodResult.h"

namespace engine {
class Label;
}

namespace vyr {

class CharacterCard;
class CommonEffect;
class CommonItemIcon;
class CommonUnitAnimator;
class GachaBackdrop;
class GachaShowWho;

class GachaShowCharacterResult : public GachaShowGoodResult {
  public:
    bool CanClose = false;  // all is shown

    Child<GachaBackdrop> NAMED(gachaBackSprite);
    Child<Object> NAMED(changeIconObj);                  // the card
    Child<Object> NAMED(gachaTextContainer, StartsOff);  // what he says
    Child<Label> NAMED(gachaTextLabel, Inside(gachaTextContainer));
    Child<Label> NAMED(iconicLabel, StartsOff);
    Child<Object> NAMED(resultObj, StartsOff);
    Child<CommonUnitAnimator> NAMED(characterAnimator, Inside(resultObj));
    Child<GachaShowWho> NAMED(who, Inside(resultObj));
    Child<Object> NAMED(pieceObj, Inside(resultObj));  // what came in his place
    Child<Object> NAMED(pieceIconObj, Inside(pieceObj));
    Child<Label> NAMED(pieceLabel, Inside(pieceObj));
    Click NAMED(okBtn, &GachaShowCharacterResult::Hide, Inside(resultObj));

  protected:
    // What the reveal puts together: each part falls in for so long.
    struct CardPart {
        Object* Part;
        float Seconds, Delay;
        glm::vec2 Spark;
        float SparkSize;  // 0: none
    };
    virtual CharacterCard& ShowCard(const GachaCharacter& who) = 0;
    virtual std::vector<CardPart> CardParts() = 0;
    virtual void ShowInfo(const GachaCharacter& who) = 0;
    virtual std::string LineOf(const GachaCharacter& who) { return {}; }  // what he says on his way in
    virtual void PlayLine(const GachaCharacter& who) {}

    void InitDetail() override;
    void ShowDetail(const RewardGoodFixed& good) override;
    Routine CoFirstShowDetail() override { co_return; }
    Routine CoShowDetail(RewardGoodFixed good) override;
    void HideDetail() override;

  private:
    Routine CoPlay();
    Wait Beat(float seconds) const;  // common ones are told more quickly
    Routine CoShowText(Ref<Object> text, float startScale, float seconds);
    Routine CoShowCard();
    void ShowResult();
    void ShowPieces();
    CommonEffect& EffectOf(UnitType type);

    RewardGoodFixed _good;
    std::optional<GachaCharacter> _character;
    Ref<CommonItemIcon> _pieceIcon;
    Ref<CharacterCard> _card;
    std::vector<Ref<CommonEffect>> _sparks;
    Dict<UnitType, Ref<CommonEffect>> _changeEffectDict{Present};
};

}  // namespace vyr
