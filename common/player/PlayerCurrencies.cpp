/*
 * Method definitions for PlayerCurrencies: money, special currencies, drones and lifes. Methods
 * with a result hold NOT_BUILT_VALUE and those without one hold NOT_BUILT, so no balance is read
 * or changed by the text here.
 */
#include "common/player/PlayerCurrencies.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::span<const ECurrency> PlayerCurrencies::SpecialCurs()
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrencies::GetMoney(ECurrency cur) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrencies::GetSpecial(ECurrency cur) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<CurrencyAmmout> PlayerCurrencies::GetSpecials(bool all) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<int> PlayerCurrencies::GetSpecials(std::span<const ECurrency> list) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCurrencies::AddMoney(ECurrency cur, int add)
    {
        NOT_BUILT;
    }

    void PlayerCurrencies::SetSpecial(ECurrency cur, int value)
    {
        NOT_BUILT;
    }

    void PlayerCurrencies::AddSpecial(ECurrency cur, int add)
    {
        NOT_BUILT;
    }

    void PlayerCurrencies::RemoveDrones(int remove)
    {
        NOT_BUILT;
    }

    void PlayerCurrencies::RemoveDronesFloat(int removeInYellow)
    {
        NOT_BUILT;
    }

    void PlayerCurrencies::AddDrons(int& dron, int add, int baseCost)
    {
        NOT_BUILT;
    }

    int PlayerCurrencies::GetLifes() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCurrencies::SetLifes(int lifes)
    {
        NOT_BUILT;
    }

    bool PlayerCurrencies::TryLifesRestore() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCurrencies::ClampLife()
    {
        NOT_BUILT;
    }

    std::string PlayerCurrencies::LifeString() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrencies::GetLifeRestore() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrencies::GetLifeRestoreFull() const
    {
        NOT_BUILT_VALUE;
    }
}
