// A match as the player enters it, played in steps that are long enough for a whole one.
//
//   EnterStage(ShortStage);
//   Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
//   PlayUntil([] { return BattleManager::GetInstance()->IsEndGame(); });
//   PlayToLobby(SceneType::LobbyGameStory);
#pragma once
#include "Game.h"
#include "client/Ask.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleResultManager.h"
#include "net/NetworkManager.h"
#include "net/packets/StagePackets.h"

namespace vyr {

class MatchGame : public GameTest {
  protected:
    static constexpr int32_t ShortStage = 110104;

    explicit MatchGame(EngineOptions options = SmallScreen()) : GameTest(std::move(options)) {
        Log::SetQuiet(true);
        Log::Clear();
        GoToLobby();
        GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, true);
    }

    template <class Answer, class Order>
    Answer Get(const Order& order) {
        std::optional<Answer> answer;
        Ask(
            order, [&](const Answer& result) { answer = result; },
            [&](ResultCode code) {
                ADD_FAILURE() << order.Name() << " " << EnumName(code);
                answer.emplace();
            });
        Until([&] { return answer.has_value(); });
        return *answer;
    }
    void EnterStage(int32_t stageId) {
        RequestStageEnter enter;
        enter.StageClassId = stageId;
        enter.DeckType = DeckType::Normal_1;
        Get<ResponseStageEnter>(enter);
    }
    static std::string Report() {
        std::string report;
        if (BattleManager* match = BattleManager::GetInstance()) {
            report = EnumName(match->GameState) + " " + std::to_string(match->Match.Scores[0]) + ":" +
                     std::to_string(match->Match.Scores[1]) + (match->IsPause ? " paused" : "") +
                     (match->IsWaitingSelect() ? " waits for a card" : "");
        }
        report += "\n" + TextOf("PopupMessage/textLabel");
        for (const Log::Line& line : Log::Lines()) report += "\n" + line.Text;
        return report;
    }
    // In steps that are long enough for a whole match.
    void PlayUntil(const std::function<bool()>& isSo) {
        for (int frame = 0; !isSo(); frame++) {
            ASSERT_LT(frame, 12000) << Report();
            engine->Frame(0.06f);
        }
    }
    // Not while an answer is awaited: then the whole game restarts.
    void LoseLine() {
        PlayUntil([] { return !NetworkManager::GetInstance()->IsWaiting(); });
        NetworkManager::GetInstance()->Disconnect(DisconnectType::Normal);
    }
    void FindLiveOpponent();  // a computer side, unless somebody else looks for one
    void LoseLineWhileLiveMatchLoads() {
        FindLiveOpponent();
        BattleEntry::Now().StartBattle(
            {.BattleType = BattleType::RealPvp, .IsOnlineMode = true, .IsSetPacketListener = true});
        PlayUntil([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
        LoseLine();
    }
    void Begin(const BattleStart& start) {
        BattleEntry::Now().StartBattle(start);
        PlayUntil(
            [] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    }
    // The back key leads through the result, too.
    void PlayToLobby(SceneType screen) {
        int frame = 0;
        PlayUntil([&] {
            if (IsCurrent(screen)) return true;
            bool isResult = BattleResultManager::GetInstance() != nullptr;
            if (isResult && frame++ % 10 == 0) Engine::Get<Input>().PressKey(Key::Escape);
            if (isResult && frame % 10 == 5) Engine::Get<Input>().ReleaseKey(Key::Escape);
            return false;
        });
        EXPECT_EQ(BattleManager::GetInstance(), nullptr);
        EXPECT_EQ(Clock::Scale(), 1);
    }

    // Every kind of match but that of the story.
    struct Kind {
        BattleType Type;
        SceneType Screen;  // to which its result leads
        std::function<BattleStart()> Enter;
    };
    std::vector<Kind> Kinds();

    PlayerAccount& MyAccount() {
        return *server->Accounts().Get(GameManager::MyPlayerId(), GameManager::ServerTime());
    }
};

}  // namespace vyr
