/*
 * Turns messages into bytes and back, in one layout that Write and Read must keep alike: kind,
 * code, return code and debug text, then for each parameter its key, the index of its kind in
 * Value, and the value. No count of parameters is sent, so the end of the bytes ends the table.
 * Numbers travel in the machine's own byte order, and reordering the kinds of Value would change
 * the format.
 */
#include "platform/network/Table.h"

#include <cstring>

namespace Trelvane::Network
{
    namespace
    {
        template <class T>
        void Put(Bytes& to, T number)
        {
            const auto* bytes = reinterpret_cast<const uint8_t*>(&number);
            to.insert(to.end(), bytes, bytes + sizeof(T));
        }

        void PutBytes(Bytes& to, const void* data, size_t size)
        {
            // The size is in bytes, not in items: three int32_t give 12 here.
            Put(to, static_cast<uint32_t>(size));
            const auto* bytes = static_cast<const uint8_t*>(data);
            to.insert(to.end(), bytes, bytes + size);
        }

        struct Writer
        {
            Bytes& To;

            void operator()(std::monostate) {}
            void operator()(const std::string& text) { PutBytes(To, text.data(), text.size()); }
            void operator()(const Bytes& bytes) { PutBytes(To, bytes.data(), bytes.size()); }
            void operator()(const std::vector<int32_t>& list)
            {
                PutBytes(To, list.data(), list.size() * sizeof(int32_t));
            }
            void operator()(auto number) { Put(To, number); }
        };

        // Takes values from the front; every call fails once the bytes have run out.
        class Reader
        {
        public:
            explicit Reader(std::span<const uint8_t> bytes) : rest_(bytes) {}

            bool IsAtEnd() const { return rest_.empty(); }

            bool Take(std::monostate&) { return true; }

            bool Take(bool& flag)
            {
                // Taken as a byte first, since copying anything but 0 or 1 into a bool would be
                // undefined.
                uint8_t byte;
                if (!Take(byte) || byte > 1)
                    return false;
                flag = byte == 1;
                return true;
            }

            template <class T>
            bool Take(T& number)
            {
                if (rest_.size() < sizeof(T))
                    return false;
                std::memcpy(&number, rest_.data(), sizeof(T));
                rest_ = rest_.subspan(sizeof(T));
                return true;
            }

            bool Take(std::string& text) { return TakeList(text); }
            bool Take(Bytes& bytes) { return TakeList(bytes); }
            bool Take(std::vector<int32_t>& list) { return TakeList(list); }

            // Leads from a kind known only at run time to a type fixed at compile time: for 5 it
            // passes 0 to 4, then emplaces a bool and takes it. A kind of 9 or more reaches the
            // end and fails.
            template <size_t Kind = 0>
            bool TakeValue(size_t kind, Value& value)
            {
                if constexpr (Kind == std::variant_size_v<Value>)
                    return false;
                else
                    return kind == Kind ? Take(value.emplace<Kind>()) : TakeValue<Kind + 1>(kind, value);
            }

        private:
            template <class List>
            bool TakeList(List& list)
            {
                constexpr size_t ItemSize = sizeof(typename List::value_type);
                uint32_t size;
                // Compared with what is left before the list grows, so no more is allocated than
                // has arrived. For int32_t, 12 bytes make three items and 10 are refused.
                if (!Take(size) || size > rest_.size() || size % ItemSize != 0)
                    return false;
                list.resize(size / ItemSize);
                // An empty list may have a null data(), which memcpy must not get even for no
                // bytes.
                if (size > 0)
                    std::memcpy(list.data(), rest_.data(), size);
                rest_ = rest_.subspan(size);
                return true;
            }

            std::span<const uint8_t> rest_;
        };
    }

    Bytes Write(const Message& message)
    {
        // The shortest message takes 8 bytes: 1 + 1 + 2, and 4 for the size of an empty text.
        Bytes bytes;
        Put(bytes, message.Kind);
        Put(bytes, message.Code);
        Put(bytes, message.ReturnCode);
        PutBytes(bytes, message.DebugText.data(), message.DebugText.size());
        for (const auto& [key, value] : message.Parameters)
        {
            Put(bytes, key);
            Put(bytes, static_cast<uint8_t>(value.index()));
            std::visit(Writer{bytes}, value);
        }
        return bytes;
    }

    std::optional<Message> Read(std::span<const uint8_t> bytes)
    {
        Message message;
        Reader reader(bytes);
        if (!reader.Take(message.Kind) || message.Kind > EMessage::Event || !reader.Take(message.Code) ||
            !reader.Take(message.ReturnCode) || !reader.Take(message.DebugText))
            return std::nullopt;
        while (!reader.IsAtEnd())
        {
            uint8_t key, kind;
            if (!reader.Take(key) || !reader.Take(kind) || !reader.TakeValue(kind, message.Parameters[key]))
                return std::nullopt;
        }
        return message;
    }
}
