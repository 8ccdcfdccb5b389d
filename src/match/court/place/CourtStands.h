// What stands behind a court: boards, seats and spectators, or whatever the place has. Each half is one picture, as
// the camera sees it from the middle, made when it is first shown.
#pragma once
#include <array>

#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

struct CourtPlace;

enum class CrowdMood { Calm, Glad, GladToo, Sad, Count };  // those who are glad hop in turn

class CourtStands : public Renderer {
  public:
    CourtStands();

    void SetPlace(const CourtPlace& place);
    void Fill(std::array<int32_t, 2> schoolIds);  // whose people sit on the left, and on the right
    void SetReverse(bool isReverse);              // the teams have changed ends, and their people go with them
    void Cheer(int side);                         // they jump up for a while, and the others despair

    void OnStep() override;
    void Draw(Painter& painter, const View& view) override;

  private:
    CrowdMood MoodOf(int side) const;
    const Texture* PictureOf(int side, CrowdMood mood);

    struct Wall;
    void DrawFromEnd(Painter& painter, const View& view);
    void DrawShore(Painter& painter, const View& view);
    void DrawWall(Painter& painter, const Wall& wall);

    const CourtPlace* _place;
    std::array<int32_t, 2> _schoolIds{1, 2};
    // Those before are kept: the painter knows by their address what it has drawn already.
    using Pictures = std::array<std::array<std::shared_ptr<const Texture>, size_t(CrowdMood::Count)>, 2>;
    Pictures _pictures, _picturesBefore;
    bool _isFilled = false, _isReverse = false;
    int _cheering = 0;
    float _cheerTime = 0;  // that is left
};

}  // namespace vyr
