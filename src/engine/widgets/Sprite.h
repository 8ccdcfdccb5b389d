// A picture from an atlas, by name. What it looks like follows from the name alone: see Looks.h.
//
//   <closeButton sprite="btn_close" atlas="common" fill="0.5"/>
#pragma once
#include <string>

#include "engine/widgets/Widget.h"

namespace engine {

class Material;
struct SpriteLook;

// Which part of a filled sprite is shown: from the left, from below, or clockwise from the top.
ENUM(FillDirection, int32_t, Horizontal, Vertical, Clockwise)

class Sprite : public Widget {
  public:
    const std::string& Atlas() const { return _atlas; }
    const std::string& Name() const { return _name; }
    void SetAtlas(std::string atlas);
    void SetName(std::string name);  // without one, nothing is shown
    void Set(std::string atlas, std::string name);
    void MakePixelPerfect() override;

    float FillAmount() const { return _fill; }
    void SetFillAmount(float amount) { _fill = amount; }
    void SetFillDirection(FillDirection direction, bool isReversed = false);
    void SetFlip(bool isAcross, bool isUpright);

    bool IsRaised() const;  // its look stands out to be pressed

    void OnWake() override;
    void Draw(const Brush& brush) const override;
    GroundTone Tone() const override;
    std::string Caption() const override { return _name; }
    void OnCopy(const Component& original) override;

  protected:
    uint64_t DrawCall() const override;

  private:
    const SpriteLook& GetLook() const;

    std::string _atlas = Authored("atlas", ""), _name = Authored("sprite", "");
    const Material* _shared = nullptr;          // by all sprites of the atlas
    bool _isNamed = !_name.empty();             // until somebody names it, its object's name tells its look
    mutable const SpriteLook* _look = nullptr;  // of that name
    float _fill = Authored("fill", 1.0f);
    FillDirection _fillDirection = Authored("fillDirection", FillDirection::Horizontal);
    bool _isFillReversed = false, _isFlippedAcross = false, _isFlippedUpright = false;
};

}  // namespace engine
