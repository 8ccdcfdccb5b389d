// The script of one story: numbered scenes, each a list of data that are played one after the other. What
// they say stands in a file of texts (DialogueTextInfo.h), what they do in commands/.
//
//     for (const auto& data : info.SceneDatas.At(1).DataList) {
//         if (const auto* chat = data->To<DialogueInfo::ChatData>()) …
//     }
//
// A newly made object has the values that an author begins with. What a file leaves out is 0 instead.
#pragma once
#include "core/common/Collections.h"
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/Kinded.h"
#include "story/script/DialogueActions.h"

namespace vyr {
using namespace engine;

class DialogueInfo : public CommonInfo, public DialogueActions {
  public:
    CLASS_ENUM(DataType, int32_t, None, Image, DestroyImage, Chat, Text, DestroyText, Touch, Delay, Screen,
               Shake, Emoticon, Sound, GoToScene, SelectScene, DragStart, DragEnd, Zoom, Movie)
    CLASS_ENUM(ChatImageType, int32_t, None, OtherGrey, ScaleUp)  // flags
    CLASS_ENUM(ShakeType, int32_t, None, ForceWait, Looping)
    CLASS_ENUM(LabelPivot, int32_t, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom,
               BottomRight)
    CLASS_ENUM(LabelEffect, int32_t, None, Shadow, Outline, Outline8)

    struct Data : Kinded<DataType> {
        using Kinded::Kinded;
        virtual void Visit(DialogueXml& xml) = 0;
        static std::unique_ptr<Data> Parse(const XElement& e);  // DataError
        XElement ToXElement(const XElement& parent) const;      // a new child of it
    };

    // Where a picture or text is named by a number, later data mean the same one by it.

    struct ImageData : Data {
        static constexpr DataType Kind = DataType::Image;
        ImageData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        int32_t ImageId = 0;
        float FadeInTime = 0.25f;
        bool IsWaitFadeIn = true;
        bool IsBg = false;  // never turns grey while others speak
        float Alpha = 1, InvertColor = 0, Brightness = 1, Hue = 0, Blur = 0, Grayscale = 0, WaterWave = 0;
        int32_t Rotation = 0;  // degrees
        std::string FileName;
        int32_t FaceId = 0;  // above 0: another face, from the picture FileName_FaceId
        Vec3 Pos, Scale{1, 1, 1};
        int32_t Depth = 10;
        vyr::Color Color;
        DialogueActions::ActionList ActionList;
    };
    struct DestroyImageData : Data {
        static constexpr DataType Kind = DataType::DestroyImage;
        DestroyImageData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        int32_t ImageId = 0;
        float FadeOutTime = 0.25f;
        bool IsWaitFadeOut = true;
    };

    struct LabelData {
        int32_t TextId = 0;
        int32_t Speed = 30;  // characters a second
        std::string DefaultColor = "ffffff";

        void Visit(DialogueXml& xml);
        void CopyFrom(const LabelData& other);  // how it is written, not what
    };
    struct ChatData : Data {
        static constexpr DataType Kind = DataType::Chat;
        ChatData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;
        bool IsImageEffect(ChatImageType type) const;
        void CopyFrom(const ChatData& other);  // all but the text

        int32_t ImageId = 0;  // who speaks; 0: nobody to be seen
        ChatImageType ImageType = ChatImageType(3);
        float BoxPos = 0.5f, ArrowPos = 0;  // from the left, 0 to 1
        int32_t ArrowScale = 0;             // 0: no arrow, below 0: mirrored
        bool HideWhenFinish = false, ColorWhenFinish = true, ScaleWhenFinish = true;
        int32_t NameId = 0;
        DialogueInfo::LabelData LabelData;
    };

    struct TextData : Data {  // a free text on the stage
        static constexpr DataType Kind = DataType::Text;
        explicit TextData(int32_t id = 0) : Data(Kind), Id(id) {}
        void Visit(DialogueXml& xml) override;
        void CopyFrom(const TextData& other);  // how it is shown, not what

        int32_t Id;
        Vec2 Pos, Scale{1, 1};
        int32_t FontSize = 30;
        LabelPivot Pivot{};
        LabelEffect Effect{};
        Color32 EffectColor{0, 0, 0, 0};
        int32_t TextId = 0;
        int32_t Speed = 0;  // characters a second; below 1: all at once
        Color32 DefaultColor{0, 0, 0, 0};
        int32_t Rotation = 0;
        float Alpha = 1, Brightness = 1, Hue = 0;
        DialogueActions::ActionList ActionList;
        float FadeInTime = 0;
        bool ForceWait = false;
    };
    struct DestroyTextData : Data {
        static constexpr DataType Kind = DataType::DestroyText;
        explicit DestroyTextData(int32_t id = 0) : Data(Kind), Id(id) {}
        void Visit(DialogueXml& xml) override;

        int32_t Id;
        float FadeOutTime = 0;
        bool IsWaitFadeOut = false;
    };

    struct TouchData : Data {
        static constexpr DataType Kind = DataType::Touch;
        TouchData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;
        int32_t TouchCount = 1;
    };
    struct DelayData : Data {
        static constexpr DataType Kind = DataType::Delay;
        DelayData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;
        float DelayTime = 0.5f;
    };

    struct ScreenData : Data {  // a colour over the stage
        static constexpr DataType Kind = DataType::Screen;
        ScreenData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        Color StartColor{0, 0, 0, 0}, EndColor{0, 0, 0, 0};
        vyr::EaseType EaseType = vyr::EaseType::linear;
        float StartDelay = 0, PlayingTime = 0.5f;
        bool IsPingPong = false;
        int32_t LoopCount = 1;
        bool IsHideWhenFinish = true, ForceWait = true;
    };
    struct ShakeData : Data {
        static constexpr DataType Kind = DataType::Shake;
        ShakeData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        int32_t AmountX = 0, AmountY = 0;
        float PlayingTime = 0;
        DialogueInfo::ShakeType ShakeType{};
    };
    struct EmoticonData : Data {
        static constexpr DataType Kind = DataType::Emoticon;
        EmoticonData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        int32_t EmoticonId = 1;
        float DelayTime = 0, FrameTime = 0.2f;
        bool ForceWait = true;
        int32_t LoopCount = 2;
        Vec3 Pos;
    };
    struct SoundData : Data {
        static constexpr DataType Kind = DataType::Sound;
        SoundData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        float DelayTime = 0;
        std::string FileName;
        bool IsBgm = false;
    };

    struct GoToSceneData : Data {
        static constexpr DataType Kind = DataType::GoToScene;
        GoToSceneData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;
        int32_t GoTo = 0;
    };
    struct SelectContent {
        int32_t GoTo = 0, TextId = 0;
        void Visit(DialogueXml& xml);
    };
    struct SelectSceneData : Data {
        static constexpr DataType Kind = DataType::SelectScene;
        SelectSceneData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        int32_t TextId = 0;  // the question
        std::vector<SelectContent> ContentList;
        bool NeedToSave = false;
    };

    struct DragStartData : Data {  // from now on the player may move the stage so far
        static constexpr DataType Kind = DataType::DragStart;
        DragStartData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;
        Vec2 MinRange, MaxRange;
    };
    struct DragEndData : Data {
        static constexpr DataType Kind = DataType::DragEnd;
        DragEndData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        float EndTime = 0;  // in which the stage goes back
        bool ForceWait = false;
    };
    struct ZoomData : Data {
        static constexpr DataType Kind = DataType::Zoom;
        ZoomData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        Vec2 Pos;
        float Scale = 1, Time = 0;
        vyr::EaseType EaseType = vyr::EaseType::linear;
        bool ForceWait = false;
    };
    struct MovieData : Data {
        static constexpr DataType Kind = DataType::Movie;
        MovieData() : Data(Kind) {}
        void Visit(DialogueXml& xml) override;

        std::string FileName;  // its subtitles stand under it in the file of texts
        Vec2 Pos, SubtitlePos, Size{500, 500};
        Vec2 Move;            // how far it follows the turning device
        float MoveScale = 0;  // and how fast
        int32_t FontSize = 30;
        bool IsFront = false, DestroyWhenFinish = false;
        float FadeInTime = 0, FadeOutTime = 0;
        bool ForceWait = false;
    };

    struct SceneData {
        explicit SceneData(int32_t index) : Index(index) {}
        explicit SceneData(const XElement& e);
        XElement ToXElement(const XElement& parent) const;

        int32_t Index;
        std::vector<std::unique_ptr<Data>> DataList;
    };

    DialogueInfo() = default;
    DialogueInfo(int32_t classId, int32_t textFileId, int32_t textGroupId);  // with an empty scene 1

    int32_t TextFileId = 0, TextGroupId = 0;
    Dict<int32_t, SceneData> SceneDatas;  // by their Index, in the order of the file

    // The first one in the document. A DataError says why there is none.
    static std::unique_ptr<DialogueInfo> Load(const XElement& category);
    XElement ToXElement(const XElement& parent) const;
    HashSet<std::string> GetAllTextureList() const;  // the pictures that it shows

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
