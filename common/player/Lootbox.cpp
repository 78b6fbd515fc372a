/*
 * Holds the Lootbox members for set-up, prices, opening times, discounts and descriptive texts.
 * ServerInit and SetAPToItemsCost may change the box and use NOT_BUILT; the getters are const and
 * use NOT_BUILT_VALUE. GetOpros makes no use of an existing box and hands out a Ref.
 */
#include "common/player/Lootbox.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void Lootbox::ServerInit(const Player& player)
    {
        NOT_BUILT;
    }

    void Lootbox::SetAPToItemsCost()
    {
        NOT_BUILT;
    }

    bool Lootbox::IsGlavdaylikOrQuest() const
    {
        NOT_BUILT_VALUE;
    }

    float Lootbox::GetApBonuses(const Player& player) const
    {
        NOT_BUILT_VALUE;
    }

    int Lootbox::GetAwardPointsForBuy() const
    {
        NOT_BUILT_VALUE;
    }

    int Lootbox::GetOpenTimeAll() const
    {
        NOT_BUILT_VALUE;
    }

    int Lootbox::GetOpenTime() const
    {
        NOT_BUILT_VALUE;
    }

    int Lootbox::GetPrizeMoney(int spentAP) const
    {
        NOT_BUILT_VALUE;
    }

    int Lootbox::GetGoldWithoutLoot() const
    {
        NOT_BUILT_VALUE;
    }

    float Lootbox::GetBlackCoinsDiscount() const
    {
        NOT_BUILT_VALUE;
    }

    int Lootbox::GetPrizeItemMoneyWithDiscount() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Lootbox::GetGoldCoinsBonusText() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Lootbox::GetBlackCoinsBonusText() const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<std::string> Lootbox::GetLootInfo() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Lootbox::GetInfo() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Lootbox::GetLootGroup() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Lootbox::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Lootbox> Lootbox::GetOpros()
    {
        NOT_BUILT_VALUE;
    }
}
