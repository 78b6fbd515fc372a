/*
 * Defines the constant tables for levels: equipment factors, the experience that hero and craft
 * levels cost, and the rewards they bring. The experience tables hold a separate amount per entry,
 * not running totals, and neither rises throughout. LevelingSystem searches the craft rewards for
 * the level that opens a feature.
 */
#include "common/player/DomainConfiguration.h"
#include "common/player/MainConstants.h"

// What levels cost and bring, ten a row.
// clang-format off
namespace Trelvane::Common
{
    // Values come in pairs: indexes 0 and 1 hold 1.00, 2 and 3 hold 1.05, up to 15.87 at 60 and
    // 61. The size is fixed at 62, so a value left out would not stop the build but leave a 0 at
    // the end.
    const std::array<float, 62> MainConstants::EquipmentLevelPercents = {
         1.00f,  1.00f,  1.05f,  1.05f,  1.11f,  1.11f,  1.21f,  1.21f,  1.33f,  1.33f,
         1.46f,  1.46f,  1.62f,  1.62f,  1.78f,  1.78f,  1.95f,  1.95f,  2.14f,  2.14f,
         2.37f,  2.37f,  2.60f,  2.60f,  2.86f,  2.86f,  3.14f,  3.14f,  3.46f,  3.46f,
         3.79f,  3.79f,  4.17f,  4.17f,  4.60f,  4.60f,  5.06f,  5.06f,  5.56f,  5.56f,
         6.13f,  6.13f,  6.73f,  6.73f,  7.41f,  7.41f,  8.14f,  8.14f,  8.95f,  8.95f,
         9.86f,  9.86f, 10.84f, 10.84f, 11.92f, 11.92f, 13.11f, 13.11f, 14.43f, 14.43f,
        15.87f, 15.87f,
    };

    // The amounts drop at indexes 13, 25, 37 and 49, for instance from 60'000 to 150, so the table
    // cannot be searched as a sorted one. The last entry is the largest 32-bit int; adding
    // anything positive to it in an int overflows.
    const std::vector<int> DomainConfiguration::CharacterLevelsExperience = {
                  500,           500,          1000,          1500,          2500,          5000,          7000,          9000,        12'000,        30'000,
               40'000,        50'000,        60'000,           150,           200,           300,           450,           600,           850,          1200,
                 1700,          2350,          3300,          4650,          6500,           400,           600,           900,          1300,          1900,
                 2900,          4300,          6500,          9700,        14'600,        21'900,        32'900,          1000,          1500,          2500,
                 3500,          6000,          9000,        15'000,        23'500,        38'000,        60'500,        97'000,       155'000,          2000,
                 3000,          6000,        10'000,        16'000,        28'000,        47'000,        80'000,       135'000,       230'000,       391'000,
              665'000, 2'147'483'647,
    };

    // Fifty entries, with one drop at index 10, from 65'000 to 7781. After it each amount is about
    // a tenth above the last up to index 14, then about a fifth.
    const std::vector<int> DomainConfiguration::CharacterCraftLevelsExperience = {
              500,      8000,    10'000,    14'000,    19'000,    27'000,    35'000,    44'000,    54'000,    65'000,
             7781,      8559,      9415,    10'356,    11'392,    13'670,    16'405,    19'686,    23'623,    28'348,
           34'017,    40'821,    48'985,    58'782,    70'539,    84'647,   101'576,   121'892,   146'270,   175'524,
          210'629,   252'755,   303'306,   363'967,   436'760,   524'113,   628'935,   754'722,   905'667, 1'086'801,
        1'304'161, 1'564'993, 1'877'992, 2'253'590, 2'704'308, 3'245'170, 3'894'204, 4'673'045, 5'607'654, 6'729'185,
    };

    // Empty on purpose of the definition: hero levels have no reward rows.
    const std::vector<LevelReward> DomainConfiguration::HeroLevelRewards;

    // Index and level part after 4, as index 5 is level 10 and index 6 is level 20, so rows have
    // to be found by Lvl. Keep them in rising order: GetFeatureLvl takes the first row that lists
    // a feature.
    const std::vector<LevelReward> DomainConfiguration::CraftLevelRewards = {
        {.Lvl = 0}, {.Lvl = 1}, {.Lvl = 2}, {.Lvl = 3},
        {.Lvl = 4, .LevelFeatures = {LvlRewardFeaturesTypes::CraftCustom}},
        {.Lvl = 10, .LevelFeatures = {LvlRewardFeaturesTypes::CraftMelt}},
        {.Lvl = 20, .LevelFeatures = {LvlRewardFeaturesTypes::CraftFiering}},
    };
}
