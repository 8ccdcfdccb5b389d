#include "core/common/WebClient.h"

#include <curl/curl.h>

#include <memory>

namespace engine {

namespace {

constexpr size_t MaxBody = 64 << 20;

template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* value) const { Free(value); }
};
using UrlHandle = std::unique_ptr<CURLU, Freed<CURLU, curl_url_cleanup>>;
using EasyHandle = std::unique_ptr<CURL, Freed<CURL, curl_easy_cleanup>>;
using HeaderList = std::unique_ptr<curl_slist, Freed<curl_slist, curl_slist_free_all>>;

std::string PartOf(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return "";
    std::string copy = text;
    curl_free(text);
    return copy;
}

enum class Route { Refused, Secure, SameMachine };

Route RouteOf(const std::string& address) {
    UrlHandle url(curl_url());
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) return Route::Refused;
    std::string scheme = PartOf(url.get(), CURLUPART_SCHEME);
    std::string host = PartOf(url.get(), CURLUPART_HOST);
    bool isLocal = host == "localhost" || host == "127.0.0.1" || host == "[::1]";
    if (scheme == "https") return Route::Secure;
    return scheme == "http" && isLocal ? Route::SameMachine : Route::Refused;
}

size_t TakeBody(char* bytes, size_t, size_t count, void* to) {
    auto* body = static_cast<std::string*>(to);
    if (body->size() + count > MaxBody) return 0;  // ends the transfer with an error
    body->append(bytes, count);
    return count;
}

}  // namespace

WebClient::WebClient(int32_t secondsOfSilence) : _secondsOfSilence(secondsOfSilence) {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)ready;
    _curl = curl_multi_init();
    _thread = std::thread([this] { Run(); });
}

WebClient::~WebClient() {
    {
        std::lock_guard lock(_lock);
        _isEnding = true;
        _number++;
    }
    _started.notify_one();
    curl_multi_wakeup(_curl);
    _thread.join();
    curl_multi_cleanup(_curl);
}

void WebClient::Start(std::string url, std::optional<std::string> form) {
    Cancel();
    {
        std::lock_guard lock(_lock);
        _url = std::move(url);
        _form = std::move(form);
        _isWaiting = true;
    }
    _started.notify_one();
}

void WebClient::Cancel() {
    {
        std::lock_guard lock(_lock);
        _number++;
        _isWaiting = false;
        _answer.reset();
    }
    curl_multi_wakeup(_curl);
}

std::optional<WebAnswer> WebClient::TakeAnswer() {
    std::lock_guard lock(_lock);
    return std::exchange(_answer, std::nullopt);
}

std::string WebClient::FormField(std::string_view name, std::string_view value) {
    auto encode = [](std::string_view text) {
        char* encoded = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
        std::string copy = encoded ? encoded : "";
        curl_free(encoded);
        return copy;
    };
    return encode(name) + "=" + encode(value);
}

// ---- the client's thread ----

bool WebClient::IsCurrent(uint64_t number) {
    std::lock_guard lock(_lock);
    return _number == number;
}

void WebClient::Run() {
    std::unique_lock lock(_lock);
    while (true) {
        _started.wait(lock, [this] { return _isWaiting || _isEnding; });
        if (_isEnding) return;
        _isWaiting = false;
        uint64_t number = _number;
        std::string url = _url;
        std::optional<std::string> form = _form;
        lock.unlock();
        WebAnswer answer = Make(url, form, number);
        lock.lock();
        if (_number == number) _answer = std::move(answer);
    }
}

WebAnswer WebClient::Make(const std::string& url, const std::optional<std::string>& form, uint64_t number) {
    Route route = RouteOf(url);
    if (route == Route::Refused) return {0, "", "only https is allowed"};

    WebAnswer answer;
    EasyHandle easy(curl_easy_init());
    HeaderList headers(curl_slist_append(nullptr, "Expect:"));  // sends the body without asking first
    curl_easy_setopt(easy.get(), CURLOPT_URL, url.c_str());
    curl_easy_setopt(easy.get(), CURLOPT_PROTOCOLS_STR, route == Route::Secure ? "https" : "http");
    if (route == Route::SameMachine) curl_easy_setopt(easy.get(), CURLOPT_PROXY, "");
    if (form) {
        curl_easy_setopt(easy.get(), CURLOPT_POSTFIELDSIZE, static_cast<long>(form->size()));
        curl_easy_setopt(easy.get(), CURLOPT_POSTFIELDS, form->c_str());
    }
    curl_easy_setopt(easy.get(), CURLOPT_HTTPHEADER, headers.get());
    curl_easy_setopt(easy.get(), CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(easy.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy.get(), CURLOPT_QUICK_EXIT, 1L);  // a look-up that hangs does not hold us
    curl_easy_setopt(easy.get(), CURLOPT_CONNECTTIMEOUT, static_cast<long>(_secondsOfSilence));
    curl_easy_setopt(easy.get(), CURLOPT_LOW_SPEED_LIMIT, 1L);  // byte each second
    curl_easy_setopt(easy.get(), CURLOPT_LOW_SPEED_TIME, static_cast<long>(_secondsOfSilence));
    curl_easy_setopt(easy.get(), CURLOPT_WRITEFUNCTION, TakeBody);
    curl_easy_setopt(easy.get(), CURLOPT_WRITEDATA, &answer.Body);

    curl_multi_add_handle(_curl, easy.get());
    int running = 1;
    while (running && IsCurrent(number)) {
        curl_multi_perform(_curl, &running);
        if (running) curl_multi_poll(_curl, nullptr, 0, 1000, nullptr);
    }
    int left;
    while (CURLMsg* message = curl_multi_info_read(_curl, &left)) {
        if (message->data.result != CURLE_OK) answer.Error = curl_easy_strerror(message->data.result);
    }
    long status = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
    answer.Status = static_cast<int32_t>(status);
    curl_multi_remove_handle(_curl, easy.get());
    return answer;
}

}  // namespace engine
