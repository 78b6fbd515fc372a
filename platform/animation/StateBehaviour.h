#pragma once

#include <string>
#include <string_view>

#include "base/Fields.h"
#include "base/Ref.h"
#include "platform/objects/ComponentClass.h"

namespace Trelvane::Platform
{
    class Animator;
    class StateBehaviour;

    struct StateBehaviourClass
    {
        std::string Name; // without namespaces
        Ref<StateBehaviour> (*Create)();
        const Type* Fields;

        static const StateBehaviourClass* Find(std::string_view name);
        static void Announce(const StateBehaviourClass& known);
    };

    // Where an animator is in one of its states.
    struct StateMoment
    {
        std::string_view State;
        int Layer;
        float Seconds; // since it was entered
        float Share;   // of the clip; above 1 when it runs again
    };

    // What the game does in a state of an animator. A class of them names its fields and itself as components do, with
    // FIELDS_AFTER(StateBehaviour, ...) and RECORDS. Each animator has its own.
    class StateBehaviour
    {
    public:
        FIELDS()

        virtual ~StateBehaviour() = default;

        virtual void OnEnter(Animator&, const StateMoment&) {}
        virtual void OnUpdate(Animator&, const StateMoment&) {} // every frame in between
        virtual void OnLeave(Animator&, const StateMoment&) {}

        template <class T>
        static void Announce()
        {
            if constexpr (!std::is_same_v<T, StateBehaviour>)
                StateBehaviourClass::Announce({ComponentClass::NameOf(typeid(T)),
                                               []() -> Ref<StateBehaviour> { return MakeRef<T>(); }, &TypeOf<T>()});
        }
    };
}
