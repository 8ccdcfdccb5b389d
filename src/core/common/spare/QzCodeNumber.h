// Numbers as short codes of letters and digits.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace vyr {

// Writes numbers from 0 on in a base from 2 to 62. A seed above 0 mixes the digits, always in the same way.
class QzCodeNumber {
  public:
    static constexpr int32_t MaxSystemScale = 62;

    QzCodeNumber(int32_t systemScale, int32_t mixSeed);

    int32_t SystemScale() const { return _systemScale; }
    int64_t MaxDecimalNumber() const { return _powers.back() - 1; }  // the largest one that can be written

    std::string GetText(int64_t decimalNumber) const;
    int64_t GetDecimalNumber(std::string_view text) const;
    char GetChar(int32_t n) const;
    int32_t GetNum(char c) const;
    void SwapMyChars(int64_t a, int64_t b);  // places from the base on begin again at 0

  private:
    int32_t _systemScale;
    std::array<char, MaxSystemScale> _myChars;
    std::vector<int64_t> _powers;  // of the base, from the first on
};

// A number with its text in a base from 2 to 35, which all of them share.
class QzNumber {
  public:
    static constexpr int32_t MaxRange = 35;

    QzNumber(int32_t num);
    QzNumber(std::string num);  // kept as it is given; its characters are not checked
    operator int32_t() const { return _num; }
    const std::string& ToString() const { return _text; }

    static int32_t Range() { return _range; }
    static void SetRange(int32_t r);
    static char GetChar(int32_t n) { return static_cast<char>(n < 10 ? n + '0' : n + 55); }
    static int32_t GetNum(char c) { return c >= '0' && c <= '9' ? c - '0' : c - 55; }

  private:
    static int32_t _range;
    int32_t _num;
    std::string _text;
};

}  // namespace vyr
