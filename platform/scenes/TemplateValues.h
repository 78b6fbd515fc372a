#pragma once

#include "platform/objects/Object.h"
#include "platform/scenes/TemplateText.h"

namespace Trelvane::Platform
{
    // Why a value does not fit its field.
    struct TemplateFault
    {
        int Line;
        std::string Text;
    };

    // Fills values of every type from what a person wrote. Paths of objects are looked up from the given one:
    // first below it, then below its parent, and so on; of several the nearest counts.
    class TemplateValues
    {
    public:
        explicit TemplateValues(Object& from) : from_(from) {}

        void Read(const Type& type, void* target, const TemplateValue& value) const;

        void ReadRecordField(const Type& type, void* record, const std::string& name, const TemplateValue& value) const;

        // Fills a field of a component: a value, or the operations that an event calls.
        void ReadField(Component& component, const std::string& name, const TemplateValue& value) const;

    private:
        Object& FindObject(const TemplateValue& value, std::string_view path) const;
        void ReadGroup(const Type& type, void* target, const TemplateValue& value) const;
        void ReadRecord(const Type& type, void* target, const TemplateValue& value) const;
        void ReadLink(const LinkKind& kind, void* target, const TemplateValue& value) const;
        void Bind(Component& component, void* event, const EventKind& kind, const TemplateValue& value) const;

        Object& from_;
    };
}
