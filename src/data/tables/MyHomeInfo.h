// The furnished place behind the home screen.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class MyHomeInfo : public CommonInfo {
  public:
    struct Furniture {
        int32_t FurnitureId = 0;  // of the furniture table
        int32_t X = 0, Y = 0;     // its cell on the floor
        int32_t Rotate = 0;       // quarter turns
    };

    int32_t Width = 0, Length = 0;  // of the floor, in cells
    std::vector<Furniture> Furnitures;

  protected:
    void SetData(const XElement& e) override {
        Width = GetInt(e, "Width");
        Length = GetInt(e, "Length");
        for (const XElement& piece : e.Elements("Furniture")) {
            Furnitures.push_back({GetInt(piece, "FurnitureId"), GetInt(piece, "X"), GetInt(piece, "Y"),
                                  GetInt(piece, "Rotate")});
        }
    }
};

}  // namespace vyr
