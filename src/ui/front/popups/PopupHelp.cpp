/*
 * Builds help pages from the tables and leafs through them in one popup. OfTopic and OfGuide turn
 * ids into Values, SetDetail takes these over, and ShowPage fills the widgets from the current
 * page. The callback in hidden runs once, when the popup closes or other help replaces it.
 */
#include "ui/front/popups/PopupHelp.h"

#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/HelpInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::PopupHelp)

namespace vyr {

static PopupHelp::Page PageOf(int32_t pictureId, int32_t textId) {
    // An id of 0 or less leaves the name empty, and ShowPage then hides the picture.
    return {.picture = pictureId > 0 ? "help_" + std::to_string(pictureId) : "",
            .title = LanguageManager::GetTypeText(LanguageType::HelpTextTitle, textId),
            .text = LanguageManager::GetTypeText(LanguageType::HelpText, textId)};
}

PopupHelp::Values PopupHelp::OfTopic(HelpType type, int32_t id) {
    const HelpInfo& help = InfoManager::HelpInfo();
    const HelpInfo::HelpData* data = help.GetHelpData(type, id);
    if (!data) data = help.GetHelpData(type, 0);
    if (!data) return {};
    Values values{.title = LanguageManager::GetTypeText(LanguageType::HelpName, data->NameId)};
    for (int32_t i = 0; i < data->TextIds.Count(); i++) {
        // The texts decide how many pages there are: with three texts and two pictures, the third
        // page has none.
        bool hasPicture = data->IsExistImg() && i < data->ImgIds.Count();
        values.pages.push_back(PageOf(hasPicture ? data->ImgIds[i] : 0, data->TextIds[i]));
    }
    return values;
}

PopupHelp::Values PopupHelp::OfGuide(const std::vector<int32_t>& pictureIds) {
    Values values{.title = LanguageManager::GetText(LanguageKey::GuideHelpTitle)};
    for (int32_t id : pictureIds) values.pages.push_back(PageOf(id, id));
    return values;
}

void PopupHelp::SetDetail(const Values& values) {
    // Taken out before _values is overwritten, and run only when the new page stands.
    std::function<void()> before = std::exchange(_values.hidden, nullptr);
    _values = values;
    titleLabel->SetText(values.title);
    ShowPage(0);
    if (before) before();  // the page that it showed has gone, too
}

// The page counts from 0 and must lie within the pages. The label counts from 1: page 1 of three
// reads 2/3, with a way back and Next on the button, while page 2 has Ok.
void PopupHelp::ShowPage(int page) {
    _page = page;
    int count = int(_values.pages.size());
    const Page& shown = _values.pages[page];
    picture->SetActive(!shown.picture.empty());
    if (!shown.picture.empty()) ResourceManager::SetExternalTexture(*picture, shown.picture);
    pageTitleLabel->SetText(shown.title);
    textLabel->SetText(shown.text);
    pageLabel->SetText(std::to_string(page + 1) + "/" + std::to_string(count));
    pageLabel->SetActive(count > 1);
    backButton->SetActive(page > 0);
    nextLabel->SetText(LanguageManager::GetText(page + 1 < count ? LanguageKey::Next : LanguageKey::Ok));
}

void PopupHelp::ClickNext() { _page + 1 < int(_values.pages.size()) ? ShowPage(_page + 1) : Close(); }

void PopupHelp::AfterCloseDetail() {
    // Emptied before the call, so it can't run a second time if the callback opens help again.
    if (std::function<void()> hidden = std::exchange(_values.hidden, nullptr)) hidden();
}

}  // namespace vyr
