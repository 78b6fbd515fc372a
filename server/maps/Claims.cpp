#include "server/maps/Claims.h"

#include <fmt/format.h>

#include "common/player/Player.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/Log.h"
#include "server/craft/Craft.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server::Claims
{
    using namespace Common;

    namespace
    {
        constexpr int LargestGoldClaim = 4500; // the flag of the strongest boss
        constexpr Allowance::Bounds MapGold{.InStore = 10'000, .RefillsIn = 3333};
        constexpr int BattlesInStore = 20; // of experience, each as strong as the holding
        constexpr int ExperienceRefillsIn = 600;

        constexpr Allowance::Bounds FreeBlocks{.InStore = 1000, .RefillsIn = 3600};

        int Draw(Request& request, const char* what, Allowance& allowance, int wanted, Allowance::Bounds bounds)
        {
            const int paid = allowance.Take(wanted, bounds);
            if (paid < wanted)
                Log::Write(fmt::format("player {} claims {} {}, and gets {}", request.Me().Id(), wanted, what, paid));
            return paid;
        }

        bool IsDeveloper(Request& request)
        {
            return request.CheckAsker(EAsker::Developer).IsDone();
        }

        bool IsOnMap(Request& request)
        {
            return request.Me().Map->Exists();
        }
    }

    Outcome Money(Request& request, ECurrency currency, int count)
    {
        if (Craft::IsAtWork(request) && !IsDeveloper(request))
            count = Craft::Claim(request, currency, count);
        else if (!IsDeveloper(request))
        {
            if (currency != ECurrency::Gold || count > LargestGoldClaim || !IsOnMap(request))
                return Denied("nobody earns this here");
            count = Draw(request, "gold", request.Me().Ledger->Gold, count, MapGold);
        }
        request.Player().AddMoney(currency, count, ECurrencySource::ChangeCurrency);
        return Done;
    }

    Outcome Experience(Request& request, int count)
    {
        if (Craft::IsAtWork(request)) // the request that ends the craft pays it
            return Done;
        if (!IsDeveloper(request))
        {
            if (!IsOnMap(request))
                return Denied("nobody earns this here");
            const int store = BattlesInStore * request.ReadHolding().Counters.GetCombatPotential();
            count = Draw(request, "experience", request.Me().Ledger->Experience, count, {store, ExperienceRefillsIn});
        }
        GiveExperience(request, count);
        return Done;
    }

    bool MayPickUp(Request& request, int worth)
    {
        return IsDeveloper(request) ||
               Draw(request, "gold in finds", request.Me().Ledger->Gold, worth, MapGold) >= worth;
    }

    bool MayClear(Request& request)
    {
        return IsDeveloper(request) || Draw(request, "blocks cleared", request.Me().Ledger->Blocks, 1, FreeBlocks) == 1;
    }
}
