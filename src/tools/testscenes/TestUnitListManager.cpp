/*
 * Pages through the unit table and stands the figures of one page in a row on the court. The
 * buttons move _currentIndex by ShowCount, and RefreshUnit then builds the whole page anew. Two
 * cameras take part: the battle camera shows the figures, the interface camera their ids.
 */
#include "tools/testscenes/TestUnitListManager.h"

#include "app/GameManager.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/world/Camera.h"
#include "match/court/BattleGround.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/CourtFloor.h"
#include "tools/ToolInterface.h"
#include "ui/InterfaceCamera.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::TestUnitListManager)

namespace vyr {

void TestUnitListManager::OnReady() {
    BattleGround::SetBattleData();
    battleCamera->Init(BattleBackgroundData(), BattleCameraData());
    floor->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    ShowOverWorld(*uiCamera, *uiRootObj);
    RefreshUnit();
}

void TestUnitListManager::RefreshUnit() {
    // The figures are separate objects, so clearing the list alone would leave the old page
    // standing.
    for (const Ref<UnitAnimator>& figure : _unitAnimatorList) figure->GetObject()->Destroy();
    _unitAnimatorList.clear();
    std::vector<const UnitInfo*> units = InfoManager::UnitInfos().Values();
    for (int k = 0; k < ShowCount; k++) {
        size_t index = size_t(_currentIndex + k);
        Label& label = classIdLabels[k];
        label.SetActive(index < units.size());
        // Goes on rather than stopping, so that the remaining labels of a short last page are
        // hidden as well.
        if (index >= units.size()) continue;
        const UnitInfo& unit = *units[index];
        UnitAnimator* figure = UnitAnimator::MakeNewUnit(unit.ClassId, unit.School, false, false, 0);
        _unitAnimatorList.emplace_back(figure);
        figure->SetLayer(CameraLayer::BattleUnit);
        Object& place = *figure->GetObject();
        place.SetParentAtOrigin(obj);
        // Ten places 1.4 apart, from -6.3 to 6.3, so the row is centred.
        place.SetLocalPosition({float(k) * 1.4f - 6.3f, 0, 0});
        place.SetLocalAngles({0, 70, 0});
        place.SetLocalScale(glm::vec3(1.5f));
        label.SetText(std::to_string(unit.ClassId));
        // Takes a point just below the figure to the screen and from there into the interface, as
        // the label belongs to another camera.
        glm::vec3 below = battleCamera->mainCamera->ToScreen(place.Position() - glm::vec3(0, 0.5f, 0));
        glm::vec3 shown = uiCamera->FromScreen(below);
        label.GetObject()->SetPosition({shown.x, shown.y, 0});
    }
}

void TestUnitListManager::ClickPrevBtn() {
    if (_currentIndex < ShowCount) return;
    _currentIndex -= ShowCount;
    RefreshUnit();
}

void TestUnitListManager::ClickNextBtn() {
    // No empty page: with 20 units the page from 10 is the last, with 25 the one from 20.
    if (InfoManager::UnitInfos().Count() <= _currentIndex + ShowCount) return;
    _currentIndex += ShowCount;
    RefreshUnit();
}

void TestUnitListManager::ClickBackBtn() {
    // Without a player there is no lobby to return to, so the game restarts.
    MyPlayer() ? GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg()) : GameManager::RestartGame();
}

}  // namespace vyr
