// The attributes of one element of a story's script, to be read or written: each kind of data lists them
// once.
//
//     void DialogueInfo::TouchData::Visit(DialogueXml& xml) { xml("TouchCount", TouchCount); }
//
// What is absent reads as 0, false, empty or white. What does not read is a DataError, but for colours, which
// are white then, and names of enumerations, which are its member 0.
#pragma once
#include <string>
#include <vector>

#include "core/common/XmlDataExtension.h"
#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

class DialogueXml {
  public:
    static DialogueXml Reading(const XElement& e) { return {e, false}; }
    static DialogueXml Writing(const XElement& e) { return {e, true}; }
    bool IsWriting() const { return _isWriting; }
    const XElement& Element() const { return _element; }

    DialogueXml& operator()(const char* name, int32_t& value);
    DialogueXml& operator()(const char* name, bool& value);
    DialogueXml& operator()(const char* name, float& value, float absent = 0);
    DialogueXml& operator()(const char* name, std::string& value);
    DialogueXml& operator()(const char* name, Color32& value);
    DialogueXml& operator()(const char* name, Color& value);
    template <NamedEnum E>
    DialogueXml& operator()(const char* name, E& value) {
        if (_isWriting)
            _element.SetAttribute(name, EnumName(value));
        else
            value = GetEnum<E>(_element, name);
        return *this;
    }

    template <NamedEnum E>  // by its value, or the sum of several
    DialogueXml& Number(const char* name, E& value) {
        auto number = static_cast<int32_t>(value);
        (*this)(name, number);
        if (!_isWriting) CheckSum(name, number, EnumTableOf<E>());
        value = static_cast<E>(number);
        return *this;
    }
    DialogueXml& Short(const char* name, float& value);  // written with seven digits, whatever is lost
    DialogueXml& Whole(const char* name, float& value);  // written without its fraction
    // The file of a picture: "bg_LAN" stands for "bg_Kor", "bg_Eng" or "bg_Jpn".
    DialogueXml& Picture(const char* name, std::string& value);

  private:
    DialogueXml(const XElement& e, bool isWriting) : _element(e), _isWriting(isWriting) {}
    void CheckSum(const char* name, int32_t number, const EnumTable& members) const;

    XElement _element;
    bool _isWriting;
};

}  // namespace vyr
