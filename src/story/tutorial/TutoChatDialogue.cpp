/*
 * Plays a talk in which one figure speaks. Name, picture and text width are set once, then the
 * texts are typed one after another, with a touch between them.
 */
#include "story/tutorial/TutoChatDialogue.h"

#include <algorithm>

#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "story/tutorial/TutoChat.h"

COMPONENT(vyr::TutoChatDialogue)

namespace vyr {

Routine TutoChatDialogue::Play(const TutorialInfo::TutoChatDialogue* data, bool isBeforeButton) {
    TutoChat* chat = TutoChat::GetInstance();
    On();
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, data->UnitClassId));
    TutoChat::ShowPerson(*imgTexture, data->ImgName);
    imgTexture->GetObject()->SetLocalPosition({data->ImgPos.x, data->ImgPos.y, 0});
    KeepTextBeside(data->ImgPos.x);
    for (size_t i = 0; i < data->ChatIds.size(); i++) {
        const std::string* text = LanguageManager::GetTutoText(data->ChatIds[int(i)]);
        // A number without a text is passed over whole, with its voice and its wait.
        if (!text) continue;
        nextArrow->Off();
        TutoChat::PlayTutoVoice(*data, i);
        co_await chat->CoType(chatLabel.Get(), *text);
        // Before a button, the last text is not waited for: of three, the first two need a touch.
        if (!isBeforeButton || i + 1 < data->ChatIds.size()) co_await chat->CoWaitForTouch(nextArrow.Get());
    }
}

// On narrow screens who stands on the right comes closer.
void TutoChatDialogue::KeepTextBeside(float figureX) {
    constexpr float widest = 1000, halfFigure = 290;
    // A figure at 600 and a label at -400 leave 600 - 290 + 400 = 710 for the text. Figures at 0
    // or further left leave the full 1000.
    float room = figureX - halfFigure - chatLabel->GetObject()->LocalPosition().x;
    chatLabel->SetWidth(figureX > 0 ? std::min(widest, room) : widest);
}

}  // namespace vyr
