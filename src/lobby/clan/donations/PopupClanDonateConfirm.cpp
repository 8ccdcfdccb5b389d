/*
 * Shows the total price of a donation and, on OK, passes the unchanged order back to the page that
 * opened it.
 */
#include "lobby/clan/donations/PopupClanDonateConfirm.h"

#include "client/rules/ClanRules.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClanDonationInfo.h"
#include "engine/input/TouchBox.h"
#include "lobby/store/SalePrice.h"

COMPONENT(vyr::PopupClanDonateConfirm)

namespace vyr {

void PopupClanDonateConfirm::SetDetail(const Values& values) {
    _values = values;
    const ClanDonationInfo& info = *InfoManager::ClanDonationInfos().At(values.donationClassId);
    // The price covers all donations at once: 3 at 100 show 300, a free one shows 0.
    price->Set({GoodType::Property, static_cast<int32_t>(info.PriceType), 0,
                values.isFree ? 0 : info.PriceCount * values.count});
}

void PopupClanDonateConfirm::ClickOkBtn() {
    Close();
    // Membership is checked again, as it may have ended while the popup was open.
    if (ClanRules::CheckClanMember()) _values.ok(_values.donationClassId, _values.count, _values.isFree);
}

}  // namespace vyr
