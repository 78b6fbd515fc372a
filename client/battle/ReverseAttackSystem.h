#pragma once

namespace Trelvane::Common
{
    struct PlayerReverseAttacks;
}

namespace Trelvane::Client
{
    // The attacks on the player's own terras.
    struct ReverseAttackSystem
    {
        static ReverseAttackSystem& I();

        void OnLoad(const Common::PlayerReverseAttacks& attacks);
        void Stop(bool block);
    };
}
