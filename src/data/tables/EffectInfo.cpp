/*
 * Loads single effects from XML and groups them by package. ResetSubEffects walks the whole
 * catalogue, collects under each package the ids of its other effects and puts the finished index
 * in place of the old one; SubEffectIds looks up its own ClassId there.
 */
#include "data/tables/EffectInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

namespace {

struct Index {
    Dict<int32_t, List<int32_t>> SubEffectIds;  // by package
};

}  // namespace

void EffectInfo::SetData(const XElement& e) {
    FileName = GetString(e, "FileName");
    PlaySound = GetInt(e, "PlaySound");
    IsFront = GetBool(e, "IsFront");
    IsLooping = GetBool(e, "IsLooping");
    PackageId = GetInt(e, "PackageId");
    Translation = GetBool(e, "Translation");
    IsOptional = GetBool(e, "IsOptional");
}

std::string EffectInfo::GetFileName() const {
    // A FileName "hit" becomes "hit_" and the name of the language in use, so the result can
    // change with the language.
    return Translation ? FileName + "_" + EnumName(LanguageManager::Code()) : FileName;
}

const List<int32_t>& EffectInfo::SubEffectIds() const {
    // Static, because the caller gets a reference that must outlive the call.
    static const List<int32_t> none;
    const List<int32_t>* ids = IndexOf<Index>().SubEffectIds.Find(ClassId);
    return ids ? *ids : none;
}

void EffectInfo::ResetSubEffects(const InfoDict<EffectInfo>& infos) {
    Index index;
    for (const auto& [id, info] : infos) {
        if (info->PackageId == id) continue;
        infos.At(info->PackageId);  // a package that does not exist is an error
        index.SubEffectIds.GetOrAdd(info->PackageId).push_back(id);
    }
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
