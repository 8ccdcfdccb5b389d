// A frame of the chat while a message comes in each of them, and of a clan's board with fifty entries that are
// told to have changed. At 1280 x 720 on one core each should take less than 16 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/load/InfoManager.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/chat/PopupChatNormal.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"
#include "server/clan/Clans.h"
#include "tools/Explorer.h"

using namespace vyr;

namespace {

// Times a frame and its picture with the chat popup open in a signed-in lobby, either while
// messages arrive or while the clan's board is reported as changed. The constructor does the
// untimed work in a fixed order: it empties the folder, makes the engine, starts the server, signs
// in, goes to the friends' screen, writes the memos if the board is wanted and opens the popup.
// The benchmarks then cause one change per iteration and call Frame.
struct OpenChat {
    explicit OpenChat(bool isBoard) {
        std::filesystem::remove_all(folder);
        engine = std::make_unique<Engine>();
        server = StartGame(folder, 0.002);
        SignInTester(*server);
        Explorer::GoTo(SceneType::LobbyFriend);
        // The memos are written before the popup opens, so the board finds them at its first
        // showing.
        if (isBoard) WriteMemos();
        LobbyManager::GetInstance()->ShowChatPopup(ChatChannelType::Global, isBoard);
        // Lets the popup finish opening, so that this work does not count in the measured frames.
        engine->Frames(600);
    }
    void WriteMemos() const {
        constexpr int memos = 50;
        DateTime now = InfoManager::Now();
        // Works on the server's accounts directly, without a request from the client.
        Clans clans(server->Accounts(), now);
        ClanRecord& clan = clans.Of(*server->Accounts().Get(MyPlayer()->Id, now));
        for (int i = 0; i < memos; i++) {
            // The members take turns as writers: in a clan of 30, memos 0 and 30 come from the
            // same one. The remainder needs at least one member.
            auto writer = static_cast<size_t>(i) % clan.Members.size();
            clans.Note(clan, clan.Members.Values()[writer]->PlayerId, ClanMemoInstance::MemoType::Normal,
                       "Who plays with me today, after lunch? Number " + std::to_string(i));
        }
    }
    void Frame() const {
        engine->Frame(1 / 60.0f);
        // The pixels are handed on as a used result, so the compiler cannot drop the drawing.
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-chat";
    // Members are destroyed from the last to the first, so this hold on the server is given up
    // before the engine goes.
    std::unique_ptr<Engine> engine;
    std::shared_ptr<LocalServer> server;
};

void AMessageInEachFrame(benchmark::State& state) {
    OpenChat chat(false);
    auto* list = Scenes::FindObject("PopupChat/panelObj/normalObj")->GetComponent<PopupChatNormal>();
    auto& channel = ChatManager::GetInstance()->Channels.At(ChatChannelType::Global);
    // A copy of the newest message, which serves as the pattern for the new ones; the channel must
    // already have one.
    ChatMessage message = channel.MessageList.back();
    for (auto _ : state) {
        // Counting on from the newest id gives each added message an id of its own.
        message.Id++;
        message.Text = "Does anybody have a spare libero? Number " + std::to_string(message.Id);
        channel.AddMessage(message);
        list->Show();
        chat.Frame();
    }
}

void AChangeOfTheBoardInEachFrame(benchmark::State& state) {
    OpenChat chat(true);
    for (auto _ : state) {
        // Nothing on the board is altered; only the news of a change is given, so the cost is that
        // of the reaction to it.
        PlayerNews::Note(PlayerPart::ClanCalls);
        chat.Frame();
    }
}

}  // namespace

BENCHMARK(AMessageInEachFrame)->Unit(benchmark::kMillisecond)->MinTime(2);
BENCHMARK(AChangeOfTheBoardInEachFrame)->Unit(benchmark::kMillisecond)->MinTime(2);
