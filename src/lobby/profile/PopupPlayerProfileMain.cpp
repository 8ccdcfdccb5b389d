/*
 * Hands the popup to both halves of the tab in InitDetail, then has each fill itself from it in
 * SetDetail.
 */
#include "lobby/profile/PopupPlayerProfileMain.h"

#include "lobby/profile/PopupPlayerProfileMainPlayerTitle.h"
#include "lobby/profile/PopupPlayerProfileMainProfile.h"

COMPONENT(vyr::PopupPlayerProfileMain)

namespace vyr {

void PopupPlayerProfileMain::InitDetail() {
    profile->Init(Manager());
    playerTitle->Init(Manager());
}

void PopupPlayerProfileMain::SetDetail() {
    profile->Set();
    playerTitle->Set();
}

}  // namespace vyr
