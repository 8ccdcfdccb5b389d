/*
 * Turns the animation a unit is playing into numbered pictures. Play walks through it in steps; at
 * each one a camera of its own circles the unit, draws into a texture, and the result is saved to
 * a temporary folder. Three helpers hold what must be undone: the folder, the camera with the
 * shadow setting, and the pace of the engine. Their destructors run even if the routine is dropped
 * half way, and the earlier pictures are then still there, because the folders are swapped at the
 * very end.
 */
#include "tools/unitviewer/VyrUnitEditorSceenShot.h"

#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/VyrClientEnums.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

namespace {

namespace files = std::filesystem;

// Both the wait between two steps and the longest frame allowed while recording.
constexpr float StepSeconds = 0.05f;

// New pictures take the place of the old folder when all are there. Without any it stays.
class PictureFolder {
  public:
    explicit PictureFolder(files::path folder) : _folder(std::move(folder)), _new(_folder.string() + ".new") {
        // A run that broke off may have left this folder, and its pictures would otherwise mix
        // with the new ones.
        files::remove_all(_new);
    }
    ~PictureFolder() {
        std::error_code ignored;
        // The form with an error code does not throw, which a destructor must not do. After Finish
        // the folder has been renamed, and there is nothing to remove.
        files::remove_all(_new, ignored);
    }
    PictureFolder(const PictureFolder&) = delete;

    void Add(const Texture& picture, const std::string& name) {
        // Made with the first picture, so Finish can tell by its existence whether there were any.
        files::create_directories(_new);
        picture.SavePng((_new / name).string());
    }
    void Finish() {
        if (!files::exists(_new)) return;
        // A folder cannot be renamed onto one that has files in it, so the old one goes first.
        files::remove_all(_folder);
        files::rename(_new, _folder);
    }

  private:
    // _new is built from _folder and must be declared after it.
    files::path _folder, _new;
};

// Nothing but the unit is seen, not even its shadow.
class Studio {
  public:
    Studio(const Camera& view, UnitAnimator& unit)
        : _unit(&unit), _hadShadow(unit.SkinnedMeshRenderer()->Look.HasShadow) {
        Object* object = Object::Create("_temp_camera");
        object->Off();  // it draws only when it is told to
        _camera = object->AddComponent<Camera>();
        // Takes over the settings of the view first; the lines below then replace those that do
        // not suit a picture of the unit alone.
        _camera->OnCopy(view);
        _camera->Viewport = {0, 0, 1, 1};
        _camera->Shift = glm::vec2(0);
        _camera->Effect = nullptr;
        _camera->Background = Color{0, 0, 0, 0};
        _camera->Layers = LayerBit(CameraLayer::BattleUnit);
        _camera->Target = std::make_shared<Texture>(Screen::Width(), Screen::Height());
        unit.SkinnedMeshRenderer()->Look.HasShadow = false;
    }
    ~Studio() {
        if (_camera) _camera->GetObject()->Destroy();
        if (_unit) _unit->SkinnedMeshRenderer()->Look.HasShadow = _hadShadow;
    }
    Studio(const Studio&) = delete;

    // The place is given in the space of the unit, so the circle turns and grows with it. All
    // pictures share one texture: the reference shows the newest, and it has to be saved before
    // the next call.
    const Texture& Take(glm::vec3 place) {
        Object& eye = *_camera->GetObject();
        eye.SetPosition(_unit->GetObject()->ToWorld(place));
        eye.LookAt(_unit->PelvisTran()->Position());
        _camera->Render();
        return *_camera->Target;
    }

  private:
    Ref<Camera> _camera;
    Ref<UnitAnimator> _unit;
    bool _hadShadow;
};

// A frame in which so many pictures are written lasts longer than a step of the animation.
struct ShortFrames {
    // Read before the constructor changes the pace, and given back at the end.
    Engine::Pace Before = Engine::GetInstance()->GetPace();
    ShortFrames() {
        Engine::Pace pace = Before;
        pace.LongestFrame = StepSeconds;
        Engine::GetInstance()->SetPace(pace);
    }
    ~ShortFrames() { Engine::GetInstance()->SetPace(Before); }
};

}  // namespace

Routine VyrUnitEditorSceenShot::Play(Ref<Camera> view, Ref<UnitAnimator> unit, std::string fileName,
                                     std::string customName) {
    constexpr int mostSteps = 100, angles = 10;
    constexpr float distance = 10;
    UnitAniType ani = unit->LastPlayAni();
    Log::Info("VyrUnitEditorSceenShot Play : " + EnumName(ani));
    // Such an animation has no end at which the recording could stop.
    if (VyrClientEnums::IsLoopingAni(ani)) {
        Log::Warning("VyrUnitEditorSceenShot Looping Ani Error");
        co_return;
    }
    std::string aniName = ToLower(EnumName(ani));
    if (customName.empty()) customName = aniName;
    PictureFolder folder(Folder() / (fileName + "_" + customName));
    Studio studio(*view, *unit);
    ShortFrames frames;
    // The unit is tested first, as it may be destroyed between two steps. Part counts only while
    // the clip of this animation plays, since otherwise it would tell the progress of another one.
    auto isOver = [&] {
        return !unit || unit->IsWaiting() ||
               (unit->Animator()->IsPlaying(aniName) && unit->Animator()->Part() >= 0.99f);
    };
    // Steps 0 to 100 with 0.05 seconds between them: after about 5 seconds of animation it stops,
    // even if the clip goes on.
    for (int step = 0; step <= mostSteps && !isOver(); step++) {
        co_await EndOfFrame();
        for (int height : {3, 8}) {
            for (int i = 0; i < angles; i++) {
                // Ten directions, 36 degrees apart: 0 lies at z 10, and 5 opposite it at z -10.
                // With two heights that makes 20 pictures a step.
                float angle = glm::radians(360.0f / angles * static_cast<float>(i));
                glm::vec3 place(-distance * std::sin(angle), height, distance * std::cos(angle));
                folder.Add(studio.Take(place),
                           FormatText("{0}_{1}_{2}_{3}_{4}.png", fileName, customName, step, height, i));
            }
        }
        co_await Seconds(StepSeconds);
    }
    Log::Info("VyrUnitEditorSceenShot Save Files");
    folder.Finish();
    Log::Info("Done");
}

}  // namespace vyr
