// The title: from the program's start, or a restart, to the lobby. It finds out who plays and readies
// everything that the game needs: servers, patched files, tables, the player.
#pragma once
#include "engine/Component.h"
#include "net/web/EntranceMessages.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class FallingPaper;
class InterfaceCamera;
class ScreenFilm;
struct Account;
class StartDownload;
class StartSignIn;
class StartTeam;
enum class LanguageKey : int32_t;
enum class ResultCode : int32_t;

class StartManager : public Component {
  public:
    static void DefineScene();  // "Start"
    static std::string TitlePictureOf(int32_t titleImageId);  // of a season

    void OnWake() override;

  private:
    Routine CoShowTitleImage(int32_t id);
    Routine CoLoadAhead();
    // One after the other, each called by the one before.
    void CheckEntrance();
    void GetNotices();
    void ChoosePlayer();
    void CheckPatch();
    void AskForPatch(int64_t size);
    void DownloadPatch();
    void Connect();
    void GetTitleImages();
    void LoadTables();
    void Login();
    void GotoLobbyScene();

    void ShowClosed(const EntranceServer::WebResponseServerOpenCheck& answer);
    void SignIn(Account account);  // at its platform
    void CreateAccount(Account account);
    void ForgetPlayer();
    void FailLogin(ResultCode code);
    void ShowState(LanguageKey text, float progress);
    void ClickStart();
    void ClickNoticeBtn();
    void ClickLanguage();

    Child<InterfaceCamera> NAMED(interfaceCamera);
    Child<FallingPaper> NAMED(paper);
    Child<Sprite> NAMED(titleImage, StartsOff);  // of a season, in place of the sky and the paper
    Child<StartTeam> NAMED(team);
    Child<Label> NAMED(nameLabel);  // of the game, in two lines
    Child<Label> NAMED(subNameLabel);
    Child<Label> NAMED(accountLabel);
    Child<Label> NAMED(versionLabel);
    Child<Label> NAMED(stateLabel);
    Child<ProgressBar> NAMED(progressBar, StartsOff);
    Child<StartSignIn> NAMED(signIn, StartsOff);
    Child<StartDownload> NAMED(download, StartsOff);
    Child<ScreenFilm> NAMED(film, StartsOff);
    Click NAMED(startButton, &StartManager::ClickStart, StartsOff);  // the whole screen
    Child<Label> NAMED(touchLabel, Inside(startButton));
    Click NAMED(noticeButton, &StartManager::ClickNoticeBtn);
    Click NAMED(languageButton, &StartManager::ClickLanguage);
    Child<Label> NAMED(languageLabel, Inside(languageButton));
};

}  // namespace vyr
