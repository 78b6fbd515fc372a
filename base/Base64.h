/*
 * Converts bytes to padded Base64 text and back; refused text yields no value.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Trelvane
{
    std::string ToBase64(std::span<const uint8_t> bytes);
    std::optional<std::vector<uint8_t>> FromBase64(std::string_view text);
}
