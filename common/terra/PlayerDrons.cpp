/*
 * Defines the members of PlayerDron, a single entry, and of PlayerDrons, which hands such entries
 * out by currency. Results by value come through NOT_BUILT_VALUE. The two GetDronType overloads
 * return references and so each adds a static PlayerDron.
 */
#include "common/terra/PlayerDrons.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerDron::GetLevelForOpenNextForm() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerDron::CanSetNextForm() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerDron::AddXp(int add, int limit)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerDron::GetBuyPrice(int league) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerDron::GetSellPrice(int league) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerDron::GetCollectionChance() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerDron::GetEffectTimeString() const
    {
        NOT_BUILT_VALUE;
    }

    // The method is const for the drone but takes the player by non-const reference, so a const
    // Player cannot be passed.
    int PlayerDron::TryDoNotDestroy(int cost, Player& player) const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerDron::ToStringMelt(int meltCount) const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerDron::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    PlayerDron& PlayerDrons::GetDronType(ECurrency currency)
    {
        NOT_BUILT;
        // This overload gives out a modifiable reference, so a write through it stays in the
        // static and is seen by later calls for any currency and any PlayerDrons.
        static PlayerDron none{};
        return none;
    }

    const PlayerDron& PlayerDrons::GetDronType(ECurrency currency) const
    {
        NOT_BUILT;
        // A separate object from the static in the overload above, so a write made through that
        // one does not show here.
        static PlayerDron none{};
        return none;
    }

    int PlayerDrons::AddByTime(Player& player, bool add)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerDrons::CanAddLine(ECurrency type) const
    {
        NOT_BUILT_VALUE;
    }

    std::optional<Failure> PlayerDrons::SetNextForm(ECurrency dronId)
    {
        NOT_BUILT_VALUE;
    }
}
