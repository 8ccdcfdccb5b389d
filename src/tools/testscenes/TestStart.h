// The way into the game for developers: which servers, tables and web service it uses. ./play --scene "test
// start"
#pragma once
#include "data/tables/ServerInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {

class InterfaceCamera;
class PickButton;

class TestStart : public Component {
  public:
    void OnReady() override;

  private:
    void ClickServerTypeBtn(int index);
    void ClickUseLocalResourceBtn();
    void ClickUseLocalWeb();
    void StartBtn();
    void Refresh();

    Child<InterfaceCamera> NAMED(camera);
    Children<PickButton> NAMED(serverTypeBtns, 4);
    Child<PickButton> NAMED(useLocalResourceBtn);
    Child<Label> NAMED(noPatchLabel);  // why there is no choice
    Child<PickButton> NAMED(useLocalWebBtn);
    Click NAMED(startBtn, &TestStart::StartBtn);
};

}  // namespace vyr
