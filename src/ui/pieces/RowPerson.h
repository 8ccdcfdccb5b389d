// Who stands in a row with buttons that answer him. Rows move up when one is answered, so the second tap of a
// double one would answer the next: whoever has just got there can't be answered for a moment.
//
//   void Set(const Request& request) { _person.Set(request.PlayerId); … }
//   void ClickAccept() { if (!_person.IsNew()) _accept(); }
#pragma once
#include "engine/Clock.h"

namespace vyr {
using namespace engine;

class RowPerson {
  public:
    void Set(uint32_t id) {  // 0: there is nobody to answer
        if (_id != 0 && _id != id) _newUntil = Clock::RealTime() + SecondsOfDoubleTap;
        _id = id;
    }
    bool IsNew() const { return Clock::RealTime() < _newUntil; }

  private:
    static constexpr double SecondsOfDoubleTap = 0.4;

    uint32_t _id = 0;
    double _newUntil = 0;
};

}  // namespace vyr
