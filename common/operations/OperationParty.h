#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/operations/EOperation.h"
#include "common/operations/OperationPartyMember.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class ECurrency : int;
    struct BaseOperation;
    struct OperationEncounter;
    struct OperationEncounterType;
    struct OperationFightHistory;
    struct OperationFightHistoryMember;
    struct OperationPartyResultsInfo;
    struct OperationPath;
    struct OperationType;
    struct Player;
    struct PlayerBonus;
    struct TerraPlayer;

    // Auto finds its own way, Target walks to its target, Skip sneaks past an encounter, ByCommander follows an order.
    ENUM(EOperationPartyState, int, Init, Auto, Target, Skip, Victory, Defeat, ByCommander, CaptureEn)

    // A leader and up to six stacks of units: what a player sends into an operation, and whom it fights there.
    struct OperationParty
    {
        static constexpr int LiderHeroCoef = 10; // hit points of a leader, in times those of his kind
        static constexpr int LiderQuestCoef = 7; // also of a boss
        static constexpr int LiderOfficerCoef = 7;
        static constexpr int LiderLoyalistCoef = 5; // also of an enemy officer
        static constexpr int MaxPartySlotSize = 20;
        static constexpr int TopForParty = 10; // rating places that make a top hero
        static constexpr int MaxPartySize = 6;
        static constexpr int MostByEco = 12; // units and levels that a captured encounter still raises

        // The bonuses of which a party gets two.
        static const std::vector<EBonus>& OperationBonus();

        std::string PlayerId; // empty for an enemy party
        EOperation Operation = EOperation::None;
        EOperationPartyState State = EOperationPartyState::Init;
        Ref<OperationPartyMember> Lider; // may be none
        std::vector<Ref<OperationPartyMember>> Members;
        Ref<OperationParty> Enemy;               // whom it fights
        Ref<OperationFightHistory> FightHistory; // its last fight
        std::vector<AnyItem> HeroItems;          // what the leader carries: equipment, flags and trophies
        Ref<OperationPartyResultsInfo> Results;
        int Target = 0; // points by number
        int Next = 0;   // where it walks; the same as Prev when it stands
        int Prev = 0;
        int InitTime = 0; // global seconds
        int StartMoveTime = 0;
        int Time = 0;        // rounds left to walk, or spent standing
        int CommandTime = 0; // rounds left of a commander's order
        int Raund = 0;       // fights
        int MaxCp = 0;
        int StartCount = 0; // stacks at the start
        int Result = 0;     // damage dealt at this encounter
        int ResultTotal = 0;
        int WinSeria = 0; // enemy parties beaten in a row
        int Flags = 0;
        mutable int SizeCache = 0; // as of the last GetSize
        bool IsDisable = false;
        int StartDrons = 0; // stacks at the start
        int StartAllies = 0;
        int UsedBonuses = 0;
        int Orders = 0;          // 1 when no top hero was there to lead
        int FirstBonusCount = 0; // MasterDungeons bonuses of the player: enemies catch it less often
        std::vector<EBonus> Effects;
        std::vector<EBonus> Bonuses; // its two
        int CountStealth = 0;        // uses of each bonus in this round, and in the one before (Current)
        int CountStealthCurrent = 0;
        int CountNanoCurrent = 0;
        int CountRageCurrent = 0;
        int CountRage = 0;
        int CountNano = 0;
        int CountRegen = 0;
        int CountMarchThrow = 0;
        int CountUseBonus1 = 0; // uses of the party's first and second bonus in the round before
        int CountUseBonus2 = 0;

        FIELDS(PlayerId, Operation, State, Lider, Members, Enemy, FightHistory, HeroItems, Results, Target, Next, Prev,
               InitTime, StartMoveTime, Time, CommandTime, Raund, MaxCp, StartCount, Result, ResultTotal, WinSeria,
               Flags, SizeCache, IsDisable, StartDrons, StartAllies, UsedBonuses, Orders, FirstBonusCount, Effects,
               Bonuses, CountStealth, CountStealthCurrent, CountNanoCurrent, CountRageCurrent, CountRage, CountNano,
               CountRegen, CountMarchThrow, CountUseBonus1, CountUseBonus2)

        OperationParty() = default;
        OperationParty(EOperation operation, const Player& player, Ref<OperationPartyMember> lider,
                       std::vector<Ref<OperationPartyMember>> members, bool byPower);

        // ---- put together (OperationPartyCreation.cpp) ----

        struct Liders
        {
            std::vector<Ref<OperationPartyMember>> Candidates;
            bool ByPower = false; // no top hero was there: anybody may lead
        };

        // None when the player has nobody to lead it.
        static Ref<OperationParty> CreateParty(const OperationType& operation, Player& p, const TerraPlayer& tp);
        static Liders GetPartyLiders(EOperationMember lider, Player& p, const TerraPlayer& tp);
        static std::vector<Ref<OperationPartyMember>> GetPartyMembers(const Player& p, const TerraPlayer& tp);
        // Whom a party meets at an encounter, for about this force.
        static Ref<OperationParty> CreateEnemyParty(OperationEncounter& encounter, int force);

        // How many units a stack may still take: its room, and what the player has left.
        int AddLimit(const OperationPartyMember& member, const Player& player, const TerraPlayer& terraPlayer) const;
        bool AddCount(OperationPartyMember& member, int add, const Player& player, const TerraPlayer& terraPlayer);
        // Takes the sizes of the stacks from a party that its player has put together, as far as he may.
        void SetCount(const OperationParty* party, const Player& player, const TerraPlayer& terraPlayer);
        void AddMembers(EMob mob, int count, int lvl);
        void AddMembers(bool isDron, int count, int lvl);
        void RemoveOverCp(int force);

        // ---- strength ----

        int GetSize() const; // units; 0 without a leader. Kept in SizeCache
        bool IsAny() const;  // somebody lives
        bool IsHasLider() const;
        bool IsActive() const;
        std::vector<Ref<OperationPartyMember>> GetAllMembers() const; // the leader last, while he lives
        int GetCp() const;
        int GetHp() const;
        float GetHpCoef() const;
        void UpdateMaxCp();
        void Regen();
        void HealParty();

        // ---- bonuses ----

        static std::vector<EBonus> GetRandomOperationBonus();
        static PlayerBonus GetRandomBonus(std::vector<PlayerBonus>& list); // drawn out of the list
        int GetCountBonus(int numberBonus) const;                          // uses in this round
        int GetCountUseBonus(int numb) const;                              // uses in the round before
        void ClearBonuses();                                               // at the end of a round
        void CopyBonusDataFrom(const OperationParty& now);

        // ---- movement ----

        void MoveTo(const OperationPath& path, int countM = 0); // countM: rounds that are saved
        bool IsInPath(const OperationPath& path) const;
        bool IsInPath(int prev, int next) const;
        bool IsInEncounter() const { return Next == Prev; }
        bool IsInEncounter(int pos) const { return Prev == pos && Next == pos; }
        void SetEncounterPos(int pos) { Next = Prev = pos; }
        void SetTarget(int encounter, const BaseOperation& o);
        void SetTargetByCommander(int encounter);
        int GetTimeToEco() const; // seconds until a captured encounter gives something
        void Disable();

        // ---- loot ----

        void TakeItems(AnyItem& item); // what it can carry of it
        void TakeHeroItems(ECurrency currency, int add);
        void TakeHeroItems(AnyItem item);
        int GetFreeInventory() const;
        std::vector<AnyItem> GetMembersItems() const;
        void DropOverLoot(OperationEncounter& encounter); // after a fight: loot of the dead, and the dead themselves
        void HeroItemsToResults();
        OperationPartyResultsInfo& GetResults();
        void AddResults(const OperationEncounter& en, int dmg);

        // ---- fight (OperationFight.cpp) ----

        // One pass of strikes against Enemy. skip: this party was caught sneaking, and only strikes back.
        void Fight(const OperationEncounterType& encounter, bool skip);
        void AddToAll(std::vector<Ref<OperationFightHistoryMember>>& all, bool enemy) const;

        Ref<Character> GetLiderHero(Player& p) const;
        std::string ToString() const;
    };
}
