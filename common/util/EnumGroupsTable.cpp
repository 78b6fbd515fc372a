/*
 * Sorts fighters, parameters and sub-screens into groups by looking their value up in a constant
 * table. Each GetGroup hands its own table and its own fallback to Find, which answers the group
 * of the first row that holds the member. Rows compare members by value, so a member that is
 * inserted or moved in one of the enumerations joins whatever range its number falls in, without
 * any error from the compiler. The tables do not change at run time, so an answer depends on the
 * argument alone.
 */
#include "common/util/EnumsExtensions.h"

#include "common/equipment/combat/EParamType.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/EMob.h"

// The groups of the three enumerations that have hundreds of members: ranges, ends included. A number without a
// range is in no group.
// clang-format off
namespace Trelvane::Common::EnumsExtensions
{
    namespace
    {
        // From must not be above To, or the row matches nothing; a single member stands at both
        // ends.
        template <class E, class Group>
        struct Range
        {
            E From;
            E To;
            Group In;
        };

        // A group may take several rows, as its members need not lie together: Boss has four, and
        // SpecCroc joins Apostate from a row of its own. IsBossOrApostate gets its answer from
        // these rows, so a new boss has to fall into one of them.
        constexpr Range<EMob, EPersonGoup> Fighters[] = {
            {EMob::FractionLegat,   EMob::FractionContrabandist,  EPersonGoup::Citizen},
            {EMob::FractionLegatF,  EMob::FractionContrabandistF, EPersonGoup::Citizen},
            {EMob::AllyPrisoner,    EMob::AllyCracker,            EPersonGoup::Ally},
            {EMob::GeneralArgus,    EMob::GeneralArgus,           EPersonGoup::Quest},
            {EMob::Capitan,         EMob::Cap3,                   EPersonGoup::Quest},
            {EMob::BossCyborg,      EMob::BossCleanConductor,     EPersonGoup::CastleBoss},
            {EMob::SpecTechnoMage,  EMob::SpecVarvar,             EPersonGoup::Apostate},
            {EMob::BugWarrior,      EMob::BugTank,                EPersonGoup::Bug},
            {EMob::BugBossJagger,   EMob::BugBossSpider,          EPersonGoup::Boss},
            {EMob::Mahpella,        EMob::Mahpella,               EPersonGoup::Mahpella},
            {EMob::EnemyFly,        EMob::EnemyFly,               EPersonGoup::Fly},
            {EMob::EnemySparg,      EMob::EnemyСentipede,         EPersonGoup::Bug},
            {EMob::EnemyBossDragon, EMob::EnemyBossCrum,          EPersonGoup::Boss},
            {EMob::EnemyBossSharp,  EMob::EnemyOctopus,           EPersonGoup::Bug},
            {EMob::EnemyBossCthulhu, EMob::EnemyBossCthulhu,      EPersonGoup::Boss},
            {EMob::DemonHenchman,   EMob::DemonPolzun,            EPersonGoup::Demon},
            {EMob::DemonBoss,       EMob::DemonBoss,              EPersonGoup::Boss},
            {EMob::DemonBug,        EMob::DemonBug,               EPersonGoup::Demon},
            {EMob::Prisoner,        EMob::Hermes,                 EPersonGoup::Player},
            {EMob::Loyalist,        EMob::EnemyOfficer,           EPersonGoup::Citizen},
            {EMob::DronYellow,      EMob::DronBlue,               EPersonGoup::Dron},
            {EMob::PPowerFence,     EMob::TerraZabor,             EPersonGoup::Building},
            {EMob::Player,          EMob::Player,                 EPersonGoup::Player},
            {EMob::MainPlayer,      EMob::MainPlayer,             EPersonGoup::MainPlayer},
            {EMob::Building,        EMob::Building,               EPersonGoup::Building},
            {EMob::SpecCroc,        EMob::SpecCroc,               EPersonGoup::Apostate},
            {EMob::Crystallit1,     EMob::Crystallit5,            EPersonGoup::Citizen},
            {EMob::Konstatos,       EMob::Marketer,               EPersonGoup::Quest},
        };

        // No row names Style, which is the answer for parameters that no row covers. Before
        // joining two rows of the same group, look at the numbers between them, because those
        // would enter the group as well.
        constexpr Range<EParamType, EParamGroup> Params[] = {
            {EParamType::CommonXp,          EParamType::CombatPotential,     EParamGroup::Time},
            {EParamType::Destiny,           EParamType::Endurance,           EParamGroup::Fisic},
            {EParamType::CharPower,         EParamType::CharWisdom,          EParamGroup::Navik},
            {EParamType::Mind,              EParamType::BodyVision,          EParamGroup::Fisic},
            {EParamType::StavkaWeakness,    EParamType::StavkaRefill,        EParamGroup::Navik},
            {EParamType::TotalDurability,   EParamType::LeftLegHp,           EParamGroup::Time},
            {EParamType::MeleeDefence,      EParamType::MagicDefence,        EParamGroup::Pervichka},
            {EParamType::MeleeArmor,        EParamType::MagicArmor,          EParamGroup::Time},
            {EParamType::FuryEnergy,        EParamType::FuryEnergy,          EParamGroup::Energy},
            {EParamType::VitalityEnergy,    EParamType::ElectricityShield,   EParamGroup::Energy},
            {EParamType::KineticEvasion,    EParamType::DeathEvasion,        EParamGroup::Evasion},
            {EParamType::CommonAutonomy,    EParamType::CommonAutonomy,      EParamGroup::Navik},
            {EParamType::MeleeAttack,       EParamType::RangeMagicAttack,    EParamGroup::Pervichka},
            {EParamType::EnergyDamage,      EParamType::MeleeCriticalDamage, EParamGroup::Time},
            {EParamType::MeleeEnergyDamage, EParamType::MeleeEnergyDamage,   EParamGroup::Time},
            {EParamType::RangeDamage,       EParamType::RangeEnergyDamage,   EParamGroup::Time},
            {EParamType::BaseDamage,        EParamType::CriticalDamage,      EParamGroup::Time},
            {EParamType::MagicDamage,       EParamType::MagicDamage,         EParamGroup::Time},
            {EParamType::BodyImprovements,  EParamType::Adaptability,        EParamGroup::Fisic},
            {EParamType::CommonArmor,       EParamType::CommonArmor,         EParamGroup::Time},
        };

        // The rows that answer None are needed because a sub-screen without a row belongs to
        // OuterUI: without its row, Loading would count as a page of OuterUI.
        constexpr Range<ESubScreen, EScreen> Pages[] = {
            {ESubScreen::None,              ESubScreen::None,            EScreen::None},
            {ESubScreen::LobbyRegistration, ESubScreen::LobbyLobby,      EScreen::LobbyUI},
            {ESubScreen::Loading,           ESubScreen::Loading,         EScreen::None},
            {ESubScreen::HeroGenerator,     ESubScreen::HeroGenerator,   EScreen::LobbyUI},
            {ESubScreen::PremiumShop,       ESubScreen::MessageBox,      EScreen::None},
            {ESubScreen::InnerOutfit,       ESubScreen::InnerAuction,    EScreen::InnerUI},
            {ESubScreen::InnerCraftTasks,   ESubScreen::InnerCraftRules, EScreen::CraftPreloaderUI},
            {ESubScreen::InnerMap,          ESubScreen::InnerMap,        EScreen::InnerMap},
        };

        // N comes from the array itself, so a table can grow without a count to keep in step.
        template <class E, class Group, size_t N>
        Group Find(const Range<E, Group> (&ranges)[N], E member, Group none)
        {
            // Both ends belong to the row: with From 10 and To 20, the numbers 10 and 20 match and
            // 21 goes on to the next row. The first match wins, so where ranges overlap the upper
            // row decides.
            for (const auto& range : ranges)
                if (range.From <= member && member <= range.To)
                    return range.In;
            return none;
        }
    }

    // The fallback differs for each enumeration: an uncovered fighter gets None, a parameter Style
    // and a sub-screen OuterUI.
    EPersonGoup GetGroup(EMob e) { return Find(Fighters, e, EPersonGoup::None); }
    EParamGroup GetGroup(EParamType e) { return Find(Params, e, EParamGroup::Style); }
    EScreen GetGroup(ESubScreen e) { return Find(Pages, e, EScreen::OuterUI); }
}
