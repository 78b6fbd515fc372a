/*
 * Holds the achievements as a compact table and unfolds it into the catalogue on the first call of
 * Achivements. Each row gives one threshold, from which the three levels are computed, and the
 * bonus that belongs to the kind. Later calls return the same map, so the rows are read only once.
 */
#include "common/operations/AchivementType.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/progress/AchivementTypeData.h"

namespace Trelvane::Common
{
    namespace
    {
        using A = EAchivement;
        using S = EStartMapBonus;

        // One line of the table. To add a kind, a row is enough, since the catalogue is built from
        // whatever stands there.
        struct Row
        {
            EAchivement Id;
            int First; // the threshold of level I; each further level takes ten times as many
            EStartMapBonus StartBonus;
        };

        // clang-format off
        constexpr Row Rows[] = {
            {A::DestroyBugs,            200, S::Mercenaries},
            {A::DestroyDemons,          50,  S::SongOfRage},
            {A::DestroyApostates,       10,  S::FightingSpirit},
            {A::DestroyBosses,          3,   S::IncreasedDamage},
            {A::CaptureTerras,          10,  S::MasterDiscruction},
            {A::ParticipateEvents,      1,   S::MasterExtermiation},
            {A::HighestSkillInBattle,   25,  S::SpecMelee},
            {A::HighestAidInBattle,     25,  S::SpecMagic},
            {A::HighestSuccessInBattle, 25,  S::SpecRanged},
            {A::SurviveDays,            30,  S::IncreasedHealth},
            {A::WinPvp,                 5,   S::LuckSmith},
            {A::CollectFlags,           10,  S::MasterDungeons},
            {A::BuildDefenses,          20,  S::ImprovedAnnihilator},
            {A::BuildEconomic,          10,  S::ScorchedEarth},
            {A::SliceWeapons,           5,   S::ProfessionalSharpening},
            {A::DisassembleItems,       10,  S::ProfessionalDisassembly},
            {A::IncreaseRarityItem,     1,   S::ImprovedPlant},
            {A::FixBuilding,            50,  S::PackDrones},
            {A::UpgradeBuildings,       50,  S::Recconaisanse},
            {A::DestroyObjects,         50,  S::Harvest},
            {A::RestoreObjects,         50,  S::EffectiveInfrastructure},
            {A::ArmorCraft,             1,   S::ProfessionalCraft},
            {A::SolvePuzzles,           3,   S::SurfaceStabilization},
            {A::CompleteCraftQuests,    3,   S::LongPlayedCapsule},
            {A::CompleteOrders,         1,   S::MoreSupportsPods},
            {A::CompleteQuests,         3,   S::AdditionalFragment},
            {A::PerformTasks,           10,  S::AdditionalGold},
            {A::AidToFriend,            5,   S::ExtraClone},
            {A::BuyItems,               50,  S::HardyMercinaries},
            {A::FindModules,            10,  S::AcceleratedElements},
            {A::FindWeapon,             5,   S::EffectiveDeffense},
            {A::FindArmor,              1,   S::StrongFences},
            {A::Auction,                5,   S::UntouchedLands},
            {A::Medals,                 1,   S::AncientBosses},
            {A::DiscourageReturn,       20,  S::ExtendedRaid},
            {A::OpenBoxes,              3,   S::LavishChests},
        };
        // clang-format on
    }

    const OrderedMap<EAchivement, AchivementType>& AchivementTypeData::Achivements()
    {
        // Built once, even when several threads make the first call together, and kept until the
        // program ends. Callers may therefore hold on to the reference, but cannot change the map
        // through it.
        static const auto types = []
        {
            OrderedMap<EAchivement, AchivementType> map;
            // DestroyBugs with 200 gets the levels 200, 2,000 and 20,000. First must stay below
            // about 21 million, or the third level overflows an int. A second row with the same Id
            // would replace the first without notice, and a kind with no row is simply absent,
            // which Type answers with nullptr.
            for (const auto& row : Rows)
                map[row.Id] = {row.Id, {row.First, row.First * 10, row.First * 100}, row.StartBonus};
            return map;
        }();
        return types;
    }
}
