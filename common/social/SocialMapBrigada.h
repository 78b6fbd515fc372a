#pragma once

#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    struct SocialMapPlayers;

    // Emblems of brigades. The first digit is the star level that unlocks it, the second the variant.
    ENUM(ESocialMapIco, int, None = -1, Brigad00, Brigad01, Brigad02, Brigad10, Brigad11, Brigad12, Brigad20, Brigad21,
         Brigad22, Brigad30, Brigad31, Brigad32, Brigad40, Brigad41, Brigad42, Brigad50, Brigad51, Brigad52, Brigad60,
         Brigad61, Brigad62)

    ENUM(EBrigadLootDivide, int, Defolt, Nedefolt)

    // The public face of a group of players: what it is called and how strong it is.
    struct SocialMapBrigada
    {
        std::string Id;
        std::string Name; // chosen by the leader
        std::string LiderName;
        ESocialMapIco Ico = ESocialMapIco::Brigad00;
        EBrigadLootDivide Loot = EBrigadLootDivide::Defolt;
        int AvgStars = 0; // unlocks emblems of up to this star level
        int CP = 0;
        int Bases = 0;
        int Ports = 0;
        int Towers = 0;
        int Titans = 0;
        int TitansCP = 0;
        int Flags = 0;
        int Rating = 0;

        FIELDS(Id, Name, LiderName, Ico, Loot, AvgStars, CP, Bases, Ports, Towers, Titans, TitansCP, Flags, Rating)

        // Every emblem that a brigade may take.
        static const std::vector<ESocialMapIco>& Icos();

        // Takes what a leader may edit, and nothing else.
        void SetData(const SocialMapBrigada& data);
        const std::string& GetNameOrLiderName() const;

        void CountCP(const SocialMapPlayers& pp, int flags);
        void AddTitan(int cp);
    };
}
