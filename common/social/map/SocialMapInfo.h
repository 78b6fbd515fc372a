#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/OrderedMap.h"
#include "common/player/IEntity.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/WayMonster.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
    struct Player;
    struct SocialMapBiomData;
    struct SocialMapPlayer;
    struct SocialMapPlayers;
    struct SocialPerson;

    ENUM(ESocialMapState, int, None, Open, Full, Closed)

    // The social map of a location: groups of players share its biomes, raise and defend buildings there, clear mines
    // and lairs and meet the monsters on its ways. The server owns it, plays its rounds and sends it whole.
    struct SocialMapInfo : IEntity
    {
        static constexpr int RoundSeconds = 600;

        std::vector<Ref<SocialMapPlayers>> Players; // the groups; an index here is the number of a group's landing site
        std::vector<Ref<SocialMapBuildingBiom>> BuildingBiomsData; // one a biome
        SocialMapBuilding::Modules ModulesReward;                  // six a biome, the next rewards first
        std::vector<WayMonster> WayOfMonsters;                     // a monster's Position is an index here
        std::vector<Ref<SocialMapBuilding>> MineOrLair;
        std::vector<Ref<SocialMapBuilding>> Monsters;
        ELocation Location{};
        int Days = 0;                                         // as of the last CountDays
        int Start = 0;                                        // global second
        int Pull = 18;                                        // level points that are left for towers to rise
        std::vector<Ref<SocialPerson>> PersonExecuteTask;     // admitted into buildings; the server empties it
        std::vector<Ref<SocialPerson>> PersonDontExecuteTask; // turned away by the last test
        ESocialMapState State = ESocialMapState::None;
        int Standing = 0;
        int FullDay = 0;
        int N = 0;     // number of the map
        int Round = 0; // the last one that was played, by the server's count; 0: none yet

        FIELDS_AFTER(IEntity, Players, BuildingBiomsData, ModulesReward, WayOfMonsters, MineOrLair, Monsters, Location,
                     Days, Start, Pull, PersonExecuteTask, PersonDontExecuteTask, State, Standing, FullDay, N, Round)

        std::vector<Ref<SocialMapPlayer>> GetAllPlayers() const;
        template <class Action>
        void ForAllPlayers(Action action) const
        {
            for (const auto& player : GetAllPlayers())
                action(*player);
        }

        // These answer none when the map has no such thing.
        Ref<SocialMapPlayers> GetSocPlayers(const Player& player) const;
        Ref<SocialMapPlayer> GetSocmapPlayer(const std::string& playerId) const;
        Ref<SocialMapBuildingBiom> GetBuilding(const std::string& id) const;
        Ref<SocialMapBuilding> GetMineOrLair(const std::string& id) const;
        Ref<SocialMapBuilding> GetMonster(const std::string& id) const;

        // The building of a biome that the map has; the error of another one is the caller's.
        Ref<SocialMapBuildingBiom> GetBuilding(EBiom biom) const;

        int CountInside(const std::string& building) const; // persons of all players

        // The biome buildings that the player's group holds: its spaceport, and the towers in which only its persons
        // stand. An empty tower counts too, unless `our`. Nothing for a player who is not on the map.
        std::vector<Ref<SocialMapBuildingBiom>> GetSocialMapBiom(const Player& player, bool our) const;
        std::vector<Ref<SocialMapBuildingBiom>> GetSocialMapBiomOpen(const Player& player, bool our) const; // explored

        int CountDays();
        std::string DebugInfo() const;
        std::string ToString() const override { return DebugInfo(); }

        // ---- the modules that can be won (SocialMapModules.cpp) ----

        std::vector<Ref<BaseModule>> GetModulesFromSocialMap(const Player& player) const;
        Ref<SocialMapBuilding> GetLairByModule(const std::string& moduleId) const;
        Ref<SocialMapBiomData> GetBiomByModule(const std::string& moduleId, const SocialMapPlayers& group) const;
        Ref<SocialMapBiomData> GetBiomByLair(EBiom biom, const SocialMapPlayers& group) const;
        std::string GetBiomNameByModule(const std::string& moduleId) const;

        // ---- set-up (SocialMapSetup.cpp) ----

        // Builds all that the groups in Players need to play.
        void Load();
        // The ways alone. Also after reading a map from storage: the ways hold the buildings of the map itself.
        void LoadWayOfMonster();

        // ---- a round (SocialMapRound.cpp, SocialMapMonsters.cpp, SocialMapTests.cpp) ----

        void Raund();
        void RaundForTest(const std::vector<Ref<SocialMapPlayer>>& players, SocialMapBuilding& building);

    private:
        void MoveMonsters();
        bool HasWay(const SocialMapBuilding& monster) const;
        void Strike(const SocialMapBuilding& monster, const Ref<SocialMapBuildingBiom>& target);
        void RemoveSpentMonsters();
        void MergeMonsters();
        void MovePersons(SocialMapPlayer& player);
        std::optional<EBiom> FindRewardBiom(const std::string& moduleId) const;
    };
}
