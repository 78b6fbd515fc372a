#pragma once

namespace Trelvane::Client
{
    // Something in the world that answers a tap.
    class IClick
    {
    public:
        virtual void OnClick() = 0;

    protected:
        ~IClick() = default;
    };
}
