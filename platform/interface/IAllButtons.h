#pragma once

namespace Trelvane::Platform
{
    // Only the left button of the mouse presses and drags widgets. One that answers to the others, too, derives from
    // this as well.
    class IAllButtons
    {
    protected:
        ~IAllButtons() = default;
    };
}
