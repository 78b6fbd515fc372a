/*
 * Looks up the level of a terra's corner from the kinds of the two sides that meet there. The
 * order of the sides matters: "4P" followed by "5L" gives 1, but "5L" followed by "4P" gives -1.
 */
#include "client/terrain/map/EdgePieces.h"

namespace Trelvane::Client
{
    namespace
    {
        // Two sides of a terra, clockwise, and the level of the corner between them.
        // clang-format off
        const std::map<std::string, std::map<std::string, int>> AngleLevelDict{
            {"0",   {{"0", 0},   {"2P", 0},   {"4L", 0},   {"4P", 0}, {"5L", 0}, {"13L", 0}, {"14L", 0}}},
            {"1",   {{"1", 1},   {"2L", 1},   {"4L", 1}}},
            {"2L",  {{"0", 0},   {"2P", 0},   {"4L", 0},   {"5L", 0}}},
            {"2P",  {{"1", 1},   {"2L", 1},   {"4L", 1}}},
            {"4L",  {{"0", 0},   {"5P", -1},  {"888", -1}}},
            {"4P",  {{"1", 1},   {"2L", 1},   {"4L", 1},   {"5L", 1}}},
            {"5P",  {{"0", 0},   {"2P", 0},   {"2L", 0},   {"5L", 0}, {"13L", 1}}},
            {"5L",  {{"4P", -1}, {"5P", -1},  {"13P", -1}, {"888", -1}}},
            {"13P", {{"5L", 0},  {"13L", 0},  {"14P", 0},  {"14L", 0}}},
            {"13L", {{"5P", -1}, {"13P", -1}}},
            {"14L", {{"0", 0},   {"13L", 0},  {"14L", 0},  {"14P", 0}}},
            {"14P", {{"0", 0},   {"13L", 0},  {"14L", 0},  {"14P", 0}}},
            {"888", {{"4P", -1}, {"5P", -1},  {"888", -1}}},
        };
        // clang-format on
    }

    int EdgePieces::AngleLevel(const std::string& first, const std::string& second)
    {
        // A pair that isn't in the table, such as "1" followed by "0", gives -1, which a caller
        // can't tell from a listed -1. The tests come before at, which would throw for a missing
        // key.
        const auto row = AngleLevelDict.find(first);
        return row != AngleLevelDict.end() && row->second.contains(second) ? row->second.at(second) : -1;
    }
}
