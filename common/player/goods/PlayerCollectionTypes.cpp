/*
 * Builds the fixed table of all kinds once and answers lookups by id, by level or at random. The
 * constructor sets the rows in order, pricing each kind from the parts already in place, and then
 * sorts pointers to the finished entries into levels. None and End have entries too, at level 0
 * with no cost, so code that walks the whole table meets them. The free functions at the end read
 * the shared table, and nothing changes it after construction.
 */
#include "common/player/goods/PlayerCollectionTypes.h"

#include <stdexcept>

#include "base/Rounding.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        using C = ECollection;

        constexpr int MostLevel = 6;
        constexpr int FirstLevelCost = 30;
        // Applied anew at each level, so the surcharge compounds: a level 3 kind carries it on its
        // own parts and again inside the price of its level 2 part.
        constexpr float MeltingCost = 1.2f; // a kind is dearer than its parts

        struct Row
        {
            ECollection Id;
            int Level;
            std::vector<ECollection> Neded;
        };

        struct Catalogue
        {
            // One slot for each id from None to End, so that an id is its own index. The size must
            // not change later, as Levels points into this vector.
            std::vector<PlayerCollectionType> Types{ToNumber(C::End) + 1};
            std::vector<PlayerCollectionTypes::Level> Levels{MostLevel + 1};

            Catalogue();

        private:
            void Set(const Row& row);
        };

        const Catalogue& GetCatalogue()
        {
            // Built on the first call, so static objects elsewhere can use the catalogue without
            // depending on initialisation order. Nothing inside the constructor may call
            // GetCatalogue, since that would enter this initialisation a second time.
            static const Catalogue catalogue;
            return catalogue;
        }

        Catalogue::Catalogue()
        {
            // Every kind stands below those that it is melted from: their prices make its own.
            // clang-format off
            const Row rows[] = {
                {C::None, 0, {}},
                {C::End,  0, {}},
                {C::T1Ether,          1, {}},
                {C::T1Poison,         1, {}},
                {C::T1Radiance,       1, {}},
                {C::T1Energon,        1, {}},
                {C::T1TechDust,       1, {}},
                {C::T1ProtoBlood,     1, {}},
                {C::T2Altheorum,      2, {C::T1Ether}},
                {C::T2ArmoGel,        2, {C::T1Poison}},
                {C::T2Satellite,      2, {C::T1Radiance}},
                {C::T2CloneBlend,     2, {C::T1Energon}},
                {C::T2Goods,          2, {C::T1TechDust}},
                {C::T2Spice,          2, {C::T1ProtoBlood}},
                {C::T3Graviorum,      3, {C::T1Poison, C::T2Altheorum}},
                {C::T3ZeroLocator,    3, {C::T1Energon, C::T2ArmoGel}},
                {C::T3FieryFlower,    3, {C::T1TechDust, C::T2Satellite}},
                {C::T3KillDust,       3, {C::T1ProtoBlood, C::T2CloneBlend}},
                {C::T3Powder,         3, {C::T1Ether, C::T2Goods}},
                {C::T3Tomb,           3, {C::T1Radiance, C::T2Spice}},
                {C::T4Charter,        4, {C::T1ProtoBlood, C::T2Altheorum, C::T3Graviorum}},
                {C::T4ChronoEngine,   4, {C::T1Radiance, C::T2Spice, C::T3ZeroLocator}},
                {C::T4Dominant,       4, {C::T1Ether, C::T2Satellite, C::T3FieryFlower}},
                {C::T4SnakeTrail,     4, {C::T1Poison, C::T2ArmoGel, C::T3KillDust}},
                {C::T4Negator,        4, {C::T1Energon, C::T2CloneBlend, C::T3Powder}},
                {C::T4StasisField,    4, {C::T1TechDust, C::T2Goods, C::T3Tomb}},
                {C::T5AimCompass,     5, {C::T2Spice, C::T3FieryFlower, C::T4Charter}},
                {C::T5ArcSeed,        5, {C::T2Goods, C::T3Tomb, C::T4ChronoEngine}},
                {C::T5Intpest,        5, {C::T2CloneBlend, C::T3Graviorum, C::T4Dominant}},
                {C::T5Lector,         5, {C::T2Satellite, C::T3ZeroLocator, C::T4SnakeTrail}},
                {C::T5Pearl,          5, {C::T2ArmoGel, C::T3Powder, C::T4Negator}},
                {C::T5CyberVirus,     5, {C::T2Altheorum, C::T3KillDust, C::T4StasisField}},
                {C::T6Treasure,       6, {C::T3ZeroLocator, C::T4ChronoEngine, C::T5AimCompass}},
                {C::T6GlamuronScroll, 6, {C::T3FieryFlower, C::T4Negator, C::T5ArcSeed}},
                {C::T6RodOfDistrust,  6, {C::T3Tomb, C::T4SnakeTrail, C::T5Intpest}},
                {C::T6BinaryKey,      6, {C::T3Graviorum, C::T4StasisField, C::T5Lector}},
                {C::T6Cloak,          6, {C::T3Powder, C::T4SnakeTrail, C::T5Pearl}},
                {C::T6Gin,            6, {C::T3KillDust, C::T4Dominant, C::T5CyberVirus}},
            };
            // clang-format on
            for (const auto& row : rows)
                Set(row);
            // Runs after the rows are set, because a slot not yet filled still says level 0. The
            // pointers stay good for the life of the catalogue.
            for (const auto& type : Types)
                Levels[static_cast<size_t>(type.Level)].push_back(&type);
        }

        void Catalogue::Set(const Row& row)
        {
            int parts = 0;
            for (const auto kind : row.Neded)
            {
                // Reads Types directly, as PlayerCollectionTypes::Type would ask for the catalogue
                // that is still being built. A part whose row came later would show cost 0 here
                // and add nothing to the price.
                const auto& part = Types[static_cast<size_t>(kind)];
                parts += part.GoldCost * PlayerCollectionType::GetNeededCount(row.Level, part.Level);
            }
            // Level 1 has no parts and gets the fixed price. T2Altheorum costs 5 * 30 * 1.2 = 180,
            // and T3Graviorum (25 * 30 + 5 * 180) * 1.2 = 1980. None and End have no parts either
            // and come out at 0.
            const int cost = row.Level == 1 ? FirstLevelCost : ToIntTruncated(static_cast<float>(parts) * MeltingCost);
            Types[static_cast<size_t>(row.Id)] = {row.Id, row.Level, cost, row.Neded};
        }

        // Forms below 2 take five of the cheaper kind, higher forms a single one of the dearer
        // kind. An ally of form 1 costs 5 T2Spice, one of form 2 costs 1 T3KillDust.
        std::vector<PlayerCollection> MeltingNeeds(int form, ECollection low, ECollection high)
        {
            return {form < 2 ? PlayerCollection{low, 5} : PlayerCollection{high, 1}};
        }
    }

    std::span<const PlayerCollectionType> PlayerCollectionTypes::Collections()
    {
        return GetCatalogue().Types;
    }

    std::span<const PlayerCollectionTypes::Level> PlayerCollectionTypes::CollectionsByLevels()
    {
        return GetCatalogue().Levels;
    }

    const PlayerCollectionType& PlayerCollectionTypes::Type(ECollection t)
    {
        const auto index = static_cast<size_t>(t);
        // A negative id becomes a huge index in the cast, so this one comparison rejects both
        // ends. None and End pass, because they have slots.
        if (index >= Collections().size())
            throw std::out_of_range("no collection: " + NameOf(t));
        return Collections()[index];
    }

    const PlayerCollectionTypes::Level& PlayerCollectionTypes::GetTaer(int level)
    {
        // The checked access throws for a negative level or one above 6. Level 0 is valid and
        // holds None and End.
        return GetCatalogue().Levels.at(static_cast<size_t>(level));
    }

    const PlayerCollectionType& PlayerCollectionTypes::GetRandom(int level)
    {
        // A real kind needs a level from 1 to 6, since level 0 has just the two placeholders to
        // draw from.
        return *MathExtensions::RandomS(GetTaer(level));
    }

    std::vector<PlayerCollection> PlayerCollectionTypes::AllyNeeds(int form)
    {
        return MeltingNeeds(form, C::T2Spice, C::T3KillDust);
    }

    std::vector<PlayerCollection> PlayerCollectionTypes::BuildNeeds(int form)
    {
        return MeltingNeeds(form, C::T2Goods, C::T3FieryFlower);
    }

    std::vector<PlayerCollection> PlayerCollectionTypes::DronNeeds(int form)
    {
        return MeltingNeeds(form, C::T2ArmoGel, C::T3Graviorum);
    }
}
