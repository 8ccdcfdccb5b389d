// What fingers, mouse, keys and the device do. Everything holds for one frame.
//
// The window or a test tells what happens; the next frame shows it. The left mouse button is finger 0.
// Widgets hear of it through their touch boxes; the plain touches can be read all the same, also while
// widgets are blocked.
#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Engine.h"
#include "engine/Event.h"
#include "engine/Ref.h"
#include "engine/input/Keys.h"

namespace engine {

class Object;
class ScrollView;
class TouchBox;

ENUM(TouchPhase, int32_t, Began, Moved, Stationary, Ended, Cancelled)

struct Touch {
    int Finger = -1;
    TouchPhase Phase = TouchPhase::Began;
    glm::vec2 Position{0.0f}, Movement{0.0f};  // pixels of the screen, from its lower left
};

class Input : public Service {
  public:
    static const std::vector<Touch>& Touches() { return Get()._touches; }  // in the order in which they began
    static const Touch* FindTouch(int finger);  // none when that finger is not there
    static glm::vec2 MousePosition() { return Get()._mouse; }
    static bool WasMouseReleased();                // the left button, in this frame
    static float Wheel() { return Get()._wheel; }  // turns away from the user, in this frame

    static bool IsDown(Key key) { return Get()._keysDown[size_t(key)]; }
    static bool WasPressed(Key key);  // went down in this frame
    static bool WasReleased(Key key);
    static int TimesTyped(Key key);  // went down, or was held so long that it counts again
    static const std::string& TypedText() { return Get()._typed; }  // in this frame

    static glm::vec3 TurnRate() { return Get()._turnRate; }  // of the device about its axes, radians a second

    // True: no widget hears of touches any more; what is pressed is let go without a click.
    static void BlockWidgets(bool isBlocked) { Get()._isBlocked = isBlocked; }
    static bool AreWidgetsBlocked() { return Get()._isBlocked; }

    // The touch box that a touch at this point of the screen goes to, or none. Small buttons take those close
    // to them, too.
    static TouchBox* BoxAt(glm::vec2 point);
    static bool IsHeld(const TouchBox& box);  // letting go now would click it
    // The point where the finger is that holds this box, or the mouse.
    static glm::vec2 FingerOn(const TouchBox& box);
    // The place under a point of the screen, on the plane of an object and in its units.
    static glm::vec2 PlaceOn(const Object& object, glm::vec2 point);

    Event<TouchBox&> Clicking;      // before a box hears of its click; not of those that do nothing then
    Event<bool> BackgroundChanged;  // true when the program leaves the screen, false when it is back

    // What the devices tell, and tests.
    void Press(int finger, glm::vec2 point);
    void Move(int finger, glm::vec2 point);
    void Release(int finger);
    void Cancel(int finger);
    void MoveMouse(glm::vec2 point) { _mouse = point; }
    void TurnWheel(float turns) { _nextWheel += turns; }
    void PressKey(Key key, bool isRepeat = false);
    void ReleaseKey(Key key) { _keyNews.push_back({key, KeyNews::Released}); }
    void TypeText(std::string_view text) { _nextTyped += text; }
    void SetTurnRate(glm::vec3 rate) { _turnRate = rate; }

    void OnTouches() override;
    void OnWidgetEvents() override;

  private:
    static Input& Get() { return Engine::Get<Input>(); }

    struct News {
        int Finger;
        TouchPhase Phase;
        glm::vec2 Position;
    };
    struct KeyNews {
        enum Kind { Pressed, Repeated, Released };
        Key What;
        Kind How;
        friend bool operator==(KeyNews, KeyNews) = default;
    };
    static int Count(KeyNews news);  // in this frame

    // What a finger does to widgets, from its beginning to its end.
    struct Grip {
        int Finger;
        Ref<TouchBox> Box;
        Ref<ScrollView> Scrolled;
        glm::vec2 Start;
        bool IsDragging = false;
        bool MayClick = true;
    };
    void BeginGrip(const Touch& touch);
    void MoveGrip(Grip& grip, const Touch& touch);
    void TakeOver(Grip& grip);
    void EndGrip(Grip& grip, const Touch& touch);
    void DropGrips();

    std::vector<Touch> _touches;
    std::vector<News> _news;  // since the last frame
    std::vector<Grip> _grips;
    glm::vec2 _mouse{0.0f};
    glm::vec3 _turnRate{0.0f};
    float _wheel = 0, _nextWheel = 0;
    std::string _typed, _nextTyped;
    std::vector<KeyNews> _keyNews, _keyChanges;  // since the last frame, and in this one
    std::vector<bool> _keysDown = std::vector<bool>(EnumMembers<Key>().size());
    bool _isBlocked = false;
};

}  // namespace engine
