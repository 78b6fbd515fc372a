/*
 * Tells how many cubes and brown rocks the model of a land starts with, from a constant table
 * keyed by the land's Id. The table is built on the first call and read without change by later
 * ones. The numbers are totals of the model, so a caller who wants what is left subtracts the
 * blocks already crashed.
 */
#include "server/quests/LandBlocksTable.h"

#include <map>

namespace Trelvane::Server
{
    // The keys are views of string literals, which live as long as the program, so the static map
    // may keep them. A match is exact: 0-0-0-0_C4 gives 7 cubes and 11 rocks, 0-0-0-0_C4_3 gives
    // 27 and 7.
    LandBlocks LandBlocks::Of(std::string_view land)
    {
        // clang-format off
        static const std::map<std::string_view, LandBlocks> lands{
            // land, cubes, brown rocks
            {"0-0-0-0_C4",              {7,  11}},
            {"0-0-0-0_C4_3",            {27, 7}},
            {"0-0-0-0_C4_4",            {13, 3}},
            {"0-0-0-0_HR",              {12, 4}},
            {"0-5L-5P-0_C1",            {8,  9}},
            {"1-1-1-1_Y12",             {0,  6}},
            {"1-2L-2P-1_Y2",            {4,  10}},
            {"1-2L-5L-4P_Y5_3",         {0,  13}},
            {"2L-0-0-2P_Y3",            {16, 9}},
            {"4P-1-1-4L_Y7",            {0,  6}},
            {"4P-2L-5L-888_Y9",         {4,  6}},
            {"5L-4P-5L-4P_Y5_4",        {0,  13}},
            {"5L-13P-5L-13P_C11",       {6,  5}},
            {"5L-13P-14P-0_C12",        {2,  10}},
            {"5L-888-5P-0_C2",          {8,  6}},
            {"5L-888-888-5P_C3",        {10, 5}},
            {"5P-0-0-13L_C14",          {3,  9}},
            {"5P-0-14L-13L_C12_3",      {11, 3}},
            {"5P-2P-1-4L_Y5",           {18, 7}},
            {"5P-2P-2L-4L_Y5_2",        {0,  6}},
            {"5P-13L-5P-13L_C11_2",     {0,  6}},
            {"13L-13P-14P-14P_C13_6",   {5,  11}},
            {"13P-13L-13P-13L_C13_2",   {0,  13}},
            {"13P-14L-0-5L_C12_2",      {13, 9}},
            {"14L-13L-13P-14L_C13",     {7,  9}},
            {"14L-14P-14P-14L_C13_5",   {8,  4}},
            {"14P-14L-14P-14L_C13_3",   {8,  6}},
            {"0-14P-5L-5P_C16_DOP",     {2,  9}},
            {"2L-0-13L-4P",             {0,  6}},
            {"13P-0-14P-5L_C15_DOP",    {7,  11}},
            {"13P-0-2P-4L",             {3,  10}},
            {"4L-888-5P-2P_Y9_2",       {8,  9}},
            {"0-0-0-0_C4_2",            {8,  9}},
            {"2L-0-2P-1_Y1",            {5,  10}},
            {"5P-5L-5P-5L_C7",          {6,  11}},
            {"14L-14P-13L-13P_C13_4",   {10, 3}},
            {"888-888-4P-4L_Y8",        {0,  13}},
            {"5P-14P-0-5L_C17_Stub003", {15, 9}},
        };
        // clang-format on
        const auto found = lands.find(land);
        // An unknown Id gives 0 and 0, so callers can add and subtract without a case for it.
        return found == lands.end() ? LandBlocks{} : found->second;
    }
}
