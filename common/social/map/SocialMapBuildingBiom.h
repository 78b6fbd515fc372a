#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EParamType : int;
    struct AnyItem;
    struct SocialExchange;
    struct SocialMapBuilding;
    struct SocialMapInfo;
    struct SocialMapPlayer;
    struct SocialMapTask;
    struct SocialPerson;

    // The building of a biome on which the groups work. Gold raises a spaceport, which then offers exchanges; bricks
    // raise a tower, which sets tasks. Monsters strike both down again.
    struct SocialMapBuildingBiom
    {
        Ref<SocialMapBuilding> building;
        int LevelBuilding = 0;                              // 0 to 3
        int CountLevel = 0;                                 // spaceport: gold given for the next level
        std::vector<Ref<SocialExchange>> ListExchangesGold; // spaceport: collection for collection; tower: its bonuses
        std::vector<Ref<SocialExchange>> ListExchangesCrystal;    // spaceport: collection for crystals
        std::vector<Ref<SocialExchange>> ListExchangesGoldRemove; // taken, and shown until the slot renews
        std::vector<Ref<SocialExchange>> ListExchangesCrystalRemove;
        std::vector<Ref<SocialMapTask>> ListTask;              // tower: its three tasks
        std::array<int, 3> Time{};                             // spaceport: rounds until the offers of a slot renew
        int Brick = 0;                                         // tower: bricks laid for the next level
        std::vector<std::string> ListPlayersForFlag;           // players who have done one of the tower's tasks
        std::vector<Ref<SocialPerson>> ListPlayersForBonus;    // who earned the last level
        std::vector<Ref<SocialPerson>> ListPlayersForBonusOld; // who has joined since
        int CountMineOrLair = 0;                               // mines and lairs in the biome; the server counts them
        std::array<int, 3> TimeResponseMineLair{60, 60, 60};
        EParamType typeModule{};      // the stat whose modules the biome rewards
        Ref<AnyItem> ItemForStrenght; // tower: the units that restore its strength
        int CountGold = 500;          // spaceport: gold of one donation

        FIELDS(building, LevelBuilding, CountLevel, ListExchangesGold, ListExchangesCrystal, ListExchangesGoldRemove,
               ListExchangesCrystalRemove, ListTask, Time, Brick, ListPlayersForFlag, ListPlayersForBonus,
               ListPlayersForBonusOld, CountMineOrLair, TimeResponseMineLair, typeModule, ItemForStrenght, CountGold)

        SocialMapBuildingBiom() = default;
        SocialMapBuildingBiom(EBiom id, ESocMapBuilding idBuilding, EParamType type);

        int StrengthMax() const;                                               // spaceport: full strength at its level
        int CountHead(const std::vector<Ref<SocialMapPlayer>>& players) const; // persons inside

        // ---- spaceport ----

        void Raund();                               // the offers' timers
        void CreateExchange(int l);                 // new offers for a slot
        void LevelUpSpaceport();                    // one donation
        void LevelDownSpaceport(int countStrenght); // a blow
        void StrenghtUpSpacePort(int i);

        // ---- tower ----

        void StrenghtUpTower(int i);
        void Check(SocialMapInfo& info); // rises when it has the bricks, the strength and points from the map's pool
        void CountStrengthDown(int countStrenght, SocialMapInfo& info); // a blow
        int CreateOffer(EBonus bonus);                                  // offers for who restores its strength

        // Notes who has earned a flag, and sets new tasks while the tower can rise; one that somebody has begun stays
        // for a while. Answers those that have waited too long: what was delivered for them belongs to their players.
        std::vector<Ref<SocialMapTask>> CreateTask();

    private:
        void UpdateStrength();
        void RiseTower(SocialMapInfo& info);
        void NoteFlags(); // of the tasks that are done, one for each

        bool isNotStrenght_ = true; // false: the last check found too little strength, or the pool empty
    };
}
