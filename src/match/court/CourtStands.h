// The stands behind a court: boards, seats and spectators. Each half is one picture, as the camera sees it from
// the middle, made when it is first shown.
#pragma once
#include <array>

#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class CourtStands : public Renderer {
  public:
    static constexpr float Distance = 9;  // from the middle of the court to the boards

    void Fill(std::array<int32_t, 2> schoolIds);  // whose people sit on the left, and on the right
    void Cheer(int side);                         // they jump up for a while, and the others despair

    void OnStep() override;
    void Draw(Painter& painter, const View& view) override;

  private:
    enum Mood { Calm, Glad, GladToo, Sad, MoodCount };
    Mood MoodOf(int side) const;
    const Texture* PictureOf(int side, Mood mood);

    std::array<int32_t, 2> _schoolIds{1, 2};
    // Those before are kept: the painter knows by their address what it has drawn already.
    std::array<std::array<std::shared_ptr<const Texture>, MoodCount>, 2> _pictures, _picturesBefore;
    bool _isFilled = false;
    int _cheering = 0;
    float _cheerTime = 0;  // that is left
};

}  // namespace vyr
