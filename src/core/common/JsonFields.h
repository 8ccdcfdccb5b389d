// Records as JSON texts and back, by the names of their fields (FIELDS or NAMED_FIELDS): integers and
// enumerations as numbers, dates as "MM/dd/yyyy HH:mm:ss", what is absent as null. A reader skips members
// that the record does not have, and leaves fields without a member as they are.
#pragma once
#include <memory>

#include "core/common/FieldVisitor.h"

namespace engine {

class JsonWriter : public FieldVisitor {
  public:
    std::string Take() { return std::move(_out); }

    bool IsReading() const override { return false; }
    bool Field(std::string_view name) override;
    void Value(bool& value) override;
    void Value(int64_t& value) override;
    void Value(uint64_t& value) override;
    void Value(float& value) override;
    void Value(double& value) override;
    void Value(Text& value) override;
    void Value(DateTime& value) override;
    void Value(TimeSpan& value) override;
    void Value(const EnumTable& table, int64_t& value) override;
    bool BeginObject(bool isThere) override { return Begin(isThere, '{'); }
    void EndObject() override { End('}'); }
    bool BeginList(bool isThere, size_t&) override { return Begin(isThere, '['); }
    void EndList() override { End(']'); }
    bool BeginMap(bool isThere, size_t&) override { return Begin(isThere, '{'); }
    void Key(std::string& key) override { Field(key); }
    void EndMap() override { End('}'); }

  private:
    void Put(std::string_view text);
    void PutQuoted(std::string_view text);
    bool Begin(bool isThere, char mark);
    void End(char mark);

    std::string _out;
    bool _needsComma = false;
};

class JsonReader : public FieldVisitor {
  public:
    explicit JsonReader(std::string_view text);  // what is no JSON is a FormatError
    ~JsonReader() override;

    // A value of another kind than the field's is a FormatError; a null leaves numbers as they are.
    bool IsReading() const override { return true; }
    bool Field(std::string_view name) override;
    void Value(bool& value) override;
    void Value(int64_t& value) override;
    void Value(uint64_t& value) override;
    void Value(float& value) override;
    void Value(double& value) override;
    void Value(Text& value) override;
    void Value(DateTime& value) override;
    void Value(TimeSpan& value) override;
    void Value(const EnumTable& table, int64_t& value) override;
    bool BeginObject(bool isThere) override;
    void EndObject() override;
    bool BeginList(bool isThere, size_t& count) override;
    void EndList() override;
    bool BeginMap(bool isThere, size_t& count) override;
    void Key(std::string& key) override;
    void EndMap() override;

  private:
    struct Document;
    struct Node;
    const Node& Next();  // the value whose turn it is
    template <class T>
    void ReadNumber(T& value);
    bool Begin(int kind, size_t& count);

    std::unique_ptr<Document> _document;
};

template <HasFields T>
std::string ToJson(const T& record) {
    JsonWriter writer;
    Visit(writer, const_cast<T&>(record));  // it only reads
    return writer.Take();
}

template <HasFields T>
void ReadJson(std::string_view text, T& record) {
    JsonReader reader(text);
    Visit(reader, record);
}

}  // namespace engine
