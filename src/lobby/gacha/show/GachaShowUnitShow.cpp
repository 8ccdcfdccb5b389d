/*
 * Stages the arrival of the drawn persons: they run through a hall, rise into a line-up, and their
 * outlines change colour by steps until all are told. Set makes the figures, Show resets the clock
 * and the phase, and CoShow then drives the rest, so they are called in that order. CoShow only
 * moves objects and writes _phase, _light, _startedAt and _toldAt; Draw reads these each time and
 * paints the moment they describe. The waits in the line-up go through CoUntilLight, which a
 * hurried viewer cuts short. Hide ends the sounds and leaves nothing to draw.
 */
#include "lobby/gacha/show/GachaShowUnitShow.h"

#include <algorithm>
#include <cmath>

#include "client/rules/UnitOrder.h"
#include "data/tables/UiTimelineInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/widgets/Brush.h"
#include "engine/world/Timeline.h"
#include "lobby/gacha/film/FilmScene.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowUnitShowObj.h"
#include "ui/SoundManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::GachaShowUnitShow)

namespace vyr {

namespace {

// The length of both place tables, RunPlaces and the one in PlaceOf. Set takes no more persons
// than this, which keeps every index inside them.
constexpr size_t Most = 11;
constexpr float UpgradeSeconds = 0.9f;
constexpr int32_t RunSound = 4161, JumpSound = 4162, ChangeSound = 1012, LampSound = 4171;

// On the floor of the hall, in centimetres: across and away from the camera.
constexpr glm::vec2 RunPlaces[Most] = {{-240, 242}, {-42, 65},  {-128, 348}, {152, 631},
                                       {-249, 578}, {379, 179}, {-381, 101}, {-406, 352},
                                       {-96, 355},  {-90, 83},  {142, 104}};

}  // namespace

// ---- who is there ----

void GachaShowUnitShow::Init(GachaShowManager* manager) {
    _manager = manager;
    Hide();
}

void GachaShowUnitShow::Set(const std::vector<RewardGoodFixed>& gachaList) {
    for (Ref<GachaShowUnitShowObj>& unit : _unitObjList) unit->GetObject()->Destroy();
    _unitObjList.clear();
    // Goods that are no persons get no figure, so the two counts drift apart: player, gear, player
    // gives {0, 2}. IsNew and IsFeatured are asked with these indexes, not with those of the
    // figures.
    _goodIndexes.clear();
    _best = 0;
    for (size_t i = 0; i < gachaList.size() && _unitObjList.size() < Most; i++) {
        std::optional<GachaCharacter> who = GachaCharacter::Of(gachaList[i]);
        if (!who) continue;
        auto* unit =
            Object::Create("unit" + std::to_string(i), GetObject())->AddComponent<GachaShowUnitShowObj>();
        unit->Init(*who);
        _unitObjList.push_back(unit);
        _goodIndexes.push_back(i);
        // Only a strictly better one takes over, so the first among equals stays the best. The
        // figure is already in the list by now, so the very first is compared with himself.
        if (UnitOrder::PointsOf(unit->Type()) > UnitOrder::PointsOf(_unitObjList[_best]->Type()))
            _best = _unitObjList.size() - 1;
    }
}

// The best stands in the middle and changes places with the first: with _best = 3, figure 3 gets
// places[0], figure 0 gets places[3], and the others keep their own. One who is alone has a place
// of his own and is drawn taller.
GachaShowUnitShow::Place GachaShowUnitShow::PlaceOf(size_t index) const {
    static constexpr Place places[Most] = {{{0, -3}, 485},      {{-282, -510}, 511}, {{288, -510}, 511},
                                           {{-453, -55}, 444},  {{453, -55}, 444},   {{-567, -510}, 511},
                                           {{591, -510}, 511},  {{-783, -55}, 444},  {{789, -55}, 444},
                                           {{-849, -510}, 511}, {{858, -510}, 511}};
    if (_unitObjList.size() == 1) return {{0, -300}, 660};
    if (index == _best) return places[0];
    return places[index == 0 ? _best : index];
}

// ---- what happens ----

void GachaShowUnitShow::Show() {
    On();
    _phase = Running;
    _light = UnitType::Normal;
    _startedAt = Clock::Time();
    // Below zero means not told yet; DrawLineUp holds back the burst, the confetti and the flash
    // until then.
    _toldAt = -1;
    _sets.Clear();
    for (Ref<GachaShowUnitShowObj>& unit : _unitObjList) Tween::CancelAll(unit->GetObject());
}

Routine GachaShowUnitShow::CoShow() {
    co_await NextFrame();
    moveCameraObj->SetLocalPosition({0, 120, -420});
    auto* camera =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::GachaCamera, GetObject());
    // Without a director the run still plays, seen from the position set above.
    if (camera) {
        camera->SetTime(0);
        camera->Evaluate();
        camera->Play();
    }
    constexpr size_t Heard = 5;
    for (size_t i = 0; i < _unitObjList.size(); i++)
        StartRoutine(CoRunAndJump(i, Random::Between(0.5f, 1.0f), i < Heard));
    // Longer than the longest run of 1 second. DrawRun has turned the picture white by then, which
    // hides the change to the line-up.
    co_await Seconds(1.7f);

    _sounds.push_back(SoundManager::PlaySfxSound(ChangeSound));
    for (size_t i = 0; i < _unitObjList.size(); i++) {
        glm::vec2 foot = PlaceOf(i).Foot;
        // Far below their places, from where Rise brings them up.
        _unitObjList[i]->GetObject()->SetLocalPosition({foot.x, foot.y - 2000, 0});
        _unitObjList[i]->PlayLineUpAni();
    }
    _phase = LinedUp;
    // The line-up counts its time from zero again, after the run had its own.
    _startedAt = Clock::Time();
    for (size_t i = 0; i < _unitObjList.size(); i++)
        Rise(i, 0.3f + (_unitObjList.size() == 1 ? 0 : Random::Between(0.0f, 0.25f)));
    StartRoutine(_coHearLamps, CoHearLamps());
    co_await CoUntilLight(2.5f);

    if (ChangeUnitType(UnitType::Buff)) {
        _sounds.push_back(SoundManager::PlaySfxSound(ExceptionSfxType::GachaUpgradeUnitBuff));
        co_await CoUntilLight(UpgradeSeconds);
    }
    // The first kind in this order that anybody has gets its colour, and the break leaves the
    // others for the telling below. With nobody of these kinds there is no second step and no
    // wait.
    for (UnitType type :
         {UnitType::Special, UnitType::Legend, UnitType::VyrTV, UnitType::Iconic, UnitType::Fan}) {
        if (!ChangeUnitType(type)) continue;
        _sounds.push_back(SoundManager::PlaySfxSound(ExceptionSfxType::GachaUpgradeUnitIconic));
        co_await CoUntilLight(UpgradeSeconds);
        break;
    }
    // Now all are seen as they are.
    _toldAt = Clock::Time();
    for (size_t i = 0; i < _unitObjList.size(); i++) {
        Tween::CancelAll(_unitObjList[i]->GetObject());
        _unitObjList[i]->ShowColors(_manager->IsNew(_goodIndexes[i]));
        // The loop above may have stopped at a lesser kind, so the light is raised here to the
        // best one present.
        if (UnitOrder::PointsOf(_unitObjList[i]->Type()) > UnitOrder::PointsOf(_light))
            _light = _unitObjList[i]->Type();
    }
    co_await CoUntilLight(1.5f);
}

// Whoever taps meanwhile sees everybody in his place, and what comes next.
Routine GachaShowUnitShow::CoUntilLight(float seconds) {
    _manager->BeginPart();
    // Ends with the time or with the tap, whichever comes first.
    for (double end = Clock::Time() + seconds; Clock::Time() < end && !_manager->IsHurried();)
        co_await NextFrame();
    if (!_manager->IsHurried()) co_return;
    _coHearLamps.Stop();
    for (size_t i = 0; i < _unitObjList.size(); i++) {
        Object* unit = _unitObjList[i]->GetObject();
        // Cancelled before the position is set, or a rise still under way would pull the figure
        // off its place again.
        Tween::CancelAll(unit);
        unit->SetLocalPosition(glm::vec3(PlaceOf(i).Foot, 0));
    }
}

Routine GachaShowUnitShow::CoHearLamps() {
    co_await Seconds(0.3f);
    // With the 0.3 before, the sounds fall at 0.85, 1.4, 1.95 and 2.5 seconds, the last just as
    // the first wait of the line-up runs out.
    for (int32_t sound : {LampSound, LampSound + 2, LampSound + 4, LampSound + 5}) {
        co_await Seconds(0.55f);
        _sounds.push_back(SoundManager::PlaySfxSound(sound));
    }
}

Routine GachaShowUnitShow::CoRunAndJump(size_t index, float delay, bool hasSound) {
    _unitObjList[index]->PlayAni("c_Run", 0.1f * float(index));
    glm::vec2 place = _unitObjList.size() == 1 ? glm::vec2(30, 60) : RunPlaces[index];
    // They start further out and deeper in the hall than they end, and need the whole delay to
    // arrive.
    _unitObjList[index]->GetObject()->SetLocalPosition({place.x * 2.2f, 0, place.y + 260});
    TweenPosition(_unitObjList[index]->GetObject(), {place.x, 0, place.y}, delay);
    float heard = hasSound ? 0.1f * float(index) : 0;  // not all in the same moment
    co_await Seconds(heard);
    if (hasSound) _sounds.push_back(SoundManager::PlaySfxSound(RunSound));
    // Never negative: sounds are held back by at most 0.4, for the fifth runner, and the shortest
    // delay is 0.5.
    co_await Seconds(delay - heard);
    if (hasSound) _sounds.push_back(SoundManager::PlaySfxSound(JumpSound));
    _unitObjList[index]->PlayAni("c_SpikeReady", 0.2f);
}

void GachaShowUnitShow::Rise(size_t index, float delay) {
    Object* unit = _unitObjList[index]->GetObject();
    float to = PlaceOf(index).Foot.y;
    // Up in half a second to 50 below the place, then the rest so slowly that the line never
    // stands quite still: 50 in 6.25 seconds is 8 a second. The inner step runs after this method
    // has returned, so it keeps its own copies of unit and to.
    TweenY(unit, to - 50, 0.5f).Delay(delay).Ease(EaseType::easeOutBack).Then([unit, to] {
        TweenY(unit, to, 6.25f);
    });
}

// All better ones turn blue first; then only those of their own kind.
bool GachaShowUnitShow::ChangeUnitType(UnitType type) {
    bool hasChanged = false;
    for (Ref<GachaShowUnitShowObj>& unit : _unitObjList) {
        bool isMeant = type == UnitType::Buff ? unit->Type() != UnitType::Normal : unit->Type() == type;
        if (!isMeant) continue;
        unit->SetOutLineColor(type);
        hasChanged = true;
    }
    // The light changes only if somebody did; on false the caller leaves out the sound and the
    // wait.
    if (hasChanged) _light = type;
    return hasChanged;
}

void GachaShowUnitShow::Hide() {
    // Every sound started on the way is remembered in _sounds, so leaving early also silences
    // those still playing.
    for (int sound : _sounds) SoundManager::StopSfx(sound);
    _sounds.clear();
    _phase = Hidden;
    Off();
}

// ---- how it looks ----

void GachaShowUnitShow::Draw(const Brush& brush) const {
    FilmBrush film(brush.To, brush.DrawOrder, GetObject()->WorldMatrix(), brush.Tint.a);
    if (_phase == Running) DrawRun(film);
    if (_phase == LinedUp) DrawLineUp(film);
}

void GachaShowUnitShow::DrawRun(const FilmBrush& film) const {
    constexpr float Lens = 900, Horizon = -60, Tall = 162;
    FigureLook nobody;
    FilmTime at{float(Clock::Time() - _startedAt)};
    glm::vec3 eye = moveCameraObj->LocalPosition();
    FilmScene scene{film, _sets, at, 0, FilmGrade::Of(UnitType::Normal), nobody};
    scene.Arena(-eye.x * 0.2f);
    std::vector<const GachaShowUnitShowObj*> farFirst;
    for (const Ref<GachaShowUnitShowObj>& unit : _unitObjList) farFirst.push_back(unit.Get());
    // Greatest depth first, so that nearer runners are painted over those behind them.
    std::ranges::stable_sort(farFirst, std::greater(), [](const GachaShowUnitShowObj* unit) {
        return unit->GetObject()->LocalPosition().z;
    });
    for (const GachaShowUnitShowObj* unit : farFirst) {
        glm::vec3 way = unit->GetObject()->LocalPosition() - eye;
        // Things shrink with their distance from the camera: at 900 the size is 1 and a runner 162
        // tall, at 1800 half of that. The floor of 60 keeps the division from zero and from
        // negative depths when the camera passes somebody.
        float size = Lens / std::max(way.z, 60.0f);
        unit->DrawIn(film, {way.x * size, way.y * size + Horizon}, Tall * size);
    }
    // White at the start, clear after 0.15 seconds, and white again from 1.55 to 1.7 for the cut.
    film.Fill(FilmWhite.WithAlpha(1 - at.Part(0, 0.15f) + at.Part(1.55f, 1.7f)));
}

void GachaShowUnitShow::DrawLineUp(const FilmBrush& film) const {
    FigureLook nobody;
    const FilmGrade& grade = FilmGrade::Of(_light);
    FilmTime at{float(Clock::Time() - _startedAt)}, told{_toldAt < 0 ? -1 : float(Clock::Time() - _toldAt)};
    // An empty list has no best, so it is asked about first.
    bool isFeatured = !_goodIndexes.empty() && _manager->IsFeatured(_goodIndexes[_best]);
    FilmScene scene{film, _sets, at, 0, grade, nobody, false, isFeatured};
    bool isAlone = _unitObjList.size() == 1;
    // The two rows of lamps take turns every quarter of a second: while one is at 1 the other is
    // at 1.4 - 1 = 0.4.
    float lamps = std::fmod(at.Now, 0.5f) < 0.25f ? 1.0f : 0.4f;
    std::string light(EnumName(_light));
    _sets.Show(film, "line-up hall " + light, {}, [&](const FilmBrush& set) {
        set.Show("arena_tint", {}, grade.Hall);
        set.Show("crowd_1_tint", {.At = {0, 240}}, grade.Crowd);
        set.SoftRays({0, 246}, 1600, 0, grade.Main.WithAlpha(0.8f), 18);
    });
    if (told.IsFrom(0)) scene.Burst({0, isAlone ? 40.0f : 246.0f}, isAlone ? 0.9f : 0.7f, told.Now);
    // The name carries what the pictures inside depend on, the light and whether one is alone. The
    // lamps change with time and are drawn outside the set.
    _sets.Show(film, "line-up stage " + light + (isAlone ? " 1" : ""), {}, [&](const FilmBrush& set) {
        set.Show("stage", {.At = {0, -260}});
        if (!isAlone) {
            set.Show("stairs_tint", {.At = {0, -154}}, grade.Main);
            set.Show("carpet_tint", {.At = {0, -428}}, grade.Main);
        }
        set.Show("spot_tint", {.At = {0, 600}, .Size = 1.1f, .Pivot = {0.5f, 1}}, FilmWhite);
    });
    film.Show("stage_lamps_1_tint", {.At = {0, -130}, .Alpha = lamps}, grade.Light);
    film.Show("stage_lamps_2_tint", {.At = {0, -130}, .Alpha = 1.4f - lamps}, grade.Pale);
    // Two beams search among them, until they are told
    for (float side : {-1.0f, 1.0f}) {
        if (told.IsFrom(0)) break;
        constexpr float Top = 560, Floor = -560, Half = 150;
        // Each beam hangs from its own side and swings across the middle: the right one starts at
        // 560 and reaches 560 - 700 = -140 when the sine is 1. The left one mirrors it.
        float from = side * 560, to = from - side * 700 * std::sin(at.Now * 2.4f);
        glm::vec2 beam[] = {{from - 20, Top}, {from + 20, Top}, {to + Half, Floor}, {to - Half, Floor}};
        film.Shape(beam, grade.Pale.WithAlpha(0.25f));
    }
    // Narrow screens have the same people, closer together
    constexpr float Wide = 960;
    // With a half width of 540, across is 0.56 and up 0.75: places move together more than figures
    // shrink, so people stay large and overlap instead.
    float across = std::min(1.0f, film.HalfWidth() / Wide), up = std::sqrt(across);

    // The back row first, then the middle, then the front
    std::vector<size_t> order(_unitObjList.size());
    for (size_t i = 0; i < order.size(); i++) order[i] = i;
    // The best has -60 in place of his own height, just under the -55 of the middle row. He is
    // painted over that row, but behind the front one at -510.
    std::ranges::stable_sort(order, std::greater(),
                             [&](size_t i) { return i == _best ? -60 : PlaceOf(i).Foot.y; });
    for (size_t i : order) {
        // The position is read from the object, since the tweens move it; only the height comes
        // from the table.
        glm::vec3 place = _unitObjList[i]->GetObject()->LocalPosition();
        _unitObjList[i]->DrawIn(film, {place.x * across, place.y}, PlaceOf(i).Height * up);
    }
    if (told.IsFrom(0)) {
        if (grade.Level > 1) scene.Confetti(grade.Level * 20, told.Now);
        scene.Sparks(6 * grade.Level, {900, 480}, told.Now);
        // A flash at the telling that is gone after 0.35 seconds. Drawn last, so it covers the
        // figures too.
        film.Fill(FilmWhite.WithAlpha(0.9f - 0.9f * told.Part(0, 0.35f)));
    }
}

}  // namespace vyr
