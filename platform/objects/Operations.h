#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "base/Types.h"

// The operations of a component that templates, clip events and delayed calls reach by name, in one line:
//     OPERATIONS(&Shop::Close, &Shop::Select)
// They take one argument or none. Those of the class named first in FIELDS_AFTER stay reachable.
#define OPERATIONS(...)                           \
    template <class Visitor>                      \
    static void VisitOperations(Visitor& visitor) \
    {                                             \
        visitor(#__VA_ARGS__, __VA_ARGS__);       \
    }

namespace Trelvane::Platform
{
    class Component;

    struct Operation
    {
        std::string_view Name;
        const Type* Argument; // nullptr when it takes none
        std::function<void(Component&, const void* argument)> Call;
        std::shared_ptr<void> (*CreateArgument)() = nullptr; // an empty one
    };

    // Takes down the operations of one class.
    template <class T>
    class OperationCollector
    {
    public:
        explicit OperationCollector(std::vector<Operation>& operations) : operations_(operations) {}

        template <class... Methods>
        void operator()(std::string_view names, Methods... methods)
        {
            (Add(NextName(names), methods), ...);
        }

    private:
        template <class Class, class Answer>
        void Add(std::string_view name, Answer (Class::*method)())
        {
            const auto call = [method](Component& component, const void*) { (static_cast<T&>(component).*method)(); };
            operations_.push_back({name, nullptr, call});
        }

        template <class Class, class Answer, class Argument>
        void Add(std::string_view name, Answer (Class::*method)(Argument))
        {
            using Value = std::remove_cvref_t<Argument>;
            const auto call = [method](Component& component, const void* argument)
            { (static_cast<T&>(component).*method)(*static_cast<const Value*>(argument)); };
            operations_.push_back(
                {name, &TypeOf<Value>(), call, []() -> std::shared_ptr<void> { return std::make_shared<Value>(); }});
        }

        // Cuts "&Shop::Close" off the front and answers "Close".
        static std::string_view NextName(std::string_view& names)
        {
            const auto comma = names.find(',');
            auto name = names.substr(0, comma);
            names.remove_prefix(comma == std::string_view::npos ? names.size() : comma + 1);
            name.remove_prefix(name.rfind(':') + 1);
            return name.substr(0, name.find_last_not_of(" \t\n") + 1);
        }

        std::vector<Operation>& operations_;
    };
}
