/*
 * Holds a text resource as its name and content, and describes Ref<TextFile> to the type system
 * through the table shared by resources.
 */
#pragma once

#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    // A text among the assets.
    struct TextFile
    {
        std::string Name;
        std::string Text;

        static constexpr std::string_view Ending = ".txt";
        static Result<Ref<TextFile>> Load(const ResourceFile& file);
    };
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::TextFile>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::TextFile>
{
};
