// All that floats above units: their health, buffs, skill names, numbers and fans.
//
// Health and buffs show while somebody asks for them: of all units for a while after two quick touches, of
// one unit after it got a buff, of some while their player chooses a card.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/common/Collections.h"
#include "match/hud/BattleFloatingTexts.h"

namespace engine {
class Camera;
}

namespace vyr {

class BattleHudSkillNameText;
class BattleManager;
class BattleUnitHud;
class SkillInfo;
struct ShowDataHudNameText;

class BattleHudManager : public Component {
  public:
    using FanAction = BattleAddFanObj::Action;

    // The editor of skill shows has no match: none.
    void Init(BattleManager* manager, Camera& uiCamera, Camera& battleCamera);
    void SetUnits(const std::vector<BattleUnit*>& units);  // in place of those before

    // Briefly: only their attributes, as the play goes on below them.
    void PlayShowUnits(const std::vector<uint32_t>& unitIds, bool isShowReceivePower, bool isBrief = false);
    void ClearShowUnits() { _chosenUnits.Clear(); }  // they fade
    void Hide();                                     // at once
    void ShowBuff(const VyrBattleActionResultAddBuff& data);
    void ShowSkillNameText(BattleUnit& target, const SkillInfo& skill, const ShowDataHudNameText& data);
    void PlayDebugText(BattleUnit& unit, const std::string& text, const std::string& iconName, Color color);
    void SetShowDebugText(bool isShown);
    bool IsShowDebugText() const { return _isShowDebugText; }
    void PlayAddFan(BattleUnit& unit, const BattleAddFanCoinData& data, FanAction arrived);
    void PauseFanObj(bool isPause);
    bool IsPause() const;  // the match stands still
    void SetTouchLock(bool isLocked) { _isTouchLocked = isLocked; }

    // A place of the court on the interface.
    static glm::vec3 GetUiPosition(const Camera& battleCamera, const Camera& uiCamera, glm::vec3 position);
    glm::vec3 GetUiPosition(glm::vec3 position) const;
    glm::vec3 GetPlaceAbove(const BattleUnit& unit, float metres) const;  // its head
    // For a text that has risen so far from a head: behind it, as the ball comes and goes over the net. Below who
    // serves from there it does not rise; lines count from the first one.
    glm::vec3 GetTextPlace(glm::vec3 head, float risen, int line) const;

    // Whether something of this unit, there on the interface, lies over the ball or another one who plays it.
    bool IsCoveringPlay(const BattleUnit& unit, glm::vec3 place, glm::vec2 size) const;

    bool IsShowingTeam() const;  // that celebrates

    BattleUnit* GetTouchedUnit(glm::vec2 screenPoint) const;  // by its name; or none

    void OnStep() override;
    void OnLateStep() override;

  private:
    void PressScreen();
    void FindPlay();
    template <class T>
    T& GetIdle(std::vector<Ref<T>>& pool, const Template<T>& pattern);

    Click NAMED(pressArea, &BattleHudManager::PressScreen);
    Child<Widget> NAMED(container);
    Template<BattleUnitHud> NAMED(unitHudPattern);
    Template<BattleHudSkillNameText> NAMED(skillNamePattern);
    Template<BattleDebugText> NAMED(debugTextPattern);
    Template<BattleAddFanObj> NAMED(addFanPattern);
    Ref<BattleManager> _manager;
    Ref<Camera> _uiCamera, _battleCamera;
    Dict<uint32_t, Ref<BattleUnitHud>> _unitHuds{Present};
    std::vector<Ref<BattleHudSkillNameText>> _skillNames;  // used again, as those below
    std::vector<Ref<BattleDebugText>> _debugTexts;
    std::vector<Ref<BattleAddFanObj>> _fans;
    HashSet<uint32_t> _chosenUnits{Present};
    Dict<uint32_t, float> _unitTimes{Present};  // for which single units are still shown
    struct Play {
        const BattleUnit* Unit;  // none: the ball
        glm::vec2 Place, Half;   // its middle and half its size on the interface
    };
    std::vector<Play> _play;  // what must be seen now
    bool _isBrief = false, _isChoosing = false;
    float _allTime = 0, _sincePress = 100, _fadeSpeed = 0;
    bool _isShowDebugText = true, _isTouchLocked = false;
};

}  // namespace vyr
