/*
 * Shows one title with its bonus and its opening condition, and for the player's own also the
 * progress and the buttons. SetDetail reads the state once into _state, and ConditionText and
 * ClickOkBtn work from that copy. The popup sends no request itself but hands the slot and class
 * back through the equip callback.
 */
#include "lobby/profile/titles/PopupPlayerProfileTitleInfo.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "data/tables/QuestInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/profile/titles/PlayerTitleSlot.h"

COMPONENT(vyr::PopupPlayerProfileTitleInfo)

namespace vyr {

void PopupPlayerProfileTitleInfo::SetDetail(const Values& values) {
    _values = values;
    // Has to be set, like _values, before ConditionText is called below, which reads both.
    _state = MyPlayer()->GetPlayerTitleStatState(values.classId);
    ribbon->Set(values.classId);
    const PlayerTitleStatInfo* info = InfoManager::PlayerTitleStatInfos().Find(values.classId);
    // A title that is missing from the table or has no stat gets an empty text.
    bool hasBonus = info && info->StatType != StatType::None;
    textLabel->SetText(hasBonus ? LanguageManager::GetText(LanguageKey::PlayerTitleAddStat,
                                                           GameTexts::GetStatName(info->StatType),
                                                           TitleBonusText(info->StatType, info->StatAdd))
                                : "");
    // The title's class id is also the id of the quest that opens it.
    const QuestInfo* quest = InfoManager::QuestInfos().Find(values.classId);
    openConditionLabel->SetText(quest ? ConditionText(*quest) : "");
    // Every state but Close counts as open here, CanOpen included.
    bool isOpen = _state != PlayerTitleStatState::Close;
    needOpenLabel->SetActive(values.isMine && !isOpen);
    btnObj->SetActive(values.isMine && isOpen);
    okBtnLabel->SetText(LanguageManager::GetText(
        _state == PlayerTitleStatState::Equipped ? LanguageKey::UnEquip : LanguageKey::Equip));
}

std::string PopupPlayerProfileTitleInfo::ConditionText(const QuestInfo& quest) const {
    std::string text = GameTexts::GetQuestText(quest, false);
    // For somebody else's title the bare condition is all, since the state and the quest list are
    // those of this player.
    if (!_values.isMine) return text;
    if (_state != PlayerTitleStatState::Close)
        return FormatText("{0} ({1})", text, LanguageManager::GetText(LanguageKey::Completed));
    const auto* own = MyPlayer()->TitleQuestList.Find(quest.ClassId);
    // With a count of 10, a quest being played at 3 gives (3/10), and one without a record gives
    // (0/10).
    int32_t progress = own && (*own)->State == QuestState::Playing ? (*own)->Progress : 0;
    return FormatText("{0} ({1}/{2})", text, progress, quest.Count);
}

void PopupPlayerProfileTitleInfo::ClickOkBtn() {
    if (_state == PlayerTitleStatState::CanEquip && _values.equip)
        _values.equip(_values.slotId, _values.classId);
    Close();
}

}  // namespace vyr
