/*
 * Fills the banner from the schedule it is given and offers three ways on: hide, close or go to
 * the event stage. CloseDetail and ClickBanner share a flag in NoticeBoard. Whichever comes first
 * sets it, and once it is set CloseDetail no longer runs the closed callback.
 */
#include "lobby/notice/PopupEventStageBanner.h"

#include "app/NoticeBoard.h"
#include "app/PlayerPrefs.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::PopupEventStageBanner)

namespace vyr {

void PopupEventStageBanner::SetDetail(const Values& values) {
    _values = values;
    int32_t classId = values.schedule->EventStageClassId;
    const EventStageInfo& stage = *InfoManager::EventStageInfos().At(classId);
    std::string language = ToLower(EnumName(LanguageManager::Code()));
    // With a LobbyBannerId of 3 and a language code named En the name ends in "_3_en".
    ResourceManager::SetExternalTexture(*picture, "PopupEventStageBannerBg/popupeventstagebannerbg_" +
                                                      std::to_string(stage.LobbyBannerId) + "_" + language);
    infoLabel->SetText(LanguageManager::GetTypeText(LanguageType::EventStageInfoText, classId));
    _isHidden = false;
    checkSprite->Off();
}

void PopupEventStageBanner::ClickHide() {
    _isHidden = !_isHidden;
    // The stored value is the reverse of the tick: false once it is set.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::TodayPopupEventStageBanner, !_isHidden);
    checkSprite->SetActive(_isHidden);
}

void PopupEventStageBanner::CloseDetail() {
    // Taken out before the check, so a second close finds nothing to run.
    auto closed = std::exchange(_values.closed, nullptr);
    if (!closed || NoticeBoard::IsFirstEventStageBannerShow()) return;
    NoticeBoard::SetIsFirstEventStageBannerShow(true);
    closed();
}

void PopupEventStageBanner::ClickBanner() {
    // Set before the scene changes, so that a close on the way there does not run closed.
    NoticeBoard::SetIsFirstEventStageBannerShow(true);
    SceneLobbyGameEventStageArg arg;
    arg.EventStage = _values.schedule;
    LobbyPort::GetInstance()->ChangeLobbyScene(arg.Scene, arg);
}

}  // namespace vyr
