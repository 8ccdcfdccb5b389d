// The help: pages with a picture and a few words. Its last page closes it.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/enums/HelpType.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class PopupHelp : public PopupBase {
  public:
    struct Page {
        std::string picture, title, text;
    };
    struct Values {
        std::string title;
        std::vector<Page> pages;
        std::function<void()> hidden;
    };
    // Without an entry of its own, an id shows what the topic says in general.
    static Values OfTopic(HelpType type, int32_t id);
    static Values OfGuide(const std::vector<int32_t>& pictureIds);

    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void ShowPage(int page);
    void ClickBack() { ShowPage(_page - 1); }
    void ClickNext();

    Values _values;
    int _page = 0;
    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupHelp::Close);
    Child<Picture> NAMED(picture);
    Child<Label> NAMED(pageTitleLabel);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(pageLabel);
    Click NAMED(backButton, &PopupHelp::ClickBack);
    Click NAMED(nextButton, &PopupHelp::ClickNext);
    Child<Label> NAMED(nextLabel, Inside(nextButton));
};

}  // namespace vyr
