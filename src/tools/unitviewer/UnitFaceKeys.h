// The face keys of unit models while a developer edits them: from which moment of an animation on a face shows what.
//
//   UnitFaceKeys keys;
//   keys.Choose(modelId, UnitAniType::Serve);
//   keys.Add();
//   keys.Change(0, 0.35f, 3);
//   keys.Save();
//
// The table stays as it is until then. A model that shares its keys with all others gets its own with the first
// change.
#pragma once
#include <map>

#include "data/tables/UnitModelInfo.h"

namespace vyr {

class UnitFaceKeys {
  public:
    using EyeWrapData = UnitModelInfo::EyeWrapData;

    void Choose(int32_t modelId, UnitAniType type);
    const EyeWrapData* Find(UnitAniType type) const;  // of the chosen model: its own, else the common ones, else none
    std::vector<EyeData> List() const;                // of the chosen animation

    void Add();                                           // one that is still to be set
    bool Change(int index, float time, int32_t faceId);  // false: there is no such face. 0 stands for no change
    void Delete(int index);
    void Sort();  // by their times, without those that were never set

    void Save();    // a table that all can read, or an error and the old one
    void Reload();  // what the file says, without the changes

  private:
    EyeWrapData& Own();

    std::map<int32_t, UnitModelInfo> _changed;  // by model
    int32_t _modelId = 0;
    UnitAniType _type{};
};

}  // namespace vyr
