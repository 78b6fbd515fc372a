#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/quests/dayliks/DaylikStata.h"
#include "common/quests/dayliks/EDaylikState.h"
#include "common/quests/persons/QuestPersonTargets.h"

namespace Trelvane::Common
{
    struct Daylik;
    struct DaylikAction;
    struct PlayerParams;
    struct QuestPerson;
    struct QuestPersonType;
    struct TerrainDataDescription;

    // How far the player has come in daily quests: what he is asked for next.
    ENUM(EDaylikStadiya, int, I, II, III, Ally, Dron)

    // The daily quests of one player on one terra, and those who give them. The server changes the record; the
    // client follows with Change.
    struct PlayerDayliks
    {
        static constexpr int DayliksHistory = 20;
        static constexpr int SessionTime = 10800; // seconds in which a completion counts as recent
        static constexpr int Stadiya1 = 2;
        static constexpr int Stadiya2 = 4;
        static constexpr int Stadiya3 = 8;
        static constexpr int PriorityShowLimit = 10; // the guide points to nothing less urgent
        static constexpr int PriorityLimit = 2;
        static constexpr int MaxSpeedUps = 6;

        std::vector<DaylikHistory> CompletedDayliks; // oldest first
        std::vector<DaylikStata> Stata;
        std::vector<Ref<Daylik>> Dayliks; // open
        std::vector<QuestPersonTargets> QuestPersons;
        std::vector<Ref<QuestPersonType>> FractionTypes; // three, drawn anew for each terra
        std::vector<Ref<QuestPerson>> Fractions;         // with their trust to the player
        int Completed = 0;                               // ordinary quests
        int CompletedQuests = 0;                         // story quests
        int NextFlag = 0;                                // kept by the server
        int SpeedUps = 0;

        FIELDS(CompletedDayliks, Stata, Dayliks, QuestPersons, FractionTypes, Fractions, Completed, CompletedQuests,
               NextFlag, SpeedUps)

        void GenerateFractions();
        void LoadFractions(); // after reading the record

        // The first that fits, or none.
        Ref<QuestPerson> GetFraction(EMob id) const;
        Ref<QuestPersonType> GetFractionType(EMob id) const;
        QuestPersonTargets* GetQuestPerson(EMob id);
        Ref<Daylik> GetDaylik(int daylikId) const;
        Ref<Daylik> GetDaylik(ETask id) const;
        Ref<Daylik> GetDaylik(EMob giver) const;
        Ref<Daylik> GetDaylik(const Daylik& daylik) const;
        Ref<Daylik> GetDaylikLog(int daylikId) const; // reports a miss
        Ref<Daylik> GetMain() const;
        bool HasDaylik(ETask type, EDuration duration) const;

        // The most urgent quest that is still to be done.
        Ref<Daylik> GetNearest(const PlayerParams& pp) const;

        // The terra can be captured and no open quest asks for it yet.
        bool CanCaptureTerra(const TerrainDataDescription& t) const;

        int CompletedDayliksInSessionTime() const;
        EDaylikStadiya GetStadiya(const PlayerParams& param) const;
        std::string GetStadiyaString(const PlayerParams& param) const;
        std::string GetListString() const;
        std::string ToString() const;

        // What the server tells. What does not fit the own list is reported and mended.
        void Change(const DaylikAction& da);

        // ---- the server's side ----

        void Add(Ref<Daylik> d);
        void Complete(const Ref<Daylik>& d);
        int DaylikTimeout(); // the number of quests whose time was up
        void DaylikTimeout(const Ref<Daylik>& d);

        // What was delivered for one quest no longer counts for the others.
        int DecreaseOtherDaylikResults(const Daylik& completed);

        void SessionQuestTimerReset(const Daylik& d);
        void OnQuestPersonRemove(EMob killed);

        // A new quest person below a level, or one more quest for a present one.
        QuestPersonTargets* AddQuestPersons(int lvl, int add);

        void AddToRecords(); // at the change of day

    private:
        void Remove(const Daylik& d);
    };
}
