#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "base/Ref.h"
#include "base/Types.h"
#include "platform/objects/Operations.h"

namespace Trelvane
{
    struct Field;
}

namespace Trelvane::Platform
{
    class Component;

    // What the engine knows of one class of components.
    class ComponentClass
    {
    public:
        template <class T>
        static const ComponentClass& Of()
        {
            static const ComponentClass known = Describe<T>();
            return known;
        }

        // A class that a RECORDS line names, by its name without namespaces; nullptr when there is none.
        static const ComponentClass* Find(std::string_view name);

        // The same, or for an abstract class the first one by name that derives from it.
        static const ComponentClass* FindConcrete(std::string_view name);

        static void Announce(const ComponentClass& known);

        std::string Name;                     // without namespaces
        Ref<Component> (*Create)() = nullptr; // nullptr for an abstract class
        const Type* Fields = nullptr;         // nullptr when no RECORDS line names the class
        std::vector<Operation> Operations;

        // Which calls it answers to; the others are never made.
        bool HasFrame = false;
        bool HasLateFrame = false;
        bool HasPhysicsStep = false;

        const Operation* FindOperation(std::string_view name) const;

        const std::vector<const Field*>& LinkFields() const; // those that hold links, however deep

        static std::string NameOf(const std::type_info& type); // without namespaces

    private:
        mutable std::optional<std::vector<const Field*>> linkFields_;

        template <class T>
        static ComponentClass Describe();

        template <class T, class From = T>
        static void CollectOperations(std::vector<Operation>& operations);
    };
}
