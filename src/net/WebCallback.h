// Takes the answer to a web message as its own type, told by its parameter:
//
//   [](int32_t error, const WebResponseClanSearch& answer) { ... }
//
// The error is 0, a WebPacketResult, or -1 when there was no usable answer; the message is empty then.
#pragma once
#include <functional>
#include <memory>

#include "core/common/JsonFields.h"
#include "core/common/SerializeData.h"

namespace vyr {

class WebCallback {
  public:
    WebCallback() = default;
    WebCallback(std::nullptr_t) {}
    template <class F>
    requires(!std::is_same_v<F, WebCallback>) WebCallback(F call)
        : WebCallback(0, std::function(std::move(call))) {}

    // Reads the message and answers the call to make. A text that is no such message is an Error.
    std::function<void()> Read(int32_t error, const std::string& data) const {
        return _read ? _read(error, data) : [] {};
    }

  private:
    template <class T>
    WebCallback(int, std::function<void(int32_t, T&)> call)
        : _read([call = std::move(call)](int32_t error, const std::string& data) -> std::function<void()> {
              auto message = std::make_shared<std::remove_const_t<T>>();
              if (error == 0) {
                  engine::ReadJson(data, *message);
                  DropAbsentRecords(*message);
              }
              return [call, error, message] { call(error, *message); };
          }) {}

    std::function<std::function<void()>(int32_t, const std::string&)> _read;
};

}  // namespace vyr
