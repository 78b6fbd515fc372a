// What an enemy's death is worth. The client names his strength, and no hero wins more than so many battles in a day.

#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/CombatProfiles.h"
#include "common/equipment/combat/KillExperience.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/EnemyStrength.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraForce.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"
#include "server/craft/Craft.h"
#include "server/maps/Claims.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int BattlesInStore = 20, BossBattlesInStore = 4;
        constexpr int SurplusBattles = 10, SurplusRefillsIn = 30'000; // of what stronger foes teach

        // Of a fighter's whole strength: what is left of it when he falls, and the most that courage makes of it.
        constexpr float WhenFallen = 0.9f, InHighSpirits = 1.6f;

        struct Strength
        {
            float Least, Most;
        };

        bool IsBuilding(EMob kind)
        {
            return EnumsExtensions::GetGroup(kind) == EPersonGoup::Building;
        }

        // From a fence to the flag of the strongest who holds land.
        Strength StrengthOfBuildings(const BaseTerra& map, int force)
        {
            for (const auto& boss : map.Bosses)
                force = std::max(force, boss->Force);
            const auto flag = CombatProfiles::TerraFlag();
            flag->AddForceToEnemy(force, 0);
            return {0, flag->Common.CombatPotential.V};
        }

        // Of the weakest and of the strongest of a kind that this land can have.
        Strength StrengthOf(Request& request, EMob kind)
        {
            if (kind == EMob::Player)
            {
                const auto rival = static_cast<float>(request.By().Rival);
                return {rival, rival * InHighSpirits};
            }
            const auto& map = request.ReadTerra();
            const auto& holding = request.ReadHolding();
            int force = EnemyStrength::GetRaisedForce(map.GetLocation(), holding.Counters.TerraForce);
            if (IsBuilding(kind))
                return StrengthOfBuildings(map, force);
            const auto& type = MobTypeList::GetMobType(kind);
            const EnemyStrength here{request.ReadHero(), holding.Counters.League};
            const auto powerOf = [](const Ref<CombatProfile>& profile) { return profile->Common.CombatPotential.V; };
            for (const auto& quest : holding.Dayliks->Dayliks)
                if (quest->Id == ETask::KillApostate) // his camp has a force of its own
                    force = std::max(force, quest->RewardsCount());
            const float least = powerOf(here.Of(type, 1));
            float most = std::max(least, powerOf(here.Of(type, force)));
            for (const auto& boss : map.Bosses)
                most = std::max(most, powerOf(here.Of(type, *boss)));
            return {least, most * InHighSpirits};
        }

        // The land of a boss can be stronger than the player's own battles.
        Allowance::Bounds AllBattles(Request& request)
        {
            auto bounds = Claims::Battles(request, BattlesInStore);
            int strongest = 0;
            for (const auto& boss : request.ReadTerra().Bosses)
                strongest = std::max(strongest, boss->Force);
            const int own = bounds.InStore / BattlesInStore;
            const int more =
                BossBattlesInStore * TerraForce::GetCP(strongest, request.ReadHolding().Counters.League) / own;
            return Claims::Battles(request, BattlesInStore + more);
        }

        void PayExperience(Request& request)
        {
            auto& claimed = request.By().ClaimedExperience;
            const int due = std::min(claimed, static_cast<int>(request.Me().Ledger.Read().Battle.Experience));
            if (due < 1)
                return;
            claimed -= due;
            request.Me().Ledger->Battle.Experience -= due;
            Claims::Learn(request, due);
        }
    }

    void Claims::NoteKill(Request& request, const PersonKillRequest& kill)
    {
        const auto [least, most] = StrengthOf(request, kill.Killed);
        const float said = std::min(static_cast<float>(kill.CP) + 1, most); // he has rounded it down
        const float whole = std::clamp(said / WhenFallen, least, most);
        const int lesson = ToIntHalfEven(KillExperience::Share * whole);

        auto& ledger = *request.Me().Ledger;
        const auto bounds = AllBattles(request);
        const int cost = std::max({1, ToIntUp(whole), ToIntUp(static_cast<float>(lesson) / KillExperience::Share)});
        const float believed = static_cast<float>(Draw(request, "strength of enemies", ledger.Strength, cost, bounds)) /
                               static_cast<float>(cost);

        auto& credit = ledger.Battle;
        if (kill.CP > 0 && !IsBuilding(kill.Killed)) // the battle's prize is for whom he has beaten
            credit.Points = std::min(credit.Points + ToIntHalfAway(said * believed), bounds.InStore);
        if (kill.Killer != EMob::MainPlayer)
            return;
        const auto surplus = KillExperience::ForSurplus(whole, static_cast<float>(request.ReadHero().CP) * WhenFallen);
        const int taught = ledger.Experience.Take(
            ToIntHalfAway(surplus * believed),
            {SurplusBattles * request.ReadHolding().Counters.GetCombatPotential(), SurplusRefillsIn});
        credit.Experience = std::min<double>(credit.Experience + lesson * believed + taught, bounds.InStore);
        PayExperience(request);
    }

    // The client asks for it when the enemy falls, and tells then that he has fallen.
    Outcome Claims::Experience(Request& request, int count)
    {
        constexpr int most = 1'000'000;

        if (Craft::IsAtWork(request)) // the request that ends the craft pays it
            return Done;
        if (request.IsDeveloper())
        {
            GiveExperience(request, count);
            return Done;
        }
        if (!request.Me().Map->Exists())
            return Denied("nobody earns this here");
        auto& claimed = request.By().ClaimedExperience;
        claimed = std::min(claimed + std::clamp(count, 0, most), most);
        PayExperience(request);
        return Done;
    }
}
