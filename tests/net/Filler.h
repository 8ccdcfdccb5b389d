// Fills any record for a test.
#pragma once
#include <set>

#include "core/common/FieldVisitor.h"

namespace vyr {
using namespace engine;

// Gives each field a value of its own, and each list and map two entries.
class Filler : public FieldVisitor {
  public:
    bool IsReading() const override { return true; }
    // What is made by its type or needs rows of tables is left as it is.
    bool Field(std::string_view name) override {
        static const std::set<std::string_view> left = {
            "Schedules", "GoodList",    "ChangeInstanceList", "SkillPieces",  "NoticeData", "OrderData",
            "Unit",      "TargetUnits", "TargetCoach",        "MyRoomCoachs", "Attendance", "SeasonPvp"};
        return _depth < 6 && !left.contains(name);
    }
    void Value(bool& value) override { value = true; }
    void Value(int64_t& value) override { value = Next(); }
    void Value(uint64_t& value) override { value = static_cast<uint64_t>(Next()); }
    void Value(float& value) override { value = static_cast<float>(Next()) / 4; }
    void Value(double& value) override { value = static_cast<double>(Next()) / 4; }
    void Value(Text& value) override { value = "text " + std::to_string(Next()); }
    void Value(DateTime& value) override {
        value = DateTime(2024, 1, 1).AddHours(static_cast<double>(Next()));
    }
    void Value(TimeSpan& value) override { value = TimeSpan(Next()); }
    void Value(const EnumTable& table, int64_t& value) override { value = table.Members().back().Value; }
    bool BeginObject(bool) override { return Begin(); }
    void EndObject() override { _depth--; }
    bool BeginList(bool, size_t& count) override { return count = 2, Begin(); }
    void EndList() override { _depth--; }
    bool BeginMap(bool, size_t& count) override { return count = 2, Begin(); }
    void Key(std::string& key) override { key = std::to_string(Next()); }
    void EndMap() override { _depth--; }

  private:
    bool Begin() { return ++_depth; }
    int64_t Next() { return _next = _next % 113 + 1; }

    int _depth = 0;
    int64_t _next = 0;
};

}  // namespace vyr
