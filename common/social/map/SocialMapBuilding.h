#pragma once

#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    struct BaseModule;
    struct SocialMapPack;
    struct WayMonster;

    // Everything that stands or walks on the social map: the building of a biome, a mine, a lair or a monster.
    struct SocialMapBuilding : IEntity
    {
        using Modules = OrderedMap<EBiom, std::vector<Ref<BaseModule>>>;

        EBiom IdBiom = EBiom::None;
        ESocMapBuilding TypeBuilding = ESocMapBuilding::None;
        float Strength = 1;     // as a part of full strength
        int CountStrength = 40; // in points
        bool TestGo = false;
        int TimeTest = 10; // rounds left of the test
        int TimerTest = 0; // global second at which it ends
        int TimeLife = 99; // rounds of life left
        int TimerLife = 0; // global second at which they end
        int TimeResponse = 20;
        int IdIco = 0;                    // the picture; only monsters with the same one merge
        int Position = 0;                 // a mine's or lair's place in its biome; a monster's way
        Ref<SocialMapPack> PackForClean;  // reward for clearing a mine or lair
        Ref<SocialMapPack> PackForIgnore; // reward for leaving it alone
        int Coordinate = 0;               // a monster's place: points still ahead of it toward the end of its way
        bool Visible = false;             // a monster that somebody has reported in this round
        ESocialMapWay direction = ESocialMapWay::Forward;
        int StrengthMax = 0;
        Ref<BaseModule> ModuleReward; // for clearing a mine or lair
        int CountMonster = 10;
        std::vector<Ref<SocialMapBuilding>> CountOfLivesMonster; // of a mine or lair: its monsters on the ways

        FIELDS_AFTER(IEntity, IdBiom, TypeBuilding, Strength, CountStrength, TestGo, TimeTest, TimerTest, TimeLife,
                     TimerLife, TimeResponse, IdIco, Position, PackForClean, PackForIgnore, Coordinate, Visible,
                     direction, StrengthMax, ModuleReward, CountMonster, CountOfLivesMonster)

        SocialMapBuilding() = default;
        SocialMapBuilding(EBiom id, ESocMapBuilding type);

        // A mine or lair at a place of its biome. It takes the biome's first reward module, and a new one joins the
        // list.
        SocialMapBuilding(EBiom id, ESocMapBuilding type, Modules& listModules, int pos);

        // A monster at a point of a way; p is the number of that way.
        SocialMapBuilding(EBiom id, const WayMonster& way, int p, int pos, ESocialMapWay direct, int ico);

        // A bare monster with a random picture.
        explicit SocialMapBuilding(EBiom id);

        static Ref<SocialMapBuilding> MergerOfMonster(const SocialMapBuilding& m1, const SocialMapBuilding& m2);
        // Merges the group and takes its members out of the main list; the caller puts in the new monster.
        static Ref<SocialMapBuilding> MergerOfMonster(std::vector<Ref<SocialMapBuilding>>& main,
                                                      const std::vector<Ref<SocialMapBuilding>>& m);

        void CountStrengthDown(int countStrenght); // a blow to a monster
        void CleanMineOrLair(int i);               // work on a mine or lair

        // The first free place of a biome from 1 to k, or 0.
        static int GetPosition(const std::vector<Ref<SocialMapBuilding>>& mineOrLair, EBiom id, int k);

        void Raund();                // the countdowns of one round
        int GetCountMonster() const; // figures that show a monster of this strength
    };
}
