/*
 * Shows one skill with its texts and match-ups, beside a copy of the card it was opened from.
 * InitDetail makes two icons, one inside the frame and one for the copy, and SetDetail fills both
 * and sets the height of the frame. ShowDetail then places everything from that height and the
 * card in _values, so SetDetail has to come first.
 */
#include "match/hud/PopupBattleSkillDetail.h"

#include <glm/common.hpp>

#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/SkillMatchUps.h"

COMPONENT(vyr::PopupBattleSkillDetail)

namespace vyr {

constexpr int detailIconDepth = 20;

void PopupBattleSkillDetail::InitDetail() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::DetailView));
    _icon = MakeIcon<CommonSkillIcon>(iconObj, detailIconDepth, 0.825f, nullptr, false, true);
    _icon->SetShowExpProgressBar(false);
    // A tap on the copy closes the popup.
    _card = MakeIcon<CommonSkillIcon>(
        cardObj, detailIconDepth, 1.0f, [this](const auto*) { Close(); }, false);
    _card->SetShowExpProgressBar(false);
}

// "Rock · Power 150"
static std::string GetKind(const UnitSkillInfo::SkillData& skill, int32_t level) {
    std::vector<std::string> parts;
    if (skill.Attribute != BattleAttribute::None)
        parts.push_back(GameTexts::GetAttributeName(skill.Attribute));
    if (skill.Info->UseLevelUp)
        parts.push_back(LanguageManager::GetText(LanguageKey::StatPower) + " " +
                        std::to_string(skill.GetSkillPower(std::max(level, 1))));
    std::string text;
    // The dot goes before the second part only, so a single part stands alone and no parts give an
    // empty text.
    for (const std::string& part : parts) text += (text.empty() ? "" : " · ") + part;
    return text;
}

void PopupBattleSkillDetail::SetDetail(const Values& values) {
    const SkillInfo& skill = *values.skill->Info;
    _values = values;
    _icon->Shirt = _card->Shirt = values.shirt;
    _icon->Set(values.unit, values.skill, values.level);
    _card->Set(values.unit, values.skill, values.level);
    nameLabel->SetText(GameTexts::GetSkillName(skill));
    kindLabel->SetText(GetKind(*values.skill, values.level));
    detailLabel->SetText(GameTexts::GetSkillText(values.unit, skill, values.level));
    countersObj->Set(skill);
    // Asked after Set, which gives it the skill. Without match-ups the frame shrinks from 762 to
    // 435 and the layout is done again.
    bool hasCounters = !countersObj->IsEmpty();
    countersObj->SetActive(hasCounters);
    _frame->SetHeight(hasCounters ? 762 : 435);
    LayOutAgain(*GetObject());
}

// As near to the card as the screen allows.
void PopupBattleSkillDetail::ShowDetail() {
    constexpr float margin = 12, aboveCard = 127;
    const Camera* camera = Camera::Drawing(GetObject()->Layer());  // none while the device sleeps
    bool isBesideCard = _values.card && camera;
    cardObj->SetActive(isBesideCard);
    if (!isBesideCard) return;
    // Half the frame plus the margin: a height of 762 gives 393. The centre must stay that far
    // from each screen edge.
    glm::vec2 card = _values.card->Position(), size = _frame->Size() / 2.0f + margin;
    glm::vec2 lowest = glm::vec2(camera->FromViewport({0, 0, 0})) + size,
              highest = glm::vec2(camera->FromViewport({1, 1, 0})) - size;
    // Above a card at the foot, the half height cancels out: the lower edge of the frame lies 127
    // + 12 = 139 over the middle of the card, however tall the frame is.
    glm::vec2 place = card + (_values.isAtSide ? glm::vec2(-650, -250) : glm::vec2(-390, aboveCard + size.y));
    GetObject()->SetPosition(glm::vec3(glm::clamp(place, lowest, highest), 0));
    // Placed after the popup, whose move would carry the copy along.
    cardObj->SetPosition(_values.card->Position());
    // Divides out the scale of the popup: a card at 0.9 in a popup at 1.5 needs a local scale of
    // 0.6.
    cardObj->SetLocalScale(_values.card->WorldScale() / GetObject()->WorldScale());
}

}  // namespace vyr
