#pragma once

namespace Trelvane::Client
{
    // Something that a puzzle or a dialog unlocks.
    class IOpened
    {
    public:
        virtual void OpenKey(bool isOpen) = 0;

    protected:
        ~IOpened() = default;
    };
}
