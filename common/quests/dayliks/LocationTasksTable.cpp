/*
 * Holds the fixed list of location tasks, from which LocationTasksData builds its indexes. A row
 * belongs either to one location or to a whole target group, and the other of the two columns is
 * None; that choice decides which list the task enters. Rows of a location run through levels 0 to
 * 2, rows of a group through levels 4 to 8. A row names three bonuses, which replace the default
 * ones of LocationTask and may mix boosts, currencies and buildings, since AnyItem accepts each of
 * these enums.
 */
#include "common/quests/dayliks/LocationTasksTable.h"

#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    // Values in a row go by position: id, location, target group, level, bonuses. Levels count
    // from zero while the ids count from one, so Main_6 has level 5 and L5Kovcheg1_1 has level 0;
    // at five per level, Main_6 adds 25 to its target. A new row needs an id of its own, because
    // AllTasks keeps one task for each id, and exactly one of location and group: with both it
    // would enter both lists, with neither it could be found by id alone. The table is built on
    // the first call, and the returned reference stays valid afterwards.
    const std::vector<LocationTask>& LocationTasksTable()
    {
        using T = ETask;
        using L = ELocation;
        using G = EMainTargetGroup;
        using B = EBonus;
        using C = ECurrency;
        using H = EBuilding;
        // clang-format off
        static const std::vector<LocationTask> table{
            {T::Explore_5,          L::None,             G::Explore, 4, {{B::UskorTriggers, 44}, {C::Gold, 1034}, {B::B08RaidShield, 1}}},
            {T::Explore_6,          L::None,             G::Explore, 5, {{B::UskorTriggers, 45}, {C::Gold, 1035}, {B::B08RaidShield, 1}}},
            {T::Explore_7,          L::None,             G::Explore, 6, {{B::UskorTriggers, 46}, {C::Gold, 1036}, {B::B08RaidShield, 1}}},
            {T::Explore_8,          L::None,             G::Explore, 7, {{B::UskorTriggers, 47}, {C::Gold, 1037}, {B::B08RaidShield, 1}}},
            {T::Explore_9,          L::None,             G::Explore, 8, {{B::UskorTriggers, 48}, {C::Gold, 1038}, {B::B08RaidShield, 1}}},
            {T::L5Kovcheg1_1,       L::L5Kovcheg1,       G::None,    0, {{B::B08RaidShield, 1}, {B::ZStorage, 2}, {B::BDamageLaser, 5}}},
            {T::L5Kovcheg1_2,       L::L5Kovcheg1,       G::None,    1, {{B::B12TacticOutpost, 1}, {B::PRaritySphere, 2}, {B::B04LandUpdateSphere, 2}}},
            {T::L5Kovcheg1_3,       L::L5Kovcheg1,       G::None,    2, {{B::PackElement, 10}, {B::PackGold, 5}, {B::PackWeapon, 1}}},
            {T::L5Kovcheg2_1,       L::L5Kovcheg2,       G::None,    0, {{B::PAddCitizens, 1}, {B::ZBox, 2}, {B::B02PositiveAnomaly, 2}}},
            {T::L5Kovcheg2_2,       L::L5Kovcheg2,       G::None,    1, {{B::B13TacticRadar, 1}, {B::B18ShockWave, 1}, {B::PLoyalistsForce, 5}}},
            {T::L5Kovcheg2_3,       L::L5Kovcheg2,       G::None,    2, {{B::PackElement, 10}, {B::ZStorage, 2}, {B::PackD4, 1}}},
            {T::L5Kovcheg3_1,       L::L5Kovcheg3,       G::None,    0, {{B::UskorDelivery, 5}, {B::PAuctionExtendedList, 2}, {B::UskorUp, 10}}},
            {T::L5Kovcheg3_2,       L::L5Kovcheg3,       G::None,    1, {{B::B14TacticHarvester, 1}, {B::UskorAlly, 5}, {B::UskorXpAlly, 1}}},
            {T::L5Kovcheg3_3,       L::L5Kovcheg3,       G::None,    2, {{B::ZStorage, 1}, {B::BHealBuildings, 5}, {H::DMetalWall, 1}}},
            {T::L5Kovcheg4_1,       L::L5Kovcheg4,       G::None,    0, {{B::BDestroyMany, 3}, {B::PAuctionAdvertising, 2}, {B::UskorDeliveryRestore, 1}}},
            {T::L5Kovcheg4_2,       L::L5Kovcheg4,       G::None,    1, {{B::B15TacticPlant, 1}, {B::UskorDron, 5}, {B::UskorXpBuilding, 1}}},
            {T::L5Kovcheg4_3,       L::L5Kovcheg4,       G::None,    2, {{B::ZBox, 1}, {B::PackD1, 1}, {H::DForceField, 1}}},
            {T::L5Kovcheg5_1,       L::L5Kovcheg5,       G::None,    0, {{B::UskorAlly, 3}, {B::PackElement, 10}, {B::PLootDelay, 20}}},
            {T::L5Kovcheg5_2,       L::L5Kovcheg5,       G::None,    1, {{B::UskorDron, 3}, {B::UskorUp, 5}, {B::PAuctionExpansion, 5}}},
            {T::L5Kovcheg5_3,       L::L5Kovcheg5,       G::None,    2, {{C::Gold, 1000}, {B::PackD2, 1}, {H::EcoAmplifierAcid, 1}}},
            {T::L5Kovcheg6_1,       L::L5Kovcheg6,       G::None,    0, {{B::UskorAlly, 3}, {B::ZTransmitter, 2}, {B::PPriestSeal, 10}}},
            {T::L5Kovcheg6_2,       L::L5Kovcheg6,       G::None,    1, {{B::UskorDron, 3}, {B::PStartrPackX2, 5}, {B::PInventoryExpansion, 1}}},
            {T::L5Kovcheg6_3,       L::L5Kovcheg6,       G::None,    2, {{C::Gold, 1000}, {B::PackD3, 1}, {B::SUberGenerator, 1}}},
            {T::L5KovchegBoss_1,    L::L5KovchegBoss,    G::None,    0, {{B::UskorAlly, 3}, {B::B08RaidShield, 2}, {B::UskorXpDron, 1}}},
            {T::L5KovchegBoss_2,    L::L5KovchegBoss,    G::None,    1, {{B::UskorDron, 3}, {C::Crystal, 50}, {B::PSecretKnowledge, 1}}},
            {T::L5KovchegBoss_3,    L::L5KovchegBoss,    G::None,    2, {{B::PRaritySphere, 1}, {B::PDiplomaticPact, 5}, {H::DTurretRailgun, 1}}},
            {T::L5KovchegPlayers_1, L::L5KovchegPlayers, G::None,    0, {{B::UskorAlly, 3}, {B::PackElement, 10}, {C::Crystal, 100}}},
            {T::L5KovchegPlayers_2, L::L5KovchegPlayers, G::None,    1, {{B::UskorDron, 3}, {B::PackGold, 5}, {B::PArtefact, 1}}},
            {T::L5KovchegPlayers_3, L::L5KovchegPlayers, G::None,    2, {{B::UskorTriggers, 20}, {B::ZBox, 2}, {H::DTurretMinelayer, 1}}},
            {T::Main_5,             L::None,             G::Main,    4, {{B::UskorTriggers, 10}, {C::Gold, 1000}, {B::B08RaidShield, 1}}},
            {T::Main_6,             L::None,             G::Main,    5, {{B::UskorTask, 1}, {C::DronYellow, 1001}, {B::UskorDestroy, 1}}},
            {T::Main_7,             L::None,             G::Main,    6, {{B::UskorBuild, 1}, {B::UskorUp, 1}, {B::UskorDelivery, 1}}},
            {T::Main_8,             L::None,             G::Main,    7, {{B::UskorUp, 1}, {C::Gold, 1003}, {B::B08RaidShield, 1}}},
            {T::Main_9,             L::None,             G::Main,    8, {{B::UskorDestroy, 1}, {C::DronYellow, 1001}, {B::B08RaidShield, 1}}},
            {T::Save_5,             L::None,             G::Save,    4, {{B::UskorTriggers, 10}, {C::Gold, 1000}, {B::B08RaidShield, 1}}},
            {T::Save_6,             L::None,             G::Save,    5, {{B::UskorTask, 1}, {C::DronYellow, 1001}, {B::UskorDestroy, 1}}},
            {T::Save_7,             L::None,             G::Save,    6, {{B::UskorBuild, 1}, {B::UskorUp, 1}, {B::UskorDelivery, 1}}},
            {T::Save_8,             L::None,             G::Save,    7, {{B::UskorTriggers, 42}, {C::Gold, 1032}, {B::B08RaidShield, 1}}},
            {T::Save_9,             L::None,             G::Save,    8, {{B::UskorTriggers, 43}, {C::Gold, 1033}, {B::B08RaidShield, 1}}},
        };
        // clang-format on
        return table;
    }
}
