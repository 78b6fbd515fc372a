#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Result.h"
#include "base/Types.h"

// The two document formats under Serialization: any value that base's type tables describe, out and in.
namespace Trelvane::Common::Codec
{
    enum class ETypeNames
    {
        None,
        EveryObject
    };

    // The root is a record, or a reference to one.
    std::vector<uint8_t> WriteBson(const Type& type, const void* value);
    std::string WriteJson(const Type& type, const void* value, ETypeNames names, bool isIndented);

    inline constexpr size_t MostDecoded = 256u << 20; // bytes for the items of one document

    // Fills the value, or answers what is wrong with the document; the value is then half filled.
    std::optional<Failure> ReadBson(std::span<const uint8_t> document, const Type& type, void* value,
                                    size_t mostMemory = MostDecoded);
    std::optional<Failure> ReadJson(std::string_view document, const Type& type, void* value);
}
