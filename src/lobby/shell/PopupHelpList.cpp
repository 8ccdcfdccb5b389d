/*
 * Lists the help topics open to the player and shows the chosen page once the list has closed.
 * InitDetail fills the rows, each of which keeps its topic and event id. A click hands both to
 * ClickObj, which stores them and closes the list; AfterCloseDetail then opens the page, with a
 * callback that shows the list again.
 */
#include "lobby/shell/PopupHelpList.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/HelpInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupHelpList)
COMPONENT(vyr::PopupHelpListObj)

namespace vyr {

// A topic tied to no content only has to be unhidden. One that is tied needs ContentOpen to exist
// and to report that content as open.
static bool IsListed(const HelpInfo::Data& topic) {
    SystemContent content = topic.ListHideSystemContent;
    const auto& open = MyPlayer()->ContentOpen;
    return !topic.IsListHide && (content == SystemContent::None || (open && open->IsOpenContent(content)));
}

void PopupHelpList::InitDetail() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::HelpListTitle));
    std::vector<HelpType> topics;
    for (const auto& [type, topic] : InfoManager::HelpInfo().DataList) {
        if (IsListed(topic)) topics.push_back(type);
    }
    // The callback borrows the local topics by reference, so it must not outlive this call.
    _rows.Show(*objPref, int(topics.size()),
               [&](int i, PopupHelpListObj& row) { row.Set(this, i, topics[size_t(i)]); });
}

void PopupHelpList::ShowDetail() { scrollView->ResetPosition(); }

void PopupHelpList::ClickObj(HelpType type, int32_t id) {
    _currentHelpType = type;
    _currentHelpId = id;
    Close();
}

void PopupHelpList::AfterCloseDetail() {
    // Taking the choice out resets it to None. Closing the list by its button therefore opens no
    // page, even after an earlier choice.
    HelpType type = std::exchange(_currentHelpType, HelpType::None);
    if (type == HelpType::None) return;
    FrontUiManager::ShowHelpPopup(type, _currentHelpId, [] { PopupManager::Show<PopupHelpList>(); });
}

// --- one row

// Of a topic about events: the one that runs now.
static int32_t FindEventId(HelpType type) {
    DateTime now = InfoManager::Now();
    const ClientPlayerInstance& player = *MyPlayer();
    if (type == HelpType::QuestMissionEvent) {
        auto schedule = player.GetQuestMissionEventSchedule(now);
        return schedule ? schedule->EventIndex : 0;
    }
    if (type == HelpType::EventStage) {
        auto schedule = player.GetEventStageSchedule(now);
        return schedule ? schedule->EventStageClassId : 0;
    }
    if (type == HelpType::SpecialEvent) {
        auto schedule = player.GetActEventSchedule(now);
        return schedule ? schedule->ActEventClassId : 0;
    }
    // 0 stands for no event: either the topic is of another kind or nothing is running now.
    return 0;
}

void PopupHelpListObj::Set(PopupHelpList* list, int index, HelpType type) {
    _list = list;
    _helpType = type;
    _helpId = FindEventId(type);
    const HelpInfo& help = InfoManager::HelpInfo();
    const HelpInfo::HelpData* data = help.GetHelpData(type, _helpId);
    // Without a text for the running event the general entry under 0 is used. The assignment
    // inside the call also changes _helpId, so a click opens the same entry that the row names.
    if (!data) data = help.GetHelpData(type, _helpId = 0);
    numLabel->SetText(std::to_string(index + 1));
    nameLabel->SetText(data ? LanguageManager::GetTypeText(LanguageType::HelpName, data->NameId) : "");
}

void PopupHelpListObj::ClickSelf() { _list->ClickObj(_helpType, _helpId); }

}  // namespace vyr
