// Parts of the game that the shell and the overlay call although they lie above them: the lobby, a match, the
// chat. Each port is a class with the calls; who offers them derives from it and opens it:
//
//   class BattleManager : public BattleBase, public BattlePort { … void OnWake() { Open(); } };
//
// `BattlePort::GetInstance()` answers none while there is no match. `BattlePort::Get()` always answers: then
// the port itself, whose calls do nothing, or call on at once where somebody waits.
#pragma once
#include <string>

#include "core/common/Log.h"

namespace vyr {

template <class T>
class Port {
  public:
    static T* GetInstance() { return _instance; }
    static T& Get() {
        static T none;
        return _instance ? *_instance : none;
    }

  protected:
    virtual ~Port() { Close(); }
    void Open() {  // the latest one answers
        _instance = static_cast<T*>(this);
        _opened = this;
    }
    void Close() {
        if (_opened != this) return;
        _opened = nullptr;
        _instance = nullptr;
    }
    static void LogMissing(const std::string& what) {
        engine::Log::Once(engine::LogLevel::Info, what + " is not there yet");
    }

  private:
    static inline T* _instance = nullptr;
    static inline Port* _opened = nullptr;
};

}  // namespace vyr
