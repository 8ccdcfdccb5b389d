// Calls what a screen or a rule has left behind. Its mistake is logged and ends that call only: it must not
// hold up those who wait behind it.
#pragma once
#include <exception>
#include <string>

#include "core/common/Log.h"

namespace vyr {

template <class F>
void CallScreen(F&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        engine::Log::Error(std::string("while an answer was handled: ") + error.what());
    }
}

}  // namespace vyr
