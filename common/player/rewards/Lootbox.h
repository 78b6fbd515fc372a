#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "common/player/IEntity.h"
#include "common/player/rewards/VictoryPrize.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    enum class ERarety : uint8_t;
    enum class ETask : int;
    struct Player;

    // A box of prizes. Whoever opens it picks some and pays with the box's award points; the rest is paid out.
    struct Lootbox : IEntity
    {
        static constexpr int BonusForGoldCoin = 6;  // percent more prize money for each gold coin
        static constexpr int BonusForBlackCoin = 3; // percent off the prizes for each black coin

        int GoldCoins = 0;
        int BlackCoins = 0;
        int AdditionAwardPoints = 0; // on top of the farmed ones
        int FarmedCP = 0;            // award points
        int LootSize = 1;
        int Date = 0; // global second from which the opening time counts
        ETask Task{}; // what gave the box
        EMob Giver{}; // who gives it
        ELootboxType Type = ELootboxType::Daylik;
        ELootboxState State = ELootboxState::None;
        ERarety Luck{}; // ratings of the battle
        ERarety Mastery{};
        ERarety Multykill{};
        std::vector<VictoryPrize> Items;
        int BoughtPoints = 0; // of the additional ones: its coins don't multiply them

        FIELDS_AFTER(IEntity, GoldCoins, BlackCoins, AdditionAwardPoints, FarmedCP, LootSize, Date, Task, Giver, Type,
                     State, Luck, Mastery, Multykill, Items, BoughtPoints)

        // Makes it the player's next box; every closed one he has delays it.
        void ServerInit(const Player& player);
        void SetAPToItemsCost();

        bool IsDaylik() const { return Type == ELootboxType::Daylik; }
        bool IsGlavdaylik() const { return Type == ELootboxType::Glavdaylik; }
        bool IsGlavdaylikOrQuest() const;
        bool IsHasTimer() const { return Type == ELootboxType::Daylik || Type == ELootboxType::Free; }

        int GetAwardPoints() const { return AdditionAwardPoints + FarmedCP; }
        float GetApBonuses(Player& player) const; // more award points, by what the player has
        int GetAwardPointsForBuy() const;

        int GetOpenTimeAll() const; // seconds
        int GetOpenTime() const;    // global second at which a timed box opens; 0 for the others

        // The points that picking these prizes takes. Nothing when the player may not: a prize is not in the box, is
        // named twice or blocked, two are of those of which one may be taken, or the points do not suffice.
        std::optional<int> GetSpentAP(std::span<const int> prizeIds) const;

        int GetPrizeMoney(int spentAP) const; // for the points that were not spent
        int GetGoldWithoutLoot() const;
        int GoldCoinsBonus() const { return GoldCoins * BonusForGoldCoin; }
        int BlackCoinsBonus() const { return BlackCoins * BonusForBlackCoin; }
        float GetBlackCoinsDiscount() const; // factor on the price of prizes, never below 0
        int GetPrizeItemMoneyWithDiscount() const;

        std::string GetGoldCoinsBonusText() const;
        std::string GetBlackCoinsBonusText() const;
        std::vector<std::string> GetLootInfo() const; // what the box promises
        std::string GetInfo() const;
        std::string GetLootGroup() const; // the same for boxes of the same make
        std::string ToString() const override;

        static Ref<Lootbox> GetOpros(); // the sample that the survey shows
    };
}
