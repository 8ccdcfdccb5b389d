#include "server/NoticeDesk.h"

#include <filesystem>

#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/MoveSceneType.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "server/LocalServer.h"

namespace vyr {

namespace {

using ContentType = NoticeInstance::NoticeContentType;

std::filesystem::path Folder() {
    return std::filesystem::path(InfoManager::Environment().StreamingAssetsPath) / "Server/Notices";
}

std::string PictureOf(const XElement& notice, LanguageManager::LanguageCode language) {
    return FormatText(GetString(notice, "Picture"), EnumName(language));
}

std::string TextOf(const XElement& e) { return GetString(e, EnumName(LanguageManager::Code()).c_str()); }

}  // namespace

NoticeDesk::NoticeDesk(LocalServer& server) : _server(server) {
    std::optional<std::string> text = ReadTextFile(Folder() / "notices.xml");
    _notices = XDocument::Parse(text.value_or("<Notices/>"), "notices.xml");
}

void NoticeDesk::OfferPictures() const {
    for (const XElement& notice : _notices.Root().Elements()) {
        for (auto language : EnumMembers<LanguageManager::LanguageCode>()) {
            std::string picture = PictureOf(notice, language);
            if (auto contents = ReadTextFile(Folder() / picture))
                _server.Offer("/notice/" + picture, *contents);
        }
    }
}

std::string NoticeDesk::AddressOf(const XElement& notice) const {
    return _server.WebAddress() + "/notice/" + PictureOf(notice, LanguageManager::Code());
}

Array<std::shared_ptr<NoticeInstance>> NoticeDesk::List(DateTime now) const {
    Array<std::shared_ptr<NoticeInstance>> notices(Present);
    for (const XElement& e : _notices.Root().Elements()) {
        auto notice = std::make_shared<NoticeInstance>();
        int32_t days = std::max(1, GetInt(e, "Days"));
        int32_t today = static_cast<int32_t>((now.Date() - DateTime(2024, 1, 1)).TotalDays());
        bool isBanner = e.Name() == "Banner";
        notice->Id = static_cast<uint32_t>(GetInt(e, "Id"));
        notice->Category = static_cast<int8_t>(GetInt(e, "Category"));
        notice->Priority = static_cast<int16_t>(GetInt(e, "Priority"));
        notice->StartDate = now.Date().AddDays(-(today % days));
        notice->EndDate = notice->StartDate.AddDays(days);
        notice->ContentType = isBanner ? ContentType::PopupBanner : ContentType::XmlText;
        if (isBanner) {
            notice->ImageUri = AddressOf(e);
            notice->QuickType = static_cast<int16_t>(GetEnum<MoveSceneType>(e, "LeadsTo"));
        }
        if (XElement title = e.Element("Title")) notice->Title = TextOf(title);
        // Another text is another version.
        notice->NoticeVer = static_cast<uint16_t>(LanguageManager::Code());
        notices.push_back(notice);
    }
    return notices;
}

std::string NoticeDesk::FindText(uint32_t id) const {
    for (const XElement& notice : _notices.Root().Elements("Notice")) {
        if (GetInt(notice, "Id") != static_cast<int32_t>(id)) continue;
        XDocument document;
        XElement category = document.AddRoot("Category");
        category.AddElement("Image").SetAttribute("ImgUrl", AddressOf(notice));
        for (const XElement& line : notice.Elements("Line")) {
            XElement text = category.AddElement("Text");
            for (const char* name : {"Color", "Size", "Bold"}) {
                if (std::string value = GetString(line, name); !value.empty()) text.SetAttribute(name, value);
            }
            text.SetAttribute("Text", TextOf(line));
        }
        return document.ToString();
    }
    return "";
}

}  // namespace vyr
