/*
 * Leads from the title to the lobby through a chain of callbacks: title picture and film, server
 * state, notices, choice of account, patch, connection, tables, login. A step starts the next one
 * when its answer arrives. Failures on the way mostly end in a popup that restarts the game, while
 * a cancelled sign-in or an unfinished account leads back to ChoosePlayer. The account stored on
 * the device is the state they share: ChoosePlayer, ClickStart and FailLogin read it anew, so
 * changes to it must be stored before the chain goes on.
 */
#include "app/start/StartManager.h"

#include "app/Account.h"
#include "app/GameManager.h"
#include "app/GameTables.h"
#include "app/PatchManager.h"
#include "app/SignManager.h"
#include "app/start/PopupCreateAccount.h"
#include "app/start/PopupLoginPlatform.h"
#include "app/start/StartDownload.h"
#include "app/start/StartSignIn.h"
#include "app/start/StartTeam.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UseResourceType.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "data/tables/TitleImgScheduleInfo.h"
#include "engine/Bound.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/draw/Drawings.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"
#include "net/ProtocolSettings.h"
#include "net/ServerChecks.h"
#include "net/packets/ServerPackets.h"
#include "net/web/PlatformSignIn.h"
#include "ui/InterfaceCamera.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/FallingPaper.h"
#include "ui/pieces/ScreenFilm.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::StartManager)

namespace vyr {
namespace {

constexpr Color Ink{0x17 / 255.0f, 0x2A / 255.0f, 0x4F / 255.0f};
// Entry 0 is only a filler, because the codes start at 1.
constexpr const char* LanguageNames[] = {"", "한국어", "English", "日本語"};  // by LanguageCode

NetworkManager& Net() { return *NetworkManager::GetInstance(); }

// The one whose time it is, as the server told it last; 0: none.
int32_t FindTitleImage() {
    ResponseTitleImageSchedule stored;
    try {
        std::string text = GameManager::GetLocalString(PlayerPrefKey::TitleImgList, "");
        // With nothing stored yet, the list stays empty and the result is 0.
        if (!text.empty()) ReadJson(text, stored);
    } catch (const Error&) {
        return 0;  // the next answer replaces it
    }
    DateTime now = GameManager::ServerTime();  // no frame has told the tables' clock yet
    for (const auto& schedule : stored.Schedules) {
        // Both ends belong to the period. If periods overlap, the first in the list wins, and null
        // entries are skipped.
        if (schedule && schedule->StartDate <= now && now <= schedule->EndDate) return schedule->TitleImageId;
    }
    return 0;
}

const TitleImgScheduleInfo* FindTitleInfo(int32_t id) {
    ChooseTableSource();
    try {
        // Loads only what the title needs, since this runs before the patch check. LoadGameTables
        // brings the rest later.
        InfoManager::Init(InfoManager::InitType::OnlyTitle);
        return InfoManager::TitleImgScheduleInfos().Find(id);
    } catch (const Error& error) {
        Log::Warning(std::string("the title's table can't be used: ") + error.what());
        // Null means no title picture and no film; the start itself goes on.
        return nullptr;
    }
}

void ShowRestart(LanguageKey text) {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(text), GameManager::RestartGame, 2);
}

}  // namespace

void StartManager::DefineScene() { Scenes::Define<StartManager>(EnumName(SceneType::Start)); }

void StartManager::OnWake() {
    GameManager::NoteStart();
    for (Label* label : {nameLabel.Get(), subNameLabel.Get()})
        label->SetEffect(LabelEffect::Outline, Ink, {12, 12});
    nameLabel->SetSpacing(6, 0);
    subNameLabel->SetSpacing(13, 0);
    for (Label* label : {accountLabel.Get(), versionLabel.Get(), stateLabel.Get()})
        label->SetEffect(LabelEffect::Outline, Ink, {3, 3});
    touchLabel->SetEffect(LabelEffect::Outline, Ink, {6, 6});
    touchLabel->SetText(LanguageManager::GetText(LanguageKey::StartTouch));
    TweenScale(touchLabel->GetObject(), {1.08f, 1.08f, 1}, 0.7f)
        .Ease(EaseType::easeInOutQuad)
        .ThereAndBack(Tween::Forever);
    languageLabel->SetText(LanguageNames[static_cast<size_t>(LanguageManager::Code())]);
    LayOutAgain(*languageButton->GetObject());
    const BuildInfo& build = InfoManager::BuildInfo();
    versionLabel->SetText(LanguageManager::GetText(LanguageKey::StartVersion, build.Version()));
    // Stays off until GetNotices has received a list.
    noticeButton->Off();
    // Either way CheckEntrance runs once: directly without an image, or at the end of the routine.
    if (int32_t image = FindTitleImage())
        StartRoutine(CoShowTitleImage(image));
    else
        CheckEntrance();
}

std::string StartManager::TitlePictureOf(int32_t titleImageId) {
    return "titleimg_" + std::to_string(titleImageId);
}

// The picture takes its time before the game goes on.
Routine StartManager::CoShowTitleImage(int32_t id) {
    const TitleImgScheduleInfo* info = FindTitleInfo(id);
    // Picture and film are independent: an id without a drawing can still play its film. If
    // neither applies, the routine goes straight on to CheckEntrance.
    if (info && Engine::Get<Drawings>().Find(TitlePictureOf(id))) {
        titleImage->SetName(TitlePictureOf(id));
        titleImage->On();
        paper->Off();
        co_await RealSeconds(info->AnimationEndTime);
    }
    if (info && info->IsShowVideo && GameManager::GetLocalBool(PlayerPrefKey::SettingTitleVideo, true)) {
        film->On();
        co_await film->CoPlay("titlevideo/" + std::to_string(id),
                              GameManager::GetLocalFloat(PlayerPrefKey::SettingSfx, 1));
        film->Off();
    }
    CheckEntrance();
}

void StartManager::ClickLanguage() {
    // Goes round the languages: 1 gives 1 % 3 + 1 = 2, and Jpn, which is 3, gives 3 % 3 + 1 = 1.
    // The filler 0 can't come out.
    int32_t next =
        static_cast<int32_t>(LanguageManager::Code()) % static_cast<int32_t>(LanguageCode::Jpn) + 1;
    GameManager::SetLocalValue(PlayerPrefKey::LanguageCode, next);
    GameManager::RestartGame();
}

void StartManager::ShowState(LanguageKey text, float progress) {
    // The text receives a whole percentage, so 0.2 becomes 20. The callers pass fixed marks for
    // the steps, from 0 at the entrance to 1 before the lobby, not a measured progress.
    stateLabel->SetText(LanguageManager::GetText(text, static_cast<int32_t>(progress * 100)));
    progressBar->On();
    progressBar->SetValue(progress);
}

// ---- servers and notices ----

void StartManager::CheckEntrance() {
    ShowState(LanguageKey::StartEntrance, 0);
    // An open server leads on to the notices, a closed one to the popup with the time of its
    // maintenance.
    Net().Checks().EntranceServerStateCheck(Bound(this, &StartManager::GetNotices),
                                            Bound(this, &StartManager::ShowClosed));
}

void StartManager::ShowClosed(const EntranceServer::WebResponseServerOpenCheck& answer) {
    constexpr std::string_view form = "MM/dd HH:mm:ss";
    FrontUiManager::ShowCommonPopup(
        "",
        LanguageManager::GetText(LanguageKey::ServerCheckTime, answer.StartTime.Format(form),
                                 answer.EndTime.Format(form)),
        GameManager::RestartGame, 2);
}

// Without notices the game goes on all the same.
void StartManager::GetNotices() {
    auto take = [this](int32_t error, const EntranceServer::WebResponseGetNotice& answer) {
        if (error == 0) {
            GameManager::SetNotice({answer.NoticeList.begin(), answer.NoticeList.end()});
            noticeButton->On();
        }
        // Runs after an error as well; the notice button then just stays off.
        ChoosePlayer();
        StartRoutine(CoLoadAhead());
    };
    HttpManager::GetInstance()->RequestToEntranceServer(EntranceServer::WebRequestGetNotice(),
                                                        Bound(this, take), false, true);
}

// While somebody looks at the title, so that nothing is left to wait for after his tap. The server needs the
// tables, too.
Routine StartManager::CoLoadAhead() {
    // The load runs in one go and holds up the frame, so one frame passes first to let what
    // ChoosePlayer has just shown be drawn.
    co_await NextFrame();
    LoadGameTables();
}

void StartManager::ClickNoticeBtn() {
    if (GameManager::NoticeList().empty()) return FrontUiManager::ShowToast(LanguageKey::NoticeEmpty);
    PopupManager::Show(PopupType::Notice);
}

// ---- who plays ----

void StartManager::ChoosePlayer() {
    Account account = Account::Stored();
    accountLabel->SetText(account.Id ? "ID " + std::to_string(account.Id) : "");
    stateLabel->SetText("");
    progressBar->Off();
    // A platform without an id counts as well: the player has signed in there but has no account
    // in the game yet. The login then fails with NoDbData, and FailLogin opens the account popup.
    if (account.Id || account.Platform != LoginPlatformType::None) return startButton->On();
    signIn->Show(Bound(this, [this](LoginPlatformType platform) {
        // None stands for playing without a platform, so the account is created at once. Otherwise
        // the sign-in comes first.
        platform == LoginPlatformType::None ? CreateAccount({}) : SignIn({.Platform = platform});
    }));
}

void StartManager::SignIn(Account account) {
    // The account is copied into the callback, which runs long after this method has returned.
    auto signedIn = [this, account](const std::string& socialId) {
        Account known = account;
        known.SocialId = socialId;
        // If the account can't be stored, the player is back at the choice, since the later steps
        // rely on the stored one.
        known.TryStore() ? CheckPatch() : ChoosePlayer();
    };
    // The social id goes along as the former id, from which the popup fills in the name. For a
    // fresh sign-in it is empty.
    PopupManager::Show<PopupLoginPlatform>({account.Platform, Bound(this, signedIn),
                                            Bound(this, &StartManager::ChoosePlayer), account.SocialId});
}

void StartManager::CreateAccount(Account account) {
    PopupManager::Show<PopupCreateAccount>({std::move(account), Bound(this, &StartManager::CheckPatch),
                                            Bound(this, &StartManager::ForgetPlayer)});
}

void StartManager::ForgetPlayer() {
    // A platform stored by SignIn would otherwise make ChoosePlayer offer the start button again
    // instead of the choice.
    Account::Forget();
    ChoosePlayer();
}

void StartManager::ClickStart() {
    SoundManager::PlaySfxFile("countdown_go");
    // A second tap must not start the chain twice. ChoosePlayer brings the button back if the
    // player returns to it.
    startButton->Off();
    Account account = Account::Stored();
    // Without a platform there is no password to ask for. A platform account whose social id has
    // no key must sign in before it goes on.
    bool hasPassword = account.Platform == LoginPlatformType::None || SocialIds::HasKey(account.SocialId);
    hasPassword ? CheckPatch() : SignIn(account);
}

// ---- files, connection, tables ----

void StartManager::CheckPatch() {
    PatchManager::GetInstance()->Init(std::string(ProtocolSettings::PatchPass));
    PatchManager::GetInstance()->GetPatchFileSize(Bound(this, &StartManager::AskForPatch));
}

// A negative size means that the check failed, zero that there is nothing to load, and a positive
// one is the number of bytes to download.
void StartManager::AskForPatch(int64_t size) {
    if (size < 0) return ShowRestart(LanguageKey::PatchErrorText);
    if (size == 0) return Connect();
    // Declining, or having too little room, leads back to the title without a restart.
    auto back = Bound(this, &StartManager::ChoosePlayer);
    if (!PatchManager::GetInstance()->HasRoom()) {
        return FrontUiManager::ShowCommonPopup(
            "", LanguageManager::GetText(LanguageKey::ExistPatchNotEnoughDeviceSpace), back);
    }
    std::string text = LanguageManager::GetText(LanguageKey::ExistPatch) + "\n" +
                       LanguageManager::GetText(LanguageKey::ExistPatchSpaceSizeText, ToMegabytes(size));
    FrontUiManager::ShowCommonPopup("", text, Bound(this, &StartManager::DownloadPatch), back);
}

void StartManager::DownloadPatch() {
    PatchManager::GetInstance()->StartDownload();
    download->Show(Bound(
        this, [this](bool isSuccess) { isSuccess ? Connect() : ShowRestart(LanguageKey::PatchErrorText); }));
}

void StartManager::Connect() {
    // After a failed login the player may sign in again and come back here with the connection
    // still standing. The title list and the tables were dealt with on the first pass, so only the
    // login is repeated.
    if (Net().State() == SocketState::Connected) return Login();
    ShowState(LanguageKey::StartLoading, 0.2f);
    Net().ConnectWhenReachable(
        InfoManager::ServerInfo().GameServer.HostName, Bound(this, &StartManager::GetTitleImages),
        Bound(this, [] {
            // The state tells a program that is too old from a server that can't be reached, and
            // the two need different advice.
            bool isOther = Net().State() == SocketState::VersionError;
            ShowRestart(isOther ? LanguageKey::CompulsoryUpdate : LanguageKey::CheckNetwork);
        }));
}

// For the next start. Nobody waits for a title that can't be had.
void StartManager::GetTitleImages() {
    Net().RequestToServer(RequestTitleImageSchedule(),
                          Bound(this,
                                [this](const ResponseTitleImageSchedule& answer) {
                                    // FindTitleImage reads this list when the game starts again.
                                    // If the request fails, the list stored before stays in place.
                                    GameManager::SetLocalValue(PlayerPrefKey::TitleImgList, ToJson(answer));
                                    LoadTables();
                                }),
                          Bound(this, [this](ResultCode) { LoadTables(); }));
}

void StartManager::LoadTables() {
    ShowState(LanguageKey::StartLoading, 0.5f);
    // CoLoadAhead has normally loaded the tables already, but a patch may have been downloaded
    // since then.
    LoadGameTables();
    Login();
}

// ---- the login ----

void StartManager::Login() {
    ShowState(LanguageKey::StartLogin, 0.8f);
    SignManager::Login(LoginType::Login, Bound(this, &StartManager::GotoLobbyScene),
                       Bound(this, &StartManager::FailLogin));
}

void StartManager::FailLogin(ResultCode code) {
    Account account = Account::Stored();
    // Nobody has played with this platform's account yet.
    if (code == ResultCode::NoDbData && account.Platform != LoginPlatformType::None) {
        // The account keeps its platform and social id, which the popup sends along with the new
        // name.
        return CreateAccount(std::move(account));
    }
    // The platform's account has made room for others since: he signs in again.
    if (code == ResultCode::AccountNotFindPlayer && account.Platform != LoginPlatformType::None)
        return SignIn(std::move(account));
    // It has moved on to another device.
    if (code == ResultCode::AccountIdKeyError && account.Platform != LoginPlatformType::None)
        return SignIn({.Platform = account.Platform});
    const std::string& text = LanguageManager::GetPacketError(code);
    // For these two codes platform accounts may have left above already: a key error gets this far
    // only without a platform, a deleted account with or without one. Other codes offer nothing
    // but a restart.
    if (code != ResultCode::AccountIdKeyError && code != ResultCode::AccountDeleted)
        return FrontUiManager::ShowCommonPopup("", text, GameManager::RestartGame, 2);
    // The server does not know the account. Its key is kept until the player wants another one.
    auto startAnew = [] {
        // Has to come before the restart, which would otherwise find the same account and fail in
        // the same way. Cancelling restarts with the account still stored.
        Account::Forget();
        GameManager::RestartGame();
    };
    FrontUiManager::ShowCommonPopup({.text = text,
                                     .okText = LanguageManager::GetText(LanguageKey::StartGuest),
                                     .ok = startAnew,
                                     .cancel = GameManager::RestartGame,
                                     .hasCancel = true,
                                     .order = 2});
}

// What waits on the attendance boards is shown by the home screen, which looks for it anyway.
void StartManager::GotoLobbyScene() {
    ShowState(LanguageKey::StartLoading, 1);
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{SceneType::LobbyHome});
}

}  // namespace vyr
