#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/rewards/ELootbox.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct Lot;
}

namespace Trelvane::Server
{
    // Something of which a player may claim only so much. It is kept as what he has used, which the clock forgives.
    struct Allowance
    {
        struct Bounds
        {
            int InStore;   // the most that he can claim at once, after a rest
            int RefillsIn; // seconds from empty to full
        };

        double Used = 0;
        int At = 0;    // second of the clock that it goes by: the game's, unless it says otherwise
        int Store = 0; // that was in store then: what is used is a share of it, on weak land as on strong

        FIELDS(Used, At, Store)

        int Take(int wanted, Bounds bounds, int now = Common::Times::Now); // how much of it he gets
    };

    // What a player has paid towards crafts that are not finished.
    struct CraftCredit
    {
        int Fees = 0;                            // paid at the craft's page, and not yet for a board or a melting
        std::string NewBoard;                    // the last that took one: left untouched, it gives a part of it back
        OrderedMap<std::string, int> Elements;   // that lie on boards of armours
        int Melts = 0, MeltGold = 0;             // of this melting
        int DearestMelt = 0;                     // gold for the dearest of these melts
        int Wins = 0;                            // of these melts, that have paid crystals
        int DearestWin = 0;                      // crystals, for the dearest scheme that he has ever had
        double WinsDue = 0;                      // of that one, that may yet pay: melts for gold add to them
        bool HasKey = false;                     // for the next melt
        std::string LastMelt;                    // what the furnaces were paid last: the answer may have been lost
        int WeaponCells = 0, WeaponCost = 0;     // of the elements on boards of weapons
        std::string Weapon;                      // the last one made: its answer may have been lost
        OrderedMap<std::string, int> Made;       // his last pieces, and what has gone into each
        OrderedMap<std::string, int> Dismantled; // elements that he has not yet said whether to keep or to sell
        std::string Melted;                      // the last armour made of a scheme: he may still name it

        FIELDS(Fees, NewBoard, Elements, Melts, MeltGold, Wins, LastMelt, WeaponCells, WeaponCost, Weapon, Made,
               Dismantled, DearestMelt, DearestWin, WinsDue, HasKey, Melted)
    };

    // What the enemies that he has reported dead still owe him.
    struct BattleCredit
    {
        int Points = 0;        // that his next prizes may be worth
        double Experience = 0; // that he may claim
        OrderedMap<Common::EBattleSkill, int> Coins;

        FIELDS(Points, Experience, Coins)
    };

    // Of an apostate whom he had to kill: his chest stands there.
    struct ApostateCamp
    {
        int Quest = 0; // its number
        int Level = 0;
        bool IsPaid = false;

        FIELDS(Quest, Level, IsPaid)
    };

    // What a client credits itself with, the server cannot check: a rock's gold, a kill's experience, a pick-up. It
    // pays such claims from here, so that honest play gets all and a cheat no more than a very busy player.
    struct Ledger
    {
        static constexpr Allowance::Bounds GiftsOfADay{.InStore = 10, .RefillsIn = 86'400};
        static constexpr Allowance::Bounds MostBossKills{.InStore = 20, .RefillsIn = 1200};

        Allowance Gold;       // found on the map, and of the prizes of battles
        Allowance Strength;   // of the enemies that he reports dead
        Allowance Experience; // for those who were stronger than his hero
        Allowance Learning;   // whatever his client says that has taught him
        Allowance Coins, Prizes;
        BattleCredit Battle;
        Allowance AllyExperience, AbilityUses, BossKills, Champions;
        Allowance Beginnings;            // of maps
        Allowance Chapters;              // that he has begun, most of them anew
        Allowance Places;                // that have paid him: each pays on every landing
        Allowance SilverBoxes;           // of land that he has cleared
        int BossChests = 0;              // that lie unopened on this map, where bosses fell
        std::vector<ApostateCamp> Camps; // that he has cleared on this map
        std::vector<int> Raised;         // places of this map where a building stands again for gold
        std::vector<int> Carried;        // where such buildings stood that he has taken down to move them
        int LastStrike = 0;              // global second of his harvesters' last one
        Allowance Blocks;                // that went without drones
        Allowance Chests;                // of the land
        Allowance RichSpots;             // that killed flyers have left, and he has built on
        Allowance CraftExperience;       // of puzzles
        Allowance CraftQuests;
        Allowance ForgeExperience; // of armours and weapons
        CraftCredit Craft;
        Allowance Sales;           // to buyers whom nobody plays
        int NextDearSale = 0;      // global second from which they have saved up for a dearer piece
        Allowance NewcomersMoney;  // for his goods: their buyers may be accounts made for that
        int HandOuts = 0;          // of lots that were kept for him, since he last bought one
        Allowance Gifts;           // that he receives: their givers may be accounts made for that
        Allowance PaidThanks;      // the same for the friends who come by his code
        int Thanks = 0;            // for friends who came by his code, that wait for their day
        bool HasStartGift = false; // that of his first map
        int TutorGifts = 0;        // a bit for each command that has paid

        std::vector<std::string> Offers;   // dialogs that he may begin, each once
        std::vector<std::string> Told;     // scenes of this chapter that have played
        std::vector<std::string> PaidOnce; // scenes, quests and chests of the story: a chapter can be begun anew
        int PaidChests = 0;                // that dialogs have opened for him
        int NextQuest = 0;                 // global second of the next daily quest
        Allowance Charges;                 // of quests, that have hurried somebody
        Allowance Stories;                 // quests that bring a piece of equipment
        Allowance Tasks;                   // small ones, that have brought survivors and artefacts
        Allowance Goals;                   // of lands, that have paid him
        int NextEvent = 0;                 // and of the next citizen with something to tell

        int Mended = 0;                          // how far a profile of an earlier server has been brought up to date
        int Month = 0, HalfMonth = 0;            // the periods of the ratings to which his values belong
        int Market = 0;                          // the end of the market at which he has bought
        int NextFlagBox = 0;                     // global second
        int FlagGold = 0;                        // that the first flag on this map brings
        Common::EDefeat Defeat{};                // that he has been told, and has not come back from yet
        bool OwesLife = false;                   // for it, should he enter his land anew instead
        OrderedMap<Common::EMob, int> BossSteps; // the global second of each boss's last one
        OrderedMap<Common::EBonus, int> Kits;    // of buildings, won with the last land and for the next one
        int Drones = 0;                          // yellow ones, likewise
        Common::EStartMapBonus PlaceBonus{};     // the last of his start bonuses, when the place brings it
        Allowance MeltedCrystals;                // that the furnaces have paid
        // What others have done for him while he was away, until he is on his land again.
        std::vector<Common::InfoMessage> News;
        std::vector<Ref<Common::Lot>> Sold;
        Allowance SoldSkills; // that he has trained them is his client's word
        // His place among the neighbours, while he is where there are none.
        std::string SocialMap, Brigada;

        FIELDS(Gold, Strength, Experience, Learning, Coins, Prizes, Battle, AllyExperience, AbilityUses, BossKills,
               Champions, Beginnings, Places, SilverBoxes, BossChests, Camps, Raised, LastStrike, Blocks,
               CraftExperience, CraftQuests, ForgeExperience, Craft, NewcomersMoney, Gifts, HasStartGift, TutorGifts,
               Offers, Told, PaidOnce, PaidChests, NextQuest, NextEvent, Mended, Month, HalfMonth, Market, NextFlagBox,
               FlagGold, PlaceBonus, Chests, Charges, Stories, Goals, Chapters, Tasks, HandOuts, Thanks, Kits, Carried,
               PaidThanks, Drones, OwesLife, BossSteps, Sales, Defeat, MeltedCrystals, News, Sold, SoldSkills,
               SocialMap, Brigada, RichSpots, NextDearSale)

        // A building that was raised for gold keeps its mark when it is taken down to stand somewhere else.
        void Raise(int place) { Raised.push_back(place); }
        void TakeDown(int place);
        void PutDown(int from, int to);
        bool HasOldMarks() const; // of an earlier server, which had both lists in one
        void SortOldMarks();

        bool PaysFirstTime(const std::string& what); // and notes it
        bool HasPaid(const std::string& what) const;
    };
}
