/*
 * Shows stills of one film clip as a grid, with a row for each variant and six moments from left
 * to right. Moments redraws the whole grid from its Clip number in Draw, so a tap on the button of
 * FilmSheet needs only to change that number.
 */
#include "tools/FilmSheet.h"

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/media/Media.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Widget.h"
#include "lobby/gacha/film/GachaFilm.h"
#include "ui/InterfaceCamera.h"
#include "ui/figure/FigureLooks.h"

namespace vyr::film_sheet {

struct Moments : Widget {
    int Clip = 1;
    // Draw is const but fills this map, hence mutable. A name gets its entry at its first drawing,
    // and later drawings pass the same one on.
    mutable std::map<std::string, FilmSets> Sets;

    void Draw(const Brush& brush) const override {
        constexpr int Columns = 6, Rows = 4;
        constexpr float Scale = 0.165f;
        // Clips 1 and 2 show variants 1, 2, 3, 6; clip 6 shows 1, 3, 2, 4; the others 1, 3, 4, 6.
        const int variants[] = {1, Clip < 3 ? 2 : 3, Clip < 3 ? 3 : Clip == 6 ? 2 : 4, Clip == 6 ? 4 : 6};
        FilmBrush sheet(brush.To, brush.DrawOrder, GetObject()->WorldMatrix());
        const UnitInfo& unit = *InfoManager::UnitInfos().At(102);
        FilmStar star{FigureLooks::OfUnit(unit, FigureLooks::FindModel(unit, 0), 0)};
        for (int row = 0; row < Rows; row++) {
            std::string name = std::to_string(Clip) + "_" + std::to_string(variants[row]);
            if (!GachaFilm::HasClip(name)) continue;
            float length = Engine::Get<Media>().GetLengths().Seconds(LengthKind::Video, name);
            for (int column = 0; column < Columns; column++) {
                // Centres the grid on the origin: columns run from x -800 to 800, rows from y 270
                // down to -270.
                glm::vec2 place{(float(column) - 2.5f) * 320, (1.5f - float(row)) * 180};
                Painter::Cut cut(brush.To, brush.On, {place.x - 156, place.y - 87, 312, 174});
                // Takes the middle of each sixth: a clip of 6 seconds is shown at 0.5, 1.5 and so
                // on to 5.5.
                GachaFilm::DrawMoment(sheet.In({.At = place, .Size = Scale}), Sets[name], name,
                                      length * (float(column) + 0.5f) / Columns, star);
            }
        }
    }
};

struct FilmSheet : Component {
    Child<InterfaceCamera> NAMED(camera);
    Child<Moments> NAMED(moments);
    Click NAMED(nextButton, &FilmSheet::ClickNext);

    // Runs from 1 to 7 and round again: 7 % 7 + 1 is 1.
    void ClickNext() { moments->Clip = moments->Clip % 7 + 1; }
};

}  // namespace vyr::film_sheet

COMPONENT(vyr::film_sheet::Moments)
COMPONENT(vyr::film_sheet::FilmSheet)

void vyr::DefineFilmSheet() { engine::Scenes::Define<film_sheet::FilmSheet>("film"); }
