/*
 * Answers for the machine through SDL and OpenSSL, and records requests to open or share before
 * acting on them.
 */
#include "engine/Device.h"

#include <SDL.h>
#include <openssl/evp.h>

#include <fstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/input/Clipboard.h"

namespace engine {

void Device::SetSleepTimeout(int seconds) {
    _sleepTimeout = seconds;
    // The number is kept even without video; SDL hears only whether the screen may sleep, not
    // after how long.
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (seconds == NeverSleep)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

std::string Device::Id() {
    std::string machine;
    std::getline(std::ifstream("/etc/machine-id"), machine);
    std::string text = "volleyball " + machine;
    unsigned char digest[EVP_MAX_MD_SIZE];
    EVP_Digest(text.data(), text.size(), digest, nullptr, EVP_sha256(), nullptr);
    std::string id;
    // Half of the 32-byte digest is used, giving 32 digits, the high four bits first: a byte of 63
    // becomes "3f".
    for (int i = 0; i < 16; i++) {
        constexpr char digits[] = "0123456789abcdef";
        id += {digits[digest[i] >> 4], digits[digest[i] & 15]};
    }
    return id;
}

void Device::OpenUrl(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://"))
        throw ArgumentError("\"" + url + "\" is no web address");
    // Noted before the browser is tried, so it can be read without a window too.
    _requests.push_back("open " + url);
    if (SDL_WasInit(SDL_INIT_VIDEO) && SDL_OpenURL(url.c_str()) != 0) Log::Warning("no browser opens " + url);
}

void Device::Share(const std::string& title, const std::string& text) {
    _requests.push_back("share " + title + ": " + text);
    Clipboard::Set(text);
}

}  // namespace engine
