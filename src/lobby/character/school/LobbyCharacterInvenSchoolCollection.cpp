/*
 * Switches between the list of schools and the detail of one, so that one of the two is active at
 * a time. Show builds the list and gives each row a click action that calls ShowDetail; ShowList
 * leads back.
 */
#include "lobby/character/school/LobbyCharacterInvenSchoolCollection.h"

#include "data/load/InfoManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/school/LobbyCharacterInvenSchoolCollectionDetail.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::LobbyCharacterInvenSchoolCollection)
COMPONENT(vyr::LobbyCharacterInvenSchoolCollectionListObj)

namespace vyr {

using CollectType = SchoolCollectionInfo::CollectType;

void LobbyCharacterInvenSchoolCollection::Show() {
    schoolCollectionDetail->Off();
    schoolCollectionList->On();
    std::vector<const SchoolCollectionInfo*> schools;
    for (const auto& [classId, info] : InfoManager::SchoolCollectionInfos()) {
        // Schools whose rank has no star to reach are left out.
        if (info->GetMaxStar(CollectType::SchoolRank) > 0) schools.push_back(info);
    }
    _objList.Show(*objPattern, static_cast<int>(schools.size()),
                  [&](int i, LobbyCharacterInvenSchoolCollectionListObj& obj) {
                      const SchoolCollectionInfo& info = *schools[static_cast<size_t>(i)];
                      // The reference is to the table's entry, not to the local vector, so the
                      // click can use it after Show has returned.
                      obj.Set(info, [this, &info] { ShowDetail(info); });
                  });
    schoolCollectionList->ResetPosition();
}

bool LobbyCharacterInvenSchoolCollection::ShowList() {
    if (!schoolCollectionDetail->IsActive()) return false;
    // Goes through the whole of Show, so the rows are filled anew and the list starts at its top
    // again.
    Show();
    return true;
}

void LobbyCharacterInvenSchoolCollection::ShowDetail(const SchoolCollectionInfo& info) {
    schoolCollectionList->Off();
    schoolCollectionDetail->On();
    schoolCollectionDetail->Show(info);
}

// ---- a school ----

void LobbyCharacterInvenSchoolCollectionListObj::OnWake() {
    // The handler is added on waking and calls whatever _clickAction holds, so Set can give the
    // row another school without adding a second handler.
    _touches->Clicked.Add(this, &LobbyCharacterInvenSchoolCollectionListObj::ClickSelf);
}

void LobbyCharacterInvenSchoolCollectionListObj::Set(const SchoolCollectionInfo& info,
                                                     std::function<void()> clickAction) {
    _clickAction = std::move(clickAction);
    nameLabel->SetText(SchoolProgress::NameOf(info));
    ResourceManager::SetSchoolIconTexture(*imgTexture, SchoolProgress::PictureOf(info));
    // Without rank data the bar and its label are hidden; they are still given values below, which
    // then stay unseen.
    bool hasProgress = info.CollectDatas.Contains(CollectType::SchoolRank);
    rankProgressBar->SetActive(hasProgress);
    rankProgressLabel->SetActive(hasProgress);
    SchoolProgress progress(info, CollectType::SchoolRank);
    rankProgressBar->SetValue(progress.Part());
    rankProgressLabel->SetText(progress.ToText());
}

}  // namespace vyr
