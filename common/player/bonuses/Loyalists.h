#pragma once

namespace Trelvane::Common
{
    struct PlayerBonuses;

    // The bonus "Force of loyalists": each raises the citizens for good.
    class Loyalists
    {
    public:
        static constexpr int Most = 12; // that a player can use

        static int GetRoom(const PlayerBonuses& bonuses); // for further ones, beside those that he holds
    };
}
