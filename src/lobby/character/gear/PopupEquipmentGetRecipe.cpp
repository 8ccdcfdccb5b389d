/*
 * Shows the recipe of a piece of gear as a target icon with up to three materials below it, joined
 * by drawn lines. Init has to come before Show, because it makes the icons that Show fills and
 * gives them the tap action. Show compares the player's stock with each material's Count and hands
 * that one result to the frame, the number and the line, so the three agree. A tap passes the good
 * last set on that icon back to the owner.
 */
#include "lobby/character/gear/PopupEquipmentGetRecipe.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "core/common/FormatText.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupEquipmentGetRecipe)
COMPONENT(vyr::PopupEquipmentGetRecipeIcon)
COMPONENT(vyr::PopupEquipmentGetLines)

namespace vyr {

// ---- the tree ----

void PopupEquipmentGetRecipe::Init(const GoodAction& select) {
    targetItem->Init(select);
    for (PopupEquipmentGetRecipeIcon& item : materialItems) item.Init(select);
}

// Can be called again for another focus: places and lines are worked out afresh, and places
// without a material are switched off.
void PopupEquipmentGetRecipe::Show(const RewardGoodFixed& target, const RewardGoodFixed& focus) {
    constexpr float Gap = 168;
    std::vector<RewardGoodFixed> materials =
        EquipmentRules::GetEquipmentRecipeMaterialList(target.TypeValue, target.TypeValue2);
    // A recipe longer than the row is cut to the places there are, and the materials cut off don't
    // count in isAllThere either.
    int count = std::min(static_cast<int>(materials.size()), materialItems.Count());
    std::vector<PopupEquipmentGetLines::Branch> branches;
    // An empty recipe starts as false. Otherwise a target without materials would look as if it
    // could be made.
    bool isAllThere = count > 0;
    for (int i = 0; i < materialItems.Count(); i++) {
        PopupEquipmentGetRecipeIcon& item = materialItems[i];
        item.SetActive(i < count);
        if (i >= count) continue;
        const RewardGoodFixed& material = materials[static_cast<size_t>(i)];
        // Centres the row on zero: three materials stand at -168, 0 and 168, two at -84 and 84.
        // The half has to be a float, or an even count would sit off centre.
        float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * Gap;
        item.GetObject()->SetLocalPosition({x, item.GetObject()->LocalPosition().y, 0});
        int32_t held = MyPlayer()->GetGoodCount(material);
        bool isEnough = held >= material.Count, isFocus = material == focus;
        item.Set(material, isEnough, isFocus);
        // Comes after Set, which stores the good that SetCount compares with and clears both the
        // number and the mark. The mark is left out for the material in focus and for one there is
        // enough of.
        item.SetCount(held, !isEnough && !isFocus &&
                                MyPlayer()->IsGetAbleItemFromStage(material.Type, material.TypeValue,
                                                                   material.TypeValue2));
        branches.push_back({x, isEnough});
        isAllThere &= isEnough;
    }
    // The target is also framed when the player already owns one, even if materials are lacking.
    targetItem->Set(target, isAllThere || MyPlayer()->IsExistGood(target), target == focus);
    lines->Set(std::move(branches));
}

// ---- its lines ----

// Down from the gear, across, and down to each material. Those that are lit lie above the others.
void PopupEquipmentGetLines::Draw(const Brush& brush) const {
    constexpr float Thick = 12;
    constexpr Color Lit = palette::ColorsOf(LookTint::Mint).Upper, Unlit = Color::Hex(0x3F66A6);
    Rect area = Area();
    float middle = area.y + area.height / 2, center = area.x + area.width / 2;
    auto line = [&](float left, float bottom, float width, float height, bool isLit) {
        brush.To.Box(brush.DrawOrder, brush.On, {left, bottom, width, height},
                     (isLit ? Lit : Unlit) * brush.Tint);
    };
    // Two passes, the unlit branches first, so that a lit one covers the stretch of crossbar they
    // share.
    for (bool isLit : {false, true}) {
        for (const Branch& branch : _branches) {
            if (branch.IsLit != isLit) continue;
            float from = std::min(branch.X, 0.0f), to = std::max(branch.X, 0.0f);
            // The bar is longer by half its thickness at both ends, which fills the corners. For X
            // = 168 it starts 6 left of the centre and is 180 wide; for X = 0 it is a square of
            // 12.
            line(center + from - Thick / 2, middle - Thick / 2, to - from + Thick, Thick, isLit);
            line(center + branch.X - Thick / 2, area.y, Thick, middle - area.y, isLit);
        }
    }
    bool isAllLit = std::ranges::all_of(_branches, &Branch::IsLit);
    line(center - Thick / 2, middle, Thick, area.y + area.height - middle, isAllLit);
}

// ---- a part of it ----

void PopupEquipmentGetRecipeIcon::Init(GoodAction clickAction) {
    // Reads _item when the tap comes, not now, so this one handler stays right after each later
    // Set.
    auto click = [this, clickAction = std::move(clickAction)] {
        clickAction(_item);
        return true;
    };
    _icon = MakeIcon<CommonItemIcon>(iconObj, 5, iconObj->GetComponent<Widget>()->Width() / CommonIcon::Width,
                                     click, false);
}

void PopupEquipmentGetRecipeIcon::Set(const RewardGoodFixed& item, bool isEnough, bool isFocus) {
    _item = item;
    _icon->Set(item);
    _icon->SetCountText("");
    // Focus wins over enough: a part that is both gets select_frame.
    frameSprite->SetActive(isFocus || isEnough);
    frameSprite->SetName(isFocus ? "select_frame" : "selectable_frame");
    countLabel->SetText("");
    getAbleObj->Off();
}

void PopupEquipmentGetRecipeIcon::SetCount(int32_t held, bool isGetAble) {
    bool isEnough = held >= _item.Count;
    // With 3 held of 10 the 3 has a colour of its own; from 10 on the whole text has one colour.
    countLabel->SetText(FormatText(
        isEnough ? "{0:n0}[BCD0F2]/{1:n0}[-]" : "[FF9A9A]{0:n0}[-][BCD0F2]/{1:n0}[-]", held, _item.Count));
    getAbleObj->SetActive(isGetAble);
}

}  // namespace vyr
