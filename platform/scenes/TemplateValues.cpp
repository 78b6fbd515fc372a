/*
 * Writes parsed values into memory whose layout a Type describes. Read deals with single words and
 * passes groups to ReadGroup, which calls Read for the items, so nested lists, maps and records
 * come from the two calling each other. ReadField is the way in for a component: it sends events
 * to Bind and other fields to ReadRecordField. Links and event targets go through FindObject,
 * which searches outwards from the object the values belong to. A mismatch throws TemplateFault
 * with the line of the value, and nothing written before it is undone.
 */
#include "platform/scenes/TemplateValues.h"

#include <charconv>
#include <deque>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/TextKind.h"
#include "platform/objects/FieldWalk.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Platform
{
    namespace
    {
        using EShape = TemplateValue::EShape;

        // Being noreturn, it can stand as the last statement of a function that has to return
        // something, as in FindObject.
        [[noreturn]] void Fail(const TemplateValue& value, std::string text)
        {
            throw TemplateFault{value.Line, std::move(text)};
        }

        template <class Number>
        Number ReadNumber(const TemplateValue& value)
        {
            Number number{};
            const char* start = value.Text.data();
            const char* end = start + value.Text.size();
            const auto read = std::from_chars(start, end, number);
            // The whole text has to be used up: "5x" leaves ptr before the end and fails. A number
            // beyond the range of Number fails through ec.
            if (read.ec != std::errc() || read.ptr != end || start == end)
                Fail(value, fmt::format("'{}' is not {}", value.Text,
                                        std::is_integral_v<Number> ? "a whole number" : "a number"));
            return number;
        }

        int64_t ReadMember(const Type& type, const TemplateValue& value)
        {
            const auto member = type.Names().Parse(value.Text);
            if (!member)
                Fail(value, fmt::format("{} has no '{}'", type.Names().Type(), value.Text));
            return *member;
        }

        const EventKind* EventIn(const Field& field)
        {
            // The kind is tested first, since AsOther belongs to types of kind Other. Null tells
            // the caller that the field is no event.
            return field.Type->Kind == EKind::Other ? dynamic_cast<const EventKind*>(&field.Type->AsOther()) : nullptr;
        }

        // The nearest object whose name, and whose children's names, make up the path.
        Object* FindPath(Object& top, std::string_view path)
        {
            const auto slash = path.find('/');
            const auto name = path.substr(0, slash);
            // The queue makes the search go level by level, beginning with top itself, so an
            // object near the top wins over a deeper one of the same name.
            std::deque<Object*> level{&top};
            while (!level.empty())
            {
                auto* found = level.front();
                level.pop_front();
                for (const auto& child : found->Children())
                    level.push_back(child.get());
                if (found->Name != name)
                    continue;
                // For "Header/Close/Icon", found is a Header; rest becomes "Close/Icon" and found
                // its child Close, then rest becomes "Icon" and found that child. If a step finds
                // no child, found is null and the search goes on to the next object called Header.
                for (auto rest = path; found && rest.find('/') != std::string_view::npos;)
                {
                    rest.remove_prefix(rest.find('/') + 1);
                    found = found->Child(rest.substr(0, rest.find('/')));
                }
                if (found)
                    return found;
            }
            return nullptr;
        }
    }

    void TemplateValues::Read(const Type& type, void* target, const TemplateValue& value) const
    {
        // Calls have a meaning in Bind alone, which looks at the shape itself and doesn't come
        // through here with the call.
        if (value.Shape == EShape::Call)
            Fail(value, "only an event calls something");
        if (value.Shape == EShape::Group)
            return ReadGroup(type, target, value);

        switch (type.Kind)
        {
        case EKind::Bool:
            if (value.Text != "true" && value.Text != "false")
                Fail(value, fmt::format("'{}' is neither true nor false", value.Text));
            *static_cast<bool*>(target) = value.Text == "true";
            break;
        case EKind::Int:
        case EKind::Enum:
            // Numbers are read with 64 bits first; WriteInteger then tells whether the target's
            // own type can hold the value. Members of an enum take the same way once their name is
            // looked up.
            if (!WriteInteger(type, target,
                              type.Kind == EKind::Int ? ReadNumber<int64_t>(value) : ReadMember(type, value)))
                Fail(value, fmt::format("'{}' is too large", value.Text));
            break;
        case EKind::Real:
            // The kind covers both widths, so the size decides which type is written.
            if (type.Size == sizeof(float))
                *static_cast<float*>(target) = ReadNumber<float>(value);
            else
                *static_cast<double*>(target) = ReadNumber<double>(value);
            break;
        case EKind::Text: *static_cast<std::string*>(target) = value.Text; break;
        case EKind::Optional:
        case EKind::Ref:
            // A word other than "none" is meant for the content: for an optional int, 5 goes to
            // ReadGroup, which makes the inner value and reads the same 5 into it.
            if (value.Text != "none")
                ReadGroup(type, target, value);
            else
                SetToZero(type, target);
            break;
        case EKind::Other:
            if (const auto* link = dynamic_cast<const LinkKind*>(&type.AsOther()))
                ReadLink(*link, target, value);
            else if (const auto* text = dynamic_cast<const TextKind*>(&type.AsOther()))
            {
                if (!text->Parse(value.Text, target))
                    Fail(value, fmt::format("'{}' is not understood", value.Text));
            }
            break;
        // Lists, sets, maps and records need their brackets even around a single item: a list of
        // one number is [5], not 5.
        default: Fail(value, fmt::format("'{}' stands where a group in brackets belongs", value.Text));
        }
    }

    void TemplateValues::ReadGroup(const Type& type, void* target, const TemplateValue& value) const
    {
        switch (type.Kind)
        {
        case EKind::Record: ReadRecord(type, target, value); break;
        case EKind::Optional:
            // The inner value is made before it is read, so after a fault the optional is no
            // longer empty.
            Read(*type.Item, static_cast<const OptionalOperations*>(type.Operations)->Emplace(target), value);
            break;
        case EKind::Ref:
        {
            // The new record is filled before it is set, so a fault inside it leaves the target
            // with what it had.
            auto record = type.Item->AsRecord().Create();
            Read(*type.Item, record.get(), value);
            static_cast<const RefOperations*>(type.Operations)->Set(target, std::move(record));
            break;
        }
        case EKind::List:
        {
            const auto& list = *static_cast<const ListOperations*>(type.Operations);
            // A list may refuse the wanted count; it is asked before any item is read, and Count
            // then supplies the number for the message.
            if (!list.Resize(target, value.Items.size()))
                Fail(value, fmt::format("there is room for {} values only", list.Count(target)));
            for (size_t i = 0; i < value.Items.size(); ++i)
                Read(*type.Item, list.At(target, i), value.Items[i]);
            break;
        }
        case EKind::Map:
        {
            // The old entries go first, so the text gives the map's whole content. For {Gold = 5},
            // PutByText turns "Gold" into a key and returns the place where 5 is read.
            static_cast<const MapOperations*>(type.Operations)->Clear(target);
            for (size_t i = 0; i < value.Items.size(); ++i)
            {
                if (value.Names[i].empty())
                    Fail(value.Items[i], "a value without its key");
                void* item = PutByText(type, target, value.Names[i]);
                if (!item)
                    Fail(value.Items[i], fmt::format("'{}' is no key here", value.Names[i]));
                Read(*type.Item, item, value.Items[i]);
            }
            break;
        }
        case EKind::Set:
        {
            const auto& set = *static_cast<const SetOperations*>(type.Operations);
            set.Clear(target);
            for (const auto& item : value.Items)
            {
                const std::function<void(void*)> fill = [&](void* place) { Read(*type.Item, place, item); };
                // Insert takes a plain function and a context pointer, and a lambda that captures
                // can't become a plain function. So the address of fill travels as the context and
                // is cast back inside. The const_cast is there because the context is not const;
                // fill lives until the call returns.
                set.Insert(target, const_cast<std::function<void(void*)>*>(&fill),
                           [](void* context, void* place)
                           {
                               (*static_cast<std::function<void(void*)>*>(context))(place);
                               return true;
                           });
            }
            break;
        }
        default: Fail(value, "a single value belongs here");
        }
    }

    void TemplateValues::ReadRecord(const Type& type, void* target, const TemplateValue& value) const
    {
        // (0, 90, 0) is read as a Vector3 and turned by Euler into a rotation, while a group of
        // four falls through and fills the quaternion's own fields one by one.
        if (&type == &TypeOf<Quaternion>() && value.Items.size() == 3) // people think in angles
        {
            Vector3 angles;
            ReadRecord(TypeOf<Vector3>(), &angles, value);
            *static_cast<Quaternion*>(target) = Quaternion::Euler(angles);
            return;
        }
        const auto fields = type.AsRecord().Fields();
        for (size_t i = 0; i < value.Items.size(); ++i)
        {
            // Named items count in the position too: in (X = 1, 2) the 2 has index 1 and goes to
            // the second field. Fields that aren't mentioned keep their value.
            if (!value.Names[i].empty())
                ReadRecordField(type, target, value.Names[i], value.Items[i]);
            else if (i < fields.size())
                Read(*fields[i].Type, fields[i].In(target), value.Items[i]);
            else
                Fail(value.Items[i], fmt::format("there are only {} fields", fields.size()));
        }
    }

    void TemplateValues::ReadRecordField(const Type& type, void* record, const std::string& name,
                                         const TemplateValue& value) const
    {
        const auto fields = type.AsRecord().Fields();
        const auto field = std::ranges::find(fields, name, [](const Field& f) { return WrittenName(f.Name); });
        if (field == fields.end())
            Fail(value, fmt::format("there is no field '{}'", name));
        Read(*field->Type, field->In(record), value);
    }

    void TemplateValues::ReadLink(const LinkKind& kind, void* target, const TemplateValue& value) const
    {
        if (value.Text == "none")
            return kind.Reset(target);
        auto& object = FindObject(value, value.Text);
        // The object is settled by its path alone. If it lacks what the link needs, no other
        // object of the same path is tried.
        if (!kind.Set(target, object))
            Fail(value, fmt::format("{} has no {}", value.Text, kind.ClassName()));
    }

    Object& TemplateValues::FindObject(const TemplateValue& value, std::string_view path) const
    {
        if (path == ".")
            return from_;
        // This gives the template object itself, where a "From" field makes a copy of it.
        if (path.starts_with('@'))
        {
            if (auto* found = Templates::Find(path.substr(1)))
                return *found;
            Fail(value, fmt::format("there is no template '{}'", path.substr(1)));
        }
        // Each round searches everything below top, first from the own object, then from its
        // parent and so on, so the closest match wins. During a Build the last round starts at the
        // builder's nameless top, so objects of scenes already loaded are not found.
        for (auto* top = &from_; top; top = top->Parent())
            if (auto* found = FindPath(*top, path))
                return *found;
        Fail(value, fmt::format("there is no object '{}'", path));
    }

    void TemplateValues::ReadField(Component& component, const std::string& name, const TemplateValue& value) const
    {
        // Comes before the class's fields, because it is a state of the component that has to be
        // changed through SetEnabled.
        if (name == "Enabled")
        {
            bool isEnabled = true;
            Read(TypeOf<bool>(), &isEnabled, value);
            return component.SetEnabled(isEnabled);
        }
        const auto& type = *component.Class().Fields;
        void* whole = dynamic_cast<void*>(&component);
        // Must stand before AsRecord, as a class that isn't registered has no fields to list.
        if (!type.Registered)
            Fail(value, fmt::format("there is no field '{}'", name));
        // Events are looked for first: binding needs the component, which Read and ReadRecordField
        // don't know.
        for (const auto& field : type.AsRecord().Fields())
            if (const auto* event = EventIn(field); event && WrittenName(field.Name) == name)
                return Bind(component, field.In(whole), *event, value);
        ReadRecordField(type, whole, name, value);
    }

    // "Shop.Close", "Shop.Select(3)", or several of them in brackets.
    void TemplateValues::Bind(Component& component, void* event, const EventKind& kind,
                              const TemplateValue& value) const
    {
        if (value.Shape == EShape::Group)
        {
            // Items are bound one after another, so a fault in one leaves those before it bound
            // and those after it out.
            for (const auto& item : value.Items)
                Bind(component, event, kind, item);
            return;
        }
        // "Header/Close.Hide" splits into the path "Header/Close" and the operation "Hide".
        // Without a dot rfind gives npos, npos + 1 wraps to 0, and the whole text names an
        // operation on the own object.
        const auto dot = value.Text.rfind('.');
        const auto name = value.Text.substr(dot + 1);
        auto& object = dot == std::string::npos ? from_ : FindObject(value, value.Text.substr(0, dot));
        // The first component that has the operation is taken, and a fault in its arguments
        // doesn't lead on to the next one.
        for (const auto& target : object.Components())
        {
            const auto* operation = target->Class().FindOperation(name);
            if (!operation)
                continue;

            Binding binding{event, &kind, target.get(), operation, nullptr};
            // More than one argument is never right, and a single one only if the operation takes
            // any.
            if (value.Items.size() > 1 || (!operation->Argument && !value.Items.empty()))
                Fail(value, fmt::format("{} takes {}", name, operation->Argument ? "one argument" : "no argument"));
            // An argument in the text is read now and fixed in the binding, whatever the event
            // brings. Without one, the operation must take nothing or exactly the type that the
            // event carries.
            if (!value.Items.empty())
            {
                // The operation makes the storage, so it has the type that Read is told to fill.
                // It moves into the binding after the read has succeeded.
                auto argument = operation->CreateArgument();
                Read(*operation->Argument, argument.get(), value.Items[0]);
                binding.Fixed = std::move(argument);
            }
            else if (operation->Argument && operation->Argument != kind.Argument())
                Fail(value, fmt::format("{} needs an argument that this event does not bring", name));
            return component.Bind(std::move(binding));
        }
        Fail(value, fmt::format("{} has no operation '{}'", object.Name, name));
    }
}
