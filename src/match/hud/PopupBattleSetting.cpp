#include "match/hud/PopupBattleSetting.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "match/court/BattleUnit.h"

COMPONENT(vyr::PopupBattleSetting)

namespace vyr {

void PopupBattleSetting::InitDetail() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::StageInfo));
    giveUpLabel->SetText(LanguageManager::GetText(LanguageKey::GiveUp));
    continueLabel->SetText(LanguageManager::GetText(LanguageKey::ContinueGame));
}

void PopupBattleSetting::SetDetail(const Values& values) {
    _values = values;
    _isGiveUpClose = false;
}

void PopupBattleSetting::ClickGiveUpBtn() {
    _isGiveUpClose = true;
    Close();
}

void PopupBattleSetting::AfterCloseDetail() {
    std::function<void()> end = _isGiveUpClose ? _values.giveUp : _values.close;
    end();
}

}  // namespace vyr
