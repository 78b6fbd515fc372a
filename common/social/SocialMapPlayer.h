#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/progress/TotalResults.h"
#include "common/quests/persons/QuestPersonTargets.h"
#include "common/social/SocialPerson.h"
#include "common/social/map/EBiom.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class EZvanie : int;
    struct ChatUserResult;
    struct Player;
    struct PlayerParams;
    struct SocialExchange;
    struct SocialMapTask;
    struct SocialPacks;

    // A player on the social map.
    struct SocialMapPlayer
    {
        std::string Id;         // the player's id
        std::string Name;       // his nickname
        int TargetProgress = 0; // of his main target in this location
        int Cp = 0;
        int Days = 0;
        OrderedMap<EBuilding, int> Builds; // how many of each tactic building he has
        Ref<ChatUserResult> Player;
        std::vector<Ref<SocialExchange>> ListExchanges; // the offers of his profile
        std::vector<Ref<SocialExchange>> ListExchangesRemove;
        std::vector<Ref<SocialPerson>> Persons;
        std::vector<QuestPersonTargets> ListQuest; // the quest persons among them
        int CountOfficers = 0;
        int CountSoldier = 0;
        int Gold = 0;
        bool OnLine = false;
        EBiom PositionPlayer = EBiom::None; // where he landed
        int TimeClick = 5;                  // rounds until he may act anew
        int LimitOfAction = 5;              // actions left until then
        std::vector<Ref<SocialMapTask>> Tasks;
        std::vector<Ref<SocialPacks>> Gifts; // received, not yet accepted
        std::vector<Medal> Medals;
        EZvanie Zvanie{};
        int Place = 0; // his place in the landing site
        std::array<int, 4> CountClickMonster{3, 1, 1,
                                             1}; // attacks on monsters left: own units, spaceport, tower, titan
        std::array<int, 2> DemageClickMonster{20, 10};

        FIELDS(Id, Name, TargetProgress, Cp, Days, Builds, Player, ListExchanges, ListExchangesRemove, Persons,
               ListQuest, CountOfficers, CountSoldier, Gold, OnLine, PositionPlayer, TimeClick, LimitOfAction, Tasks,
               Gifts, Medals, Zvanie, Place, CountClickMonster, DemageClickMonster)

        SocialMapPlayer() = default;
        explicit SocialMapPlayer(const PlayerParams& pp);
        // A player who lands at a site, with all his persons. placesBusy: the places that others have there.
        SocialMapPlayer(const PlayerParams& pp, int pos, const std::vector<int>& placesBusy);

        void SetPlayerData(Common::Player& p);
        EBiom GetPlace(int pos) const;
        static int GetPlaceofDifficult(int pos, int level, const std::vector<int>& placesBusy);
        bool GetStatus(const Common::Player& p) const;

        // Brings the entry in line with the player's profile; persons who are away on the map stay as they are.
        void GetInfoPlayer(const PlayerParams& params);
        void GetInfoPlayer(const Common::Player& p); // his offers alone

        void Raund(); // renews his actions every fifth round

        Ref<SocialPerson> GetPersonByPositionInBiom(const std::string& id) const; // or none
        Ref<SocialPerson> GetPersonByQueue(const std::string& id) const;
        std::string DebugInfo() const;

    private:
        int CountPersons() const;
        void RefreshHeroes(const Common::Player& p);
        void RefreshQuestPersons(const std::vector<QuestPersonTargets>& targets);
        void RefreshStack(const Ref<SocialPerson>& fresh);
    };
}
