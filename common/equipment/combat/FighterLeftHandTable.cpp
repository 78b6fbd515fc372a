/*
 * Holds the weapon numbers of the fighters that strike with the left hand and hands them out as
 * one table. A lookup finds the row by binary search on the id, so rows must keep the order of the
 * fighters' list; the build stops if they don't. A row overwrites all fifteen stats of the hand,
 * zeros included, while a fighter without a row keeps the hand it was made with.
 */
#include "common/equipment/combat/FighterTables.h"

namespace Trelvane::Common
{
    using enum EFighter;

    // clang-format off
    // melee: damage, critical, area; range: damage, critical, speed, radius, distance, accuracy, shots in line, holder,
    // bullet's velocity, reloading, jumps, ricochets
    constexpr FighterRow<15> Rows[]{
        {AllyBodyguard,   {0,  0,  0, 2,  3,  0.5f,   1, 6, 0.7f, 3, 12, 0,  2, 0, 0}},
        {AllyBrigand,     {0,  0,  0, 25, 40, 2,      2, 8, 0.6f, 1, 3,  8,  4, 0, 0}},
        {AllyChaplain,    {20, 20, 1, 0,  0,  0,      0, 0, 0,    0, 0,  0,  0, 0, 0}},
        {AllyCracker,     {0,  0,  0, 7,  10, 0.5f,   1, 7, 0.7f, 2, 8,  0,  2, 0, 0}},
        {AllyDroidX100,   {20, 35, 1, 0,  0,  0,      0, 0, 0,    0, 0,  0,  0, 0, 0}},
        {AllyExtirpator,  {0,  0,  0, 7,  10, 0.5f,   1, 7, 0.7f, 2, 8,  0,  2, 0, 0}},
        {AllyFusiler,     {0,  0,  0, 7,  10, 0.5f,   1, 7, 0.7f, 2, 8,  0,  2, 0, 0}},
        {AllyHermit,      {0,  0,  0, 5,  9,  0.01f,  1, 7, 0.6f, 2, 6,  0,  2, 0, 0}},
        {AllyJetsеtGuard, {20, 20, 1, 0,  0,  0,      0, 0, 0,    0, 0,  0,  0, 0, 0}},
        {AllyReuter,      {0,  0,  0, 7,  10, 0.5f,   1, 7, 0.7f, 2, 8,  12, 2, 0, 0}},
        {AllyStalker,     {0,  0,  0, 5,  7,  0.4f,   1, 6, 0.8f, 2, 8,  0,  2, 0, 0}},
        {AllyTramp,       {0,  0,  0, 7,  10, 0.5f,   1, 7, 0.7f, 2, 8,  0,  2, 0, 0}},
        {AllyVenture,     {0,  0,  0, 5,  7,  0.4f,   1, 8, 0.7f, 2, 10, 12, 2, 0, 2}},
        {AllyWrecker,     {0,  0,  0, 7,  10, 0.5f,   1, 7, 0.7f, 2, 8,  0,  2, 0, 0}},
        {BossCyborg,      {40, 60, 3, 0,  0,  0,      0, 0, 0,    0, 0,  0,  0, 0, 0}},
        {FractionLegat,   {0,  0,  0, 4,  7,  0.005f, 1, 6, 0.5f, 2, 8,  0,  2, 0, 0}},
        {FractionLegatF,  {0,  0,  0, 4,  7,  0.005f, 1, 6, 0.7f, 2, 8,  0,  2, 0, 0}},
        {Konstatos,       {10, 10, 1, 20, 25, 1.5f,   2, 5, 1,    1, 5,  10, 3, 2, 0}},
        {SpecCapitan,     {0,  0,  0, 15, 20, 0.8f,   1, 6, 0.8f, 2, 10, 12, 2, 0, 0}},
        {SMachineGun,     {0,  0,  0, 1,  1,  1,      1, 1, 1,    1, 1,  1,  1, 1, 0}},
    };
    // clang-format on

    static_assert(std::ranges::is_sorted(Rows, {}, &FighterRow<15>::Id));

    // Values pair with columns by position alone, so both must change together: AllyBrigand's 25,
    // 40, 2, 2, 8 become ranged damage, critical damage, seconds between shots, radius and
    // distance. A row with fewer than fifteen values still compiles and ends in zeros.
    const FighterTable<Hand, 15> FighterTables::LeftHand{HandColumns, Rows};
}
