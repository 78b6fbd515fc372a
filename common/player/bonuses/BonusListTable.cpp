/*
 * Hands out fixed lists of EBonus values, each from a function that returns a span over its own
 * static constexpr array. Because the arrays have static storage, a span stays valid after the
 * call and nothing is copied or allocated. The span takes its length from the array, so adding or
 * dropping a kind means editing that table alone.
 */
#include "common/player/bonuses/BonusList.h"

// The kinds that rewards are drawn from.
namespace Trelvane::Common
{
    using B = EBonus;

    std::span<const EBonus> BonusList::DayBonuses()
    {
        // Same order as in EBonus, where these twenty values run without a gap from 650, so index
        // 7 is 657, D2MinerAccelerator.
        static constexpr EBonus Kinds[] = {
            B::D1ObstacleDestroyer,   B::D1EtherealElement,        B::D1Amplifier,
            B::D1ExtraHammers,        B::D1SatelliteArmor,         B::D2ReagentAccelerator,
            B::D2SharingAccelerator,  B::D2MinerAccelerator,       B::D2RecruitmentAccelerator,
            B::D2DroneAccelerator,    B::D3ForgeAccelerator,       B::D3ArkAccelerator,
            B::D3HatchingAccelerator, B::D3BlackMarketAccelerator, B::D3ObeliskAccelerator,
            B::D4MarchThrow,          B::D4VeilOfStealth,          B::D4SquadRage,
            B::D4Nanostream,          B::D4FleshRegeneration};
        return Kinds;
    }

    std::span<const EBonus> BonusList::DaylikBonuses()
    {
        // Drawn from two separate runs of EBonus, 603 to 605 and 695 to 696, so one numeric range
        // cannot stand in for the list.
        static constexpr EBonus Kinds[] = {B::DaylikXpAlly, B::DaylikXpDron, B::DaylikXpBuilding, B::StatAdder,
                                           B::StatAdderGold};
        return Kinds;
    }

    std::span<const EBonus> BonusList::UniBonuses()
    {
        // Ordered by trailing digit, not by enum value: index 1 is UniProk1 (703), while 701 is
        // UniAura2. Turn an index into a kind through the array, not by adding it to UniAura1.
        static constexpr EBonus Kinds[] = {B::UniAura1, B::UniProk1, B::UniSharp1, B::UniSpec1, B::UniLuck,
                                           B::UniAura2, B::UniProk2, B::UniSharp2, B::UniSpec2, B::UniSeal,
                                           B::UniAura3, B::UniProk3, B::UniSharp3, B::UniSpec3, B::UniShikatu};
        return Kinds;
    }

    std::span<const EBonus> BonusList::Fials()
    {
        static constexpr EBonus Kinds[] = {B::Fial1, B::Fial2, B::Fial3, B::Fial4, B::Fial5, B::Fial6};
        return Kinds;
    }

    std::span<const EBonus> BonusList::PackBonusesTaer1()
    {
        // No kind stands in two of the three pack lists, so one that moves to another tier has to
        // leave its old list.
        static constexpr EBonus Kinds[] = {B::UskorTriggers, B::UskorTask,     B::BHealBuildings, B::UskorDelivery,
                                           B::B06Jetpack,    B::BDestroyMany,  B::BClearTriggers, B::UskorBox,
                                           B::UskorCitizen,  B::B08RaidShield, B::UskorBuild};
        return Kinds;
    }

    std::span<const EBonus> BonusList::PackBonusesTaer2()
    {
        static constexpr EBonus Kinds[] = {B::UskorGold,       B::UskorAlly,   B::UskorDestroy,    B::UskorDron,
                                           B::UskorUp,         B::PPriestSeal, B::PDiplomaticPact, B::BDamageLaser,
                                           B::PLoyalistsForce, B::PLootDelay};
        return Kinds;
    }

    std::span<const EBonus> BonusList::PackBonusesTaer3()
    {
        static constexpr EBonus Kinds[] = {B::UskorXpAlly,  B::UskorXpDron,          B::UskorXpBuilding,
                                           B::PAddCitizens, B::UskorDeliveryRestore, B::B04LandUpdateSphere};
        return Kinds;
    }
}
