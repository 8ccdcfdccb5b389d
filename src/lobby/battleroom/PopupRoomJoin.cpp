#include "lobby/battleroom/PopupRoomJoin.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"

COMPONENT(vyr::PopupRoomJoin)

namespace vyr {

void PopupRoomJoin::InitDetail() {
    constexpr int longest = 12;
    roomCodeInput->SetLimit(longest);
    roomCodeInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    roomCodeInput->Submitted.Add(this, &PopupRoomJoin::ClickJoinBtn);
}

void PopupRoomJoin::SetDetail(const Values& values) {
    _values = values;
    roomCodeInput->SetValue("");
}

void PopupRoomJoin::ClickJoinBtn() {
    std::string code(Trim(roomCodeInput->Value()));
    if (!code.empty()) _values.join(code);
}

}  // namespace vyr
