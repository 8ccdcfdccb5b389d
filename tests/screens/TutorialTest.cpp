// A new player is led from the title to his first real match, by touches alone.
#include "app/Account.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowUnitResult.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleResultManager.h"
#include "story/player/DialogueManager.h"
#include "story/tutorial/TutoBlind.h"
#include "story/tutorial/TutoChat.h"
#include "story/tutorial/TutoChatNormal.h"
#include "story/tutorial/TutoScenePlayer.h"
#include "story/tutorial/TutoSceneManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

#include "Game.h"

namespace vyr {
namespace {

// With VYR_PICTURES=FOLDER each step leaves a picture there, in the language of VYR_LANGUAGE.
class TutorialTest : public GameTest {
  protected:
    TutorialTest() : GameTest(HasPictures() ? EngineOptions() : SmallScreen()) {
        const char* language = getenv("VYR_LANGUAGE");
        auto code = language ? ParseEnum<LanguageCode>(language) : LanguageCode::Eng;
        PlayerPrefs::SetLocalValue(PlayerPrefKey::LanguageCode, static_cast<int32_t>(code));
        LanguageManager::Init(code);
        server->Accounts().HasTutorial = true;
        AccountStore::NewAccount rookie = server->Accounts().Create("Rookie").value();
        Account{.Id = rookie.Id, .IdKey = rookie.IdKey}.Store();
    }
    static bool HasPictures() { return getenv("VYR_PICTURES"); }
    void KeepPicture(const std::string& name) {
        if (!HasPictures() || _pictures > 90) return;
        engine->Frame(ShortFrame);
        char number[8];
        snprintf(number, sizeof number, "%02d_", _pictures++);
        Engine::Get<Display>().TakePicture()->SavePng(std::string(getenv("VYR_PICTURES")) + "/" + number +
                                                      name + ".png");
    }

    void Begin() {
        GoToTitle();
        Tap("StartManager/startButton");
        Until([] { return TutoSceneManager::IsPlaying(); });
    }
    void TouchAt(glm::vec2 point) {
        Input& input = Engine::Get<Input>();
        input.Press(0, point);
        engine->Frame(ShortFrame);
        input.Release(0);
        engine->Frames(2, ShortFrame);
    }
    static TutoScenePlayer* Steps() { return TutoSceneManager::GetInstance()->GetComponent<TutoScenePlayer>(); }

    // What somebody does who follows the coach: he reads, and presses what is bright.
    void Follow() {
        if (DialogueManager* story = DialogueManager::GetInstance()) return story->Finish();
        TutoChat* chat = TutoChat::Find();
        const Object* target = TutoSceneManager::IsPlaying() ? Steps()->Target() : nullptr;
        if (target && chat && IsShown("TutoChat/frameSprite")) {
            KeepPicture(target->Name());
            return TouchAt(glm::vec2(chat->chatCamera->ToScreen(chat->frameSprite->GetObject()->Position())));
        }
        if (BattleManager::GetInstance() && PlayMatch()) return;
        if (chat && chat->blind->IsActive()) {
            bool isAtRest = IsShown("TutoChat/chatNormal/textSprite/nextArrow") ||
                            IsShown("TutoChat/chatDialogue/nextArrow");
            for (const Object* shown : chat->pictureObj->Children()) isAtRest |= shown->IsActive();
            if (isAtRest) KeepPicture("talk");
            return TouchAt({10, 10});
        }
        if (BattleResultManager::GetInstance() && PlayMatch()) return;
        for (const char* button : {"FrontUiManager/popups/PopupReward/okButton", "PopupReward/okButton",
                                   "FrontUiManager/popups/PopupPlayerLevelUp/okButton"}) {
            if (CanTap(button)) return Tap(button);
        }
        if (GachaShowManager* show = GachaShowManager::GetInstance()) {
            if (show->touchText->IsActive()) return Tap(*show->touchArea);
            if (show->unitResult->CanClose) return Tap(*show->unitResult->okBtn);
        }
    }

    bool PlayMatch() {
        for (const TouchBox* box : TouchBox::Running()) {
            std::string path = box->GetObject()->Path();
            bool isWanted = path.find("skillContainer/obj/cards") != path.npos || path.ends_with("nextButton") ||
                            path.ends_with("okButton") || path.ends_with("skipButton") ||
                            path.ends_with("storyButton");
            if (isWanted && CanTap(path)) {
                if (TutoChat::Find() && TutoChat::Find()->chatNormal->IsActive()) KeepPicture("card");
                Tap(path);
                return true;
            }
        }
        return false;
    }
    void FollowUntil(const std::function<bool()>& isSo) {
        constexpr int mostSteps = 1500;
        for (int step = 0; !isSo(); step++) {
            if (step == mostSteps) KeepPicture("end");
            ASSERT_LT(step, mostSteps) << int(MyPlayer()->Tutorial) << engine->DumpTree();
            Follow();
            engine->Frames(3, BattleManager::GetInstance() ? 0.05f : QuietFrame);
        }
    }

    int _pictures = 0;
};

TEST_F(TutorialTest, LeadsToASquadThatPlays) {
    Begin();
    EXPECT_EQ(MyPlayer()->Tutorial, 0);
    FollowUntil([] { return MyPlayer()->Tutorial >= 10; });
    FollowUntil([] { return MyPlayer()->Tutorial >= 20; });
    EXPECT_TRUE(std::ranges::any_of(MyPlayer()->UnitList, [](const auto& entry) {
        return entry.second->IsBorned() && entry.second->ClassId() % 100 == 21;
    }));
    FollowUntil([] { return MyPlayer()->Tutorial >= 30; });
    EXPECT_GT(MyPlayer()->GetUnitByClassId(101)->Level(), 1);
    FollowUntil([] { return MyPlayer()->Tutorial >= 100; });
    FollowUntil([] { return MyPlayer()->IsEndTutorial(); });
    EXPECT_FALSE(Input::AreWidgetsBlocked());
}

}  // namespace
}  // namespace vyr
