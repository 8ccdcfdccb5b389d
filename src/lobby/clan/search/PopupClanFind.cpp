/*
 * Lets the player set a level limit and an entry state for a clan search. SetDetail puts the given
 * values on the controls; confirming and cancelling both end in ClickOkBtn, which hands what the
 * controls show to the callback and closes.
 */
#include "lobby/clan/search/PopupClanFind.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "lobby/clan/ClanNeedLevel.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupClanFind)

namespace vyr {

// The most that a clan may ask for.
static std::string WriteLevel(int32_t level) {
    if (level <= ConstantInfo::Clan.ClanNeedPlayerLevel)
        return LanguageManager::GetText(LanguageKey::ClanStateEvery);
    // Above the table's bound the level is written out: 30 gives "Lv.30" and the word for below.
    return FormatText("Lv.{0} {1}", level, LanguageManager::GetText(LanguageKey::Below));
}

void PopupClanFind::InitDetail() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    needLevel->Write = WriteLevel;
    // The tabs must stand in the order of ClanState, because SetDetail and ClickOkBtn cast between
    // tab index and state.
    states->SetTabs({text(LanguageKey::ClanStateEvery), text(LanguageKey::ClanStatePublic),
                     text(LanguageKey::ClanStatePrivate)},
                    {PickButton::Dot, PickButton::Dot, PickButton::Dot});
}

void PopupClanFind::SetDetail(const Values& values) {
    _values = values;
    needLevel->Set(values.needLevel);
    states->Select(static_cast<int>(values.state));
}

void PopupClanFind::ClickOkBtn() {
    // The callback is called without a test, so whoever opens the popup must set it.
    _values.chosen(needLevel->Level(), static_cast<ClanInstance::ClanState>(states->Selected()));
    Close();
}

// Without any wishes all are found.
void PopupClanFind::ClickCancelBtn() {
    needLevel->Set(0);
    states->Select(0);
    ClickOkBtn();
}

}  // namespace vyr
