#include "match/hud/PopupBattleSkillDetail.h"

#include <glm/common.hpp>

#include "client/rules/SkillRules.h"
#include "client/rules/UnitOrder.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::SkillRow)
COMPONENT(vyr::PopupBattleSkillDetail)

namespace vyr {

using LanguageType = LanguageManager::LanguageType;

constexpr int detailIconDepth = 20;

void SkillRow::Set(const HashSet<int32_t>& groupIds) {
    size_t count = 0;
    for (int32_t groupId : groupIds) {
        int32_t skillClassId = UnitOrder::GetBestRaritySkillByGroupId(groupId);
        if (skillClassId == 0) continue;
        if (count == _icons.size())
            _icons.push_back(MakeIcon<CommonSkillIcon>(GetObject(), detailIconDepth, 0.74f, nullptr, true));
        _icons[count]->On();
        _icons[count++]->Set(skillClassId, 1);
    }
    _count = static_cast<int>(count);
    for (; count < _icons.size(); count++) _icons[count]->Off();
    _grid->Reposition();
    _view->Stop();
    _view->ResetPosition();
}

void PopupBattleSkillDetail::InitDetail() {
    std::string skill = " " + LanguageManager::GetText(LanguageKey::Skill);
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::DetailView));
    favorableLabel->SetText(LanguageManager::GetText(LanguageKey::Favorable) + skill);
    unfavorableLabel->SetText(LanguageManager::GetText(LanguageKey::UnFavorable) + skill);
    _icon = MakeIcon<CommonSkillIcon>(iconObj, detailIconDepth, 0.825f, nullptr, false, true);
    _icon->SetShowExpProgressBar(false);
    _card = MakeIcon<CommonSkillIcon>(
        cardObj, detailIconDepth, 1.0f, [this](const auto*) { Close(); }, false);
    _card->SetShowExpProgressBar(false);
}

// "Smashes · Rock · Power 150"
static std::string GetKind(const UnitSkillInfo::SkillData& skill, int32_t level) {
    std::vector<std::string> parts;
    if (int32_t target = skill.Info->SkillGoodTarget)
        parts.push_back(LanguageManager::GetTypeText(LanguageType::SkillGoodTargetDesc, target));
    if (skill.Attribute != BattleAttribute::None)
        parts.push_back(GameTexts::GetAttributeName(skill.Attribute));
    if (skill.Info->UseLevelUp)
        parts.push_back(LanguageManager::GetText(LanguageKey::StatPower) + " " +
                        std::to_string(skill.GetSkillPower(std::max(level, 1))));
    std::string text;
    for (const std::string& part : parts) text += (text.empty() ? "" : " · ") + part;
    return text;
}

void PopupBattleSkillDetail::SetDetail(const Values& values) {
    const SkillInfo& skill = *values.skill->Info;
    _values = values;
    _icon->Set(values.unit, values.skill, values.level);
    _card->Set(values.unit, values.skill, values.level);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SkillName, skill.ClassId));
    kindLabel->SetText(GetKind(*values.skill, values.level));
    detailLabel->SetText(GameTexts::GetSkillText(values.unit, skill, values.level));
    const auto* good =
        skill.SkillGoodTarget > 0 ? InfoManager::SkillGoodTargetInfos().Find(skill.SkillGoodTarget) : nullptr;
    favorableRow->Set(good ? good->GetGoodTargetSkillGroupIds() : HashSet<int32_t>(Present));
    unfavorableRow->Set(SkillRules::GetUnfavorableSkillGroupIds(skill));
    bool hasCounters = favorableRow->Count() + unfavorableRow->Count() > 0;
    countersObj->SetActive(hasCounters);
    _frame->SetHeight(hasCounters ? 762 : 435);
    LayOutAgain(*GetObject());
}

// As near to the card as the screen allows.
void PopupBattleSkillDetail::ShowDetail() {
    constexpr float margin = 12, aboveCard = 127;
    cardObj->SetActive(_values.card);
    if (!_values.card) return;
    const Camera& camera = *Camera::Drawing(GetObject()->Layer());
    glm::vec2 card = _values.card->Position(), size = _frame->Size() / 2.0f + margin;
    glm::vec2 lowest = glm::vec2(camera.FromViewport({0, 0, 0})) + size,
              highest = glm::vec2(camera.FromViewport({1, 1, 0})) - size;
    glm::vec2 place = card + (_values.isAtSide ? glm::vec2(-650, -250) : glm::vec2(-390, aboveCard + size.y));
    GetObject()->SetPosition(glm::vec3(glm::clamp(place, lowest, highest), 0));
    cardObj->SetPosition(_values.card->Position());
    cardObj->SetLocalScale(_values.card->WorldScale() / GetObject()->WorldScale());
}

}  // namespace vyr
