#pragma once

namespace Trelvane::Client
{
    struct Person;

    // A thing of a terra that acts on who stands on it: grass, a trap, a healing plate.
    class ITerraActiveElement
    {
    public:
        virtual void OnPersonNear(Person& person) = 0; // once a second

    protected:
        ~ITerraActiveElement() = default;
    };
}
