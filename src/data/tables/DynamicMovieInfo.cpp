/*
 * Loads a film with its timed actions and subtitles. For each child of the element "Action", its
 * type chooses the class, MakeNew creates the object, and the shared SetData reads the common
 * fields before it calls the virtual SetDetail for those of the class. The best possible score is
 * added up along the way.
 */
#include "data/tables/DynamicMovieInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

void DynamicMovieInfo::SetData(const XElement& e) {
    FileName = GetString(e, "FileName");
    AllyIcon = GetInt(e, "AllyIcon");
    EnemyIcon = GetInt(e, "EnemyIcon");
    for (const XElement& child : e.Element("Action").Elements()) {
        std::unique_ptr<ActionData> action = ActionData::MakeNew(GetEnum<ActionType>(child));
        action->SetData(child);
        // Must follow SetData, since PerfectScore is 0 until then, and come before the move, which
        // empties the pointer.
        TotalScore = Sum(TotalScore, action->PerfectScore);
        Actions.push_back(std::move(action));
    }
    for (const XElement& child : e.Elements("Subtitle")) {
        // The data gives a length, but the subtitle holds an end: start 30 with a life of 60 ends
        // at frame 90.
        int32_t start = GetInt(child, "StartFrame");
        Subtitles.push_back(
            {start, start + GetInt(child, "LifeFrame"), GetInt(child, "TextId"), GetInt(child, "FontSize")});
    }
}

std::unique_ptr<DynamicMovieInfo::ActionData> DynamicMovieInfo::ActionData::MakeNew(ActionType type) {
    std::unique_ptr<ActionData> action;
    switch (type) {
        // Leaves the pointer empty and so ends in the exception below, as does a value outside the
        // enum.
        case ActionType::None: break;
        case ActionType::Drag: action = std::make_unique<ActionDataDrag>(); break;
        case ActionType::Touch: action = std::make_unique<ActionDataTouch>(); break;
        case ActionType::MultiTouch: action = std::make_unique<ActionDataMultiTouch>(); break;
    }
    if (!action) throw ArgumentError("type: there is no action " + EnumName(type));
    // The classes do not set their type themselves, so an action made without this function would
    // keep None.
    action->Type = type;
    return action;
}

void DynamicMovieInfo::ActionData::SetData(const XElement& e) {
    StartFrame = GetInt(e, "StartFrame");
    EndFrame = GetInt(e, "EndFrame");
    FailedDamagePlayer = GetInt(e, "FailedDamagePlayer");
    FailedDamageEnemy = GetInt(e, "FailedDamageEnemy");
    SuccessDamagePlayer = GetInt(e, "SuccessDamagePlayer");
    SuccessDamageEnemy = GetInt(e, "SuccessDamageEnemy");
    PerfectDamagePlayer = GetInt(e, "PerfectDamagePlayer");
    PerfectDamageEnemy = GetInt(e, "PerfectDamageEnemy");
    FailedFileName = GetString(e, "FailedFileName");
    SuccessScore = GetInt(e, "SuccessScore");
    PerfectScore = GetInt(e, "PerfectScore");
    // Comes last, so that SetDetail can use the common fields already read.
    SetDetail(e);
}

void DynamicMovieInfo::ActionDataDrag::SetDetail(const XElement& e) {
    PerfectFrame = GetInt(e, "PerfectFrame");
    Pos = GetVector2(e, "X", "Y");
    Rotation = GetFloat(e, "Rotation");
}

void DynamicMovieInfo::ActionDataTouch::SetDetail(const XElement& e) {
    SuccessFrame = GetInt(e, "SuccessFrame");
    PerfectFrame = GetInt(e, "PerfectFrame");
    Pos = GetVector2(e, "X", "Y");
}

// Success and perfection are counts here, where the single touch has frames, and there is no
// position.
void DynamicMovieInfo::ActionDataMultiTouch::SetDetail(const XElement& e) {
    TouchCount = GetInt(e, "TouchCount");
    SuccessCount = GetInt(e, "SuccessCount");
    PerfectCount = GetInt(e, "PerfectCount");
}

}  // namespace vyr
