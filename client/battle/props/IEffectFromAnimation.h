#pragma once

namespace Trelvane::Client
{
    // A component whose object's clips ask for sounds and effects by number: Events = {0.4 = SpawnEffect(1)}.
    class IEffectFromAnimation
    {
    public:
        virtual void SpawnEffect(int number) = 0;

    protected:
        ~IEffectFromAnimation() = default;
    };
}
