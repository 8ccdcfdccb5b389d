/*
 * Lets a developer pick the server, the source of the tables and the web service before the game
 * starts. The choices live in BuildInfo and GlobalInfo, not here: each click changes them there
 * and calls Refresh, which reads them back and marks the buttons. StartBtn then loads the Start
 * scene.
 */
#include "tools/testscenes/TestStart.h"

#include "app/GameTables.h"
#include "data/enums/SceneType.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/GlobalInfo.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/InterfaceCamera.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::TestStart)

namespace vyr {

using ServerType = ServerInfo::ServerType;

// A button's index is its place in this list, so the list needs an entry for each of the four
// serverTypeBtns.
static constexpr ServerType TestServers[] = {ServerType::Local, ServerType::Qrn, ServerType::Wvt,
                                             ServerType::Test};

void TestStart::OnReady() {
    for (int i = 0; i < serverTypeBtns.Count(); i++) {
        serverTypeBtns[i].Init(i, Bound(this, &TestStart::ClickServerTypeBtn));
        serverTypeBtns[i].Set(EnumName(TestServers[i]));
    }
    useLocalResourceBtn->Init(0, Bound(this, [this](int) { ClickUseLocalResourceBtn(); }));
    useLocalResourceBtn->Set("Local resources");
    useLocalWebBtn->Init(0, Bound(this, [this](int) { ClickUseLocalWeb(); }));
    useLocalWebBtn->Set("Local web service");
    // Overrides the server set before, each time this scene opens.
    InfoManager::BuildInfo().SetServerType(ServerType::Test);
    ChooseTableSource();
    Refresh();
}

void TestStart::Refresh() {
    for (int i = 0; i < serverTypeBtns.Count(); i++)
        serverTypeBtns[i].SetSelected(InfoManager::BuildInfo().ServerType() == TestServers[i]);
    const GlobalInfo& global = InfoManager::GlobalInfo();
    useLocalResourceBtn->SetSelected(global.UseResourceType == UseResourceType::Local);
    // With tables of type Client the button is disabled and noPatchLabel appears instead of a
    // choice.
    useLocalResourceBtn->SetUsable(global.UseResourceType != UseResourceType::Client);
    noPatchLabel->SetActive(global.UseResourceType == UseResourceType::Client);
    useLocalWebBtn->SetSelected(global.IsUseLocalWeb);
}

void TestStart::ClickServerTypeBtn(int index) {
    InfoManager::BuildInfo().SetServerType(TestServers[index]);
    Refresh();
}

// What came with the program stays as it is.
void TestStart::ClickUseLocalResourceBtn() {
    GlobalInfo& global = InfoManager::GlobalInfo();
    // Switches between Local and Patch. Client is left alone here too, not just by the disabled
    // button.
    if (global.UseResourceType != UseResourceType::Client)
        global.SetUseResourceType(global.UseResourceType == UseResourceType::Local ? UseResourceType::Patch
                                                                                   : UseResourceType::Local);
    Refresh();
}

void TestStart::ClickUseLocalWeb() {
    GlobalInfo& global = InfoManager::GlobalInfo();
    global.IsUseLocalWeb = !global.IsUseLocalWeb;
    Refresh();
}

void TestStart::StartBtn() { Scenes::LoadSoon(EnumName(SceneType::Start), false); }

}  // namespace vyr
