// One running program: its objects, clock, frames and services. Tests make and drop whole ones.
#pragma once
#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Component;
class Object;

// A part of the engine with state and work of its own, such as input, drawing or sound.
class Service {
  public:
    virtual ~Service() = default;
    // In the order of a frame:
    virtual void OnTouches() {}       // read the devices
    virtual void OnWidgetEvents() {}  // tell widgets
                                      // OnStep of components, routines, tweens
    virtual void OnAnimate() {}       // after it OnAnimate of components, then OnLateStep
    virtual void OnDraw() {}
    // Objects have been made below this one, or it has a new component: they need places. Then they wake.
    virtual void OnBuilt(Object& top, const std::vector<Object*>& made) {}
    virtual void OnCopied(const Object& pattern, Object& copy) {}
};

struct EngineOptions {
    bool IsHeadless = true;
    int Width = 1280, Height = 720;
    std::string Title;
    std::string Assets = "assets";
    bool ShowsNames = false;  // of all objects, over what they look like
};

class Engine {
  public:
    explicit Engine(EngineOptions options = {});
    ~Engine();
    Engine(const Engine&) = delete;
    static Engine* GetInstance() { return _instance; }
    const EngineOptions& Options() const { return _options; }
    static std::string AssetPath(const std::string& file);  // "layouts/X.xml" where the assets are

    // Clock and touches, widget events, steps, routines, tweens, animators, late steps, drawing, deletion.
    void Frame(float seconds);
    void Frames(int count, float seconds = 1 / 60.0f) {
        for (int i = 0; i < count; i++) Frame(seconds);
    }

    // A service is made at its first use and lives as long as the program.
    template <class T>
    static T& Get() {
        if (!ServiceOf<T>) Add(ServiceOf<T>, std::make_unique<T>());
        return static_cast<T&>(*ServiceOf<T>);
    }

    // How the program's loop makes frames; a test that calls Frame itself does not ask it.
    struct Pace {
        int FramesPerSecond = 60;
        float LongestFrame = 0.1f;  // the game stands still while something loads
    };
    void SetPace(Pace pace) { _pace = pace; }
    const Pace& GetPace() const { return _pace; }

    void Quit() { _isQuitting = true; }
    bool IsQuitting() const { return _isQuitting; }

    // Logs the exception that is being handled, with where it happened.
    static void LogException(const std::string& where);
    std::string DumpTree() const;  // every object with its components, one a line

  private:
    friend class Builder;
    friend class Component;
    template <class T>
    static inline Service* ServiceOf = nullptr;
    static void Add(Service*& place, std::unique_ptr<Service> service);
    static void AddSteps(Component& component);
    static void TellBuilt(Object& top, const std::vector<Object*>& made);
    static void TellCopied(const Object& pattern, Object& copy);
    void DeleteDestroyed();
    void ForServices(void (Service::*work)());
    void ForComponents(std::vector<Component*>& components, void (Component::*hook)(), const char* name);

    struct Entry {
        Service** Place;
        std::unique_ptr<engine::Service> Service;
    };
    static Engine* _instance;
    EngineOptions _options;
    std::vector<Entry> _services;
    std::vector<Component*> _stepping, _animating, _lateStepping;
    Pace _pace;
    bool _isQuitting = false;
};

}  // namespace engine
