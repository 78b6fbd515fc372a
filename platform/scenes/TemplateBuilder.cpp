/*
 * Turns parsed text into a tree of objects in two passes. BuildObjects makes objects and
 * components from the top down, sets the objects' own fields and notes which component is to be
 * filled from which node. Build then goes through these notes, reads the component fields and
 * checks the required links. A fault is caught at the field that caused it and kept as text, so
 * the other fields are still read. The notes point into the TemplateText, which has to stay
 * unchanged until Build returns.
 */
#include "platform/scenes/TemplateBuilder.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "platform/objects/Clone.h"
#include "platform/objects/FieldWalk.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Platform
{
    Ref<Object> TemplateBuilder::Build(const TemplateText& text)
    {
        // Starts with the parser's errors, so that Errors() tells of both stages, and drops those
        // of an earlier Build.
        errors_ = text.Errors;
        auto top = Object::CreateTemplate("");
        BuildObjects(*top, text.Objects);
        // Taking the list out leaves fillings_ empty, so a second Build doesn't meet pointers from
        // this one.
        for (const auto& [component, node] : std::exchange(fillings_, {}))
        {
            const TemplateValues values(component->GetObject());
            for (const auto& field : node->Fields)
            {
                try
                {
                    values.ReadField(*component, field.Name, field.Value);
                }
                catch (const TemplateFault& fault)
                {
                    Fail(*node, field.Name, fault);
                }
            }
            // Waits until the node's fields are read, since any of them may fill a link.
            CheckRequiredLinks(*component, *node);
        }
        return top;
    }

    void TemplateBuilder::CheckRequiredLinks(Component& component, const TemplateNode& node)
    {
        for (const auto* field : component.Class().LinkFields())
            VisitLinks(*field->Type, field->In(dynamic_cast<void*>(&component)),
                       [&](const LinkKind& kind, void* link)
                       {
                           // Where the target came from doesn't matter: one that a copied template
                           // brought along counts as well.
                           if (kind.IsRequired() && !kind.Target(link))
                               Fail(node, WrittenName(field->Name), {node.Line, "a required link is not filled"});
                       });
    }

    void TemplateBuilder::BuildObjects(Object& parent, const std::vector<TemplateNode>& nodes)
    {
        auto given = parent.Children(); // by the template that the parent is a copy of: their names mean them
        for (const auto& node : nodes)
        {
            const auto known =
                std::ranges::find(given, node.Name, [](const auto& child) -> auto& { return child->Name; });
            auto& object = known == given.end() ? CreateObject(parent, node) : **known;
            // Each given child is used up by one node. With two given children "Row" and three
            // nodes "Row", the first two nodes change those children and the third makes a new
            // object. The reference outlives the erase, because the parent still holds the child.
            if (known != given.end())
                given.erase(known);
            for (const auto& field : node.Fields)
            {
                try
                {
                    ReadObjectField(object, field);
                }
                catch (const TemplateFault& fault)
                {
                    Fail(node, field.Name, fault);
                }
            }
            // The component itself is made now and only its values wait, so a link can find a
            // component that stands further down in the text.
            for (const auto& component : node.Components)
                fillings_.push_back({&GetComponent(object, component), &component});
            // Children that came with a copied template are matched by name at this next level in
            // the same way.
            BuildObjects(object, node.Children);
        }
    }

    Object& TemplateBuilder::CreateObject(Object& parent, const TemplateNode& node)
    {
        const auto from = std::ranges::find(node.Fields, "From", &TemplateField::Name);
        if (from != node.Fields.end())
        {
            if (auto* copy = Clone(Templates::Find(from->Value.Text), {.Parent = &parent}))
            {
                // Otherwise the copy would go by the template's name, and paths written in the
                // text would miss it.
                copy->Name = node.Name;
                return *copy;
            }
            // After this the node still gets a plain object, so its components and children have a
            // place to go.
            Fail(node, from->Name, {from->Value.Line, fmt::format("there is no template '{}'", from->Value.Text)});
        }
        return Object::Create(node.Name, &parent);
    }

    void TemplateBuilder::ReadObjectField(Object& object, const TemplateField& field)
    {
        // Faults thrown from here are caught for each field in BuildObjects. "From" passes without
        // effect, as CreateObject has dealt with it.
        const TemplateValues values(object);
        if (field.Name == "Tag")
            values.Read(TypeOf<std::string>(), &object.Tag, field.Value);
        else if (field.Name == "Layer")
            values.Read(TypeOf<int>(), &object.Layer, field.Value);
        else if (field.Name == "Static")
            values.Read(TypeOf<bool>(), &object.IsStatic, field.Value);
        else if (field.Name == "Active")
        {
            // Read into a local first, because the state is changed through SetActive; a bad value
            // throws before that call.
            bool isActive = true;
            values.Read(TypeOf<bool>(), &isActive, field.Value);
            object.SetActive(isActive);
        }
        else if (field.Name != "From")
            throw TemplateFault{field.Value.Line, "an object has no such field"};
    }

    // A component that is there already is meant, as the transform or those of another template's copy are.
    Component& TemplateBuilder::GetComponent(Object& object, const TemplateNode& node)
    {
        // Two "+ Image" lines on one object thus mean the same component, filled by the first and
        // then by the second.
        for (const auto& component : object.Components())
            if (component->Class().Name == node.Name)
                return *component;
        // An abstract class is found but has no Create, hence the two different messages below.
        const auto* kind = ComponentClass::Find(node.Name);
        if (kind && kind->Create)
            return object.AddComponent(*kind);
        Fail(node, "", {node.Line, kind ? "the class is abstract" : "there is no such class of components"});
        // Gives the caller a component to note even now, and keeps the name that was asked for.
        auto& missing = object.AddComponent<MissingComponent>();
        missing.Missing = node.Name;
        return missing;
    }

    void TemplateBuilder::Fail(const TemplateNode& node, const std::string& field, const TemplateFault& fault)
    {
        // Reads like "Shop.scene:12: Close.Layer: 'x' is not a whole number"; without a field the
        // dot goes too. The line is that of the fault, which may lie below the node's own.
        errors_.push_back(fmt::format("{}:{}: {}{}{}: {}", file_, fault.Line, node.Name, field.empty() ? "" : ".",
                                      field, fault.Text));
    }
}
