#include "common/equipment/modules/BaseElementTypesTable.h"

namespace Trelvane::Common
{
    using C = EElementColor;
    using S = EElementStructure;
    using T = ETrigger;

    // clang-format off
    // structure, colour, price, hero level, weight, anomaly, durability, blue, red, yellow, trigger
    const std::array<ElementRow, 37> ElementRows{{
        {S::Crystal,        C::Blue,       180, 12, 10, 20, 11, 13, 8,  8,  T::Alembic},
        {S::Crystal,        C::BlueRed,    260, 36, 9,  32, 13, 11, 11, 7,  T::Heart},
        {S::Crystal,        C::BlueYellow, 300, 48, 13, 38, 12, 12, 7,  12, T::Blocker},
        {S::CrystalPlastic, C::Blue,       240, 42, 10, 26, 8,  15, 5,  5,  T::Exile},
        {S::CrystalPlastic, C::BlueRed,    320, 60, 8,  38, 13, 12, 13, 6,  T::Wrath},
        {S::CrystalPlastic, C::BlueYellow, 360, 60, 15, 44, 13, 14, 7,  12, T::Sacrifice},
        {S::CrystalPlastic, C::Red,        200, 38, 11, 20, 10, 5,  15, 5,  T::Keeper},
        {S::CrystalPlastic, C::RedYellow,  400, 60, 14, 50, 14, 7,  11, 15, T::PhilosopherStone},
        {S::CrystalPlastic, C::Yellow,     280, 52, 12, 32, 12, 5,  15, 5,  T::Halflife},
        {S::Crystal,        C::Red,        140, 8,  12, 30, 12, 8,  13, 8,  T::Crystal},
        {S::Crystal,        C::RedYellow,  340, 54, 14, 44, 15, 7,  12, 12, T::Frenzy},
        {S::Crystal,        C::Yellow,     220, 24, 12, 26, 13, 8,  13, 8,  T::Affect},
        {S::Metall,         C::Blue,       140, 4,  9,  16, 9,  11, 9,  9,  T::Reanimator},
        {S::Metall,         C::BlueRed,    220, 18, 8,  28, 11, 9,  9,  7,  T::Scale},
        {S::Metall,         C::BlueYellow, 260, 28, 11, 34, 10, 10, 7,  10, T::Covenant},
        {S::MetallCrystal,  C::Blue,       220, 30, 10, 24, 12, 14, 7,  7,  T::Funnel},
        {S::MetallCrystal,  C::BlueRed,    300, 56, 9,  36, 14, 11, 11, 8,  T::Foresight},
        {S::MetallCrystal,  C::BlueYellow, 340, 60, 13, 42, 13, 12, 8,  12, T::Adamantium},
        {S::MetallCrystal,  C::Red,        180, 26, 12, 18, 13, 7,  14, 7,  T::Cover},
        {S::MetallCrystal,  C::RedYellow,  380, 60, 14, 48, 16, 8,  12, 12, T::Cristrage},
        {S::MetallCrystal,  C::Yellow,     260, 46, 12, 30, 14, 7,  14, 7,  T::Purity},
        {S::MetallPlastic,  C::Blue,       200, 20, 7,  22, 7,  12, 6,  6,  T::Sand},
        {S::MetallPlastic,  C::BlueRed,    280, 50, 6,  34, 9,  10, 10, 5,  T::Reainforcment},
        {S::MetallPlastic,  C::BlueYellow, 320, 58, 9,  40, 8,  11, 5,  11, T::Nanits},
        {S::MetallPlastic,  C::Red,        160, 16, 8,  16, 8,  6,  12, 6,  T::Teleport},
        {S::MetallPlastic,  C::RedYellow,  360, 60, 13, 46, 11, 5,  11, 11, T::Apathy},
        {S::MetallPlastic,  C::Yellow,     240, 34, 9,  28, 9,  6,  12, 6,  T::Sprint},
        {S::Metall,         C::Red,        100, 0,  10, 10, 10, 9,  11, 9,  T::Imbalance},
        {S::Metall,         C::RedYellow,  300, 40, 14, 40, 12, 7,  10, 10, T::Focus},
        {S::Metall,         C::Yellow,     180, 10, 11, 28, 11, 9,  9,  11, T::Reflector},
        {S::Plastic,        C::Blue,       160, 6,  6,  18, 6,  12, 8,  8,  T::Tide},
        {S::Plastic,        C::BlueRed,    240, 22, 5,  30, 8,  10, 10, 6,  T::Nanofuel},
        {S::Plastic,        C::BlueYellow, 280, 32, 8,  36, 7,  11, 6,  11, T::Duality},
        {S::Plastic,        C::Red,        120, 2,  7,  12, 7,  8,  12, 8,  T::Bait},
        {S::Plastic,        C::RedYellow,  320, 44, 12, 42, 10, 6,  11, 11, T::Consolation},
        {S::Plastic,        C::Yellow,     200, 14, 8,  24, 8,  8,  12, 8,  T::Lash},
        {S::SpecialCube,    C::Gold,       100, 0,  10, 10, 10, 8,  12, 8,  T::SpecialCubeGold},
    }};
    // clang-format on
}
