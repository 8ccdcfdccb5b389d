/*
 * Turns the tutorial's XML into a tree of typed steps and answers which progress value follows a
 * cleared stage or a pressed button. The TutorialInfo constructor reads each Tuto, whose first
 * child goes to TutoData::Parse; from there every level has a factory that picks the concrete type
 * and lets its constructor read the rest. When the whole tree stands, the constructor fills two
 * lookups, battles by stage and scenes by their closing button, and the two query methods only
 * read those. A missing required child or an unknown kind throws DataError, so a broken script
 * stops the load instead of leaving a half-read step.
 */
#include "data/tables/TutorialInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

// For children that a step can't do without. It fails here with the names of both parent and
// child, so the constructors below can read from the result without a test of their own.
XElement Required(const XElement& e, const char* name) {
    XElement child = e.Element(name);
    if (!child) throw DataError(std::string(e.Name()) + " has no " + name);
    return child;
}

// Being noreturn, it can close the default branch of a Parse function that has to return a value.
[[noreturn]] void ThrowUnknown(const XElement& e) {
    throw DataError("there is no \"" + std::string(e.Name()) + "\"");
}

// Keeps the order of the XML. No child of that name gives an empty list, not an error.
std::vector<StageInfo::UnitData> ReadUnits(const XElement& e, const char* name) {
    std::vector<StageInfo::UnitData> units;
    for (XElement unit : e.Elements(name)) units.emplace_back(unit);
    return units;
}

}  // namespace

// ---- What somebody says ----

TutorialInfo::TutoChatData::TutoChatData(TutoChatType type, const XElement& e)
    : Kinded(type), ChatIds(GetIntArray(e, "ChatIds", true)), VoiceIds(GetStringArray(e, "VoiceIds")) {}

// The kind stands in the ChatType attribute, not in the element itself as with the other
// factories. A new chat type needs a case here, or it ends at the throw below the switch.
std::unique_ptr<TutorialInfo::TutoChatData> TutorialInfo::TutoChatData::MakeData(const XElement& e) {
    switch (GetEnum<TutoChatType>(e, "ChatType")) {
        case TutoChatType::Normal: return std::make_unique<TutoChatNormal>(e);
        case TutoChatType::Dialogue: return std::make_unique<TutoChatDialogue>(e);
    }
    throw DataError(std::string(e.Name()) + " has an unknown ChatType");
}

// The base reads the ids from the element itself, while the fields of this kind come from its
// ChatNormal child. The ChatType attribute and that child therefore have to agree.
TutorialInfo::TutoChatNormal::TutoChatNormal(const XElement& e) : TutoChatData(Kind, e) {
    XElement chat = Required(e, "ChatNormal");
    PositionType = GetEnum<ChatPositionType>(chat, "PositionType");
    IsHideBlind = GetBool(chat, "IsHideBlind");
    IsSkipCheck = GetBool(chat, "IsSkipCheck");
    // Stays empty without the element, which differs from a rectangle of size zero.
    if (XElement rect = chat.Element("BlindRect")) BlindRect = {GetVec2(rect, "Pos"), GetVec2(rect, "Size")};
}

// Built like TutoChatNormal, but from a ChatDialogue child; a ChatNormal child would not be looked
// at.
TutorialInfo::TutoChatDialogue::TutoChatDialogue(const XElement& e) : TutoChatData(Kind, e) {
    XElement chat = Required(e, "ChatDialogue");
    ImgName = GetString(chat, "ImgName");
    ImgPos = GetVec2(chat, "ImgPos");
    UnitClassId = GetInt(chat, "UnitClassId");
}

// ---- What happens on a screen ----

TutorialInfo::SceneActionChatEffectData::SceneActionChatEffectData(const XElement& e)
    : EffectId(GetInt(e, "EffectId")),
      Rotate(GetInt(e, "Rotate")),
      ForceShowTime(GetFloat(e, "ForceShowTime")),
      Pos(GetVec2(e, "Pos")),
      IsShowBlind(GetBool(e, "IsShowBlind")) {}

// None ends in the default branch too, so each action that comes back is one of the four kinds.
std::unique_ptr<TutorialInfo::SceneAction> TutorialInfo::SceneAction::Parse(const XElement& e) {
    switch (GetEnum<SceneActionType>(e)) {
        case SceneActionType::Chat: return std::make_unique<SceneActionChat>(e);
        case SceneActionType::Image: return std::make_unique<SceneActionImg>(e);
        case SceneActionType::Effect: return std::make_unique<SceneActionEffect>(e);
        case SceneActionType::Clear: return std::make_unique<SceneActionClear>(e);
        default: ThrowUnknown(e);
    }
}

// The chat is read from this same element: ChatType and the ids stand beside StartDelay and
// ButtonType, not in a child of their own.
TutorialInfo::SceneActionChat::SceneActionChat(const XElement& e)
    : SceneAction(Kind),
      StartDelay(GetFloat(e, "StartDelay")),
      ButtonType(GetEnum<TutoButtonType>(e, "ButtonType")),
      Chat(TutoChatData::MakeData(e)) {
    if (XElement effect = e.Element("ButtonEffectData")) ButtonEffect.emplace(effect);
}

TutorialInfo::SceneActionImg::SceneActionImg(const XElement& e)
    : SceneAction(Kind),
      ImgId(GetInt(e, "ImgId")),
      Depth(GetInt(e, "Depth")),
      FadeInTime(GetFloat(e, "FadeInTime")),
      IsLanguage(GetBool(e, "IsLanguage")),
      Pos(GetVec2(e, "Pos")) {}

// Here the effect is the whole point of the action, so it is required; for a chat's button it is
// optional.
TutorialInfo::SceneActionEffect::SceneActionEffect(const XElement& e)
    : SceneAction(Kind), EffectData(Required(e, "EffectData")) {}

// ---- What happens in a match ----

TutorialInfo::TutoBattleDetail::TutoBattleDetail(TutoBattleDetailType type, const XElement& e)
    : Kinded(type), ForceSkillClassId(GetInt(e, "ForceSkillClassId")), DetailResult() {
    // Without the attribute the result keeps the zero value that the initialiser list gave it.
    if (e.Attribute("DetailResult")) DetailResult = GetEnum<TutoDetailResult>(e, "DetailResult");
    // Score, line-ups and video are each optional. An absent element leaves the optional empty, so
    // a score of 0 to 0 can be told from no score at all.
    if (XElement score = e.Element("ScoreData")) {
        ScoreData = {GetByte(score, "SetScore_1"), GetByte(score, "SetScore_2"), GetByte(score, "Score_1"),
                     GetByte(score, "Score_2")};
    }
    // The element sets both line-ups together: if it names only PlayerUnit entries, the optional
    // is filled and its enemy list is empty.
    if (XElement units = e.Element("UnitData"))
        UnitData = {ReadUnits(units, "PlayerUnit"), ReadUnits(units, "EnemyUnit")};
    // Each action carries its own chat, so a BattleAction without a valid ChatType fails the load.
    for (XElement action : e.Elements("BattleAction")) {
        BattleActions.push_back(
            {GetEnum<BattleActionType>(action, "ActionType"), TutoChatData::MakeData(action)});
    }
    if (XElement video = e.Element("BattleVideo")) BattleVideo = {GetInt(video, "VideoId")};
}

// Each constructor called here first runs the common base constructor on the same element, then
// reads the fields of its own kind.
std::unique_ptr<TutorialInfo::TutoBattleDetail> TutorialInfo::TutoBattleDetail::Parse(const XElement& e) {
    switch (GetEnum<TutoBattleDetailType>(e)) {
        case TutoBattleDetailType::Serve: return std::make_unique<TutoBattleDetailServe>(e);
        case TutoBattleDetailType::Score: return std::make_unique<TutoBattleDetailScore>(e);
        case TutoBattleDetailType::Receive: return std::make_unique<TutoBattleDetailReceive>(e);
        case TutoBattleDetailType::Toss: return std::make_unique<TutoBattleDetailToss>(e);
        case TutoBattleDetailType::Attack: return std::make_unique<TutoBattleDetailAttack>(e);
        case TutoBattleDetailType::Block: return std::make_unique<TutoBattleDetailBlock>(e);
        case TutoBattleDetailType::ForceServe: return std::make_unique<TutoBattleDetailForceServe>(e);
        default: ThrowUnknown(e);
    }
}

TutorialInfo::TutoBattleDetailServe::TutoBattleDetailServe(const XElement& e)
    : TutoBattleDetail(Kind, e),
      ServeTeam(GetByte(e, "ServeTeam")),
      ForceRotate(GetBool(e, "ForceRotate")),
      ToUnitClassId(GetInt(e, "ToUnitClassId")) {}

TutorialInfo::TutoBattleDetailScore::TutoBattleDetailScore(const XElement& e)
    : TutoBattleDetail(Kind, e), ForceWin(GetBool(e, "ForceWin")) {}

TutorialInfo::TutoBattleDetailReceive::TutoBattleDetailReceive(const XElement& e)
    : TutoBattleDetail(Kind, e),
      ToUnitClassId(GetInt(e, "ToUnitClassId")),
      BlockUnitClassId(GetInt(e, "BlockUnitClassId")) {}

TutorialInfo::TutoBattleDetailToss::TutoBattleDetailToss(const XElement& e)
    : TutoBattleDetail(Kind, e), ToUnitClassId(GetInt(e, "ToUnitClassId")) {}

TutorialInfo::TutoBattleDetailAttack::TutoBattleDetailAttack(const XElement& e)
    : TutoBattleDetail(Kind, e), ToUnitClassId(GetInt(e, "ToUnitClassId")) {}

TutorialInfo::TutoBattleDetailForceServe::TutoBattleDetailForceServe(const XElement& e)
    : TutoBattleDetail(Kind, e),
      ServeTeam(GetByte(e, "ServeTeam")),
      UseRotate(GetBool(e, "UseRotate")),
      ToUnitClassId(GetInt(e, "ToUnitClassId")) {}

// ---- The steps ----

std::unique_ptr<TutorialInfo::TutoData> TutorialInfo::TutoData::Parse(const XElement& e) {
    // Only scenes and battles exist as steps. The TutorialInfo constructor relies on this when it
    // takes whatever is not a battle for a scene.
    switch (GetEnum<TutoType>(e)) {
        case TutoType::Scene: return std::make_unique<TutoDataScene>(e);
        case TutoType::Battle: return std::make_unique<TutoDataBattle>(e);
        default: throw DataError("TutoData Parse Error : " + e.ToString());
    }
}

TutorialInfo::TutoDataScene::TutoDataScene(const XElement& e)
    : TutoData(Kind),
      TargetScene(GetEnum<TutoSceneType>(e, "TargetScene")),
      NextScene(GetEnum<TutoSceneType>(e, "NextScene")),
      StartDialogueId(GetInt(e, "StartDialogueId")),
      SceneValue(GetInt(e, "SceneValue")) {
    // Each child counts as an action and its order is kept. LastButton depends on that order, so
    // moving a chat in the XML can change the button that ends the step.
    for (XElement action : e.Elements()) Actions.push_back(SceneAction::Parse(action));
}

TutorialInfo::TutoDataBattle::TutoDataBattle(const XElement& e)
    : TutoData(Kind), StageClassId(GetInt(e, "StageClassId")) {
    // The details also stay in the order of the XML.
    for (XElement detail : e.Elements()) BattleDatas.push_back(TutoBattleDetail::Parse(detail));
}

TutorialInfo::Tuto::Tuto(const XElement& e)
    : ProgressRange(QzRangeInt::Parse(e, "ProgressRange")),
      ServerSet(GetBool(e, "ServerSet")),
      NextProgress(GetByte(e, "NextProgress")),
      NextProgressClient(GetByte(e, "NextProgressClient")) {
    // A Tuto holds one step, so only its first child is read. The test has to come before Parse,
    // which needs an element to look at.
    XElement data = e.FirstElement();
    if (!data) throw DataError("a Tuto is empty");
    Data = TutoData::Parse(data);
}

namespace {

// The button that ends a step: that of its last chat.
TutorialInfo::TutoButtonType LastButton(const TutorialInfo::TutoDataScene& scene) {
    // Counts down with an unsigned index: the test compares first and then lowers i. Three actions
    // are visited as 2, 1, 0, and an empty list isn't entered.
    for (size_t i = scene.Actions.size(); i-- > 0;) {
        // Pictures, effects and clears after the last chat are passed over, as To gives null for
        // them. The search ends at that chat even if its own button is None.
        if (const auto* chat = scene.Actions[i]->To<TutorialInfo::SceneActionChat>()) return chat->ButtonType;
    }
    return TutorialInfo::TutoButtonType::None;
}

}  // namespace

// The order matters: all steps are read first, then the last is marked, and only then are pointers
// to them stored. A Tuto added after that could move the others in memory and leave the lookup
// pointing at nothing.
TutorialInfo::TutorialInfo(const XElement& category) {
    for (XElement e : category.Elements("Tuto")) Tutos.emplace_back(e);
    // Has to precede back(), which is undefined for an empty vector.
    if (Tutos.empty()) throw DataError("there is no Tuto");
    Tutos.back().IsLastData = true;
    for (const Tuto& tuto : Tutos) {
        if (const auto* battle = tuto.Data->To<TutoDataBattle>()) {
            // A battle is entered even with a NextProgress of 0; the query then gives 0, the same
            // as for an unknown stage.
            _tutorialStageProgress.Add(battle->StageClassId, tuto.NextProgress);
        } else if (tuto.NextProgress != 0) {
            // Scenes that change no progress are left out, so they can't hide a later step with
            // the same button. Several steps may share a button, hence a list for each.
            _tutorialButtonProgress.GetOrAdd(LastButton(*tuto.Data->To<TutoDataScene>())).push_back(&tuto);
        }
    }
}

// A caller can't tell an unknown stage from one whose step has a NextProgress of 0.
uint8_t TutorialInfo::GetNextTutoProgressAfterClearStage(int32_t stageClassId) const {
    const uint8_t* progress = _tutorialStageProgress.Find(stageClassId);
    return progress ? *progress : 0;
}

uint8_t TutorialInfo::GetNextTutoProgressAfterClickButton(uint8_t currentTuto, TutoButtonType btnType) const {
    const std::vector<const Tuto*>* steps = _tutorialButtonProgress.Find(btnType);
    if (!steps) return 0;
    // One button can end several steps, so the player's progress decides between them, and the
    // first match in file order wins. With ranges 3 to 3 leading to 4 and 7 to 8 leading to 9,
    // progress 8 gives 9 and progress 5 gives 0.
    for (const Tuto* tuto : *steps) {
        if (tuto->ProgressRange.IsInRange(currentTuto)) return tuto->NextProgress;
    }
    return 0;
}

// Score and ForceServe have no entry, so whoever looks up a detail type must be ready to find
// nothing.
const Dict<TutorialInfo::TutoBattleDetailType, SkillInfo::SkillType> TutorialInfo::TutoDetailToSkillTypes = {
    {TutoBattleDetailType::Serve, SkillInfo::SkillType::Serve},
    {TutoBattleDetailType::Receive, SkillInfo::SkillType::Receive},
    {TutoBattleDetailType::Toss, SkillInfo::SkillType::Toss},
    {TutoBattleDetailType::Attack, SkillInfo::SkillType::Attack},
    {TutoBattleDetailType::Block, SkillInfo::SkillType::Block}};

}  // namespace vyr
