#include "client/PlayerNews.h"

#include <vector>

#include "engine/Engine.h"

namespace vyr {

namespace {

using Parts = uint32_t;  // a bit for each
Parts Bit(PlayerPart part) { return 1u << static_cast<int32_t>(part); }

class NewsDesk : public engine::Service {
  public:
    Parts Changed = 0;

    void Listen(Parts parts, std::function<bool()> tell) { _listeners.push_back({parts, std::move(tell)}); }
    void OnWidgetEvents() override { Tell(); }

    // What a listener changes in turn is told in the next frame.
    void Tell() {
        Parts changed = std::exchange(Changed, 0);
        if (!changed) return;
        std::vector<Listener> listeners = std::exchange(_listeners, {});
        std::erase_if(listeners, [=](const Listener& one) { return (one.Wanted & changed) && !Call(one); });
        // Those who have begun to listen meanwhile come last.
        listeners.insert(listeners.end(), _listeners.begin(), _listeners.end());
        _listeners = std::move(listeners);
    }

  private:
    struct Listener {
        Parts Wanted;
        std::function<bool()> Tell;
    };
    static bool Call(const Listener& listener) {
        try {
            return listener.Tell();
        } catch (const std::exception&) {
            engine::Engine::LogException("a screen that heard of the player");
            return true;
        }
    }

    std::vector<Listener> _listeners;
};

// Rules also run where there is no program.
NewsDesk* Desk() { return engine::Engine::GetInstance() ? &engine::Engine::Get<NewsDesk>() : nullptr; }

}  // namespace

void PlayerNews::Note(PlayerPart part) {
    if (NewsDesk* desk = Desk()) desk->Changed |= Bit(part);
}

void PlayerNews::NoteAll() {
    if (NewsDesk* desk = Desk()) desk->Changed = ~Parts(0);
}

void PlayerNews::Listen(std::initializer_list<PlayerPart> parts, std::function<bool()> tell) {
    Parts wanted = 0;
    for (PlayerPart part : parts) wanted |= Bit(part);
    if (NewsDesk* desk = Desk()) desk->Listen(wanted, std::move(tell));
}

}  // namespace vyr
