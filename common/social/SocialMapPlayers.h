#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/SocialMapBrigada.h"
#include "common/social/map/EBiom.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
    struct Player;
    struct SocialMapBiomData;
    struct SocialMapPlayer;
    struct Titan;

    // The players who landed together: one group of a social map.
    struct SocialMapPlayers
    {
        static constexpr int PlayersLimit = 12;

        std::string Id;       // old: GetId is what names the group
        ELocation Location{}; // None: not bound to one
        std::vector<Ref<SocialMapPlayer>> Players;
        std::vector<Ref<SocialMapBiomData>> BiomsData; // what the group knows of each biome
        SocialMapBrigada Brigada;
        Ref<Common::Titan> Titan;
        int Days = 0; // as of the last CountDays
        int MaxDonater = 0;
        int Start = 0;

        FIELDS(Id, Location, Players, BiomsData, Brigada, Titan, Days, MaxDonater, Start)

        // The id under which chats and statistics know the group.
        const std::string& GetId();

        bool IsOpen(ELocation location, int limit) const;
        int CountDays();                                                  // average of the players' days
        Ref<SocialMapPlayer> GetSocmapPlayer(const Player& player) const; // or none
        Ref<SocialMapBiomData> FindBiom(EBiom idBiom) const;              // or none
        SocialMapBiomData& GetBiom(EBiom idBiom) const;                   // which the group must have
        bool IsPlayersCountLimit() const;
        int CountInside(const std::string& building) const; // of the players' persons
        std::string DebugInfo() const;
    };
}
