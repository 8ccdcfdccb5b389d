// The errors that the program throws. Each says in one sentence what was wrong.
#pragma once
#include <stdexcept>
#include <string>

namespace engine {

class Error : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

class FormatError : public Error {
    using Error::Error;
};  // a text that does not read as what it should be
class OverflowError : public Error {
    using Error::Error;
};  // a number that does not fit
class KeyError : public Error {
    using Error::Error;
};  // a key that is missing, or there already
class IndexError : public Error {
    using Error::Error;
};  // beyond the end of a list or a buffer
class NullError : public Error {
    using Error::Error;
};  // something absent was used
class ArgumentError : public Error {
    using Error::Error;
};  // a call that makes no sense
class DataError : public Error {
    using Error::Error;
};  // a table, file or message that cannot be used

// These stand in functions of their own, so that the checks before them stay small.
[[noreturn]] void ThrowIndex(long long index, long long count);
[[noreturn]] void ThrowNull(const char* what);

}  // namespace engine
