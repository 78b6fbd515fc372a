#pragma once

#include <functional>
#include <memory>

namespace Trelvane
{
    // Base of objects whose handlers fall silent when the object dies without having left its events.
    class Subscriber
    {
    public:
        std::weak_ptr<const void> Life() const { return life_; }

    protected:
        Subscriber();
        Subscriber(const Subscriber&) : Subscriber() {}
        Subscriber& operator=(const Subscriber&) { return *this; }
        ~Subscriber() = default;

        void EndLife() { life_.reset(); }

    private:
        std::shared_ptr<const void> life_;
    };

    // How long a callback may be called: as long as its owner lives. Whoever takes one is given `this` or a link, or
    // `Ownerless` for a callback that captures nothing but values and links.
    class Lifetime
    {
    public:
        constexpr Lifetime() = default;
        Lifetime(const Subscriber* owner); // none counts as gone
        explicit Lifetime(std::weak_ptr<const void> life) : life_(std::move(life)), isBound_(true) {}

        template <class Link>
            requires requires(const Link& link) { static_cast<const Subscriber*>(link.Get()); }
        Lifetime(const Link& owner) : Lifetime(owner.Get())
        {
        }

        bool IsOver() const { return isBound_ && life_.expired(); }

        // The same action, silent from the end on.
        std::function<void()> Guard(std::function<void()> action) const;

    private:
        std::weak_ptr<const void> life_;
        bool isBound_ = false;
    };

    extern const Lifetime Ownerless;
}
