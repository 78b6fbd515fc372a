#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "base/OrderedMap.h"

namespace Trelvane::Network
{
    using Bytes = std::vector<uint8_t>;

    // One value of a table; the first kind is "no value", which travels too.
    using Value =
        std::variant<std::monostate, int32_t, uint8_t, float, double, bool, std::string, std::vector<int32_t>, Bytes>;

    // What requests, replies and events carry: values under byte keys, in the order in which they were put in.
    using Table = OrderedMap<uint8_t, Value>;

    // The value under a key when it is there and of this kind.
    template <class T>
    const T* Find(const Table& table, uint8_t key)
    {
        const auto* value = table.TryGet(key);
        return value ? std::get_if<T>(value) : nullptr;
    }

    enum class EMessage : uint8_t
    {
        Request, // an operation that the client asks for
        Reply,
        Event
    };

    // Everything that is sent, in either direction.
    struct Message
    {
        EMessage Kind = EMessage::Request;
        uint8_t Code = 0;       // of the operation or event
        int16_t ReturnCode = 0; // of a reply; 0 is success
        std::string DebugText;  // of a reply
        Table Parameters;
    };

    Bytes Write(const Message& message);

    // Nothing for bytes that are no whole message.
    std::optional<Message> Read(std::span<const uint8_t> bytes);
}
