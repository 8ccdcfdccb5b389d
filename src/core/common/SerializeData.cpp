/*
 * Implements the longer readers and writers of the binary form, along with its errors and the
 * growing output buffer. They advance the caller's index through TakeBytes, directly or by way of
 * a simpler form, so its bounds check covers them all. ToBytes builds on that check: a record that
 * outgrows the buffer ends in PastEndError, and the whole record is written again into a larger
 * one.
 */
#include "core/common/SerializeData.h"

#include "core/common/Utf8.h"

namespace vyr {

namespace {

// Having its own type lets ToBytes tell lack of room from other index errors. Code outside this
// file can catch it only as an IndexError.
class PastEndError : public IndexError {
    using IndexError::IndexError;
};

}  // namespace

void ThrowPastEnd(int32_t index, size_t size, size_t length) {
    throw PastEndError(std::to_string(size) + " bytes at " + std::to_string(index) +
                       " lie outside a buffer of " + std::to_string(length));
}

void ThrowBadCount(int32_t count) { throw FormatError(std::to_string(count) + " cannot be a count"); }

int32_t ReadCount(ConstBytes buffer, int32_t& index, size_t minSize) {
    int32_t count;
    Wire<int32_t>::Read(buffer, index, count);
    size_t left = buffer.size() - static_cast<size_t>(index);
    // Dividing avoids the overflow that count times minSize could cause: 10 bytes left at 4 each
    // allow a count of 2, not 3. Negative counts pass, and the caller judges them.
    if (count > 0 && static_cast<size_t>(count) > left / minSize) {
        throw FormatError("a count of " + std::to_string(count) + " with only " + std::to_string(left) +
                          " bytes left");
    }
    return count;
}

std::vector<uint8_t> ToBytes(const ISerializeData& record, size_t likelySize) {
    std::vector<uint8_t> buffer(likelySize);
    while (true) {
        try {
            int32_t index = 0;
            record.Serialize(buffer, index);
            buffer.resize(static_cast<size_t>(index));
            return buffer;
        } catch (const PastEndError&) {  // other errors are the record's own: room does not help
            // From 4096 bytes the buffer grows to 32768 and onwards by eights; once it has reached
            // 1 GiB, the error goes to the caller.
            if (buffer.size() >= (1u << 30)) throw;
            buffer.assign(buffer.size() * 8, 0);
        }
    }
}

void Wire<DateTime>::Read(ConstBytes buffer, int32_t& index, DateTime& value) {
    int64_t ticks;
    Wire<int64_t>::Read(buffer, index, ticks);
    value = DateTime(ticks);
}

void Wire<std::string>::Write(Bytes buffer, int32_t& index, const std::string& value) {
    int32_t start = index;
    // Room for the count is taken first and filled last, through start, so that index stays behind
    // the text. "ab" takes 6 bytes: the count 2 in four, then two letters.
    TakeBytes(buffer, index, 4);
    std::memcpy(TakeBytes(buffer, index, value.size()), value.data(), value.size());
    WriteCount(buffer, start, false, value.size());
}

void Wire<std::string>::Read(ConstBytes buffer, int32_t& index, std::string& value) {
    Text text;
    Wire<Text>::Read(buffer, index, text);
    value = text.OrEmpty();
}

void Wire<Text>::Write(Bytes buffer, int32_t& index, const Text& value) {
    if (value.IsNull())
        WriteCount(buffer, index, true, 0);
    else
        Wire<std::string>::Write(buffer, index, value.Get());
}

void Wire<Text>::Read(ConstBytes buffer, int32_t& index, Text& value) {
    int32_t count = ReadCount(buffer, index, 1);
    if (count < -1) ThrowBadCount(count);
    if (count == -1) {
        value = Text();
        return;
    }
    size_t size = static_cast<size_t>(count);
    value = ToUtf8({reinterpret_cast<const char*>(TakeBytes(buffer, index, size)), size});
}

void Wire<List<std::pair<int32_t, int32_t>>>::Write(Bytes buffer, int32_t& index, const List<Pair>& pairs) {
    if (pairs.IsNull()) ThrowNull("the list of pairs");
    SequenceWire<Pair, List<Pair>>::Write(buffer, index, pairs);
}

void Wire<List<std::pair<int32_t, int32_t>>>::Read(ConstBytes buffer, int32_t& index, List<Pair>& pairs) {
    SequenceWire<Pair, List<Pair>>::Read(buffer, index, pairs);
    pairs.Make();
}

void Wire<BitArray>::Write(Bytes buffer, int32_t& index, const BitArray& bits) {
    if (bits.IsNull()) return WriteCount(buffer, index, true, 0);
    size_t count = static_cast<size_t>(bits.Count());
    WriteCount(buffer, index, false, count);
    size_t size = count ? (count - 1) / 8 + 1 : 1;
    uint8_t* at = TakeBytes(buffer, index, size);
    // The loop only sets bits, so whatever the buffer held before must be cleared first.
    std::memset(at, 0, size);
    for (size_t i = 0; i < count; i++) {
        // The lowest bit comes first: bit 10 is bit 2 of byte 1.
        if (bits.Get(static_cast<int32_t>(i))) at[i / 8] = static_cast<uint8_t>(at[i / 8] | 1 << i % 8);
    }
}

void Wire<BitArray>::Read(ConstBytes buffer, int32_t& index, BitArray& bits) {
    int32_t count;
    // ReadCount would not do here, since it expects at least a byte per element: 16 bits lie in 2
    // bytes.
    Wire<int32_t>::Read(buffer, index, count);
    if (count < -1) ThrowBadCount(count);
    bits = BitArray();
    if (count == -1) return;
    // Taking the bytes before building the array means that a count too large for the buffer fails
    // before anything is allocated for it.
    const uint8_t* at = TakeBytes(buffer, index, count ? (static_cast<size_t>(count) - 1) / 8 + 1 : 1);
    bits = BitArray(count);
    for (int32_t i = 0; i < count; i++) bits.Set(i, at[i / 8] >> i % 8 & 1);
}

void Wire<NetEndPoint>::Write(Bytes buffer, int32_t& index, const NetEndPoint& point) {
    // The port goes before the address, unlike in the struct, and the reader must keep to this
    // order.
    Wire<int32_t>::Write(buffer, index, point.Port);
    Wire<Array<uint8_t>>::Write(buffer, index, point.Address);
}

void Wire<NetEndPoint>::Read(ConstBytes buffer, int32_t& index, NetEndPoint& point) {
    Wire<int32_t>::Read(buffer, index, point.Port);
    Wire<Array<uint8_t>>::Read(buffer, index, point.Address);
    // The checks come after both reads, so when they throw, point and index have already changed.
    if (point.Port < 0 || point.Port > 65535)
        throw ArgumentError("there is no port " + std::to_string(point.Port));
    if (point.Address.size() != 4 && point.Address.size() != 16)
        throw ArgumentError("a network address has 4 or 16 bytes");
}

}  // namespace vyr
