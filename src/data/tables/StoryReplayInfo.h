// The episodes of the story that can be seen again. 3012 is the twelfth of season 3.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class StoryReplayInfo : public CommonInfo {
  public:
    struct StartBgData {  // behind the card at the start
        std::string FileName;
        float Scale = 0;
    };
    struct DialogData {
        int32_t ClearStageId = 0;  // 0: always open
        int32_t DialogId = 0;
        int32_t ImgId = 0;
        std::optional<StoryReplayInfo::StartBgData> StartBgData;
    };

    int32_t ImgId = 0;
    std::vector<DialogData> DialogDatas;

    int32_t GetSeasonId() const { return ClassId / 1000; }

  protected:
    void SetData(const XElement& e) override {
        ImgId = GetInt(e, "ImgId");
        for (const XElement& child : e.Elements("DialogData")) {
            DialogData& data = DialogDatas.emplace_back();
            data.ClearStageId = GetInt(child, "ClearStageId");
            data.DialogId = GetInt(child, "DialogId");
            data.ImgId = GetInt(child, "ImgId");
            if (XElement back = child.Element("StartBgData")) {
                data.StartBgData = {GetString(back, "FileName"), GetFloat(back, "Scale")};
            }
        }
    }
};

}  // namespace vyr
