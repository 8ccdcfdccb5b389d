// Web requests over libcurl, one at a time, made beside the game on a thread of their own.
//
// Only https, with the full check of the server's certificate. Plain http goes to this machine alone.
#pragma once
#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

namespace engine {

struct WebAnswer {
    int32_t Status = 0;  // 0: there was no answer at all
    std::string Body;
    std::string Error;  // why, in libcurl's words

    bool IsSuccess() const { return Error.empty() && Status >= 200 && Status < 300; }
};

class WebClient {
  public:
    // A server that is silent for so long gives no answer any more.
    explicit WebClient(int32_t secondsOfSilence = 30);
    ~WebClient();
    WebClient(const WebClient&) = delete;

    // A new request takes the place of one that is still running, whose answer never comes.
    void Get(std::string url) { Start(std::move(url), std::nullopt); }
    void Post(std::string url, std::string form) { Start(std::move(url), std::move(form)); }
    void Cancel();
    std::optional<WebAnswer> TakeAnswer();  // none while it runs, and once it was taken

    // Encoded; join several with "&"
    static std::string FormField(std::string_view name, std::string_view value);

  private:
    void Start(std::string url, std::optional<std::string> form);
    void Run();
    WebAnswer Make(const std::string& url, const std::optional<std::string>& form, uint64_t number);
    bool IsCurrent(uint64_t number);

    const int32_t _secondsOfSilence;
    void* _curl;  // keeps connections for later requests
    std::mutex _lock;
    std::condition_variable _started;
    std::string _url;
    std::optional<std::string> _form;
    uint64_t _number = 0;  // of the current request; it changes when that one is dropped
    bool _isWaiting = false;
    bool _isEnding = false;
    std::optional<WebAnswer> _answer;
    std::thread _thread;
};

}  // namespace engine
