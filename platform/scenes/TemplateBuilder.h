#pragma once

#include "platform/objects/Object.h"
#include "platform/scenes/TemplateText.h"
#include "platform/scenes/TemplateValues.h"

namespace Trelvane::Platform
{
    // Marks an object whose template names a class that this program doesn't know.
    class MissingComponent final : public Component
    {
    public:
        std::string Missing;
    };

    // Makes objects of what a template's text says. What can't be made is told and left out.
    class TemplateBuilder
    {
    public:
        explicit TemplateBuilder(std::string file) : file_(std::move(file)) {}

        // The objects come under a top of their own, in no scene yet.
        Ref<Object> Build(const TemplateText& text);

        const std::vector<std::string>& Errors() const { return errors_; }

    private:
        struct Filling
        {
            Component* Target;
            const TemplateNode* Node;
        };

        void BuildObjects(Object& parent, const std::vector<TemplateNode>& nodes);
        Object& CreateObject(Object& parent, const TemplateNode& node);
        void ReadObjectField(Object& object, const TemplateField& field);
        Component& GetComponent(Object& object, const TemplateNode& node);
        void CheckRequiredLinks(Component& component, const TemplateNode& node);
        void Fail(const TemplateNode& node, const std::string& field, const TemplateFault& fault);

        std::string file_;
        std::vector<std::string> errors_;
        std::vector<Filling> fillings_; // at the end, when every object that a link may mean is there
    };
}
