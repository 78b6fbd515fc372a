/*
 * Creates, merges, wears down and ages the things that stand or walk on the social map. A mine or
 * lair draws its reward module from its biome's list, while a monster is placed on a way. Points
 * are kept in CountStrength, and the methods for blows and cleaning derive the fraction Strength
 * from them. Raund counts down rounds, while TimerLife holds an end time fixed at construction.
 */
#include "common/social/map/SocialMapBuilding.h"

#include <algorithm>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/GenerateModule.h"
#include "common/player/Times.h"
#include "common/social/SocialMapPack.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/WayMonster.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapBuilding)

    namespace
    {
        constexpr int MineStrength = 40;
        constexpr int MonsterStrength = 20;
        constexpr int MinePictures = 6;
        constexpr int LairPictures = 4;

        // One from 1 to the last.
        int RandomPicture(int last)
        {
            return Util::Rand(1, last + 1);
        }
    }

    // TimeLife is declared before TimerLife, so its default of 99 is already set here and the end
    // lies 100 rounds ahead.
    SocialMapBuilding::SocialMapBuilding(EBiom id, ESocMapBuilding type)
        : IdBiom(id),
          TypeBuilding(type),
          TimerLife(Times::After(TimeLife * SocialMapInfo::RoundSeconds + SocialMapInfo::RoundSeconds))
    {
        NewId();
    }

    SocialMapBuilding::SocialMapBuilding(EBiom id, ESocMapBuilding type, Modules& listModules, int pos)
        : SocialMapBuilding(id, type)
    {
        Position = pos;
        IdIco = RandomPicture(type == ESocMapBuilding::Lair ? LairPictures : MinePictures);
        // Both packs carry _id, so the delegated constructor, which calls NewId, has to run first.
        PackForClean = MakeRef<SocialMapPack>(_id);
        PackForIgnore = MakeRef<SocialMapPack>(_id);
        TimeTest = 2;

        auto& modules = listModules.at(id);
        // The list must not be empty, as at(0) throws. Taking the first module and adding one of
        // the same impact type keeps the list's length and its mix of types.
        ModuleReward = modules.at(0);
        modules.erase(modules.begin());
        modules.push_back(GenerateModule::GenerateModuleForSocial(ModuleReward->GetModuleType()->ImpactType));
    }

    SocialMapBuilding::SocialMapBuilding(EBiom id, const WayMonster& way, int p, int pos, ESocialMapWay direct, int ico)
        : SocialMapBuilding(id, ESocMapBuilding::Lair)
    {
        IdIco = ico;
        Coordinate = static_cast<int>(way.Way.size()) - pos;
        Position = p;
        CountStrength = StrengthMax = MonsterStrength;
        direction = direct;
    }

    SocialMapBuilding::SocialMapBuilding(EBiom id)
        : IdBiom(id), TypeBuilding(ESocMapBuilding::Lair), IdIco(RandomPicture(MinePictures))
    {
        NewId();
    }

    // In force: the form for a group, which adds up the points.
    Ref<SocialMapBuilding> SocialMapBuilding::MergerOfMonster(const SocialMapBuilding& m1, const SocialMapBuilding& m2)
    {
        auto merged = MakeRef<SocialMapBuilding>(m1.IdBiom);
        merged->Coordinate = m1.Coordinate;
        merged->Position = m1.Position;
        merged->direction = m1.direction;
        merged->StrengthMax = ToIntTruncated((m1.StrengthMax + m2.StrengthMax) * 0.75);
        merged->Strength = static_cast<float>(ToIntTruncated((m1.Strength + m2.Strength) * 0.75f));
        return merged;
    }

    Ref<SocialMapBuilding> SocialMapBuilding::MergerOfMonster(std::vector<Ref<SocialMapBuilding>>& main,
                                                              const std::vector<Ref<SocialMapBuilding>>& m)
    {
        // An empty group throws here. The first member gives biome, way and picture, and m still
        // holds it after the erase below.
        const auto& first = *m.at(0);
        auto merged = MakeRef<SocialMapBuilding>(first.IdBiom);
        merged->Coordinate = first.Coordinate;
        merged->Position = first.Position;
        merged->direction = first.direction;
        merged->IdIco = first.IdIco;

        int strengthMax = 0, countStrength = 0;
        for (const auto& monster : m)
        {
            strengthMax += monster->StrengthMax;
            countStrength += monster->CountStrength;
        }
        std::erase_if(main, [&](const auto& monster) { return std::ranges::find(m, monster) != m.end(); });
        // Three fresh monsters of 20 make 45 instead of 60. Halves go to the even number: 30
        // points left in all give 22.5 and so 22.
        merged->StrengthMax = ToIntHalfEven(static_cast<float>(strengthMax) * 0.75f);
        merged->CountStrength = ToIntHalfEven(countStrength * 0.75);
        return merged;
    }

    void SocialMapBuilding::CountStrengthDown(int countStrenght)
    {
        CountStrength -= countStrenght;
        if (StrengthMax != 0)
            Strength = static_cast<float>(CountStrength) / static_cast<float>(StrengthMax);
    }

    void SocialMapBuilding::CleanMineOrLair(int i)
    {
        CountStrength -= i;
        // Measured against the fixed 40, the default of CountStrength, because the constructor for
        // mines and lairs leaves StrengthMax at 0.
        Strength = static_cast<float>(CountStrength) / MineStrength;
    }

    int SocialMapBuilding::GetPosition(const std::vector<Ref<SocialMapBuilding>>& mineOrLair, EBiom id, int k)
    {
        for (int place = 1; place <= k; ++place)
            if (std::ranges::none_of(mineOrLair, [&](const auto& building)
                                     { return building->IdBiom == id && building->Position == place; }))
                return place;
        // Reached when every place is taken or k is below 1.
        return 0;
    }

    void SocialMapBuilding::Raund()
    {
        // Monsters are built with the type Lair, so their life runs down here too.
        const bool isMineOrLair = TypeBuilding == ESocMapBuilding::Mine || TypeBuilding == ESocMapBuilding::Lair;
        if (isMineOrLair && TimeLife > 0)
            --TimeLife;
        if (TestGo)
            --TimeTest;
    }

    int SocialMapBuilding::GetCountMonster() const
    {
        // The tests run from the top down: 64 gives 3, 50 gives 2, 40 gives 1, 35 gives 2 and 20
        // gives 1.
        if (CountStrength >= 64)
            return 3;
        if (CountStrength >= 46)
            return 2;
        if (CountStrength >= 39)
            return 1;
        return CountStrength >= 31 ? 2 : 1;
    }
}
