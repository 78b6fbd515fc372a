/*
 * Keeps the announced classes by name and answers questions about them. Announce stores pointers,
 * not copies, so a class must outlive its entry; Find and FindConcrete read the same map.
 */
#include "platform/objects/ComponentClass.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <memory>
#include <stdexcept>

#include <cxxabi.h>

#include "base/Records.h"
#include "platform/objects/FieldWalk.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::map<std::string, const ComponentClass*, std::less<>>& Announced()
        {
            // Made at the first call, so it also serves static initializers of other files,
            // whatever their order.
            static std::map<std::string, const ComponentClass*, std::less<>> classes;
            return classes;
        }
    }

    const ComponentClass* ComponentClass::Find(std::string_view name)
    {
        const auto found = Announced().find(name);
        return found == Announced().end() ? nullptr : found->second;
    }

    const ComponentClass* ComponentClass::FindConcrete(std::string_view name)
    {
        const auto* known = Find(name);
        if (!known || known->Create)
            return known;
        // An abstract class is answered by the first concrete one derived from it, in the order of
        // names: Circle before Square.
        for (const auto& [other, derived] : Announced())
            if (derived->Create && derived->Fields->AsRecord().OffsetOf(known->Fields->AsRecord()))
                return derived;
        return nullptr;
    }

    void ComponentClass::Announce(const ComponentClass& known)
    {
        if (!Announced().emplace(known.Name, &known).second)
            throw std::logic_error("two classes of components share a name: " + known.Name);
    }

    const Operation* ComponentClass::FindOperation(std::string_view name) const
    {
        const auto found = std::ranges::find(Operations, name, &Operation::Name);
        return found == Operations.end() ? nullptr : &*found;
    }

    const std::vector<const Field*>& ComponentClass::LinkFields() const
    {
        // Filled at the first call. A class without links keeps an empty list, which counts as
        // filled, so it is not searched again.
        if (!linkFields_)
        {
            linkFields_.emplace();
            if (Fields->Registered)
                for (const auto& field : Fields->AsRecord().Fields())
                    if (HasLinks(*field.Type))
                        linkFields_->push_back(&field);
        }
        return *linkFields_;
    }

    std::string ComponentClass::NameOf(const std::type_info& type)
    {
        int status = 0;
        const std::unique_ptr<char, void (*)(void*)> whole(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                           &std::free);
        const std::string name = whole ? whole.get() : type.name();
        // In "Trelvane::Platform::Rectangle" the last colon is at 19, so the name starts at 20.
        // Without a colon npos + 1 wraps to 0 and the whole name stays.
        return name.substr(name.rfind(':') + 1);
    }
}
