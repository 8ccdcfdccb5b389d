/*
 * Fills one row for a mail: icon, name and count, the reason it came, and its dates. Init runs
 * first, as it makes the icon that Set fills. Set then chooses between the live time of the box,
 * which the owner renews through ShowTime, and the fixed date of the log.
 */
#include "lobby/mail/PopupLobbyHomeMailObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MailInstance.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupLobbyHomeMailObj)

namespace vyr {

void PopupLobbyHomeMailObj::Init(std::function<void(const Mail&)> take) {
    _take = std::move(take);
    _icon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.5f, nullptr, true);
    // The title already carries the count.
    _icon->countLabel->Off();
}

void PopupLobbyHomeMailObj::Set(const Mail& mail, bool isLog) {
    _mail = mail;
    ShowGood();
    descriptionLabel->SetText(Description());
    takeButton->SetActive(!isLog);
    // Clears the lock of the mail shown before; only ShowTime turns it on again, and log rows do
    // not call that.
    lockLabel->Off();
    if (isLog)
        ShowLogDate();
    else
        ShowTime(InfoManager::Now());
}

// Who has the player or coach already gets pieces.
void PopupLobbyHomeMailObj::ShowGood() {
    RewardGoodFixed good{_mail->RewardType, _mail->RewardValue, _mail->RewardValue2, _mail->Count};
    // The icon gets the good as the mail states it; name, count and tier below use the good after
    // the change to pieces.
    _icon->Set(good);
    good = RewardDisplay::GetFinalUnitOrPiece(good);
    // A mail without a good is a plain letter and is titled with the general word for mail.
    // Without a count the title is the bare name, while a count of 3 adds a coloured x3.
    bool isLetter = good.Type == GoodType::None;
    std::string name = isLetter ? LanguageManager::GetText(LanguageKey::Mail) : GameTexts::GetGoodName(good);
    titleLabel->SetText(good.Count > 0 ? FormatText("{0} [FFD45C]x{1:n0}[-]", name, good.Count) : name);

    // Stays null for other kinds and for unknown equipment, and the tier sprite is then hidden.
    const EquipmentInfo* equipment = nullptr;
    if (good.Type == GoodType::Equipment || good.Type == GoodType::EquipmentPiece)
        equipment = InfoManager::EquipmentInfos().Find(good.TypeValue);
    tierSprite->SetActive(equipment != nullptr);
    if (equipment) EquipmentRules::ShowEquipmentTier(equipment->Tier, *tierSprite, *tierLabel, false);
    LayOutAgain(*GetObject());
}

std::string PopupLobbyHomeMailObj::Description() const {
    if (_mail->Type == MailType::Custom) return _mail->Text.OrEmpty();
    if (_mail->Type == MailType::Reward)
        return LanguageManager::GetMailText(MailType::Reward, _mail->TypeValue1);
    // Package numbers start at 1. For a missing or unknown one the general purchase text is used,
    // which needs no name; otherwise the package name is put into the mail's text.
    int32_t package = _mail->TypeValue2;
    if (package < 1 || !InfoManager::PackageInfos().Contains(package))
        return LanguageManager::GetMailText(MailType::PackageGood,
                                            static_cast<int32_t>(LogActionType::BillingBuy));
    return FormatText(LanguageManager::GetMailText(MailType::PackageGood, _mail->TypeValue1),
                      LanguageManager::GetTypeText(LanguageType::PackageName, package));
}

// A level lock is shown before a date lock, so a mail with both names the date only once the level
// is reached. Called again each second, it also opens the button when the date lock ends.
void PopupLobbyHomeMailObj::ShowTime(DateTime now) {
    bool isLocked = true;
    if (_mail->IsForbiddenLevel(MyPlayer()->Level()))
        lockLabel->SetText(LanguageManager::GetText(LanguageKey::LockMailLevel, _mail->ForbiddenLevel));
    else if (_mail->IsForbiddenDate(now))
        lockLabel->SetText(LanguageManager::GetText(
            LanguageKey::LockMailDate, TimeTexts::GetRemainTimeString(_mail->ForbiddenDate - now, 1)));
    else
        isLocked = false;
    lockLabel->SetActive(isLocked);
    // Checks the expiry apart from the locks, so a row that runs out while it is on screen can no
    // longer be pressed.
    takeButton->SetEnabled(!isLocked && now < _mail->ExpireDate);
    if (_mail->IsEternalMail())
        expireDateLabel->SetText(LanguageManager::GetText(LanguageKey::EternalMail));
    else if (now < _mail->ExpireDate)
        expireDateLabel->SetText(TimeTexts::GetRemainTimeString(_mail->ExpireDate - now));
    else
        expireDateLabel->SetText(LanguageManager::GetText(LanguageKey::MailRemainTimeEnd));
}

void PopupLobbyHomeMailObj::ShowLogDate() {
    // A default RewardDate marks a mail that expired untaken, and its expiry is shown instead.
    // Hours and minutes get two digits: 9 and 7 become 09:07.
    bool wasTaken = _mail->RewardDate != DateTime();
    DateTime date = wasTaken ? _mail->RewardDate : _mail->ExpireDate;
    LanguageKey key = wasTaken ? LanguageKey::MailRewardDateText : LanguageKey::MailExpireDateText;
    expireDateLabel->SetText(FormatText("{0}\n{1}/{2}/{3} {4:00}:{5:00}", LanguageManager::GetText(key),
                                        date.Year(), date.Month(), date.Day(), date.Hour(), date.Minute()));
}

void PopupLobbyHomeMailObj::ClickTake() {
    if (_take) _take(_mail);
}

}  // namespace vyr
