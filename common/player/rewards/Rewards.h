#pragma once

#include <optional>

#include "base/Result.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EMob : int;
    struct AnyItem;
    struct Player;
}

// What a player has earned, and fetches when he likes. Each check says why not; the doing counts on its check.
namespace Trelvane::Common::Rewards
{
    // A step of the pyramid. Likes are counted, not spent. A step that is no bonus to use brings goods, which the
    // server draws.
    std::optional<Failure> CheckPyramid(const Player& player, EBonus step);
    void TakePyramid(Player& player, EBonus step);

    // The money box comes with the first step of the pyramid, and breaks once.
    std::optional<Failure> CheckMoneyBox(const Player& player);
    void BreakMoneyBox(Player& player);

    // Won by the gold that was spent in a day.
    std::optional<Failure> CheckDayBonus(const Player& player, EBonus bonus);
    void TakeDayBonus(Player& player, EBonus bonus);

    // Days of play go into an ally, a drone or a building; the doing is PlayerUnlock::AddDaysToProgress.
    std::optional<Failure> CheckProgress(Player& player, const AnyItem& prize);

    // The costume of a kind of hero, for collected bonuses.
    std::optional<Failure> CheckSkin(const Player& player, EMob hero);
    void BuySkin(Player& player, EMob hero);
}
