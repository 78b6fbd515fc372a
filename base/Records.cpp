/*
 * Holds what is known of record classes at run time and finds it by class or by full name. A
 * Record enters itself in the registry and in the Type entry of its class while it is being
 * constructed; its fields are collected at the first request, those of its base in front. The
 * registry keeps plain pointers and drops none of them, so a Record must stay at its address for
 * as long as lookups are made.
 */
#include "base/Records.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include <cxxabi.h>

namespace Trelvane
{
    namespace
    {
        struct Registry
        {
            std::unordered_map<std::type_index, const Record*> ByClass;
            std::map<std::string, const Record*, std::less<>> ByName;
        };

        Registry& Registered()
        {
            // A static inside the function exists as soon as the first Record asks for it, in
            // whatever order the .cpp files are initialised.
            static Registry registry;
            return registry;
        }

        void Replace(std::string& text, std::string_view part, std::string_view by)
        {
            // Starts again from the front each time, so the new text must not contain the old one,
            // or this would not end.
            for (size_t at; (at = text.find(part)) != std::string::npos;)
                text.replace(at, part.size(), by);
        }

        // "Trelvane.Common.Player", and for a template "Trelvane.Common.Count<Trelvane.Common.EMob>". Names travel:
        // those of the standard library, which each compiler spells in its own way, become the same everywhere.
        std::string FullName(const std::type_info& type)
        {
            int status = 0;
            const std::unique_ptr<char, void (*)(void*)> plain(
                abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
            std::string name = plain ? plain.get() : type.name();
            // The order matters: the string class below is matched without inline namespaces and
            // without a blank between closing brackets, and the patterns with :: must be done
            // before the colons become dots.
            for (const auto* inlined : {"__cxx11::", "__ndk1::", "__1::"})
                Replace(name, inlined, "");
            Replace(name, " >", ">");
            Replace(name, "std::basic_string<char, std::char_traits<char>, std::allocator<char>>", "string");
            for (size_t at; (at = name.find("std::shared_ptr<")) != std::string::npos;)
            {
                name.erase(name.find('>', at), 1); // a reference holds a record, which is no template
                name.erase(at, std::string_view("std::shared_ptr<").size());
            }
            Replace(name, "::", ".");
            return name;
        }
    }

    void FieldCollector::Add(std::string_view names, const void* const* addresses, const Type* const* types)
    {
        const auto* start = static_cast<const std::byte*>(object_);
        for (; *types; ++types, ++addresses)
        {
            // For "Id, Name" the first round takes Id and leaves " Name", from which the next
            // strips the blank. The names are views into the given text, which must outlive the
            // fields.
            const auto comma = names.find(',');
            auto name = names.substr(0, comma);
            name.remove_prefix(std::min(name.find_first_not_of(" \t\n"), name.size()));
            name = name.substr(0, name.find_last_not_of(" \t\n") + 1);
            names.remove_prefix(comma == std::string_view::npos ? names.size() : comma + 1);
            fields_.push_back({name, *types, static_cast<const std::byte*>(*addresses) - start});
        }
    }

    Record::Record(const Description& description) : description_(description), name_(FullName(*description.Class))
    {
        description_.Declared->Registered = this;
        description_.Declared->Size = description_.Size;
        Registered().ByClass[*description_.Class] = this;
        if (!Registered().ByName.emplace(name_, this).second)
            throw std::logic_error("in two RECORDS lines: " + name_);
    }

    std::string_view Record::ShortName() const
    {
        // Cut at the bracket first, as the arguments can hold dots too:
        // Trelvane.Common.Count<Trelvane.Common.EMob> gives Count<Trelvane.Common.EMob>.
        const std::string_view plain = std::string_view(name_).substr(0, name_.find('<'));
        return std::string_view(name_).substr(plain.rfind('.') + 1);
    }

    std::span<const Field> Record::Fields() const
    {
        // Not done in the constructor, because the Record of the base may be constructed after
        // this one, and AsRecord throws until then. A field at 8 in a base that lies at 16 gets
        // the offset 24.
        std::call_once(collected_,
                       [this]
                       {
                           if (description_.Base)
                               for (const auto& field : description_.Base->AsRecord().Fields())
                                   fields_.push_back({field.Name, field.Type, field.Offset + description_.BaseOffset});
                           description_.CollectOwn(fields_);
                           if (fields_.size() > MostFields)
                               throw std::logic_error("too many fields: " + name_);
                       });
        return fields_;
    }

    const Field* Record::Find(std::string_view name) const
    {
        const auto fields = Fields();
        // The first match wins, so a base field hides an own field of the same name.
        const auto found = std::ranges::find(fields, name, &Field::Name);
        return found == fields.end() ? nullptr : &*found;
    }

    std::string Record::TextOf(const void* object) const
    {
        return description_.ToText ? description_.ToText(object) : std::string(ShortName());
    }

    std::optional<ptrdiff_t> Record::OffsetOf(const Record& base) const
    {
        if (this == &base)
            return 0;
        if (!description_.Base)
            return std::nullopt;
        // Offsets add up along the chain: a base 8 bytes into its child, which itself lies 16
        // bytes into this class, is at 24.
        const auto rest = description_.Base->AsRecord().OffsetOf(base);
        return rest ? std::optional(*rest + description_.BaseOffset) : std::nullopt;
    }

    const Record* Record::Find(const std::type_info& type)
    {
        const auto found = Registered().ByClass.find(type);
        return found == Registered().ByClass.end() ? nullptr : found->second;
    }

    const Record* Record::FindByName(std::string_view name)
    {
        const auto found = Registered().ByName.find(name);
        return found == Registered().ByName.end() ? nullptr : found->second;
    }

    std::vector<const Record*> Record::All()
    {
        std::vector<const Record*> all;
        for (const auto& [name, record] : Registered().ByName)
            all.push_back(record);
        return all;
    }
}
