/*
 * Turns requests and responses into bytes and back, and cuts a byte stream into bodies. Both
 * envelopes write their numbers first and leave the packet to WriteData, which puts its type
 * before it so that ReadData can make the right object. Writing and reading must keep the same
 * order of fields. FrameReader gathers cut frames with Hold and takes their length from
 * BodyLength.
 */
#include "net/Frames.h"

namespace vyr {

namespace {

void WriteData(Bytes buffer, int32_t& index, const PacketPtr& data) {
    SerializeData::Serialize(buffer, index, data ? static_cast<int32_t>(data->DataType()) : 0);
    if (data) data->Serialize(buffer, index);
}

PacketPtr ReadData(ConstBytes buffer, int32_t& index, PacketPtr (*make)(PacketType)) {
    int32_t type;
    SerializeData::Deserialize(buffer, index, type);
    // WriteData writes 0 for no packet, which a response may have.
    if (type == 0) return nullptr;
    PacketPtr data = make(static_cast<PacketType>(type));
    if (!data) throw DataError("there is no packet " + std::to_string(type));
    data->Deserialize(buffer, index);
    return data;
}

}  // namespace

void RequestPacket::Serialize(Bytes buffer, int32_t& index) const {
    SerializeData::Serialize(buffer, index, PacketId);
    WriteData(buffer, index, Data);
}

RequestPacket RequestPacket::Deserialize(ConstBytes buffer, int32_t& index) {
    RequestPacket packet;
    SerializeData::Deserialize(buffer, index, packet.PacketId);
    packet.Data = ReadData(buffer, index, Packet::MakeRequestPacket);
    if (!packet.Data) throw DataError("a request without a packet");
    return packet;
}

std::string RequestPacket::ToString() const {
    return "[" + std::to_string(PacketId) + "] " + Data->ToString();
}

void ResponsePacket::Serialize(Bytes buffer, int32_t& index) const {
    SerializeData::Serialize(buffer, index, static_cast<int32_t>(Code));
    SerializeData::Serialize(buffer, index, AnswerPacketId);
    WriteData(buffer, index, Data);
}

ResponsePacket ResponsePacket::Deserialize(ConstBytes buffer, int32_t& index) {
    ResponsePacket packet;
    int32_t code;
    SerializeData::Deserialize(buffer, index, code);
    packet.Code = static_cast<ResultCode>(code);
    SerializeData::Deserialize(buffer, index, packet.AnswerPacketId);
    packet.Data = ReadData(buffer, index, Packet::MakeResponsePacket);
    return packet;
}

std::string ResponsePacket::ToString() const {
    std::string text = EnumName(Code) + " , " + std::to_string(AnswerPacketId);
    return Data ? text + " : " + Data->ToString() : text;
}

void Scramble(Bytes bytes, uint8_t key) {
    // A second pass with the same key restores the bytes: 0x5A ^ 0x0F is 0x55, and 0x55 ^ 0x0F is
    // 0x5A again.
    for (uint8_t& byte : bytes) byte ^= key;
}

size_t FrameReader::BodyLength(ConstBytes frame) const {
    int32_t index = 0;
    int32_t length;
    SerializeData::Deserialize(frame, index, length);
    if (length > _maxBody)
        throw FormatError("PlayReceivePacket WaitingReceiveBytes Over : " + std::to_string(length));
    // Catches a negative length too, which would become huge as size_t.
    if (length < _minBody) throw FormatError("a frame cannot have " + std::to_string(length) + " bytes");
    return static_cast<size_t>(length);
}

size_t FrameReader::Hold(ConstBytes chunk) {
    // Until four bytes are held the length is unknown, so those alone are wanted first. With 2
    // held and 10 coming it takes 2; if the length is then 20, the next call takes the other 8,
    // and 12 are still to come.
    size_t wanted = _held.size() < 4 ? 4 : 4 + BodyLength(_held);
    size_t taken = std::min(wanted - _held.size(), chunk.size());
    _held.insert(_held.end(), chunk.begin(), chunk.begin() + static_cast<std::ptrdiff_t>(taken));
    return taken;
}

}  // namespace vyr
