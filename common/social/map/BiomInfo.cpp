/*
 * Holds the fixed tables of the social map: its biomes, which of them are neighbours, and how hard
 * each landing place is. Each table is built on the first call and kept in a local static, which
 * C++ initialises once even if several threads ask together. The links refer to the biomes in
 * SocialMapBioms, so asking for links first builds the biomes too. Rows and names are found by
 * biome number, which ties their order to EBiom.
 */
#include "common/social/map/BiomInfo.h"

#include "base/Records.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    using BiomPoint = BiomInfo::Point;
    RECORDS(BiomPoint)

    const OrderedMap<EBiom, Ref<SocialMapBiom>>& BiomInfo::SocialMapBioms()
    {
        static const auto table = []
        {
            using enum ESocMapBuilding;
            struct Row
            {
                ESocMapBuilding Building;
                int Difficult;
                int Persons;
            };
            // clang-format off
            const Row rows[]{
                {Spaceport, 1, 100}, {Tower1, 1, 50}, {Tower3, 2, 50}, {Tower2, 3, 50},
                {Tower2, 1, 100}, {Tower3, 3, 50}, {Tower3, 2, 50}, {Spaceport, 1, 50},
                {Tower1, 1, 100}, {Spaceport, 1, 50}, {Tower2, 1, 50}, {Spaceport, 1, 50},
                {Tower1, 2, 100}, {Tower3, 2, 50}, {Tower2, 1, 50}, {Clan, 3, 50},
                {Clan, 3, 100}, {Clan, 3, 50}, {Clan, 3, 50}, {Tower2, 2, 50}};
            // clang-format on
            OrderedMap<EBiom, Ref<SocialMapBiom>> bioms;
            // The position of a row is the number of its biome, so rows must not be reordered: the
            // fifth, {Tower2, 1, 100}, belongs to Four. There are 20 rows, for None to Nineteen.
            for (int id = 0; const auto& row : rows)
            {
                const auto biom = static_cast<EBiom>(id++);
                bioms[biom] = MakeRef<SocialMapBiom>(biom, Name(biom), row.Persons, row.Building, row.Difficult);
            }
            return bioms;
        }();
        return table;
    }

    const std::vector<BiomInfo::LandingPlaces>& BiomInfo::DifficultyPlace()
    {
        static const auto table = []
        {
            constexpr auto E = EDifficultyLandingSite::Easy, M = EDifficultyLandingSite::Medium,
                           H = EDifficultyLandingSite::Hard;
            const EDifficultyLandingSite sites[4][12]{{M, E, E, E, H, H, E, E, M, E, E, H},
                                                      {E, H, E, E, E, M, E, E, M, H, E, H},
                                                      {E, H, E, E, M, E, M, E, H, E, E, M},
                                                      {E, H, E, E, M, M, E, M, E, E, E, H}};
            std::vector<LandingPlaces> places;
            for (const auto& site : sites)
            {
                auto& landing = places.emplace_back();
                // Places count from 0 to 11 within each site: at site 0, place 0 is Medium and
                // place 4 is Hard. Every site has seven easy places.
                for (int place = 0; const auto difficulty : site)
                    landing[place++] = difficulty;
            }
            return places;
        }();
        return table;
    }

    const std::vector<LinkBiom>& BiomInfo::linkBioms()
    {
        static const auto table = []
        {
            using enum EBiom;
            // Each pair stands here once, with the lower number first, so a search for neighbours
            // must look at both ends. Thirteen can be reached only from Eleven, and Sixteen only
            // from Seven.
            const std::pair<EBiom, EBiom> pairs[]{
                {None, One},        {None, Two},        {None, Four},        {None, Fifteen},   {One, Fifteen},
                {One, Nine},        {Two, Three},       {Two, Five},         {Two, Six},        {Three, Six},
                {Four, Seven},      {Four, Fifteen},    {Five, Nineteen},    {Six, Nine},       {Six, Ten},
                {Seven, Eight},     {Seven, Sixteen},   {Seven, Nineteen},   {Eight, Nineteen}, {Nine, Ten},
                {Nine, Seventeen},  {Ten, Eleven},      {Ten, Seventeen},    {Eleven, Twelve},  {Eleven, Thirteen},
                {Eleven, Eighteen}, {Twelve, Fourteen}, {Fourteen, Eighteen}};
            std::vector<LinkBiom> links;
            for (const auto& [from, to] : pairs)
                links.emplace_back(SocialMapBioms().at(from), SocialMapBioms().at(to));
            return links;
        }();
        return table;
    }

    std::string BiomInfo::Name(EBiom e)
    {
        using T = TextResource;
        // Holds pointers, not copies, so the text is read anew at each call. The four landing
        // sites, None, Seven, Nine and Eleven, share one name.
        static const std::string* const names[]{
            &T::МестоВысадки,    &T::МагнитныеТеснины, &T::РжавыйАванпост,      &T::СтоянкаМеченных,
            &T::ПриютКукольника, &T::УбежищеКоролей,   &T::РаспутьеТрехДураков, &T::МестоВысадки,
            &T::ЯдовитыйПерст,   &T::МестоВысадки,     &T::ВышкаБеспалых,       &T::МестоВысадки,
            &T::МаякОтступников, &T::ВетрякРаздора,    &T::ОдинокийСмотритель,  &T::ПристанищеЛегиона,
            &T::АнклавСвободных, &T::БледнаяВысота,    &T::ПеревалВисельника};
        const auto number = static_cast<size_t>(ToNumber(e));
        // The array covers 0 to 18, and Nineteen has its text here. A negative number turns into a
        // huge one as size_t, so it fails the test as well and gives an empty name.
        return number < std::size(names) ? *names[number] : e == EBiom::Nineteen ? InLanguage("Лесная застава") : "";
    }

    Ref<SocialMapBiom> BiomInfo::Type(EBiom id)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(SocialMapBioms(), id);
    }
}
