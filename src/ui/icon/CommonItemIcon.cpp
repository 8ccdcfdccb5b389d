/*
 * Turns a good's type and two values into the pictures, frame, badges and count of one icon. The
 * Set overloads meet in the one with four values, which stores them and calls ShowGood; that
 * clears the former good and draws by type, and the count text follows. What the two values mean
 * depends on the type: a class id, a tier and a school, a rarity and a group. The special forms
 * run Set first and then draw over its result.
 */
#include "ui/icon/CommonItemIcon.h"

#include <algorithm>

#include "client/rules/EquipmentRules.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/RandomSkillInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/figure/Portraits.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::CommonItemIcon)
COMPONENT(vyr::CommonItemIconSkill)

namespace vyr {

constexpr float InsideFrame = CommonIcon::Width - 16;  // up to its round corners

// The first that the group can learn.
static const SkillInfo* FindSkillOfGroup(int32_t unitGroupId, int32_t rarity) {
    // Both lookups can miss, for an unknown group or a rarity without skills. The result is then
    // null, as for an empty list, and ShowSkill answers null with a general picture.
    const auto* byRarity = InfoManager::RandomSkillInfo().UnitGroupSkillIds.Find(unitGroupId);
    const auto* skillIds = byRarity ? byRarity->Find(static_cast<uint8_t>(rarity)) : nullptr;
    return skillIds && !skillIds->empty() ? InfoManager::SkillInfos().Find(*skillIds->begin()) : nullptr;
}

// On small icons it has larger letters, so that they can be read.
static void EnlargeCount(Label& count, float scale) {
    constexpr float Least = 24, Most = 64, Bottom = -118;
    // Guards the division below; the label then stays as it was laid out.
    if (scale <= 0) return;
    // Dividing by the scale makes up for the shrinking of the icon: at scale 0.6 a label of size
    // 30 gets letters of 40 and a height of 50. The label's own size is the lower bound, so
    // letters are not made smaller, and it must not exceed 64, because clamp needs its bounds in
    // order.
    float size = std::clamp(Least / scale, static_cast<float>(count.FontSize()), Most), height = size * 1.25f;
    count.SetFontSize(static_cast<int>(size));
    count.SetSize(count.Width(), height);
    glm::vec3 place = count.GetObject()->LocalPosition();
    // Half the height above -118, so a height of 50 gives y -93.
    count.GetObject()->SetLocalPosition({place.x, Bottom + height / 2, place.z});
}

// Beside the number on a player's shirt, over the corner if need be, as far as it stays readable: "x80" made 11
// look like 1.
static void LeaveNumberFree(Label& count, bool isPlayer) {
    constexpr float Right = 100, Corner = 18, Beside = 60, Room = 200, Smallest = 0.76f;
    // A text 70 wide on a player goes 10 over the corner and gets all its 70 units at x 110. One
    // 120 wide stops at 18 over, and its room is the larger of 78 and 0.76 of 120, so 91.2.
    float whole = count.WholeSize().x, over = isPlayer ? std::clamp(whole - Beside, 0.0f, Corner) : 0;
    count.SetSize(isPlayer ? std::max(Beside + over, whole * Smallest) : Room, count.Height());
    glm::vec3 place = count.GetObject()->LocalPosition();
    count.GetObject()->SetLocalPosition({Right + over, place.y, place.z});
}

void CommonItemIcon::Init(int depth, float scale, std::function<bool()> clickAction, bool isDrag) {
    InitIcon(depth, scale, isDrag);
    // Uses the scale given here; a later SetScale does not fit the letters again.
    EnlargeCount(*countLabel, scale);
    SetClickAction(std::move(clickAction));
}

void CommonItemIcon::ClickSelf() {
    if (_clickAction && _clickAction()) return;
    // SetBettingReward leaves the type at None, so its box has no details to open.
    if (Type != GoodType::None) FrontUiManager::ShowItemDetailPopup(*this);
}

// ---- Which good, and how much of it ----

void CommonItemIcon::Set(GoodType type, int32_t typeValue1, int32_t typeValue2, int32_t count) {
    // ShowGood reads these fields, so they are stored first. The count text comes last because its
    // room depends on whether ShowGood switched unitObj on. A count of 0 or less leaves the text
    // blank.
    Type = type;
    TypeValue1 = typeValue1;
    TypeValue2 = typeValue2;
    Count = count;
    originalCountLabel->Off();
    ShowGood();
    SetCountText(count > 0 ? FormatText("x{0:n0}", count) : "");
}

void CommonItemIcon::Set(const RewardGoodFixed& reward) {
    Set(reward.Type, reward.TypeValue, reward.TypeValue2, reward.Count);
}

void CommonItemIcon::Set(const RewardGoodFixed& reward, int32_t originalCount) {
    // Must come first: Set hides the original count and stores the Count that the next call
    // compares with.
    Set(reward);
    SetOriginalCount(originalCount);
}

void CommonItemIcon::Set(const RewardGood& reward) {
    // Count keeps the upper end of a range; the lower one appears in the text alone, as in
    // "x5~10".
    Set(reward.Type, reward.TypeValue, reward.TypeValue2, reward.Count.Max);
    if (reward.Count.Min != reward.Count.Max)
        SetCountText(FormatText("x{0:n0}~{1:n0}", reward.Count.Min, reward.Count.Max));
}

void CommonItemIcon::SetCountText(std::string_view text) {
    countLabel->SetText(text);
    // Follows SetText because the room is measured from the new text. An active unitObj is the
    // sign that a player is shown.
    LeaveNumberFree(*countLabel, unitObj->IsActiveSelf());
}

// What it would be without the bonus, small above it.
void CommonItemIcon::SetOriginalCount(int32_t count) {
    // Stays hidden when the bonus changed nothing, so the same number does not stand there twice.
    originalCountLabel->SetActive(count > 0 && count != Count);
    originalCountLabel->SetText(FormatText("x{0:n0}", count));
}

// ---- Its picture ----

void CommonItemIcon::ShowGood() {
    // An icon can be set again for another good, so whatever the former one switched on goes off
    // before the branch below switches on its own parts.
    for (Object* part : {unitObj.Get(), coachObj.Get(), skillObj->GetObject(), clanPropertyObj.Get(),
                         tierObj.Get(), schoolTexture->GetObject(), pieceSprite->GetObject(),
                         frameSprite->GetObject(), itemSprite->GetObject()})
        part->Off();
    bgSprite->SetName("item_thumbnail");
    itemTexture->On();
    // Types whose table lookup misses below, such as an unknown stack item, draw nothing more and
    // so end with an empty picture instead of the former one.
    itemTexture->SetTexture(nullptr);
    itemTexture->SetSize(150, 150);

    bool isPiece = false;
    switch (Type) {
        // Pieces fall through to the drawing of the whole good; the flag then puts the piece sign
        // on it after the switch.
        case GoodType::UnitPiece: isPiece = true; [[fallthrough]];
        case GoodType::Unit:
        case GoodType::UnitOrPiece: ShowUnit(InfoManager::UnitInfos().Find(TypeValue1)); break;
        case GoodType::CoachPiece: isPiece = true; [[fallthrough]];
        case GoodType::Coach:
        case GoodType::CoachOrPiece: ShowCoach(InfoManager::CoachInfos().Find(TypeValue1)); break;
        case GoodType::EquipmentPiece: isPiece = true; [[fallthrough]];
        case GoodType::Equipment: ShowEquipment(TypeValue1); break;
        case GoodType::SkillPiece:
            isPiece = true;
            ShowSkill(InfoManager::SkillInfos().Find(TypeValue1));
            break;
        case GoodType::StackItem:
            if (const StackItemInfo* item = InfoManager::StackItemInfos().Find(TypeValue1))
                ResourceManager::SetStackItemIconTexture(*itemTexture, item->IconId);
            break;
        case GoodType::Charm:
            if (const CharmInfo* charm = InfoManager::CharmInfos().Find(TypeValue1))
                ResourceManager::SetCharmIconTexture(*itemTexture, charm->ImgId);
            break;
        case GoodType::Emoticon: ResourceManager::SetEmoticonTexture(*itemTexture, TypeValue1); break;
        case GoodType::PlayerTitleItem:
            if (const PlayerTitleItemInfo* item = InfoManager::PlayerTitleItemInfos().Find(TypeValue1)) {
                if (item->Type == PlayerTitleItemInfo::ItemType::ChatBox)
                    ResourceManager::SetPlayerTitleChatboxTexture(*itemTexture, item->ImgId);
                else
                    ResourceManager::SetPlayerTitleOutlineTexture(*itemTexture, item->ImgId);
            }
            break;
        case GoodType::MyRoomObject:
            if (const MyRoomObjectInfo* object = InfoManager::MyRoomObjectInfos().Find(TypeValue1))
                ResourceManager::SetMyRoomObjectIconTexture(*itemTexture, object->ImgId);
            break;
        case GoodType::ClanProperty:
            clanPropertyObj->On();
            clanPropertySprite->SetName(RewardDisplay::GetGoodImgName(Type, TypeValue1, TypeValue2));
            break;
        case GoodType::RandomSkillPiece_T1:
        case GoodType::RandomSkillPiece_T2:
        case GoodType::RandomSkillPiece_T3:
        case GoodType::RandomSkillPiece_T4: ShowSprite("randomskillpiece_" + EnumName(Type)); break;
        case GoodType::UnitFanCoin: ShowSprite("teamfancoin2"); break;
        case GoodType::GachaCoupon:
        case GoodType::GachaInstant: ShowSprite("gachaticket"); break;
        default: ShowSprite(RewardDisplay::GetGoodImgName(Type, TypeValue1, TypeValue2)); break;
    }
    pieceSprite->SetActive(isPiece);
}

void CommonItemIcon::ShowSprite(std::string name) {
    itemTexture->Off();
    itemSprite->On();
    // Set anew each time, as the betting and gacha forms leave other sizes behind.
    itemSprite->SetSize(150, 150);
    itemSprite->SetName(!name.empty() ? std::move(name) : "reward_img_" + EnumName(Type));
}

void CommonItemIcon::ShowUnit(const UnitInfo* unit) {
    // An id without a unit gets a general picture and no frame or badges, since ShowGood has
    // switched those off.
    if (!unit) return ShowSprite("RandomUnit");
    itemTexture->SetSize(InsideFrame, InsideFrame);
    itemTexture->SetTexture(Portraits::OfUnit(*unit));
    frameSprite->On();
    frameSprite->SetName("tier_frame_1");
    // Also makes SetCountText use the narrow room beside the shirt number.
    unitObj->On();
    unitPositionSprite->SetName("position_" + EnumName(unit->Position));
    unitAttributeSprite->SetName("attribute_" + ToLower(EnumName(unit->Attribute)));
}

void CommonItemIcon::ShowCoach(const CoachInfo* coach) {
    if (!coach) return ShowSprite("RandomUnit");
    itemTexture->SetSize(InsideFrame, InsideFrame);
    itemTexture->SetTexture(Portraits::OfCoach(*coach));
    frameSprite->On();
    frameSprite->SetName("tier_frame_1");
    // unitObj stays off for a coach, so the count has the full room of 200.
    coachObj->On();
    coachLabel->SetText(LanguageManager::GetText(LanguageKey::Coach));
}

// An entry that stands for all gear of a tier names the tier in place of a piece.
void CommonItemIcon::ShowEquipment(int32_t classIdOrTier) {
    const EquipmentInfo* equipment = InfoManager::EquipmentInfos().Find(classIdOrTier);
    // An id found in the table gives the tier of that piece; otherwise the value is itself the
    // tier. A 3 that matches no piece gets "tier_frame_3" and the general gear picture.
    int32_t tier = equipment ? equipment->Tier : classIdOrTier;
    itemTexture->SetSize(InsideFrame, InsideFrame);
    if (equipment)
        ResourceManager::SetEquipmentIconTexture(*itemTexture, equipment->IconId);
    else
        ShowSprite("reward_img_EquipmentPiece");
    frameSprite->On();
    frameSprite->SetName(FormatText("tier_frame_{0}", tier));
    // Reads the name that the frame was given just above, so the frame has to be named first.
    bgSprite->SetName(equipment ? frameSprite->Name() : "kit/well");  // the picture has a ground of its own
    tierObj->On();
    EquipmentRules::ShowEquipmentTier(tier, *tierSprite, *tierLabel, false);
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(TypeValue2);
    // For gear the second value is a school id; one that is not found leaves the school sign off.
    schoolTexture->SetActive(school);
    if (school) ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
}

void CommonItemIcon::ShowSkill(const SkillInfo* skill) {
    if (!skill) return ShowSprite("reward_img_SkillPiece");
    // Skill pictures are upright: 180 by 240, where players, coaches and gear get a square of 224.
    itemTexture->SetSize(Width * 0.75f, Width);
    ResourceManager::SetSkillIconTexture(*itemTexture, *skill, TypeValue2);
    frameSprite->On();
    frameSprite->SetName(FormatText("skill_thumb_frame_{0}", skill->Rarity));
    skillObj->On();
    skillObj->typeSprite->SetName("icon_" + ToLower(EnumName(skill->Type)));
    skillObj->nameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::SkillName, skill->ClassId));
}

// ---- Special forms ----

void CommonItemIcon::SetUnifiedGood(const RewardType& reward, bool setClickAction) {
    // A count of 0 leaves the count text blank, as the entry stands for several goods.
    Set(reward.type, reward.typeValue, reward.typeValue2, 0);
    if (reward.type == GoodType::SkillPiece) ShowSkill(FindSkillOfGroup(reward.typeValue2, reward.typeValue));
    // Only turns touches on or off; the click action given before stays in place.
    SetTouchable(setClickAction);
}

void CommonItemIcon::SetBettingReward(bool isOpen) {
    Set(GoodType::None, 0, 0, 0);
    ShowSprite(isOpen ? "bettingreward_open" : "bettingreward");
    // After ShowSprite, which sets the size back to 150.
    itemSprite->SetSize(180, 180);
}

void CommonItemIcon::SetGachaPieceGold(GoodType type, int32_t typeValue1, int32_t typeValue2, int32_t count) {
    // Stores the good and writes its count; everything below replaces what ShowGood drew. Before
    // it, the new ground and frame would be lost to the reset there.
    Set(type, typeValue1, typeValue2, count);
    bgSprite->SetName("kit/well");
    frameSprite->On();
    frameSprite->SetName("tex_gachaitemframe_" + EnumName(UnitType(typeValue1)));
    ShowSprite(FormatText("piece_gold_{0}_{1}", type, UnitType(typeValue1)));
    itemSprite->SetSize(120, 142);
}

// Set does not touch this sign, so an icon that is used again keeps it until told otherwise here.
void CommonItemIcon::SetDropUp(bool isShown) { dropUpSprite->SetActive(isShown); }
void CommonItemIcon::SetDummyWidgetDimensions(float width, float height) {
    dummyWidget->SetSize(width, height);
}

}  // namespace vyr
