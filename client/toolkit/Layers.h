#pragma once

namespace Trelvane::Client
{
    // The layers that questions to the world are about: masks, unless they say otherwise.
    struct Layers
    {
        static inline int TerraMask = 0, CameraMask = 0; // the ground and what stands on it
        static inline int AttackMask = 0, ClickMask = 0; // the same with all who fight
        static inline int BulletsMask = 0;               // the layer's number

        // Numbers.
        static constexpr int IgnoreRaycast = 2;
        static constexpr int Player = 9;
        static constexpr int Hider = 14;
        static constexpr int Decal = 21;

        static void Init();
    };
}
