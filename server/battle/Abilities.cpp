#include "common/equipment/combat/CombatProfile.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/terra/TerraTrigger.h"
#include "server/RequestTable.h"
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

        // So that they are not back with the next loading. The place comes as its number.
        void ClearTriggers(Request& request, int place)
        {
            const auto& profile = request.ReadHero().CombatProfile;
            const float vision = profile ? profile->Common.Vision.GetValue() : 0;
            const int x = (place - TerraPos(0, 0, 0).GetIntIdFromPos() + 5000 + 50'000'000) / 10000 - 5000;
            const int z = place - TerraPos(x, 0, 0).GetIntIdFromPos();
            for (const auto& cell : request.Cells().Map.GetTerras([](const auto&) { return true; }))
                std::erase_if(cell->Triggers, [=](const auto& trigger)
                              { return std::hypot(trigger->P.x - x, trigger->P.z - z) <= vision; });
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
