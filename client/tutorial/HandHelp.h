#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A hand that flies to something in the world and taps there. There is one at a time.
    struct HandHelp
    {
        static HandHelp& I();

        Link<Image> Hand;

        void Show(const Transform& td); // one that is switched off is removed instead
        void Show(Vector3 center, const Image& original);

    private:
        static Routine NotMove(Link<Image> hand);
    };
}
