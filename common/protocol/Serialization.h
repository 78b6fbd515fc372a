#pragma once

#include "base/Records.h"
#include "common/protocol/Codec.h"
#include "common/protocol/Lzf.h"

namespace Trelvane::Common
{
    using Bytes = std::vector<uint8_t>;

    // How records travel and are stored. Values that are their type's zero are left out; a member missing
    // from a document reads as that zero, a missing record as a new one; unknown members are skipped. A record held
    // through a base, by reference or Ref, keeps its own class. What does not decode is a failure with its reason.
    class Serialization
    {
    public:
        // BSON with the class of every object in "$type".
        template <class T>
        static Bytes ToBson(const T& record)
        {
            const auto whole = WholeOf(record);
            return Codec::WriteBson(*whole.Type, whole.Object);
        }

        template <class T>
        static Result<T> FromBson(std::span<const uint8_t> data)
        {
            T value{};
            if (auto failure = Codec::ReadBson(data, TypeOf<T>(), &value))
                return *std::move(failure);
            return value;
        }

        static Bytes Compress(std::span<const uint8_t> source) { return CompressLzf(source); }
        static Result<Bytes> Decompress(std::span<const uint8_t> source) { return DecompressLzf(source); }

        // The payload of requests, replies and events, and the content of local files.
        template <class T>
        static Bytes ToBsonA(const T& record)
        {
            return Compress(ToBson(record));
        }

        template <class T>
        static Result<T> FromBsonA(std::span<const uint8_t> data)
        {
            const auto document = Decompress(data);
            return document ? FromBson<T>(*document) : Failure{document.Error()};
        }

        // JSON with and without the class of every object.
        template <class T>
        static std::string ToJson(const T& value, bool isIndented = false)
        {
            const auto whole = WholeOf(value);
            return Codec::WriteJson(*whole.Type, whole.Object, Codec::ETypeNames::EveryObject, isIndented);
        }

        template <class T>
        static std::string ToJsonMin(const T& value, bool isIndented = false)
        {
            const auto whole = WholeOf(value);
            return Codec::WriteJson(*whole.Type, whole.Object, Codec::ETypeNames::None, isIndented);
        }

        template <class T>
        static Result<T> FromJson(std::string_view data)
        {
            T value{};
            if (auto failure = Codec::ReadJson(data, TypeOf<T>(), &value))
                return *std::move(failure);
            return value;
        }

        // A copy of everything that travels. Clone a Ref to keep the class of a derived record.
        template <class T>
        static T DeepClone(const T& value)
        {
            return DeepCopy(value);
        }

        static std::string ToStringKb(int bytes) { return std::to_string(bytes / 1024) + "kb"; }
        static std::string ToRim(int t); // a small count as a Roman numeral, "many" above ten

    private:
        struct Whole
        {
            const Trelvane::Type* Type;
            const void* Object;
        };

        // A record given by a reference to its base is written as what it is.
        template <class T>
        static Whole WholeOf(const T& value)
        {
            if constexpr (std::is_polymorphic_v<T>)
                if (const auto* record = Record::Find(typeid(value)))
                    return {&record->Type(), dynamic_cast<const void*>(&value)};
            return {&TypeOf<T>(), &value};
        }
    };
}
