// Who plays here: platforms, names, the way to another device, questions to the support, the end of an
// account.
#include "Game.h"
#include "PlayerState.h"
#include "app/Account.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/input/Clipboard.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "program/GameProgram.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The helpers build on one another: Press waits for a button, Write fills a field, and Enter,
// SignInWith and Unlink chain both into whole dialogs. They return once the last button is
// pressed, so a test that needs the outcome of a sign-in or of a loosened platform must wait for
// it with Until.
class AccountTest : public GameTest {
  protected:
    // Sets the value on the component itself, without touches or keys. Nothing waits here and
    // neither the object nor its TextInput is checked, so the popup has to be on the screen
    // before. The frame afterwards lets it react to the text.
    void Write(std::string_view path, std::string_view text) {
        Scenes::FindObject(path)->GetComponent<TextInput>()->SetValue(text);
        Frames(1);
    }
    // Waits until the button can be tapped, so it may directly follow a step that opens a popup or
    // asks the server. A plain Tap is for what is already there.
    void Press(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
        Frames(1);
    }
    void WaitForSignIn() {
        Until([] { return IsShown("StartManager/signIn"); });
    }
    // Needs the sign-in panel with the terms agreed to, as the platform button opens nothing
    // without them. The first press on okButton comes with no name and must bring only a toast;
    // the popup stays open for Enter to fill.
    void SignInWith(const std::string& name) {  // an account of the first platform
        Press("StartManager/signIn/platformButtons0");
        Press("PopupLoginPlatform/okButton");
        EXPECT_TRUE(IsShown("FrontUiManager/toast/ground")) << "without a name";
        Enter(name, "secret");
    }
    void Enter(const std::string& name, const std::string& password) {
        Write("PopupLoginPlatform/nameInput", name);
        Write("PopupLoginPlatform/passwordInput", password);
        Press("PopupLoginPlatform/okButton");
    }
    // Shows the popup directly instead of looking for its button, then gives it 100 frames to come
    // up. The tests can read labels right after it.
    void OpenAccount() {
        PopupManager::Show(PopupType::LobbyHomeSetting);
        Frames(100);
    }

    // Needs the account page open. Two popups follow each other, and the second closes only for
    // the right word: the first press, without it, must leave the popup standing. The word is read
    // from the popup's own label, so the helper works in whatever language is set.
    void Unlink(int platform) {
        Press(Page + ("platformButtons" + std::to_string(platform)));
        Press("PopupMessage/okButton");
        Until([] { return CanTap("PopupConfirmText/okButton"); });
        Press("PopupConfirmText/okButton");
        EXPECT_TRUE(IsShown("PopupConfirmText")) << "without the word";
        Write("PopupConfirmText/wordInput", TextOf("PopupConfirmText/wordLabel"));
        Press("PopupConfirmText/okButton");
    }

    // Ends in a slash so that names can be added. It is a bare pointer, so the other side of a +
    // must be a std::string; hence the brackets in Unlink and the conversions in the tests.
    static constexpr const char* Page = "PopupLobbyHomeSetting/accountPage/";
};

TEST_F(AccountTest, APlatformsPlayerIsKnownAgain) {
    GoToTitle();
    Tap("StartManager/signIn/platformButtons0");
    EXPECT_TRUE(IsShown("StartManager/signIn")) << "without consent";
    // Consent is needed once here. The later sign-ins of this test, even the one after the
    // restart, press the platform button without touching the toggle again.
    Tap("StartManager/signIn/agreeToggle");
    Press("StartManager/signIn/platformButtons0");
    Press("PopupLoginPlatform/cancelButton");
    WaitForSignIn();

    SignInWith("Mina");
    Until([] { return IsShown("PopupCreateAccount"); });  // nobody has played with it yet
    PopupManager::CloseTop();
    WaitForSignIn();
    // The platform had accepted the login, but whoever leaves before choosing a player name must
    // not be stored as its user.
    EXPECT_EQ(Account::Stored().Platform, LoginPlatformType::None);

    SignInWith("Mina");
    Until([] { return CanTap("PopupCreateAccount/okButton"); });
    // A name that is refused keeps the popup open, so the next one can be written into the same
    // field.
    Write("PopupCreateAccount/nameInput", "?");
    Press("PopupCreateAccount/okButton");
    EXPECT_TRUE(IsShown("PopupCreateAccount"));
    Write("PopupCreateAccount/nameInput", "Mina ");  // as keyboards end a word
    Press("PopupCreateAccount/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    uint32_t id = GameManager::MyPlayerId();

    // With the stored account gone, the restart ends at the sign-in panel, and the player can be
    // found again only by the platform's name.
    Account::Forget();
    GameManager::RestartGame();
    WaitForSignIn();
    Press("StartManager/signIn/platformButtons0");
    // Another case and a space at the end still mean the same user: the answer is a wrong
    // password, not an unknown name. The popup stays open, and the right password then leads to
    // the old id instead of a new account.
    Enter("mina ", "guessed");
    Until([] {
        return TextOf("FrontUiManager/toast/ground/textLabel") ==
               LanguageManager::GetText(LanguageKey::PlatformPasswordWrong);
    });
    EXPECT_TRUE(IsShown("PopupLoginPlatform"));
    Enter("mina ", "secret");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(GameManager::MyPlayerId(), id);

    AccountStore& accounts = server->Accounts();  // a code takes the account to another device
    std::string code = accounts.MakeCode(id, GameManager::ServerTime());
    // The other device is played on the server alone: the code is used in its store and the login
    // noted with the key that comes back. This device still has its stored account and so shows
    // the start button, but must now ask for name and password again.
    accounts.NoteLogin(id, accounts.UseCode("Mina", code, GameManager::ServerTime()).IdKey);
    GameManager::RestartGame();
    Press("StartManager/startButton");
    Until([] { return CanTap("PopupLoginPlatform/okButton"); });
    Enter("Mina", "secret");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_EQ(GameManager::MyPlayerId(), id);
}

TEST_F(AccountTest, WhoStillLooksForANameStaysSignedIn) {
    // Each of the 300 gets a new key as both name and social id, so none of them is taken for
    // Mina.
    auto letOthersSignIn = [&] {
        for (int i = 0; i < 300; i++) {
            PlatformUser other;
            other.Name = other.SocialId = AccountStore::MakeKey();
            server->Accounts().AddPlatformUser(other);
        }
    };
    GoToTitle();
    Tap("StartManager/signIn/agreeToggle");
    SignInWith("Mina");
    Until([] { return CanTap("PopupCreateAccount/okButton"); });
    // The program ends while the name is still being chosen, when the platform knows the user but
    // no player exists. The next start goes by the start button instead of the sign-in panel, asks
    // for the password again and comes back to the choice of a name.
    EndProgram();
    StartProgram();
    letOthersSignIn();  // nobody is here
    GoToTitle();
    Press("StartManager/startButton");
    Until([] { return CanTap("PopupLoginPlatform/okButton"); });
    Enter("Mina", "secret");
    Until([] { return CanTap("PopupCreateAccount/okButton"); });
    // The same crowd once more, now while the popup waits for a name. The sign-in that is under
    // way must survive it, or the name could not be sent.
    letOthersSignIn();
    Write("PopupCreateAccount/nameInput", "Mina");
    Press("PopupCreateAccount/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

TEST_F(AccountTest, AGuestCanTieAPlatformToItAndLooseItAgain) {
    GoToLobby();
    OpenAccount();
    const std::string page = Page;
    // The log-out button is there only while a platform is tied, so the test takes it as the sign
    // of tying and of loosening.
    EXPECT_FALSE(IsShown(page + "logOutButton"));
    Press(page + "platformButtons1");
    Enter("Mina", "secret");
    Until([&] { return IsShown(page + "logOutButton"); });
    uint32_t id = GameManager::MyPlayerId();
    Frames(100);
    Press(page + "logOutButton");
    WaitForSignIn();
    // Logging out clears the stored id, so the sign-in below can reach the same player only
    // through the platform.
    EXPECT_EQ(Account::Stored().Id, 0u);
    Tap("StartManager/signIn/agreeToggle");
    Press("StartManager/signIn/platformButtons1");
    Enter("Mina", "secret");
    WaitForHome();
    EXPECT_EQ(GameManager::MyPlayerId(), id);

    OpenAccount();
    Unlink(1);
    Until([&] { return !IsShown(page + "logOutButton"); });
    // Without a platform, only what the device has stored leads to the account. Loosening must
    // leave that in place: the start button goes home with no question for a password.
    GameManager::RestartGame();
    Until([] { return CanTap("StartManager/startButton"); });
    Tap("StartManager/startButton");
    WaitForHome();
}

// Of a time without passwords. Tied again, it has one.
TEST_F(AccountTest, ASecondPlatformOfAnOldAccountIsLoosenedAndTiedAgain) {
    const std::string state = Page + std::string("platformStateLabels0"), name = "mina";
    auto nameless = [] { return LanguageManager::GetText(LanguageKey::SettingAccountNoConnect); };
    SignInTester(*server);
    uint32_t id = Account::Stored().Id;
    // Both links are written into the server's store before the lobby is entered, in the old form
    // of platform and name, as in google:mina. With two of them, loosening the first leaves the
    // account tied to the other.
    server->Accounts().Link(id, LoginPlatformType::Google, "google:" + name);
    server->Accounts().Link(id, LoginPlatformType::Facebook, "facebook:" + name);
    GoToLobby();
    OpenAccount();
    EXPECT_EQ(TextOf(state), name);
    Unlink(0);
    Until([&] { return TextOf(state) == nameless(); });
    Frames(100);
    Press(Page + std::string("platformButtons0"));
    Enter("Mina", "secret");
    Until([&] { return TextOf(state) == name; });
    // Client and server must agree on the new tie: the social id comes from the player's own
    // record and has to lead to this account in the server's store.
    std::string socialId = MyPlayer()->SocialLink->GetSocialId(LoginPlatformType::Google).OrEmpty();
    EXPECT_EQ(server->Accounts().FindLinked(LoginPlatformType::Google, socialId), id);
    EXPECT_TRUE(server->Accounts().IsSocialId(socialId));
    Frames(100);
    Press(Page + std::string("platformButtons3"));  // of which the record knows nothing
    Enter("Mina", "secret");
    Until([&] { return TextOf(Page + std::string("platformStateLabels3")) == name; });
    Frames(100);
    // The tie made with a password must come loose in the same way as the old one did.
    Unlink(0);
    Until([&] { return TextOf(state) == nameless(); });
}

TEST_F(AccountTest, ANameIsChangedAndTheSupportIsAsked) {
    GoToLobby();
    OpenAccount();
    const std::string page = Page;
    Press(page + "nickNameButton");
    Until([] { return CanTap("PopupNickNameChange/okButton"); });
    Write("PopupNickNameChange/nameInput", "Haru");
    Press("PopupNickNameChange/okButton");
    Until([&] { return TextOf(page + "nickNameLabel") == "Haru"; });
    EXPECT_EQ(MyPlayer()->Name, "Haru");

    Frames(100);
    Press(page + "supportButton");
    Until([] { return IsShown("PopupContactUs"); });
    Frames(100);
    // With both fields empty the button is closed. The Press below waits for it to open, and so
    // checks that a mail address and a text are enough.
    EXPECT_FALSE(CanTap("PopupContactUs/sendButton"));
    Write("PopupContactUs/mailInput", "haru@example.com");
    Write("PopupContactUs/textInput", "Where is my ball?");
    Press("PopupContactUs/sendButton");
    Until([] { return !IsShown("PopupContactUs"); });
}

TEST_F(AccountTest, ACodeLeadsBackToAnAccount) {
    GoToLobby();
    uint32_t id = GameManager::MyPlayerId();
    const std::string name = "First";  // that of testers is taken only once
    server->Accounts().Rename(id, name);
    const std::string page = Page;
    OpenAccount();
    Press(page + "handoverButton");
    Press("PopupMessage/okButton");  // copies it
    std::string code = Clipboard::Get();
    // An empty or short clipboard fails here, and not later as a wrong code.
    EXPECT_GT(code.size(), 6u);

    Account::Forget();
    GameManager::RestartGame();
    WaitForSignIn();
    GoToLobby();  // as another tester
    EXPECT_NE(GameManager::MyPlayerId(), id);
    EXPECT_EQ(FindDifferences(*server), "");  // nothing of the one before is left

    OpenAccount();
    Press(page + "takeoverButton");
    Until([] { return CanTap("PopupAccountCode/okButton"); });
    Write("PopupAccountCode/nameInput", name);
    Write("PopupAccountCode/codeInput", "WRONG");
    Press("PopupAccountCode/okButton");
    Press("PopupMessage/okButton");
    Frames(100);
    // A wrong code closes only the message. The popup keeps the name, so only the code is written
    // anew.
    Write("PopupAccountCode/codeInput", code);
    Press("PopupAccountCode/okButton");
    Press("PopupMessage/okButton");  // the game of this device is lost with it
    Until([] { return CanTap("StartManager/startButton"); });
    Tap("StartManager/startButton");
    WaitForHome();
    EXPECT_EQ(GameManager::MyPlayerId(), id);
}

TEST_F(AccountTest, ADeletedAccountIsGone) {
    GoToLobby();
    uint32_t id = GameManager::MyPlayerId();
    OpenAccount();
    Press(std::string(Page) + "deleteButton");
    Until([] { return CanTap("PopupConfirmText/okButton"); });
    Write("PopupConfirmText/wordInput", TextOf("PopupConfirmText/wordLabel"));
    Press("PopupConfirmText/okButton");
    WaitForSignIn();
    // The sign-in panel shows that the device has let go of the account; this asks the server,
    // which must no longer have it either.
    EXPECT_EQ(server->Accounts().Get(id, GameManager::ServerTime()), nullptr);
}

}  // namespace
}  // namespace vyr
