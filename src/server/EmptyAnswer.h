// An answer without anything in it: its lists are there, and this page is the last one.
#pragma once
#include "core/common/FieldVisitor.h"

namespace vyr {

// Fills a response's fields as if reading them from somewhere: lists and maps get a count of 0,
// and numbers, texts and dates keep the values they had. Field is called before the value it
// names, and leaves a flag that the bool Value then writes.
class EmptyAnswer : public FieldVisitor {
  public:
    bool IsReading() const override { return true; }
    bool Field(std::string_view name) override {
        _isEndPage = name == "IsEndPage";
        return true;
    }
    // Every bool other than IsEndPage becomes false, even one that was true by default.
    void Value(bool& value) override { value = _isEndPage; }
    void Value(int64_t&) override {}
    void Value(uint64_t&) override {}
    void Value(float&) override {}
    void Value(double&) override {}
    void Value(Text&) override {}
    void Value(DateTime&) override {}
    void Value(TimeSpan&) override {}
    void Value(const EnumTable&, int64_t&) override {}
    bool BeginObject(bool) override { return false; }
    void EndObject() override {}
    bool BeginList(bool, size_t& count) override { return count = 0, true; }
    void EndList() override {}
    bool BeginMap(bool, size_t& count) override { return count = 0, true; }
    void Key(std::string&) override {}
    void EndMap() override {}

  private:
    bool _isEndPage = false;
};

}  // namespace vyr
