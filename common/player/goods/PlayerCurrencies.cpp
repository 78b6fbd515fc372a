/*
 * Reads and changes a player's balances by currency id, and brings lives back as time passes.
 * GetMoney and AddMoney switch on the id and pass what has no case of its own to the Specials
 * list. Drones of the three colours stand in for one another by their worth in yellow ones. Lives
 * are settled on demand: GetLifes and SetLifes run TryLifesRestore, which moves Lifes and
 * LastLifeAdd together, so even a const read may change both.
 */
#include "common/player/goods/PlayerCurrencies.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/player/goods/Amount.h"
#include "common/util/CLog.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(PlayerCurrencies)

    namespace
    {
        constexpr int NoRestore = -1; // of LastLifeAdd

        size_t SpecialIndex(ECurrency cur)
        {
            // Trofey, number 25, gets index 0 and Keys, number 29, index 4. Ids below Trofey have
            // no slot and throw.
            const int index = ToNumber(cur) - PlayerCurrencies::SpecialsStart;
            if (index < 0)
                throw std::invalid_argument("Not Special currency: " + NameOf(cur));
            return static_cast<size_t>(index);
        }
    }

    std::span<const ECurrency> PlayerCurrencies::SpecialCurs()
    {
        // Picked by hand: Trofey and Keys, for example, are left out, and a new currency does not
        // show up in GetSpecials() until it is listed here.
        static constexpr ECurrency list[] = {
            ECurrency::CyberKeys,       ECurrency::SecretFire,   ECurrency::SoulShard,    ECurrency::CyberCube,
            ECurrency::BossHeart,       ECurrency::MemorySphere, ECurrency::ChaosTrigger, ECurrency::ChaosComplect,
            ECurrency::ChaosSpecAttack, ECurrency::ChaosEnergy,  ECurrency::ChaosAbility, ECurrency::ChaosRing,
        };
        return list;
    }

    // ---- reading ----

    int PlayerCurrencies::GetMoney(ECurrency cur) const
    {
        switch (cur)
        {
        case ECurrency::Gold: return Gold;
        case ECurrency::Crystal: return Crystals;
        case ECurrency::Life: return GetLifes();
        case ECurrency::Drons: return DronYellow + DronRed + DronBlue;
        case ECurrency::DronYellow: return DronYellow;
        case ECurrency::DronRed: return DronRed;
        case ECurrency::DronBlue: return DronBlue;
        case ECurrency::Time: return Time;
        case ECurrency::Like: return ToIntTruncated(Likes);
        default: return GetSpecial(cur);
        }
    }

    int PlayerCurrencies::GetFloatMoney(ECurrency cur, int) const
    {
        switch (cur)
        {
        // Counted in halves of a yellow drone: its own colour at full worth, the others at half,
        // which matches the double price in AddDrons. With 1 yellow, 2 red and 1 blue this gives
        // (2 + 4 + 3) / 2 = 4, rounded down.
        case ECurrency::DronYellow: return (YCost2 * DronYellow + RCost * DronRed + BCost * DronBlue) / YCost2;
        case ECurrency::DronRed: return (YCost * DronYellow + RCost2 * DronRed + BCost * DronBlue) / RCost2;
        case ECurrency::DronBlue: return (YCost * DronYellow + RCost * DronRed + BCost2 * DronBlue) / BCost2;
        default: return GetMoney(cur);
        }
    }

    int PlayerCurrencies::GetSpecial(ECurrency cur) const
    {
        const auto index = SpecialIndex(cur);
        // The list grows only when something is stored, so a missing slot means none held.
        return index < Specials.size() ? Specials[index] : 0;
    }

    std::vector<CurrencyAmmout> PlayerCurrencies::GetSpecials(bool all) const
    {
        // Slots from Trofey to ChaosRing, 41 - 25 + 1 = 17. With `all` the list is padded to at
        // least that many; without it, it ends at the last stored slot.
        constexpr size_t known = ToNumber(ECurrency::ChaosRing) - SpecialsStart + 1;
        std::vector<CurrencyAmmout> list;
        for (size_t i = 0; i < std::max(Specials.size(), all ? known : 0); ++i)
            list.emplace_back(static_cast<ECurrency>(static_cast<int>(i) + SpecialsStart),
                              i < Specials.size() ? Specials[i] : 0);
        return list;
    }

    std::vector<CurrencyAmmout> PlayerCurrencies::GetSpecials(std::span<const ECurrency> list) const
    {
        std::vector<CurrencyAmmout> amounts;
        for (const auto cur : list)
            amounts.emplace_back(cur, GetMoney(cur));
        return amounts;
    }

    // ---- changing ----

    void PlayerCurrencies::AddMoney(ECurrency cur, int add)
    {
        switch (cur)
        {
        case ECurrency::Gold: Gold = AddAmount(Gold, add); break;
        case ECurrency::Crystal: AddCrystals(add); break;
        // GetLifes first credits the lives that are due and, at full health, moves LastLifeAdd to
        // now. The wait for a lost life therefore starts at the loss and not at some earlier
        // moment.
        case ECurrency::Life: SetLifes(AddAmount(GetLifes(), add)); break;
        case ECurrency::Drons: add < 0 ? RemoveDrones(-add) : AddRandomDrones(add); break;
        case ECurrency::DronYellow: AddDrons(DronYellow, add, YCost); break;
        case ECurrency::DronRed: AddDrons(DronRed, add, RCost); break;
        case ECurrency::DronBlue: AddDrons(DronBlue, add, BCost); break;
        case ECurrency::Time: Time += add; break;
        case ECurrency::Like:
            Likes = std::max(0.0f, Likes + static_cast<float>(add));
            CLOG(Info, fmt::format("Likes add {0}", add));
            break;
        // These ids lie above Trofey and would otherwise get a slot in Specials. They are logged
        // as an error and change nothing.
        case ECurrency::Flag:
        case ECurrency::hero2:
        case ECurrency::hero4:
        case ECurrency::hero6: CLog::Error(fmt::format("Add money {0} {1}", add, NameOf(cur))); break;
        default: AddSpecial(cur, add);
        }
    }

    void PlayerCurrencies::AddCrystals(int add)
    {
        Crystals = AddAmount(Crystals, add);
        if (add >= 0)
            return;
        SpentCrystals -= add;
        // Spending crystals earns likes, in fractions too; GetMoney shows the whole ones only.
        const float likes = static_cast<float>(-add) / MainConstants::CrystalByLike;
        Likes += likes;
        CLOG(Info, fmt::format("Likes add {0}", likes));
    }

    void PlayerCurrencies::AddRandomDrones(int add)
    {
        switch (Util::Rand(3))
        {
        case 0: DronYellow += add; break;
        case 1: DronRed += add; break;
        default:
            // One blue drone at most, the rest in yellow: 5 become 1 blue and 4 yellow. Without
            // the check, adding 0 would swap a yellow one for a blue one.
            if (add > 0)
            {
                DronBlue += 1;
                DronYellow += add - 1;
            }
        }
    }

    void PlayerCurrencies::SetSpecial(ECurrency cur, int value)
    {
        const auto index = SpecialIndex(cur);
        if (index >= Specials.size())
        {
            // An absent slot already reads as 0, so the list does not grow to store nothing. This
            // is also where taking from a currency that was never held ends up.
            if (value < 1)
                return CLog::Error(fmt::format("Special currency zero: {0}={1}", NameOf(cur), value));
            Specials.resize(index + 1);
        }
        Specials[index] = std::max(value, 0);
    }

    void PlayerCurrencies::AddSpecial(ECurrency cur, int add)
    {
        SetSpecial(cur, AddAmount(GetSpecial(cur), add));
    }

    void PlayerCurrencies::RemoveDrones(int remove)
    {
        for (int* drones : {&DronYellow, &DronRed, &DronBlue})
        {
            // Takes what this colour has and carries the remainder on to the next.
            const int taken = std::min(*drones, remove);
            *drones -= taken;
            remove -= taken;
        }
    }

    void PlayerCurrencies::RemoveDronesFloat(int removeInYellow)
    {
        const auto take = [](int& drones, int count)
        {
            const int taken = std::clamp(count, 0, drones);
            drones -= taken;
            return count - taken;
        };
        // Each step passes on what it could not take. For 8 with 3 yellow, no red and 5 blue: 5
        // remain, rounded up to 3 red; all 3 lack, worth 6 yellow, so 2 blue go. Rounding up means
        // that a drone is never split and the payment may exceed the debt. `red` holds the red
        // ones that lacked, not those taken.
        const int rest = take(DronYellow, removeInYellow);
        const int red = take(DronRed, (rest + RCost - 1) / RCost);
        take(DronBlue, (red * RCost + BCost - 1) / BCost);
    }

    void PlayerCurrencies::AddDrons(int& dron, int add, int baseCost)
    {
        dron += add;
        if (dron >= 0)
            return;
        const int missing = -dron;
        // Has to be zero before the call below, which takes from this same field and cannot clamp
        // to a negative stock. Missing drones cost double: taking 3 red with 1 held leaves 2
        // missing, paid with 2 * 2 * 2 = 8 in yellow worth.
        dron = 0;
        RemoveDronesFloat(2 * baseCost * missing);
    }

    // ---- lives ----

    int PlayerCurrencies::GetLifes() const
    {
        TryLifesRestore();
        return Lifes;
    }

    void PlayerCurrencies::SetLifes(int lifes)
    {
        Lifes = lifes;
        // Settles at once, so that reaching full health restarts the wait from now. The value
        // itself is not capped at MaxLifes.
        TryLifesRestore();
    }

    bool PlayerCurrencies::TryLifesRestore() const
    {
        if (LastLifeAdd == NoRestore || Times::Now == 0)
            return false;
        const int missing = MaxLifes - Lifes;
        if (missing <= 0)
        {
            LastLifeAdd = Times::Now; // the next life counts from the last moment without a lack
            return false;
        }
        // Whole periods only; the part of a period that has begun is kept by the way LastLifeAdd
        // is moved below.
        const int due = (Times::Now - LastLifeAdd) / Times::RestoreLifeTime;
        if (due < 1)
            return false;

        const int added = std::min(due, missing);
        CLOG(Info, fmt::format("TryLifesRestore: {0} + {1}/{2} ({3})", Lifes, added, missing, due));
        Lifes += added;
        // Moves on by the periods used up, not to now, so that waiting time is not lost. With a
        // period of 60, say, a stamp of 100 and now 250, two lives return and the stamp becomes
        // 220, with 30 seconds already counted. At full health the surplus time is dropped.
        LastLifeAdd = Lifes < MaxLifes ? LastLifeAdd + added * Times::RestoreLifeTime : Times::Now;
        return true;
    }

    void PlayerCurrencies::ClampLife()
    {
        Lifes = std::max(Lifes, 0);
    }

    std::string PlayerCurrencies::LifeString() const
    {
        return std::to_string(std::max(GetLifes() - 1, 0)); // who has used up the last one lives on without a spare
    }

    int PlayerCurrencies::GetLifeRestore() const
    {
        // Credits nothing itself, so the result can be negative until GetLifes has run.
        return LastLifeAdd + Times::RestoreLifeTime - Times::Now;
    }

    int PlayerCurrencies::GetLifeRestoreFull() const
    {
        // Must come before LastLifeAdd is read, because GetLifes may move it. With 2 missing, a
        // period of 60, a stamp of 220 and now 230, the answer is 120 + 220 - 230 = 110.
        const int missing = MaxLifes - GetLifes();
        return missing <= 0 ? 0 : missing * Times::RestoreLifeTime + LastLifeAdd - Times::Now;
    }
}
