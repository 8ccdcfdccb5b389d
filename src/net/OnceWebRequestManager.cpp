/*
 * Remembers which web messages were asked for and holds the callback of the one under way.
 * WebRequestCheck stores end for a new type and calls it at once for a known one; EndAction closes
 * the loading display and calls what is stored. ReLoginCheck walks the same list, each EndAction
 * moving it one entry on, and then calls its own end.
 */
#include "net/OnceWebRequestManager.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

void OnceWebRequestManager::WebRequestCheck(WebPacketType type, Action end) {
    if (_webRequestList.Add(_host.PlayerId(), type))
        WebRequest(type, std::move(end));
    else if (end)
        end();
}

void OnceWebRequestManager::EndAction() {
    _host.CloseLoading();
    // Emptied before the call, because the callback may store the next one: ReLoginWebPacketCheck
    // does so while entries remain.
    if (Action end = std::exchange(_requestEndAction, nullptr)) end();
}

bool OnceWebRequestManager::ShowError(int32_t error) {
    if (error <= 0) return false;
    std::string text = LanguageManager::GetText(LanguageKey::CheckNetwork) + "\nW." + std::to_string(error);
    _host.ShowCommonPopup(
        text, [this] { _host.RestartGame(); }, nullptr, 1);
    return true;
}

void OnceWebRequestManager::ReLoginCheck(Action end) {
    _reLoginCheckEndAction = std::move(end);
    _reLoginCheckWebPacketIndex = 0;
    ReLoginWebPacketCheck();
}

void OnceWebRequestManager::ReLoginWebPacketCheck() {
    if (_reLoginCheckWebPacketIndex < _webRequestList.size()) {
        return WebRequest(_webRequestList[_reLoginCheckWebPacketIndex++],
                          [this] { ReLoginWebPacketCheck(); });
    }
    if (Action end = std::exchange(_reLoginCheckEndAction, nullptr)) end();
}

}  // namespace vyr
