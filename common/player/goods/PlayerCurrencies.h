#pragma once

#include <span>
#include <vector>

#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    // The player's wallet, and his lives, which come back with time.
    struct PlayerCurrencies
    {
        static constexpr int YCost = 1, RCost = 2, BCost = 3; // what a drone is worth in yellow ones
        static constexpr int YCost2 = 2, RCost2 = 4, BCost2 = 6;
        static constexpr int SpecialsStart = ToNumber(ECurrency::Trofey);

        // The special currencies that are shown as the player's holdings.
        static std::span<const ECurrency> SpecialCurs();

        int SpentGold = 0; // obsolete: in old profiles only
        int SpentCrystals = 0;
        int Gold = 0;
        int Crystals = 0;
        float Likes = 0;
        int Time = 0; // seconds of speed-up
        int DronYellow = 0;
        int DronRed = 0;
        int DronBlue = 0;
        std::vector<int> Specials;    // by currency, from SpecialsStart; grows on demand
        mutable int LastLifeAdd = -1; // global second from which the next life counts; -1: lives do not come back
        int MaxLifes = 3;

    private:
        mutable int Lifes = 0; // as of LastLifeAdd

    public:
        FIELDS(SpentGold, SpentCrystals, Gold, Crystals, Likes, Time, DronYellow, DronRed, DronBlue, Specials,
               LastLifeAdd, MaxLifes, Lifes)

        int GetMoney(ECurrency cur) const;

        // The same, but drones of one colour count what could be paid in it when the others are converted.
        int GetFloatMoney(ECurrency cur, int part = 0) const;

        int GetSpecial(ECurrency cur) const;
        int Keys() const { return GetSpecial(ECurrency::Keys); }

        // What is held of the special currencies; with `all`, also those that were never held.
        std::vector<CurrencyAmmout> GetSpecials(bool all) const;
        std::vector<CurrencyAmmout> GetSpecials() const { return GetSpecials(SpecialCurs()); }
        std::vector<CurrencyAmmout> GetSpecials(std::span<const ECurrency> list) const;

        PlayerCurrencies GetClone() const { return *this; }

        // A negative amount takes. Nothing falls below zero; drones that lack are paid from the other colours.
        void AddMoney(ECurrency cur, int add);
        void SetSpecial(ECurrency cur, int value);
        void AddSpecial(ECurrency cur, int add);
        void SetKeys(int n) { SetSpecial(ECurrency::Keys, n); }

        void RemoveDrones(int remove);              // one for one: yellow, red, blue
        void RemoveDronesFloat(int removeInYellow); // by their worth
        void AddDrons(int& dron, int add, int baseCost);

        // Lives. Every reading first adds those that have come back since the last one.
        int GetLifes() const;
        void SetLifes(int lifes);
        bool TryLifesRestore() const;
        bool IsHasLife() const { return GetLifes() > 0; }
        bool IsFullHealth() const { return GetLifes() >= MaxLifes; }
        int GetNotEoughtHealth() const { return MaxLifes - Lifes; }
        void ClampLife();
        std::string LifeString() const;
        int GetLifeRestore() const;     // seconds until the next life
        int GetLifeRestoreFull() const; // seconds until all are back

    private:
        void AddCrystals(int add);
        void AddRandomDrones(int add);
    };
}
