/*
 * Shows a question above its answers and tells the manager which one was clicked. Init must come
 * before Set, as Set fetches the texts through the manager. Set also keeps the question's data,
 * which SelectContent hands on with the number of the row. Rows are made when a question needs
 * more of them and are used again for later ones.
 */
#include "story/player/DialogueSelectBox.h"

#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "story/player/DialogueManager.h"

COMPONENT(vyr::DialogueSelectContent)
COMPONENT(vyr::DialogueSelectBox)

namespace vyr {

void DialogueSelectContent::OnWake() {
    touches->Pressed.Add(this, [this](TouchBox&, bool isDown) { selectedImg->SetActive(isDown); });
}

void DialogueSelectContent::Set(const std::string& text) {
    On();
    // A reused row may still show the mark of the click that closed the last question.
    selectedImg->Off();
    textLabel->SetText(text);
}

void DialogueSelectBox::Init(DialogueManager& manager) {
    _manager = &manager;
    Hide();
}

void DialogueSelectBox::Set(const DialogueInfo::SelectSceneData* data) {
    constexpr float gap = 120;
    On();
    _data = data;
    textLabel->SetText(_manager->TextInfo->GetText(data->TextId));
    int count = static_cast<int>(data->ContentList.size());
    while (static_cast<int>(_contentList.size()) < count) {
        auto* content = MakeInstance(contentPref.Get(), obj.Get());
        int index = static_cast<int>(_contentList.size());
        // The number is fixed when the row is made. That holds because rows are neither removed
        // nor moved within the list.
        content->touches->Clicked.Add(this, [this, index](TouchBox&) { SelectContent(index); });
        _contentList.push_back(content);
    }
    // Around the middle, with the question above them.
    auto place = [count](int row) {
        // Three answers stand at 120, 0 and -120. The question counts as row -1, at 240, and gets
        // 30 more.
        return gap * (static_cast<float>(count - 1) / 2 - static_cast<float>(row));
    };
    questionObj->SetLocalPosition({0, place(-1) + 30, 0});
    for (int i = 0; i < static_cast<int>(_contentList.size()); i++) {
        DialogueSelectContent& content = *_contentList[static_cast<size_t>(i)];
        // Left from a question with more answers.
        if (i >= count) {
            content.Off();
            continue;
        }
        content.Set(_manager->TextInfo->GetText(data->ContentList[static_cast<size_t>(i)].TextId));
        content.GetObject()->SetLocalPosition({0, place(i), 0});
    }
}

void DialogueSelectBox::SelectContent(int index) {
    // Hidden first: if ChoiceText set the next question at once, hiding afterwards would take that
    // one away.
    Hide();
    _manager->ChoiceText(*_data, index);
}

}  // namespace vyr
