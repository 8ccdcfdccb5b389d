// All that floats above units: their health, buffs, skill names, numbers and fans.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "client/records/BattleAddFanCoinData.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class BattleHudSkillNameText;
class BattleManager;
class BattleUnit;
class SkillInfo;
struct ShowDataHudNameText;

class BattleHudManager : public Component {
  public:
    using FanAction = std::function<void(const BattleAddFanCoinData&)>;

    // The editor of skill shows has no match: none.
    void Init(BattleManager* manager, Camera& uiCamera, Camera& battleCamera) { _manager = manager; }
    void SetUnits(const std::vector<BattleUnit*>& units) {}  // in place of those before
    void PlayShowUnits(const std::vector<uint32_t>& unitIds, bool isShowReceivePower,
                       bool isShowBattlerAfterLayer) {}
    void ClearShowUnits() {}
    void Hide() {}
    void ShowBuff(const VyrBattleActionResultAddBuff& data) {}
    void ShowSkillNameText(BattleUnit& target, const SkillInfo& skill, const ShowDataHudNameText& data);
    void PlayDebugText(BattleUnit& unit, const std::string& text, const std::string& iconName, Color color) {}
    void SetShowDebugText(bool isShown) {}
    bool IsShowDebugText() const { return false; }
    void PlayAddFan(BattleUnit& unit, const BattleAddFanCoinData& data, FanAction arrived, FanAction ended) {}
    void PauseFanObj(bool isPause) {}
    void SetTouchLock(bool isLocked) {}

    // A place of the court on the interface.
    static glm::vec3 GetUiPosition(const Camera& battleCamera, const Camera& uiCamera, glm::vec3 position);

  private:
    Template<BattleHudSkillNameText> NAMED(skillNamePattern);
    std::vector<Ref<BattleHudSkillNameText>> _skillNames;  // used again
    Ref<BattleManager> _manager;
};

}  // namespace vyr
