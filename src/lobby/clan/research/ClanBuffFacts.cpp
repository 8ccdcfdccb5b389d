/*
 * Puts a clan bonus on screen from its class id and level. The static methods look up the name,
 * the text and the icon, and can be used without the component; both Set methods differ just in
 * the level's text and share Show for the rest. ClanBuffStep borrows the icon lookup to set two
 * levels side by side.
 */
#include "lobby/clan/research/ClanBuffFacts.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::ClanBuffFacts)
COMPONENT(vyr::ClanBuffStep)

namespace vyr {

std::string ClanBuffFacts::NameOf(int32_t classId) {
    return LanguageManager::GetTypeText(LanguageType::ClanBuffName, classId);
}

std::string ClanBuffFacts::TextAt(int32_t classId, int32_t level) {
    // The text takes its values as a pointer and a count, so the single number needs a variable of
    // its own.
    const float power = InfoManager::ClanBuffInfos().At(classId)->BuffPower.GetValue(level);
    return LanguageManager::GetTypeTextWithLevel(LanguageType::ClanBuffText, classId, {&power, 1});
}

void ClanBuffFacts::ShowIcon(Picture& picture, int32_t classId) {
    ResourceManager::SetClanBuffIconTexture(picture, InfoManager::ClanBuffInfos().At(classId)->IconId);
}

void ClanBuffFacts::Set(int32_t classId, int32_t level) { Show(classId, level, FormatText("Lv.{0}", level)); }

void ClanBuffFacts::SetWithMaxLevel(int32_t classId, int32_t level) {
    Show(classId, level, FormatText("Lv.{0}/{1}", level, InfoManager::ClanBuffInfos().At(classId)->MaxLevel));
}

void ClanBuffFacts::Show(int32_t classId, int32_t level, const std::string& levelText) {
    ShowIcon(*iconTexture, classId);
    nameLabel->SetText(NameOf(classId));
    levelLabel->SetText(levelText);
    textLabel->SetText(TextAt(classId, level));
    // Runs last, once the new texts are in the labels.
    LayOutAgain(*GetObject());
}

void ClanBuffStep::Set(int32_t classId, int32_t level) {
    ClanBuffFacts::ShowIcon(*currBuffTexture, classId);
    ClanBuffFacts::ShowIcon(*nextBuffTexture, classId);
    currLevelLabel->SetText(FormatText("Lv.{0}", level));
    // The next level is plainly one more, so 3 gives Lv.3 and Lv.4; MaxLevel isn't consulted here.
    nextLevelLabel->SetText(FormatText("Lv.{0}", level + 1));
}

}  // namespace vyr
