/*
 * Splits a text at its line ends and gives each line a label of its own, with a line end after
 * every character. Labels are made when first needed, hidden when a shorter text comes, and used
 * again later. SetPos moves only the labels made so far and spaces them by the present font size,
 * so it belongs after SetString and SetFontSize.
 */
#include "core/client/spare/QzVerticalLabel.h"

#include "core/common/Utf8.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::QzVerticalLabel)

namespace vyr {

void QzVerticalLabel::Init() {
    if (!labelList.empty()) return;
    labelList = {basicLabel.Get()};
    fontSize = basicLabel->FontSize();
}

void QzVerticalLabel::SetString(std::string_view text) {
    Init();
    size_t columns = 0;
    while (!text.empty()) {
        size_t end = std::min(text.find('\n'), text.size());
        SetLine(columns++, text.substr(0, end));
        // The last line may have no line end, and then end + 1 would lie past the text. "a\n\nb"
        // gives three columns, the middle one empty.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    for (size_t column = columns; column < labelList.size(); column++) labelList[column]->SetEnabled(false);
}

void QzVerticalLabel::SetLine(size_t column, std::string_view text) {
    while (labelList.size() <= column) {
        labelList.push_back(MakeInstance(basicLabel.Get(), GetObject()));
        labelList.back()->SetFontSize(fontSize);
    }
    std::string letters;
    while (!text.empty()) {
        AppendCharacter(letters, TakeCharacter(text));
        letters += '\n';
    }
    labelList[column]->SetEnabled(true);
    labelList[column]->SetText(letters);
}

void QzVerticalLabel::SetFontSize(int size) {
    Init();
    fontSize = size;
    for (const Ref<Label>& label : labelList) label->SetFontSize(size);
}

void QzVerticalLabel::SetPos(int x, int y) {
    Init();
    for (size_t column = 0; column < labelList.size(); column++) {
        // From x = 100 with font size 20, the columns stand at 100, 80 and 60.
        labelList[column]->GetObject()->SetLocalPosition({x - static_cast<int>(column) * fontSize, y, 0});
    }
}

}  // namespace vyr
