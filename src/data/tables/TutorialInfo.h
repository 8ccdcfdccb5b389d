// The script of the first-time tutorial: steps that show chats and pictures over a screen until the player
// presses a button, and matches whose plays are fixed in advance.
#pragma once
#include "core/common/QzRange.h"
#include "core/common/Vectors.h"
#include "data/load/Kinded.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StageInfo.h"

namespace vyr {

// Owns the whole script: each step holds its data, and that its actions, through unique_ptr. The
// types can therefore be moved but not copied. Nodes are reached through their base type and asked
// for a concrete one with To.
class TutorialInfo {
  public:
    CLASS_ENUM(TutoType, int32_t, None, Scene, Battle)
    CLASS_ENUM(TutoChatType, int32_t, Normal, Dialogue)
    CLASS_ENUM(ChatPositionType, int32_t, TopLeft, TopRight, BottomLeft, BottomRight)
    CLASS_ENUM(TutoSceneType, int32_t, None, LobbyHome, LobbyGame, LobbyGameStory, LobbyCharacterInven,
               LobbyCharacter, LobbySquad, LobbyGachaResult, LobbyGachaTotalResult, LobbyGameWorld, Battle)
    CLASS_ENUM(SceneActionType, int32_t, None, Chat, Image, Effect, Clear)
    CLASS_ENUM(TutoBattleDetailType, int32_t, None, Serve, Score, Receive, Toss, Attack, Block, ForceServe)
    CLASS_ENUM(TutoDetailResult, int32_t, None, Failed, FailedHeadShot, Success, Blocked)
    CLASS_ENUM(BattleActionType, int32_t, None, ClickSkill)
    CLASS_ENUM(TutoButtonType, int32_t, None, LobbyHomeGame, LobbyCharacterInven, LobbyCharacterInvenUnit_101,
               LobbyCharacterAutoEquip, LobbyCharacterAutoEquipConfirm, LobbyCharacterTierUp,
               PopupTierUpConfirm, PopupTierUpPlayConfirm, LobbyCharacterLevelTab, LobbyCharacterAutoLevelUp,
               PopupAutoLevelUpConfirm, LobbyBack, LobbyGameStory, LobbyGameStoryFirstStage,
               LobbyGameStorySecondStage, LobbyGameReadyBattle, LobbySquadInvenUnit, LobbySquad_One,
               LobbySquadStart, LobbySquadStageInfo, LobbySquadStageInfoOk, LobbySquadAutoTeam, LobbyMail,
               MailGacha, MailGachaConfirm, GachaUnitResultOk, GachaTotalResultClose, LobbyMailClose,
               LobbyGameWorldSelectAct)

    // ---- What somebody says: chat->To<TutorialInfo::TutoChatNormal>() ----

    struct TutoChatData : Kinded<TutoChatType> {
        Array<int32_t> ChatIds;
        Array<std::string> VoiceIds;

        // The way to get a chat of the right kind; it gives an object or throws, and does not
        // return null.
        static std::unique_ptr<TutoChatData> MakeData(const XElement& e);

      protected:
        // Protected, so a chat can only be made as one of the derived kinds, each of which hands
        // over its own Kind.
        TutoChatData(TutoChatType type, const XElement& e);
    };

    struct BlindRect {
        Vec2 Pos;
        Vec2 Size;
    };

    struct TutoChatNormal : TutoChatData {  // a speech box in a corner
        // The constructor passes this to the base, so the stored kind always matches the real
        // type. Each concrete struct below follows the same pattern.
        static constexpr TutoChatType Kind = TutoChatType::Normal;
        ChatPositionType PositionType;
        bool IsHideBlind;
        bool IsSkipCheck;
        // The outer class is named because the member takes over the name BlindRect within this
        // struct.
        std::optional<TutorialInfo::BlindRect> BlindRect;  // what is left light when the screen darkens

        explicit TutoChatNormal(const XElement& e);
    };

    struct TutoChatDialogue : TutoChatData {  // said by a unit
        static constexpr TutoChatType Kind = TutoChatType::Dialogue;
        std::string ImgName;
        Vec2 ImgPos;
        int32_t UnitClassId;

        explicit TutoChatDialogue(const XElement& e);
    };

    // ---- What happens on a screen ----

    struct SceneActionChatEffectData {
        // Shared by two users: the optional effect at a chat's button and the effect action, which
        // is nothing but this.
        int32_t EffectId;
        int32_t Rotate;       // degrees
        float ForceShowTime;  // seconds; 0: until a touch
        Vec2 Pos;
        bool IsShowBlind;

        explicit SceneActionChatEffectData(const XElement& e);
    };

    struct SceneAction : Kinded<SceneActionType> {
        using Kinded::Kinded;
        // Throws for None or an unknown kind, so the lists of actions hold no null.
        static std::unique_ptr<SceneAction> Parse(const XElement& e);
    };

    struct SceneActionChat : SceneAction {
        static constexpr SceneActionType Kind = SceneActionType::Chat;
        float StartDelay;
        // That of a scene's last chat is also the key under which the whole step is filed for
        // GetNextTutoProgressAfterClickButton.
        TutoButtonType ButtonType;  // goes on when the player presses it; None: at once
        // Empty when the chat has no ButtonEffectData.
        std::optional<SceneActionChatEffectData> ButtonEffect;
        // Set for each chat action, since the factory behind it throws rather than give null.
        std::unique_ptr<TutoChatData> Chat;

        explicit SceneActionChat(const XElement& e);
    };

    struct SceneActionImg : SceneAction {
        static constexpr SceneActionType Kind = SceneActionType::Image;
        int32_t ImgId;
        int32_t Depth;
        float FadeInTime;
        bool IsLanguage;  // there is one for each language
        Vec2 Pos;

        explicit SceneActionImg(const XElement& e);
    };

    struct SceneActionEffect : SceneAction {
        static constexpr SceneActionType Kind = SceneActionType::Effect;
        SceneActionChatEffectData EffectData;

        explicit SceneActionEffect(const XElement& e);
    };

    struct SceneActionClear : SceneAction {  // hides all pictures and effects
        static constexpr SceneActionType Kind = SceneActionType::Clear;
        // Has nothing to read; it takes the element only so that the factory can build all kinds
        // alike.
        explicit SceneActionClear(const XElement&) : SceneAction(Kind) {}
    };

    // ---- What happens in a match: one detail for each next play of its kind ----

    struct TutoBattleScoreData {
        // The four values are filled by position and share one type. Changing their order here
        // alone would swap scores without a compile error.
        uint8_t SetScore_1, SetScore_2;
        uint8_t Score_1, Score_2;
    };

    struct TutoBattleUnitData {
        // Also filled by position, the player's list first. Either list may be empty.
        std::vector<StageInfo::UnitData> PlayerUnits;
        std::vector<StageInfo::UnitData> EnemyUnits;
    };

    struct BattleAction {
        BattleActionType ActionType;
        // Makes the action movable only, and is set for each action that was read.
        std::unique_ptr<TutoChatData> ChatData;
    };

    struct BattleVideo {
        int32_t VideoId;
    };

    // What all kinds of detail have in common, read from the same element as the fields of the
    // kind itself. Any detail may therefore bring a score, line-ups, actions or a video, not just
    // the one whose name suggests it.
    struct TutoBattleDetail : Kinded<TutoBattleDetailType> {
        int32_t ForceSkillClassId;
        // The zero value when the XML has no DetailResult.
        TutoDetailResult DetailResult;
        std::optional<TutoBattleScoreData> ScoreData;
        std::optional<TutoBattleUnitData> UnitData;  // in place of both line-ups
        std::vector<BattleAction> BattleActions;
        // Names its outer class for the same reason as the BlindRect of a chat.
        std::optional<TutorialInfo::BattleVideo> BattleVideo;

        // Gives a detail or throws; None counts as unknown.
        static std::unique_ptr<TutoBattleDetail> Parse(const XElement& e);

      protected:
        // Protected like that of TutoChatData: a detail without a concrete kind can't be built
        // from outside.
        TutoBattleDetail(TutoBattleDetailType type, const XElement& e);
    };

    struct TutoBattleDetailServe : TutoBattleDetail {
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::Serve;
        uint8_t ServeTeam;  // 1 or 2
        bool ForceRotate;
        int32_t ToUnitClassId;

        explicit TutoBattleDetailServe(const XElement& e);
    };

    struct TutoBattleDetailScore : TutoBattleDetail {
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::Score;
        bool ForceWin;

        explicit TutoBattleDetailScore(const XElement& e);
    };

    struct TutoBattleDetailReceive : TutoBattleDetail {
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::Receive;
        int32_t ToUnitClassId;
        int32_t BlockUnitClassId;

        explicit TutoBattleDetailReceive(const XElement& e);
    };

    struct TutoBattleDetailToss : TutoBattleDetail {
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::Toss;
        int32_t ToUnitClassId;

        explicit TutoBattleDetailToss(const XElement& e);
    };

    struct TutoBattleDetailAttack : TutoBattleDetail {
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::Attack;
        int32_t ToUnitClassId;

        explicit TutoBattleDetailAttack(const XElement& e);
    };

    struct TutoBattleDetailBlock : TutoBattleDetail {
        // This kind adds no fields, so the common part is all that its element can say.
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::Block;
        explicit TutoBattleDetailBlock(const XElement& e) : TutoBattleDetail(Kind, e) {}
    };

    struct TutoBattleDetailForceServe : TutoBattleDetail {
        // Apart from Serve: it has a rotation flag of its own and no entry in
        // TutoDetailToSkillTypes.
        static constexpr TutoBattleDetailType Kind = TutoBattleDetailType::ForceServe;
        uint8_t ServeTeam;
        bool UseRotate;
        int32_t ToUnitClassId;

        explicit TutoBattleDetailForceServe(const XElement& e);
    };

    // ---- The steps ----

    struct TutoData : Kinded<TutoType> {
        using Kinded::Kinded;
        // Throws for anything but a scene or a battle and puts the whole element into the message.
        static std::unique_ptr<TutoData> Parse(const XElement& e);
    };

    struct TutoDataScene : TutoData {
        static constexpr TutoType Kind = TutoType::Scene;
        TutoSceneType TargetScene;  // the screen on which it runs
        TutoSceneType NextScene;    // where the player goes at its end
        int32_t StartDialogueId;    // before the actions; 0: none
        int32_t SceneValue;         // of a next scene Battle: its stage
        // In the order of the XML. It may be empty or hold no chat; the step then counts as ended
        // by the button None.
        std::vector<std::unique_ptr<SceneAction>> Actions;

        explicit TutoDataScene(const XElement& e);
    };

    struct TutoDataBattle : TutoData {
        static constexpr TutoType Kind = TutoType::Battle;
        // The key under which the constructor files this step's NextProgress.
        int32_t StageClassId;
        // In the order of the XML.
        std::vector<std::unique_ptr<TutoBattleDetail>> BattleDatas;

        explicit TutoDataBattle(const XElement& e);
    };

    struct Tuto {
        QzRangeInt ProgressRange;  // of the player; both ends belong to it
        bool ServerSet;
        // For a battle it is found by stage, for a scene by button and ProgressRange. A scene with
        // 0 here is not found by its button.
        uint8_t NextProgress;        // after the step
        uint8_t NextProgressClient;  // already from its start; 0: no change
        // Not null once the Tuto is built, since an empty one throws.
        std::unique_ptr<TutoData> Data;
        // Set by the TutorialInfo constructor on the last entry alone, once all are read.
        bool IsLastData = false;

        explicit Tuto(const XElement& e);
    };

    // Throws when the category has no Tuto, so Tutos has at least one entry afterwards.
    explicit TutorialInfo(const XElement& category);

    // Don't add, remove or reorder entries after construction: the button lookup points straight
    // at them.
    std::vector<Tuto> Tutos;

    // 0 when no step has them.
    uint8_t GetNextTutoProgressAfterClearStage(int32_t stageClassId) const;
    // Needs the button and a range that holds currentTuto; a button alone may belong to several
    // steps.
    uint8_t GetNextTutoProgressAfterClickButton(uint8_t currentTuto, TutoButtonType btnType) const;

    static const Dict<TutoBattleDetailType, SkillInfo::SkillType> TutoDetailToSkillTypes;

  private:
    // From the class id of a stage to the NextProgress of its battle step.
    Dict<int32_t, uint8_t> _tutorialStageProgress;
    // The pointers don't own their steps. Each list keeps the order of Tutos, which decides when
    // ranges overlap.
    Dict<TutoButtonType, std::vector<const Tuto*>> _tutorialButtonProgress;
};

}  // namespace vyr
