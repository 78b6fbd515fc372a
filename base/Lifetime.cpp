/*
 * Ties callbacks to a token that dies with its owner.
 */
#include "base/Lifetime.h"

namespace Trelvane
{
    constinit const Lifetime Ownerless;

    Subscriber::Subscriber() : life_(std::make_shared<char>()) {}

    Lifetime::Lifetime(const Subscriber* owner) : Lifetime(owner ? owner->Life() : std::weak_ptr<const void>()) {}

    std::function<void()> Lifetime::Guard(std::function<void()> action) const
    {
        // The copied life is a weak link, so it doesn't keep the owner alive.
        return [life = *this, action = std::move(action)]
        {
            if (!life.IsOver())
                action();
        };
    }
}
