// What a story says in one language: names, texts with their voices, and the subtitles of movies. Scripts
// name them by numbers.
#pragma once
#include <string>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {
using namespace engine;

class DialogueTextInfo : public CommonInfo {
  public:
    struct Name {
        int32_t Id = 0;
        int32_t IconId = 0;  // of the unit beside what he says, in the log
        std::string Text;
        Color32 Color;

        Name() = default;
        explicit Name(const XElement& e);
    };
    struct Subtitle {
        int32_t StartFrame, EndFrame;  // of the movie
        std::string Text;
        explicit Subtitle(const XElement& e);
    };
    struct SubtitleGroup {
        std::string FileName;  // of the movie
        std::vector<Subtitle> Subtitles;
        explicit SubtitleGroup(const XElement& e);
    };

    Dict<int32_t, Name> Names{Present};
    Dict<int32_t, std::string> Texts{Present};
    Dict<int32_t, std::string> VoiceIds{Present};  // of those that are spoken
    Dict<int32_t, float> AutoTimes{Present};       // seconds after which a text goes by itself; 0: never
    Dict<std::string, SubtitleGroup> SubtitleGroups{Present};

    // None when the document has no such group. What is damaged is a DataError.
    static std::unique_ptr<DialogueTextInfo> LoadFile(const XElement& category, int32_t groupId);

    // Without name, text or voice they are blank.
    const Name& GetName(int32_t id) const;
    std::string GetText(int32_t id) const;
    std::string GetText(int32_t id, const std::string& defaultColorHex) const;  // in that colour
    std::string GetVoiceId(int32_t textId) const;
    float GetAutoTime(int32_t textId) const;
    const std::vector<Subtitle>* GetSubtitles(const std::string& movieName) const;  // none: it has none

  protected:
    void SetData(const XElement& e) override;

  private:
    Name _dummyName;
};

// "[FFEE00]Hi [-][FF0000]red[-][FFEE00] there[-]": the colour is that of all that has none of its own.
std::string GetDefaultColorText(const std::string& text, const std::string& hex);

// Where a colour mark begins or ends at or after a place; npos when there is none.
size_t FindColorStart(const std::string& text, size_t from);
size_t FindColorEnd(const std::string& text, size_t from);

}  // namespace vyr
