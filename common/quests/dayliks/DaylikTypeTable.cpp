/*
 * Holds the catalogue of daily quests as one constant table and hands it out as a read-only view.
 * A row ties a quest id to a function that builds its rules and to the plain numbers that go with
 * it, so tuning a quest means editing a row and not a class. The rules classes come from the four
 * included headers, and nothing is built until a caller uses a row's Make. Two rows may share a
 * class: KillMobs and T10KillMobs both use DaylikTypeKillMobs and differ only in their numbers.
 */
#include "common/quests/dayliks/DaylikTypeTable.h"

#include "common/quests/dayliks/DaylikTypeBuilding.h"
#include "common/quests/dayliks/DaylikTypeDelivery.h"
#include "common/quests/dayliks/DaylikTypeKill.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"

namespace Trelvane::Common
{
    namespace
    {
        using T = ETask;
        using K = EDaylikType;
        using D = EDuration;
        using M = EMob;
        using G = EMainTargetGroup;
        using E = EGerb;

        // Gives each rules class a maker with one and the same signature, so that a row can hold
        // it as a plain function pointer. A pointer to a function is a constant, which lets Rows
        // be constexpr although the rules themselves are made at run time. To add a quest, name
        // its class here in a new row; the class must derive from DaylikType and be constructible
        // without arguments. DaylikTypeUnknown takes an id, so it could not be made this way.
        template <class Type>
        Ref<DaylikType> Make()
        {
            // Makes a new object on each call and returns it as its base type. The two rows that
            // share DaylikTypeKillMobs therefore get separate objects, and what is set on one does
            // not show in the other. The object knows nothing of its row at this point: id, trust,
            // duration and the rest stay in the row, and whoever calls Make has to bring the two
            // together.
            return MakeRef<Type>();
        }

        // clang-format off
        // kind, rules, type, trust, usefulness %, most at once, duration, more subtasks, never harder, giver, target, emblem,
        // priority; box: luck, mastery, multikill, size, gold and black coins
        constexpr DaylikTypeRow Rows[] = {
            {T::Ally,               Make<DaylikTypeAlly>,               K::War,  20, 100, 2, D::Short, 1, false, M::FractionRefugee,       G::None,    E::TaskResource,     100, 0, 0, 1, 1,  0, -10},
            {T::AllyForm,           Make<DaylikTypeAllyForm>,           K::Eco,   0, 100, 0, D::Long,  0, true,  M::FractionContrabandist, G::Explore, E::TaskUpgrade,        5, 0, 0, 0, 2,  0,   0},
            {T::BonusFind,          Make<DaylikTypeOpenStorage>,        K::War,  16, 100, 1, D::Long,  1, false, M::FractionContrabandist, G::None,    E::TaskUpgrade,      100, 0, 1, 0, 1,  0,   0},
            {T::Building,           Make<DaylikTypeBuilding>,           K::Eco,   0,  25, 2, D::Short, 1, false, M::No,                    G::None,    E::TaskBuild,          0, 0, 0, 0, 1,  0,   0},
            {T::BuildingEffect,     Make<DaylikTypeBuildingEffect>,     K::Eco,  25, 100, 2, D::Short, 0, false, M::No,                    G::None,    E::TaskBuild,          5, 0, 0, 0, 1,  0,   0},
            {T::BuildingUpgrade,    Make<DaylikTypeBuildingUpgrade>,    K::Eco,  25,  25, 2, D::Long,  1, false, M::FractionRefugee,       G::None,    E::TaskBuild,          4, 0, 0, 1, 2,  0,   0},
            {T::CaptureTerra,       Make<DaylikTypeCaptureTerra>,       K::War,  14, 100, 1, D::Long,  0, false, M::No,                    G::None,    E::TaskCaptureTerra,   3, 0, 0, 0, 1,  5,   5},
            {T::Collection,         Make<DaylikTypeCollection>,         K::Eco,  20, 150, 2, D::Short, 1, false, M::FractionContrabandist, G::None,    E::TaskItem,         100, 1, 0, 0, 1,  0,   0},
            {T::DefendTerra,        Make<DaylikTypeDefendTerra>,        K::War,  12,  50, 1, D::Short, 0, false, M::No,                    G::Main,    E::DefendTerra,      100, 0, 0, 0, 1,  0,   0},
            {T::Destroy,            Make<DaylikTypeDestroy>,            K::Eco,   0,  50, 2, D::Short, 1, false, M::No,                    G::None,    E::TaskResource,       4, 0, 1, 0, 2,  0, -15},
            {T::DestroyTriggers,    Make<DaylikTypeDestroyTriggers>,    K::Eco,  14,  50, 1, D::Short, 1, false, M::FractionRefugee,       G::None,    E::TaskResource,       4, 0, 1, 0, 2,  0, -15},
            {T::DisassembleLand,    Make<DaylikTypeDisassembleLand>,    K::Eco,  14,  50, 1, D::Short, 0, false, M::FractionContrabandist, G::None,    E::TaskUpgrade,        4, 1, 0, 0, 1,  0,   5},
            {T::Dron,               Make<DaylikTypeDron>,               K::War,  20, 100, 2, D::Short, 1, false, M::FractionRefugee,       G::Save,    E::TaskResource,     100, 0, 0, 1, 1,  0, -10},
            {T::DronForm,           Make<DaylikTypeDronForm>,           K::Eco,   0, 100, 0, D::Long,  0, true,  M::FractionContrabandist, G::None,    E::TaskUpgrade,        5, 0, 0, 0, 2,  0,   0},
            {T::Gift,               Make<DaylikTypeGift>,               K::Eco,  20,  15, 1, D::Short, 0, false, M::FractionRefugee,       G::None,    E::TaskUpgrade,      100, 1, 1, 0, 1,  0,  -5},
            {T::Hunting,            Make<DaylikTypeKillAny>,            K::War,  13,  50, 2, D::Short, 0, false, M::No,                    G::None,    E::TaskUpgrade,        2, 0, 0, 1, 1,  5,   0},
            {T::Improvement,        Make<DaylikTypeImprovement>,        K::Eco,  30, 100, 1, D::Short, 0, false, M::FractionLegat,         G::None,    E::TaskBuild,        100, 0, 0, 0, 3,  0,   0},
            {T::KillApostate,       Make<DaylikTypeKillApostate>,       K::War,   0, 200, 1, D::Long,  0, false, M::Capitan,               G::None,    E::Boss,               3, 1, 1, 0, 1,  0, -10},
            {T::KillBoss,           Make<DaylikTypeKillBoss>,           K::War,  18, 200, 1, D::Long,  1, false, M::FractionContrabandist, G::None,    E::Boss,               3, 1, 1, 0, 1,  0, -10},
            {T::KillMobs,           Make<DaylikTypeKillMobs>,           K::War,  14,  50, 2, D::Short, 1, false, M::FractionLegat,         G::None,    E::TaskKill,           0, 0, 0, 0, 1,  0,   5},
            {T::LevelAlly,          Make<DaylikTypeAllyLevel>,          K::War,  23, 100, 1, D::Long,  0, true,  M::No,                    G::None,    E::TaskUpgrade,        1, 0, 0, 0, 2,  0,   0},
            {T::LevelDron,          Make<DaylikTypeDronLevel>,          K::War,  23, 100, 1, D::Long,  0, true,  M::No,                    G::None,    E::TaskUpgrade,        1, 0, 0, 0, 2,  0,   0},
            {T::OpenBox,            Make<DaylikTypeOpenBox>,            K::Eco,  18, 150, 1, D::Short, 0, false, M::FractionContrabandist, G::None,    E::TaskResource,     100, 0, 0, 0, 2,  0,  10},
            {T::OpenBoxLoot,        Make<DaylikTypeLootToGold>,         K::Eco,  30,  50, 1, D::Short, 1, false, M::FractionContrabandist, G::None,    E::TaskUpgrade,      100, 0, 0, 0, 1,  0,   5},
            {T::OpenBoxSilver,      Make<DaylikTypeOpenBoxSilver>,      K::War,  16,  25, 1, D::Short, 0, false, M::FractionContrabandist, G::None,    E::TaskUpgrade,        3, 0, 0, 0, 1,  0,   5},
            {T::PowerLimit,         Make<DaylikTypePowerLimit>,         K::Eco,  23,  25, 1, D::Long,  0, true,  M::FractionRefugee,       G::None,    E::TaskBuild,          4, 0, 0, 0, 1,  0,   0},
            {T::PowerUp,            Make<DaylikTypePowerUp>,            K::War,  14,  50, 1, D::Short, 0, false, M::FractionRefugee,       G::None,    E::TaskUpgrade,        2, 0, 0, 0, 1,  0,   0},
            {T::ResourceAlly,       Make<DaylikTypeResourceAlly>,       K::Eco,  16,  15, 1, D::Long,  0, false, M::FractionLegat,         G::Main,    E::TaskResource,     100, 0, 0, 0, 1,  5,  -5},
            {T::ResourceCollection, Make<DaylikTypeResourceCollection>, K::Eco,  16,  15, 1, D::Long,  0, false, M::FractionLegat,         G::Main,    E::TaskResource,     100, 0, 0, 0, 1,  5,  -5},
            {T::ResourceCurrency,   Make<DaylikTypeResourceCurrency>,   K::Eco,  16,  15, 1, D::Long,  0, false, M::FractionLegat,         G::Main,    E::TaskResource,     100, 0, 0, 0, 1,  5,  -5},
            {T::ResourceDron,       Make<DaylikTypeResourceDron>,       K::Eco,  16,  15, 1, D::Long,  0, false, M::FractionLegat,         G::Main,    E::TaskResource,     100, 0, 0, 0, 1,  5,  -5},
            {T::Restore,            Make<DaylikTypeRestore>,            K::Eco,  16,  25, 1, D::Short, 0, false, M::FractionRefugee,       G::None,    E::TaskUpgrade,        2, 0, 0, 0, 1,  0,   0},
            {T::Sale,               Make<DaylikTypeSale>,               K::Eco,  20,  25, 2, D::Short, 0, false, M::FractionContrabandist, G::None,    E::TaskUpgrade,      100, 0, 0, 0, 1,  0,   0},
            {T::Skill,              Make<DaylikTypeSkill>,              K::War,  18, 300, 2, D::Short, 1, false, M::FractionLegat,         G::None,    E::TaskKill,           5, 1, 1, 0, 1,  0,   0},
            {T::Squad,              Make<DaylikTypeOperation>,          K::War,  30,  25, 1, D::Long,  1, true,  M::FractionLegat,         G::None,    E::TaskUpgrade,      100, 0, 0, 0, 1, 10,   0},
            {T::T10Gold,            Make<DaylikTypeT10Gold>,            K::None,  0,  50, 3, D::Short, 0, false, M::FractionLegat,         G::Main,    E::TaskKill,           1, 0, 0, 0, 1,  0,   0},
            {T::T10HelpToCitizen,   Make<DaylikTypeT10HelpToCitizen>,   K::None,  0,  50, 4, D::Short, 0, false, M::FractionLegat,         G::Explore, E::TaskResource,       1, 0, 0, 0, 1,  0,   0},
            {T::T10KillMobs,        Make<DaylikTypeKillMobs>,           K::None,  0,  50, 3, D::Short, 1, false, M::FractionLegat,         G::Main,    E::TaskKill,           1, 0, 0, 0, 1,  0,   0},
            {T::T12DefenceBuild,    Make<DaylikTypeT12DefenceBuild>,    K::None,  0,  50, 2, D::Short, 1, false, M::FractionLegat,         G::Save,    E::TaskBuild,          1, 0, 0, 0, 1,  0,   0},
            {T::TechnoLevel,        Make<DaylikTypeTechnoLevel>,        K::War,  18,  50, 1, D::Short, 0, false, M::FractionRefugee,       G::None,    E::TaskUpgrade,      100, 1, 1, 0, 1,  0, -10},
            {T::Titan,              Make<DaylikTypeTitan>,              K::Eco,   0,  25, 1, D::Long,  0, false, M::GeneralArgus,          G::None,    E::TaskUpgrade,      100, 0, 0, 0, 1,  0,   0},
        };
        // clang-format on
    }

    // Rows are filled by position, so their values must follow the field order of DaylikTypeRow.
    // Enums in the wrong place do not compile, but two swapped ints do. In the Ally row 20, 100, 2
    // are the trust, the usefulness and the most at once, and the closing 0, 0, 1, 1, 0, -10 are
    // luck, mastery, multikill, size, gold and black coins. Values left off the end of a row
    // become zero without an error. Each id stands in one row, and a new row should keep it so.
    std::span<const DaylikTypeRow> DaylikTypeTable()
    {
        // The span takes its length from the array, so a new row needs no count changed elsewhere.
        // It copies nothing and points into Rows, which lives as long as the program, so callers
        // may keep the span or pointers to its rows. The elements are const: a caller who needs
        // other numbers must copy the row first. Rows come out in the order they are written
        // above, which is by id and not by ShowPriority.
        return Rows;
    }
}
