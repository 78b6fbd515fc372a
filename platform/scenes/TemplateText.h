#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Result.h"

namespace Trelvane::Platform
{
    // A value as a person wrote it.
    struct TemplateValue
    {
        enum class EShape
        {
            Word,  // 5   true   Door   Header/Close   @UI/Row
            Text,  // "Shop"
            Group, // (1, 2)   [a, b]   (X = 1)   {Gold = 5}
            Call   // Shop.Select(3)
        };

        EShape Shape = EShape::Word;
        std::string Text;                 // of a word, a text or a call
        std::vector<std::string> Names;   // as many as items; empty for those without one
        std::vector<TemplateValue> Items; // of a group or a call
        int Line = 0;
    };

    struct TemplateField
    {
        std::string Name;
        TemplateValue Value;
    };

    // A component, with Name its class; or an object.
    struct TemplateNode
    {
        std::string Name;
        std::vector<TemplateField> Fields;
        std::vector<TemplateNode> Components;
        std::vector<TemplateNode> Children;
        int Line = 0;
    };

    // The text of a template or scene. What lies deeper belongs to the line above it:
    //
    //     Shop  Layer = 5                          an object, with fields of its own
    //         + Image  Sprite = UI/Panel           a component
    //             Color = #203040                  its fields, also on lines of their own
    //         Close                                a child
    //             + Button  OnClick = Shop.Hide    // a remark
    //
    struct TemplateText
    {
        std::vector<TemplateNode> Objects;
        std::vector<std::string> Errors; // "UI/Shop.object:12: ..."; what is sound is read all the same

        // The file of a resource; on any thread.
        static Result<TemplateText> Read(std::string_view path, std::string_view ending);

        static TemplateText Parse(std::string_view text, const std::string& file);
    };
}
