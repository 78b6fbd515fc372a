#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <stdexcept>
#include <type_traits>

#include "base/Event.h"
#include "base/Types.h"

namespace Trelvane::Platform
{
    class Object;

    // A reference to an object or component of a scene. It tests as none from the moment in which its target
    // is gone. Inside a map or set it keeps its place, so that dead entries can be dropped.
    template <class T>
    class Link
    {
    public:
        Link() = default;
        Link(std::nullptr_t) {}
        Link(T* target) : target_(target)
        {
            if (target)
                life_ = target->Subscriber::Life();
        }

        template <class U>
            requires std::is_convertible_v<U*, T*>
        Link(const Link<U>& other) : target_(other.target_), life_(other.life_)
        {
        }

        T* Get() const { return life_.expired() ? nullptr : target_; }
        operator T*() const { return Get(); }
        T& operator*() const { return *operator->(); }

        T* operator->() const
        {
            if (auto* target = Get())
                return target;
            throw std::logic_error(target_ ? "a destroyed object was used" : "an empty link was used");
        }

        friend bool operator<(const Link& a, const Link& b) { return a.life_.owner_before(b.life_); }

    private:
        template <class U>
        friend class Link;
        friend struct std::hash<Link>;

        T* target_ = nullptr;
        std::weak_ptr<const void> life_;
    };

    // A field that its template must fill. That is checked once, when the template is loaded, so the code uses it
    // without asking.
    template <class T>
    class Required : public Link<T>
    {
    public:
        using Link<T>::Link;
        Required(const Link<T>& link) : Link<T>(link) {}
    };

    // Removes the links whose targets are gone from a list, set or map; tells how many went.
    template <class Container>
    size_t RemoveDead(Container& links)
    {
        return std::erase_if(links,
                             [](const auto& entry)
                             {
                                 if constexpr (requires { entry.first; })
                                     return !entry.first;
                                 else
                                     return !entry;
                             });
    }

    // How templates fill links, and how the links of a copied tree come to lead inside the copy.
    class LinkKind : public OtherKind
    {
    public:
        virtual const Subscriber* Target(const void* link) const = 0;
        virtual void Redirect(void* link, Subscriber* copyOfTarget) const = 0;
        virtual bool Set(void* link, Object& target) const = 0; // false when it has no such component
        virtual std::string ClassName() const = 0;
        virtual bool IsRequired() const = 0;

    protected:
        ~LinkKind() = default;
    };

    template <class T>
    struct LinkOperations final : LinkKind
    {
        constexpr explicit LinkOperations(bool isRequired) : isRequired_(isRequired) {}

        static Link<T>& In(void* link) { return *static_cast<Link<T>*>(link); }
        static const Link<T>& In(const void* link) { return *static_cast<const Link<T>*>(link); }

        void Copy(const void* from, void* to) const override { In(to) = In(from); }
        void Reset(void* link) const override { In(link) = nullptr; }
        bool IsZero(const void* link) const override { return !In(link); }
        const Subscriber* Target(const void* link) const override { return In(link).Get(); }
        void Redirect(void* link, Subscriber* copy) const override { In(link) = static_cast<T*>(copy); }
        bool Set(void* link, Object& target) const override;
        std::string ClassName() const override;
        bool IsRequired() const override { return isRequired_; }

    private:
        bool isRequired_;
    };
}

template <class T>
struct Trelvane::TypeTable<Trelvane::Platform::Link<T>>
{
    static constexpr Platform::LinkOperations<T> Operations{false};
    static constexpr Type Value{.Kind = EKind::Other, .Operations = static_cast<const OtherKind*>(&Operations)};
};

template <class T>
struct Trelvane::TypeTable<Trelvane::Platform::Required<T>>
{
    static constexpr Platform::LinkOperations<T> Operations{true};
    static constexpr Type Value{.Kind = EKind::Other, .Operations = static_cast<const OtherKind*>(&Operations)};
};

template <class T>
struct std::hash<Trelvane::Platform::Link<T>>
{
    size_t operator()(const Trelvane::Platform::Link<T>& link) const { return std::hash<T*>()(link.target_); }
};
