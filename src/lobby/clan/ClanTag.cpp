/*
 * Turns a role or a clan's way of entry into a tint and a text, which Show() puts on the tag.
 */
#include "lobby/clan/ClanTag.h"

#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::ClanTag)

namespace vyr {

void ClanTag::Set(ClanMember role) {
    // The role's number is the index, so roles have to stay within 0 to 4, and a new one needs its
    // own tint here.
    constexpr const char* tints[] = {"grey", "grey", "plum", "sky", "coral"};
    SetActive(role != ClanMember::None);
    if (role != ClanMember::None)
        Show(tints[static_cast<size_t>(role)], GameTexts::GetClanMemberTypeName(role));
}

void ClanTag::Set(ClanInstance::ClanState entry) {
    using enum ClanInstance::ClanState;
    const char* tint = entry == Public ? "mint" : entry == Private ? "sky" : "grey";
    Show(tint, LanguageManager::TryParseGetText("ClanState" + std::string(EnumName(entry))));
}

void ClanTag::Show(const char* tint, const std::string& text) {
    _ground->SetName(std::string("kit/tag:") + tint);
    textLabel->SetText(text);
}

}  // namespace vyr
