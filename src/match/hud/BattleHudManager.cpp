#include "match/hud/BattleHudManager.h"

#include "engine/Scene.h"
#include "engine/world/Camera.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudSkillNameText.h"
#include "match/play/BattleManager.h"

COMPONENT(vyr::BattleHudManager)

namespace vyr {

glm::vec3 BattleHudManager::GetUiPosition(const Camera& battleCamera, const Camera& uiCamera,
                                          glm::vec3 position) {
    glm::vec3 place = uiCamera.FromViewport(battleCamera.ToViewport(position));
    return {place.x, place.y, 0};
}

void BattleHudManager::ShowSkillNameText(BattleUnit& target, const SkillInfo& skill,
                                         const ShowDataHudNameText& data) {
    if (!_manager) return;
    auto idle = std::ranges::find_if(_skillNames, [](const auto& text) { return !text->IsActive(); });
    if (idle == _skillNames.end())
        idle = _skillNames.insert(idle, MakeInstance(skillNamePattern.Get(), GetObject()));
    (*idle)->Play(*_manager, target, skill, data);
}

}  // namespace vyr
