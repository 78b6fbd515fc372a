#pragma once

#include <array>
#include <optional>
#include <string>

#include "base/Fields.h"
#include "base/Result.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/ResearchBlock.h"

namespace Trelvane::Common
{
    struct Player;

    // How far a player has developed one kind of drone. The drones themselves are a currency.
    struct PlayerDron
    {
        ECurrency Id = ECurrency::DronYellow;
        int Form = 0; // 0 to 2
        int Melt = 0;
        int Lvl = 0;
        int Expa = 0;
        int Slot = 0;
        bool Open = false; // its line is open

        FIELDS(Id, Form, Melt, Lvl, Expa, Slot, Open)

        int GetLevelForOpenNextForm() const;
        bool CanSetNextForm() const;
        bool CanMelt() const { return Form >= 1 && Melt < 9; }

        // True when a level was gained, one at most.
        bool AddXp(int add, int limit);

        int GetBuyPrice(int league) const;
        int GetSellPrice(int league) const;
        int GetCollectionChance() const;                          // percent
        int GetDoNotDestroyChance() const { return Lvl * 4; }     // percent
        int GetReturnCostProcent() const { return Lvl * 4 + 50; } // percent
        int GetEffectTime() const { return Lvl * 180; }           // seconds
        std::string GetEffectTimeString() const;

        // Gives some of the spent drones back; answers how many.
        int TryDoNotDestroy(int cost, Player& player) const;

        // The effects of the kind, in signs of the icon font.
        std::string ToStringMelt(int meltCount) const;
        std::string ToString() const;
    };

    struct PlayerDrons
    {
        static constexpr std::array DronTypes{ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue};
        static constexpr std::array DronMobs{EMob::DronYellow, EMob::DronRed, EMob::DronBlue};

        std::array<PlayerDron, 3> Drons{PlayerDron{DronTypes[0]}, PlayerDron{DronTypes[1]}, PlayerDron{DronTypes[2]}};
        int Limit = 0;   // of the three currencies together
        int Lines = 0;   // open ones, up to 3
        int NextAdd = 0; // global second at which the next one comes by itself
        int BufBonus = 0;
        ResearchBlock Block{EResearchBlock::Dron};
        int AddIterval = 1200;

        FIELDS(Drons, Limit, Lines, NextAdd, BufBonus, Block, AddIterval)

        // Throws for a currency that is no drone.
        PlayerDron& GetDronType(ECurrency currency);
        const PlayerDron& GetDronType(ECurrency currency) const;
        PlayerDron& DronYellow() { return Drons[0]; }
        PlayerDron& DronRed() { return Drons[1]; }
        PlayerDron& DronBlue() { return Drons[2]; }

        // How many have come by now; with add the player gets them.
        int AddByTime(Player& player, bool add);
        bool CanAddLine(ECurrency type) const;
        [[nodiscard]] std::optional<Failure> SetNextForm(ECurrency dronId);
    };
}
