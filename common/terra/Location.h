#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    struct LocationTask;

    // A place to play: a hub, a map that belongs to one, a chapter. A row of the catalogue.
    struct Location
    {
        ELocation Id = ELocation::None;
        ELocation Parent = ELocation::None; // the hub
        ELocationGroup Group = ELocationGroup::Base;
        int Time = 0;                // seconds that a war on this location lasts
        std::vector<ELocation> Path; // what it is linked to
        int Width = 7;
        int Height = 7;
        bool Tunnels = false;
        bool Obryvs = true;                 // cliffs
        std::vector<std::string> StartMaps; // templates that a map may start from
        int League = 0;
        int NeedLevel = 0;
        int Force = 0;
        int DopAllies = 0; // more allies in battle
        int DopBuilds = 0; // more buildings on a cell
        int MaxBossForce = 9;
        int TargetCount = 0;
        int TargetDays = 0;
        std::vector<EMainTarget> Targets;     // the first one decides the target group
        ECurrency RewardCP = ECurrency::Gold; // its two special currencies
        ECurrency RewardDays = ECurrency::Gold;
        std::vector<Count<EBonus>> Prises;
        ETrigger Element = ETrigger::None;
        EStartMapBonus CaptureBonus = EStartMapBonus::None;
        std::vector<ESpecialTerra> Silvers;
        int Bonus = 10;
        int MaxCapturedTerra = 10;
        ETutorialStep TutorialStep = ETutorialStep::Finish;
        std::string FinishDialog = "LocationTargetComplete";
        std::vector<ETerraTrigger> NoTriggers; // kinds that never appear here
        std::vector<EMob> AllowFractions;
        int ReverseInterval = 0; // seconds between counter-attacks
        bool NoReverseStart = false;
        bool NoReverseAttacks = false;
        bool NoSimulyants = false;
        bool NoDayliks = false;
        bool NoSessionQuests = false;
        bool NoReports = false;
        bool NoEvents = false;
        std::vector<Ref<const LocationTask>> LocationTasks;
        EPersonTarget Flock = EPersonTarget::None; // which creatures roam here
        int BossCount = 0;
        int BugBossChance = 0; // percent, at a spawn point
        std::vector<EMob> Bosses;
        EMob Mahpella = EMob::No;
        EMob PitBoss = EMob::No;

        // The kinds of prizes, a frequent one up to three times.
        std::vector<EBonus> PrisesBonuses() const;
        EMainTargetGroup GetTargetGroup() const;
        int GetTargetCount(const LocationTask* task) const;
        bool IsMap() const;
        bool IsInLocation(ELocation location) const { return location == Id || location == Parent; }
        std::vector<EMob> GetAllBosses() const;
        std::string GetAllBossesString() const;
        int GetImmortalTime() const; // seconds
        std::string ToString() const;
    };

    class LocationTypeData
    {
    public:
        static constexpr const char* LocationTargetComplete = "LocationTargetComplete";

        static const OrderedMap<ELocation, Ref<const Location>>& Locations();

        // The row of a location. An id without one is logged and gets a row of its own.
        static Ref<const Location> Type(ELocation id);
        static Ref<const Location> Uncknown();
    };
}
