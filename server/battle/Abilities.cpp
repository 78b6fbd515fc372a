#include "common/equipment/combat/CombatProfile.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/terra/TerraTrigger.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

// Bonuses that the hero uses in the field. What they do there is the client's work.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr std::array Abilities{
            EBonus::HealBox,        EBonus::B06Jetpack,         EBonus::UskorTriggers,  EBonus::BDestroyMany,
            EBonus::BClearTriggers, EBonus::BDamageLaser,       EBonus::BHealBuildings, EBonus::B18ShockWave,
            EBonus::UskorBox,       EBonus::B10SelfDestruction, EBonus::UskorDestroy};

        // What the hero sees from where he stands. The place comes as its number, in whole metres.
        auto InSight(Request& request, int place, auto length, float margin = 0)
        {
            const auto& profile = request.ReadHero().CombatProfile;
            const float reach = (profile ? profile->Common.Vision.GetValue() : 0) + margin;
            const int x = (place - TerraPos(0, 0, 0).GetIntIdFromPos() + 5000 + 50'000'000) / 10000 - 5000;
            const int z = place - TerraPos(x, 0, 0).GetIntIdFromPos();
            const auto middle = [](int metre) { return static_cast<float>(metre) + (metre < 0 ? -0.5F : 0.5F); };
            return [length, reach, x = middle(x), z = middle(z)](const Ref<TerraTrigger>& trigger)
            { return length(trigger->P.x - x, trigger->P.z - z) <= reach; };
        }

        // So that they are not back with the next loading. Storages and nuggets do not grow: those are.
        void ClearTriggers(Request& request, int place)
        {
            constexpr float rounding = 0.5F; // he may stand at the edge of his metre

            int cleared = 0;
            // The client clears a square.
            const auto longer = [](float x, float z) { return std::max(std::abs(x), std::abs(z)); };
            const auto isCleared = [seen = InSight(request, place, longer, rounding)](const Ref<TerraTrigger>& trigger)
            { return trigger->Type < ETerraTrigger::TerraGold && seen(trigger); };
            request.Cells().Map.ForAllTerras([&](TerrainDataDescription& cell)
                                             { cleared += static_cast<int>(std::erase_if(cell.Triggers, isCleared)); });
            CountDeed(request, EDeed::DestroyTrigger, 0, cleared);
        }

        // The boxes are on their way to the store already. Some may be the second or third of their plant.
        void RipenTriggers(Request& request, int place)
        {
            constexpr float rounding = 1.5F; // places are whole metres

            const auto way = [](float x, float z) { return std::hypot(x, z); };
            const auto ripen = [&request, seen = InSight(request, place, way, rounding)](TerrainDataDescription& cell)
            {
                for (const auto& trigger : cell.Triggers)
                {
                    if (!seen(trigger) || EnumsExtensions::GetCollection(*trigger) == ECollection::None ||
                        EnumsExtensions::IsStorage(trigger->Type))
                        continue;
                    if (trigger->IsGrowReady())
                        ++request.By().Hurried;
                    else
                        trigger->SetTimeActive();
                }
            };
            request.Cells().Map.ForAllTerras(ripen);
        }
    }

    bool IsAbility(EBonus bonus)
    {
        return std::ranges::find(Abilities, bonus) != Abilities.end();
    }

    Outcome UseFieldBonus(Request& request, const UseBonusRequest& use)
    {
        if (const auto check = request.CheckAsker(EAsker::OnMap); !check.IsDone())
            return check;
        if (!SpendBonus(request, use.Bonus))
            return Failed("the player has none");
        if (use.Bonus == EBonus::BClearTriggers)
            ClearTriggers(request, use.Dop);
        if (use.Bonus == EBonus::UskorTriggers)
            RipenTriggers(request, use.Dop);
        if (use.Bonus == EBonus::BDestroyMany)
            request.By().Blast = {.At = Times::Now};
        return Done;
    }

    bool SpendBonus(Request& request, EBonus bonus)
    {
        auto& bonuses = request.Player().Bonuses;
        if (!bonuses.TryBuyByBonus(bonus, 1))
            return false;
        request.Send(EventCode::Bonus, PlayerBonus{bonus, bonuses.Count(bonus)});
        return true;
    }
}
