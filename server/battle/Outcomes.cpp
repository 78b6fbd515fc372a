#include "base/Rounding.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ERespawn.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/protocol/results/RespawnResult.h"
#include "server/RequestTable.h"
#include "server/maps/Claims.h"
#include "server/requests/Answers.h"

// What follows a battle: a box for who has won it, a way back for who has fallen.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int RespawnCrystals = 20;
        constexpr Allowance::Bounds Prizes{.InStore = 40, .RefillsIn = 1200};

        // Those that he has reported as they fell.
        BattleResult TakeCoins(BattleCredit& credit, const BattleResult& said)
        {
            BattleResult taken;
            for (const auto& [coin, count] : {std::pair{EBattleSkill::Gold, said.GoldCoins},
                                              {EBattleSkill::Black, said.BlackCoins},
                                              {EBattleSkill::Luck, said.Luck},
                                              {EBattleSkill::Mastery, said.Mastery},
                                              {EBattleSkill::Multykill, said.Multykill}})
            {
                auto& held = credit.Coins[coin];
                const int due = std::clamp(count, 0, held);
                held -= due;
                taken.Add(coin, due);
            }
            return taken;
        }

        // A day holds only so many battles, and their prizes are worth what can be earned in them.
        Outcome GivePrizes(Request& request, const BattleResult& result)
        {
            if (result.Type == EGerb::Goal && request.IsDeveloper()) // as he has entered it
                return GiveOpenBox(request,
                                   BattleBox::Make(result, std::max(result.CollectedCP, 0), request.ReadHero().Level));
            auto& ledger = *request.Me().Ledger;
            int points = std::clamp(result.CollectedCP, 0, ledger.Battle.Points);
            if (points == 0 || ledger.Prizes.Take(1, Prizes) == 0)
                return Done;
            CountDeed(request, request.Me(), EAchivement::HighestAidInBattle);
            // What is left belongs to a battle that has begun since.
            ledger.Battle.Points -= points;

            auto coins = TakeCoins(ledger.Battle, result);
            // What the battle's counter shows, on top of the enemies' strength: award points, not gold.
            int promised = coins.GetGoldWithoutLoot();
            Lootbox plain;
            plain.FarmedCP = points;
            plain.GoldCoins = coins.GoldCoins;
            plain.BlackCoins = coins.BlackCoins;
            plain.AdditionAwardPoints = promised;
            const int worth = std::max(plain.GetPrizeMoney(0), plain.GetPrizeItemMoneyWithDiscount());
            if (const int paid = Claims::Prize(request, worth); paid < worth)
            {
                points = std::min(points, paid);
                promised = paid - points;
                coins.GoldCoins = coins.BlackCoins = 0;
            }
            const auto box = BattleBox::Make(coins, points, request.ReadHero().Level);
            const auto& chosen = request.ReadPlayer().Achivements;
            const int more =
                10 * chosen.GetCount(EStartMapBonus::MasterExtermiation) +
                (result.Type == EGerb::DefendTerra ? 20 * chosen.GetCount(EStartMapBonus::ExtendedRaid) : 0);
            box->AdditionAwardPoints = promised + points * more / 100; // percent
            return GiveOpenBox(request, box);
        }

        bool Pay(Request& request, ERespawn way)
        {
            auto& player = request.Player();
            if (way == ERespawn::Crystal)
                return player.TryBuy(ECurrency::Crystal, RespawnCrystals);
            if (way == ERespawn::Social)
                return player.TryBuy(ECurrency::LifeSocial, 1);
            if (way != ERespawn::Fial && way != ERespawn::Skill)
                return player.TryBuy(ECurrency::Life, 1);
            for (const auto& essence : player.Bonuses.GetAllGroup(EBonusGroup::Fial))
                if (SpendBonus(request, essence.Id))
                    return true;
            return false;
        }

        // Always answered: the window waits for nothing else. A repeat finds no defeat, and costs nothing.
        Outcome Respawn(Request& request, ERespawn way)
        {
            auto place = ERespawnPos::None;
            const auto defeat = request.Me().Ledger.Read().Defeat;
            if (defeat == EDefeat::None || (defeat == EDefeat::HeroKilled && Pay(request, way)))
            {
                place =
                    way == ERespawn::Crystal && defeat != EDefeat::None ? ERespawnPos::InBattle : ERespawnPos::AtBase;
                request.Me().Ledger->Defeat = EDefeat::None;
            }
            SendCurrencies(request);
            request.Send(EventCode::Respawn, RespawnResult{place});
            return Done;
        }
    }

    void SendDefeat(Request& request, EDefeat defeat)
    {
        auto& ledger = *request.Me().Ledger;
        if (ledger.Defeat != EDefeat::CapsuleDestroyed) // the hero's death after it changes nothing
            ledger.Defeat = defeat;
        // Who has none left is shown out, and pays for the next one.
        ledger.OwesLife = request.Player().Currencies.IsHasLife(); // which adds those that are due
        request.Send(EventCode::Defeat, DefeatResult{ledger.Defeat});
    }

    void AddOutcomeRequests(RequestTable& table)
    {
        table.Payload(OperationCode::RequestVictoryPrizes, EAsker::OnMap, &GivePrizes);
        table.Id(OperationCode::Respawn, EAsker::OnMap, &Respawn);
    }
}
