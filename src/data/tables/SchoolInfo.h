// Schools: their uniforms, colours and emblem.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"
#include "data/load/InfoDict.h"

namespace vyr {

class SchoolInfo : public CommonInfo {
  public:
    CLASS_ENUM(ScoreShowType, int32_t, A, B)

    bool IsUsable = false;  // can be played and drawn
    int32_t UniformId = 0;
    int32_t LiUniformId = 0;
    int32_t AwayUniformId = 0;
    int32_t AwayLiUniformId = 0;
    ScoreShowType HomeScoreShow{};
    Vec4 HomeBgRgba;  // colours: red, green, blue and alpha, each from 0 to 1
    Vec4 HomeTextRgba;
    ScoreShowType AwayScoreShow{};
    Vec4 AwayBgRgba;
    Vec4 AwayTextRgba;
    Vec4 NumRgba;
    Vec4 LiNumRgba;
    Vec4 WinBgRgba;
    Vec4 WinTextRgba;
    Vec4 LoseBgRgba;
    Vec4 LoseTextRgba;
    int32_t ImgId = 0;

    static const std::vector<int32_t>& ActivateIds();  // of the usable schools
    static const std::vector<int32_t>& TournamentSchoolIds() { return ActivateIds(); }
    static int32_t GetRandomSchoolId();
    static void InitStatic(const InfoDict<SchoolInfo>& infos);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
