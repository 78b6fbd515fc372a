/*
 * Holds the tables of the craft: heroes, perks, star marks and weapon improvements. Items and
 * Quests turn their rows into objects on the first call and keep them in function statics, while
 * CraftWeaponTargets hands out its static table directly. Rows are tied to other code by name or
 * by position: items are looked up by name, and star marks belong to the quest at the same level
 * and index in QuestLevel.
 */
#include "common/equipment/BaseItem.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/EWeaponStats.h"
#include "common/player/craft/CraftData.h"

// clang-format off
namespace Trelvane::Common
{
    namespace
    {
        struct HeroRow
        {
            const char* Name;
            int Health;
            int HammerPrice;
            int CrystalPrice;
            int RequiredLevel;
        };

        // A hero costs either hammers or crystals: in each row one of the two prices is 0. Only
        // the heroes for hammers ask for a level, so hero3 takes 7 hammers and level 24, while
        // hero2 takes 20 crystals and has a required level of 0.
        constexpr HeroRow Heroes[] = {
            {"hero1", 1, 3,  0,  10},
            {"hero2", 2, 0,  20, 0},
            {"hero3", 3, 7,  0,  24},
            {"hero4", 4, 0,  35, 0},
            {"hero5", 5, 10, 0,  36},
            {"hero6", 6, 0,  45, 0},
        };

        struct PerkRow
        {
            // The key by which GetItemByName finds the perk, so it has to differ from row to row,
            // while Sprite may repeat.
            const char* Name;
            const char* Number;
            const char* Sprite;
            PerkTypes Type;
        };

        // Add, Add2 and Add3 are separate items that share a sprite. GivePrize compares the full
        // name with what the player owns, so having Add does not keep him from getting Add2.
        constexpr PerkRow Perks[] = {
            {"Add",          "A1", "Add",          PerkTypes::QuestPerk},
            {"Add2",         "A2", "Add",          PerkTypes::QuestPerk},
            {"Add3",         "A3", "Add",          PerkTypes::QuestPerk},
            {"Move",         "B1", "Move",         PerkTypes::QuestPerk},
            {"Chronograph",  "C1", "Chronograph",  PerkTypes::QuestPerk},
            {"Chronograph2", "C2", "Chronograph",  PerkTypes::QuestPerk},
            {"Cluster",      "D1", "Cluster",      PerkTypes::QuestPerk},
            {"Power",        "E1", "Power",        PerkTypes::QuestPerk},
            {"Power2",       "E2", "Power",        PerkTypes::QuestPerk},
            {"Abilitys",     "F1", "Abilitys",     PerkTypes::QuestPerk},
            {"Abilitys2",    "F2", "Abilitys",     PerkTypes::QuestPerk},
            {"Abilitys3",    "F3", "Abilitys",     PerkTypes::QuestPerk},
            {"Abilitys4",    "F4", "Abilitys",     PerkTypes::QuestPerk},
            {"Slot1",        "G1", "Slot",         PerkTypes::QuestPerk},
            {"Slot2",        "G2", "Slot",         PerkTypes::QuestPerk},
            {"AliancePower", "H1", "AliancePower", PerkTypes::QuestPerk},
            {"Activator",    "I1", "Activator",    PerkTypes::Hided},
            {"BoostsSlots",  "J1", "BoostsSlots",  PerkTypes::Hided},
            {"BuildZone",    "Q1", "BuildZone",    PerkTypes::Hided},
            {"Lattice",      "T1", "Lattice",      PerkTypes::Hided},
        };

        // The results of a quest that earn one, two and three stars: a level a row.
        struct Stars
        {
            int One;
            int Two;
            int Three;
        };

        // The outer index is the level, the inner one the quest's number less one, so an entry put
        // in or taken out shifts the marks after it. Quests uses both as indexes into QuestLevel:
        // there may be no more rows than levels, nor more entries in a row than quests in that
        // level. Equal marks leave no room for two stars: with 2, 2, 2 StarsFor gives three stars
        // from 2 on and one below. With 0, 0, 0 any result from 0 up earns three.
        const std::vector<Stars> StarLevels[] = {
            {{ 0,  0,  0}, { 0,  0,  0}, { 3,  4,  5}},
            {{ 4,  5,  6}, { 2,  3,  4}, { 2,  3,  4}, { 3,  4,  5}, { 4,  5,  6}, { 3,  4,  5}, { 4,  6,  8}, { 4,  6,  8}, { 4,  6,  8}, { 6,  7,  8}, { 5,  6,  7}, { 5,  7, 10}, { 6,  9, 13}, { 6,  9, 13}, { 7, 10, 14}},
            {{ 2,  2,  2}, { 1,  1,  1}, { 2,  3,  4}, { 3,  4,  5}, { 4,  5,  6}, { 3,  4,  5}, { 4,  6,  8}, { 4,  6,  8}, { 4,  6,  8}, { 6,  8, 10}, { 5,  7, 10}, { 5,  7, 10}, { 6,  9, 13}, { 6,  9, 13}, { 7, 10, 14}},
            {{ 3,  4,  5}, { 3,  4,  5}, { 3,  4,  5}, { 4,  5,  6}, { 5,  6,  7}, { 4,  5,  6}, { 5,  7,  9}, { 5,  7,  9}, { 5,  7,  9}, { 7,  9, 11}, { 6,  8, 11}, {20, 30, 40}, { 7, 10, 14}, { 7, 10, 14}, { 8, 11, 15}},
            {{ 3,  5,  7}, { 3,  5,  7}, { 3,  5,  7}, { 4,  6,  8}, { 5,  7,  9}, { 4,  6,  8}, { 5,  8, 11}, { 5,  8, 11}, { 5,  8, 11}, { 7, 10, 13}, { 6,  9, 13}, { 6,  9, 13}, { 7, 11, 16}, { 7, 11, 16}, { 8, 12, 17}},
            {{ 3,  5,  7}, { 3,  5,  7}, { 3,  5,  7}, { 4,  6,  8}, { 5,  7,  9}, { 4,  6,  8}, { 5,  8, 11}, { 5,  8, 11}, { 5,  8, 11}, { 7, 10, 13}, { 6,  9, 13}, { 6,  9, 13}, { 7, 11, 16}, { 7, 11, 16}, { 8, 12, 17}},
            {{ 4,  6,  8}, { 4,  6,  8}, { 4,  6,  8}, { 5,  7,  9}, { 6,  8, 10}, { 5,  7,  9}, { 6,  9, 12}, { 6,  9, 12}, { 6,  9, 12}, { 8, 11, 14}, { 7, 10, 14}, { 7, 10, 14}, { 8, 12, 17}, { 8, 12, 17}, { 9, 13, 18}},
            {{ 0,  0,  0}, { 0,  0,  0}, { 4,  6,  8}, { 5,  7,  9}, { 6,  8, 10}, { 5,  7,  9}, { 6,  9, 12}, { 6,  9, 12}, { 6,  9, 12}, { 8, 11, 14}, { 7, 10, 14}, { 7, 10, 14}, { 8, 12, 17}, { 8, 12, 17}, { 9, 13, 18}},
            {{ 4,  6,  8}, { 4,  6,  8}, { 4,  6,  8}, { 5,  7,  9}, { 2,  6,  4}, { 5,  7,  9}, { 6,  9, 12}, { 6,  9, 12}, { 6,  9, 12}, { 8, 11, 14}, { 7, 10, 14}, { 7, 10, 14}, { 8, 12, 17}, { 8, 12, 17}, { 9, 13, 18}},
            {{ 5,  7,  9}, { 5,  7,  9}, { 5,  5,  5}, { 6,  8, 10}, { 7,  9, 11}, { 6,  8, 10}, { 7, 10, 13}, { 7, 10, 13}, { 7, 10, 13}, { 9, 12, 15}, { 8, 11, 15}, { 8, 11, 15}, { 9, 13, 18}, { 9, 13, 18}, {10, 14, 19}},
            {{ 0,  0,  0}, { 0,  0,  0}, { 5,  7,  9}, { 6,  8, 10}, { 7,  9, 11}, { 6,  8, 10}, { 7, 10, 13}, { 7, 10, 13}, { 7, 10, 13}, { 9, 12, 15}, { 8, 11, 15}, { 8, 11, 15}, { 9, 13, 18}, { 9, 13, 18}, {10, 14, 19}},
            {{ 0,  0,  0}, { 5,  7,  9}, { 5,  7,  9}, { 6,  8, 10}, { 7,  9, 11}, { 6,  8, 10}, { 7, 10, 13}, { 7, 10, 13}, { 7, 10, 13}, { 9, 12, 15}, { 8, 11, 15}, { 8, 11, 15}, { 9, 13, 18}, { 9, 13, 18}, {10, 14, 19}},
            {{ 0,  0,  0}, { 0,  0,  0}, { 0,  0,  0}, { 7,  9, 11}, { 8, 10, 12}, { 7,  9, 11}, { 8, 11, 14}, { 8, 11, 14}, { 8, 11, 14}, {10, 13, 16}, { 9, 12, 16}, { 9, 12, 16}, {10, 14, 19}, {10, 14, 19}, {11, 15, 20}},
            {{ 2,  5,  8}, { 2,  5,  8}, { 2,  5,  8}},
            {{ 2,  5,  8}, { 2,  5,  8}, { 2,  5,  8}},
        };

        // Returns the concrete class, so that Items can fill in its own fields before the ref goes
        // into the common list.
        template <class T>
        Ref<T> Named(const char* name)
        {
            auto item = MakeRef<T>();
            item->Name = name;
            return item;
        }
    }

    std::span<const Ref<IEntity>> CraftData::Items()
    {
        // Runs on the first call only. Later calls give out the same objects, so a change to one
        // would show wherever it is looked up.
        static const auto items = []
        {
            // All kinds share one list and GetItemByName stops at the first match, so a name must
            // not occur twice, even in different classes.
            std::vector<Ref<IEntity>> all;
            for (const auto& row : Heroes)
            {
                auto hero = Named<BaseCraftHero>(row.Name);
                hero->Health = row.Health;
                hero->HammerPrice = row.HammerPrice;
                hero->CrystalPrice = row.CrystalPrice;
                hero->RequiredLevel = row.RequiredLevel;
                all.push_back(hero);
            }
            for (const auto& row : Perks)
            {
                auto perk = Named<BasePerk>(row.Name);
                perk->Number = row.Number;
                perk->Sprite = row.Sprite;
                perk->PerkType = row.Type;
                all.push_back(perk);
            }
            // The class matters more than the name here: GivePrize recognises a part by
            // BaseCraftPart and then makes a new BaseElementArmor of that name for the player.
            for (const char* part : {"Hand", "Leg", "Chest", "Back"})
                all.push_back(Named<BaseCraftPart>(part));
            all.push_back(Named<BaseCraftMic>("Larec"));
            for (const char* resource : {"Crystals", "Coins"})
                all.push_back(Named<BaseItem>(resource));
            return all;
        }();
        return items;
    }

    const OrderedMap<std::string, QuestInfo>& CraftData::Quests()
    {
        static const auto quests = []
        {
            OrderedMap<std::string, QuestInfo> map;
            // Goes by the marks and not by the quests. Levels 13 and 14 have marks for three
            // quests each, so Quest13_4 gets no entry, and a caller has to reckon with a missing
            // name, as StarsFor does.
            for (size_t level = 0; level < std::size(StarLevels); ++level)
                for (size_t i = 0; i < StarLevels[level].size(); ++i)
                {
                    const auto& name = QuestLevel()[level][i];
                    const auto& stars = StarLevels[level][i];
                    // Filled by position, so the values must keep the order of the fields in
                    // QuestInfo; swapped marks would still compile. StarLevels[1][0] becomes
                    // Quest1_1 with 4, 5 and 6.
                    map[name] = {name, stars.One, stars.Two, stars.Three, ""};
                }
            return map;
        }();
        return quests;
    }

    // Each target asks for five units in two classes, such as 3 metal and 2 red. An element that
    // has both counts in full for each, so 3 units of red metal would do for that one. RangeHolder
    // asks for two colours and no structure. The table has to be static because
    // GetOkWeaponCraftsWithNeeds returns pointers to its rows. The rows are filled by position, so
    // a new field in WeaponCraftInfo belongs at its end or into every row.
    std::span<const WeaponCraftInfo> CraftData::CraftWeaponTargets()
    {
        using S = EWeaponStats;
        using A = EAttackType;
        using B = EBonus;

        // What is improved, of which weapons; metal, crystal, plastic, red, blue, yellow; shields; vial.
        static const WeaponCraftInfo targets[] = {
            {S::MeleeAttackDist,  {A::Magic, A::Melee, A::Ranged}, 3, 0, 0, 2, 0, 0, false, B::Fial1},
            {S::MeleeMaxTargets,  {A::Magic, A::Melee, A::Ranged}, 0, 0, 3, 0, 2, 0, false, B::Fial2},
            {S::CritMod,          {A::Ranged, A::Magic, A::Melee}, 0, 2, 0, 0, 0, 3, false, B::Fial3},
            {S::Anomality,        {A::Ranged, A::Melee, A::Magic}, 2, 0, 0, 3, 0, 0, true,  B::Fial4},
            {S::Weight,           {A::Magic, A::Ranged, A::Melee}, 0, 0, 4, 0, 0, 1, true,  B::Fial5},
            {S::RangeAttackRange, {A::Ranged},                     0, 3, 0, 0, 0, 2, false, B::Fial6},
            {S::RangeAccuracity,  {A::Ranged},                     0, 0, 3, 0, 2, 0, false, B::Fial1},
            {S::SpeedProjectile,  {A::Ranged},                     0, 4, 0, 1, 0, 0, false, B::Fial2},
            {S::RangeHolder,      {A::Magic, A::Ranged},           0, 0, 0, 2, 3, 0, false, B::Fial3},
            {S::RangeShotsInLine, {A::Ranged},                     2, 0, 0, 3, 0, 0, false, B::Fial4},
        };
        return targets;
    }
}
