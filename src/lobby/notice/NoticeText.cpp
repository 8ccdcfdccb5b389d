/*
 * Turns the XML of a notice into the address of its picture and a list of text blocks.
 * Neighbouring lines with the same colour, size and weight are joined into one block, so the popup
 * needs fewer labels. An exception on the way, even from a single line, drops the whole result and
 * leaves a warning in the log.
 */
#include "lobby/notice/NoticeText.h"

#include "core/common/Log.h"
#include "core/common/XElement.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

std::string WithLineBreaks(std::string text) {
    // Replaces the two written characters, backslash and n, by a real line break.
    for (size_t at = text.find("\\n"); at != std::string::npos; at = text.find("\\n", at))
        text.replace(at, 2, "\n");
    return text;
}

Color ReadColor(const XElement& line) {
    Array<int32_t> parts = GetIntArray(line, "Color");
    if (parts.size() < 3) throw DataError("a line without a colour");
    // Only the low byte counts: 51 becomes 0.2, and 256 becomes 0.
    auto part = [&](size_t i) { return static_cast<float>(parts[i] & 255) / 255; };
    return {part(0), part(1), part(2)};
}

}  // namespace

NoticeText NoticeText::Parse(const std::string& xml) {
    if (xml.empty()) return {};
    try {
        NoticeText notice;
        XDocument document = XDocument::Parse(xml, "notice");
        XElement category = document.Root();
        if (XElement picture = category.Element("Image"))
            notice.PictureAddress = GetString(picture, "ImgUrl");
        for (const XElement& line : category.Elements("Text")) {
            Block block{ReadColor(line), GetInt(line, "Size"), GetBool(line, "Bold"),
                        WithLineBreaks(GetString(line, "Text"))};
            // Only the last block is compared, so the order of the lines is kept: looks A, A, B, A
            // give three blocks.
            Block* last = notice.Blocks.empty() ? nullptr : &notice.Blocks.back();
            bool isSameLook =
                last && last->Ink == block.Ink && last->Size == block.Size && last->IsBold == block.IsBold;
            if (isSameLook)
                last->Text += "\n" + block.Text;
            else
                notice.Blocks.push_back(std::move(block));
        }
        return notice;
    } catch (const std::exception& error) {
        Log::Warning(std::string("the text of a notice cannot be read: ") + error.what());
        return {};
    }
}

}  // namespace vyr
