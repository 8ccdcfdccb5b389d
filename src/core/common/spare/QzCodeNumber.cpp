/*
 * Writes whole numbers as text in a chosen base and reads them back. The constructor of
 * QzCodeNumber lays out the digits, mixes them by the seed and lists the powers of the base, on
 * which GetText and GetDecimalNumber then rely, so both ends need the same base and seed. QzNumber
 * has fixed digits and one static base, read at construction, so SetRange affects only numbers
 * made later.
 */
#include "core/common/spare/QzCodeNumber.h"

#include <algorithm>
#include <limits>

#include "core/common/Errors.h"

namespace vyr {

using namespace engine;

namespace {

constexpr std::string_view chars = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

}  // namespace

QzCodeNumber::QzCodeNumber(int32_t systemScale, int32_t mixSeed) : _systemScale(systemScale) {
    if (systemScale < 2 || systemScale > MaxSystemScale)
        throw ArgumentError("QzCodeNumber SystemScale Error");
    std::copy(chars.begin(), chars.end(), _myChars.begin());

    if (mixSeed > 0) {
        // Every maker and reader of codes uses these very numbers.
        float number = static_cast<float>(mixSeed);
        while (number < 100000) number *= 7.31f;
        // A seed of 1000 has grown to about 390618 here. The fractions cut off below decide which
        // digits swap, so another float type or order of operations could give other codes.
        float p = number * 0.37f;
        float q = number * 0.61f;
        for (int32_t i = 0; i < systemScale; i++) {
            SwapMyChars(static_cast<int64_t>(p), static_cast<int64_t>(q));
            p += number * 0.013f;
            q += number * 0.029f;
        }
    }
    int64_t limit = std::numeric_limits<int64_t>::max() / systemScale;
    // Staying below max / base keeps the next multiplication from overflowing. In base 10 the last
    // power is 10^17, so 10^17 - 1 is the largest number written.
    for (int64_t power = systemScale; power < limit; power *= systemScale) _powers.push_back(power);
}

void QzCodeNumber::SwapMyChars(int64_t a, int64_t b) {
    std::swap(_myChars.at(static_cast<size_t>(a % _systemScale)),
              _myChars.at(static_cast<size_t>(b % _systemScale)));
}

std::string QzCodeNumber::GetText(int64_t decimalNumber) const {
    if (decimalNumber > MaxDecimalNumber()) throw ArgumentError("QzCodeNumber GetText Error");
    if (decimalNumber < 0) ThrowIndex(decimalNumber, _systemScale);
    std::string text;
    // Digits come lowest first, hence the reversal; the loop runs at least once so that 0 gets a
    // digit.
    do {
        text += GetChar(static_cast<int32_t>(decimalNumber % _systemScale));
        decimalNumber /= _systemScale;
    } while (decimalNumber > 0);
    std::reverse(text.begin(), text.end());
    return text;
}

int64_t QzCodeNumber::GetDecimalNumber(std::string_view text) const {
    if (text.empty() || text.size() > _powers.size() + 1)
        ThrowIndex(static_cast<int64_t>(text.size()), static_cast<int64_t>(_powers.size() + 1));
    int64_t number = GetNum(text.back());
    // _powers[0] is the base itself, hence k - 1. Unmixed in base 16, "1f" is 15 + 1 * 16 = 31.
    for (size_t k = 1; k < text.size(); k++) number += GetNum(text[text.size() - 1 - k]) * _powers[k - 1];
    return number;
}

char QzCodeNumber::GetChar(int32_t n) const {
    if (n < 0 || n >= MaxSystemScale) ThrowIndex(n, MaxSystemScale);
    return _myChars[static_cast<size_t>(n)];
}

int32_t QzCodeNumber::GetNum(char c) const {
    auto place = std::find(_myChars.begin(), _myChars.end(), c);
    if (place == _myChars.end()) throw KeyError(std::string("a code has no character ") + c);
    return static_cast<int32_t>(place - _myChars.begin());
}

int32_t QzNumber::_range = QzNumber::MaxRange;

void QzNumber::SetRange(int32_t r) { _range = std::clamp(r, 2, MaxRange); }

QzNumber::QzNumber(int32_t num) : _num(num) {
    // Widened first, since the lowest int32_t has no positive counterpart in 32 bits.
    int64_t rest = std::abs(int64_t{num});
    do {
        _text += GetChar(static_cast<int32_t>(rest % _range));
        rest /= _range;
    } while (rest > 0);
    if (num < 0) _text += '-';
    std::reverse(_text.begin(), _text.end());
}

QzNumber::QzNumber(std::string num) : _text(std::move(num)) {
    bool isNegative = _text.starts_with('-');
    // Unsigned, so that overflow wraps instead of being undefined. In base 16, "-1F" sums to 31
    // and gives -31.
    uint32_t sum = 0;
    for (size_t i = isNegative; i < _text.size(); i++)
        sum = sum * static_cast<uint32_t>(_range) + static_cast<uint32_t>(GetNum(_text[i]));
    _num = static_cast<int32_t>(isNegative ? -sum : sum);
}

}  // namespace vyr
