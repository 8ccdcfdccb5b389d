/*
 * Turns the elements of notices.xml, read once when the desk is made, into notice records and text
 * documents for a given time and language. Pictures are offered to the web side under the same
 * paths that List and FindText write into their addresses. FindText is asked with an id from List;
 * both reckon it from the period that runs at the given time, so an id holds no longer than its
 * period.
 */
#include "server/NoticeDesk.h"

#include <filesystem>

#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "core/common/XReads.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/MoveSceneType.h"
#include "data/load/InfoManager.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"

namespace vyr {

namespace {

using Language = LanguageManager::LanguageCode;
using ContentType = NoticeInstance::NoticeContentType;

std::filesystem::path Folder() {
    return std::filesystem::path(InfoManager::Environment().StreamingAssetsPath) / "Server/Notices";
}

// The Picture attribute is a pattern that takes the language's name. The result is both the file's
// name and the end of its web path, so whoever needs either has to come through here.
std::string PictureOf(const XElement& notice, Language language) {
    return FormatText(GetString(notice, "Picture"), EnumName(language));
}

std::string AddressOf(const std::string& web, const XElement& notice, Language language) {
    return web + "/notice/" + PictureOf(notice, language);
}

// Each language has its text in an attribute that bears the language's name.
std::string TextOf(const XElement& e, Language language) { return GetString(e, EnumName(language).c_str()); }

// Those that return with each season are new each time.
uint32_t IdOf(const XElement& notice, DateTime now) {
    return Schedules::IdOfPeriod(static_cast<uint32_t>(GetInt(notice, "Id")),
                                 Schedules::GetPeriod(notice, now).Number);
}

}  // namespace

NoticeDesk::NoticeDesk() {
    // Without the file the desk has an empty document, and so no notices, instead of failing.
    std::optional<std::string> text = ReadTextFile(Folder() / "notices.xml");
    _notices = XDocument::Parse(text.value_or("<Notices/>"), "notices.xml");
}

void NoticeDesk::OfferPictures(LocalServer& server) const {
    for (const XElement& notice : _notices.Root().Elements()) {
        for (auto language : EnumMembers<Language>()) {
            std::string picture = PictureOf(notice, language);
            // A language whose picture can't be read is passed over in silence here; CheckPictures
            // is what reports a missing one.
            if (auto contents = ReadTextFile(Folder() / picture))
                server.Offer("/notice/" + picture, *contents);
        }
    }
}

void NoticeDesk::CheckPictures() const {
    for (const XElement& notice : _notices.Root().Elements()) {
        for (auto language : EnumMembers<Language>()) {
            std::string picture = PictureOf(notice, language);
            // A notice may do without a picture, so an empty name is no fault.
            if (!picture.empty() && !std::filesystem::exists(Folder() / picture))
                XReads::BadValue(notice, "Picture", picture, "file beside it");
        }
    }
}

// No element is left out for its dates: the start and end of its period go with it instead.
Array<std::shared_ptr<NoticeInstance>> NoticeDesk::List(DateTime now, Language language,
                                                        const std::string& web) const {
    Array<std::shared_ptr<NoticeInstance>> notices(Present);
    for (const XElement& e : _notices.Root().Elements()) {
        auto notice = std::make_shared<NoticeInstance>();
        bool isBanner = e.Name() == "Banner";
        Schedules::Period period = Schedules::GetPeriod(e, now);
        notice->Id = IdOf(e, now);
        notice->Category = static_cast<int8_t>(GetInt(e, "Category"));
        notice->Priority = static_cast<int16_t>(GetInt(e, "Priority"));
        notice->StartDate = period.Start;
        notice->EndDate = period.End;
        notice->ContentType = isBanner ? ContentType::PopupBanner : ContentType::XmlText;
        // Only a banner bears its picture's address in the record. A text notice gets it in the
        // document that FindText makes.
        if (isBanner) {
            notice->ImageUri = AddressOf(web, e, language);
            notice->QuickType = static_cast<int16_t>(GetEnum<MoveSceneType>(e, "LeadsTo"));
        }
        if (XElement title = e.Element("Title")) notice->Title = TextOf(title, language);
        notice->NoticeVer = static_cast<uint16_t>(language);  // another text is another version
        notices.push_back(notice);
    }
    return notices;
}

// Looks through the Notice elements only, so the id of a banner brings the empty text, as does one
// from a period that is over. The first match is written as a Category with one Image and a Text
// for each Line.
std::string NoticeDesk::FindText(uint32_t id, DateTime now, Language language, const std::string& web) const {
    for (const XElement& notice : _notices.Root().Elements("Notice")) {
        if (IdOf(notice, now) != id) continue;
        XDocument document;
        XElement category = document.AddRoot("Category");
        category.AddElement("Image").SetAttribute("ImgUrl", AddressOf(web, notice, language));
        for (const XElement& line : notice.Elements("Line")) {
            XElement text = category.AddElement("Text");
            for (const char* name : {"Color", "Size", "Bold"}) {
                // What a line doesn't set is left out, not written as an empty attribute.
                if (std::string value = GetString(line, name); !value.empty()) text.SetAttribute(name, value);
            }
            text.SetAttribute("Text", TextOf(line, language));
        }
        return document.ToString();
    }
    return "";
}

}  // namespace vyr
