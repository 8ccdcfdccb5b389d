/*
 * Turns an XML row into a school's uniforms, colours and emblem, and keeps a list of the ids whose
 * rows are usable. SetData fills one row; InitStatic then walks the loaded rows and puts a new
 * index in place. ActivateIds reads that index and the random draw picks from it, so both need
 * InitStatic to have run.
 */
#include "data/tables/SchoolInfo.h"

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"

namespace vyr {

namespace {

struct Index {
    std::vector<int32_t> ActivateIds;
};

// The division has to be in floating point: a channel of 51 becomes 0.2, where whole numbers would
// give 0.
Vec4 GetRgba(const XElement& e, const char* name) {
    Color32 color = GetColorFromHex(e, name);
    return {color.r / 255.0f, color.g / 255.0f, color.b / 255.0f, color.a / 255.0f};
}

}  // namespace

void SchoolInfo::SetData(const XElement& e) {
    IsUsable = GetBool(e, "IsUsable");
    UniformId = GetInt(e, "UniformId");
    LiUniformId = GetInt(e, "LiUniformId");
    AwayUniformId = GetInt(e, "AwayUniformId");
    AwayLiUniformId = GetInt(e, "AwayLiUniformId");
    HomeScoreShow = GetEnum<ScoreShowType>(e, "HomeScoreShow");
    HomeBgRgba = GetRgba(e, "HomeBgRgba");
    HomeTextRgba = GetRgba(e, "HomeTextRgba");
    AwayScoreShow = GetEnum<ScoreShowType>(e, "AwayScoreShow");
    AwayBgRgba = GetRgba(e, "AwayBgRgba");
    AwayTextRgba = GetRgba(e, "AwayTextRgba");
    NumRgba = GetRgba(e, "NumRgba");
    LiNumRgba = GetRgba(e, "LiNumRgba");
    WinBgRgba = GetRgba(e, "WinBgRgba");
    WinTextRgba = GetRgba(e, "WinTextRgba");
    LoseBgRgba = GetRgba(e, "LoseBgRgba");
    LoseTextRgba = GetRgba(e, "LoseTextRgba");
    ImgId = GetInt(e, "ImgId");
}

const std::vector<int32_t>& SchoolInfo::ActivateIds() { return IndexOf<Index>().ActivateIds; }

int32_t SchoolInfo::GetRandomSchoolId() { return CommonDataTypeExtension::GetRandomOne(ActivateIds()); }

void SchoolInfo::InitStatic(const InfoDict<SchoolInfo>& infos) {
    // Built aside and moved in whole, so a repeated call replaces the list and does not add to it.
    Index index;
    for (const auto& [id, info] : infos) {
        if (info->IsUsable) index.ActivateIds.push_back(id);
    }
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
