#pragma once

#include <functional>
#include <map>
#include <memory>

#include "base/Lifetime.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    struct Hand;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;

    // What the player's artefacts do in battle. Each recomputation applies those that he holds anew and withdraws the
    // rest.
    class ArtBonusesSystem
    {
    public:
        static constexpr float Interval = 10; // seconds between recomputations, for which the buffs last

        static ArtBonusesSystem& I()
        {
            static ArtBonusesSystem one;
            return one;
        }

        int USynergyNetworkPrev = 0; // groups of four amplifiers, as of the last change

        void SetBonuses();
        void SetBonus(EBonus bonus, int value); // the sum of the artefacts' rarities; 0 withdraws it

        static void ForAllTurrets(const std::function<void(BuildingFrontController&)>& action);

    private:
        Lifetime Renew(EBonus bonus, int strength); // ends the handlers of its last application
        void SetSynergyNetwork(int value, int strength);

        std::map<EBonus, int> bonuses_;
        std::map<EBonus, std::shared_ptr<char>> applications_; // each one's handlers live as long as it does
    };
}
