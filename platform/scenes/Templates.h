#pragma once

#include <stdexcept>

#include "base/Result.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Platform
{
    struct TemplateText;

    // A template on its way. Routines can await it.
    class TemplateLoading
    {
    public:
        bool IsDone() const { return *progress_ == 1; }
        float Progress() const { return *progress_; } // 0 to 1

    private:
        friend class Templates;

        Ref<float> progress_ = MakeRef<float>(0.0f);
    };

    // Objects that are described under the assets, each read once, to be copied with Clone:
    //     Clone(Templates::Get<Shop>("UI/Shop"), {.Parent = &canvas})
    // A template is no part of any scene and never wakes; a change to it shows in later copies.
    class Templates
    {
    public:
        static constexpr std::string_view Ending = ".object";

        // nullptr, and a line in the log, when there is no such file.
        static Object* Find(std::string_view path);
        static bool Exists(std::string_view path);

        // By the component that it must have at its top. A template of another kind is its author's mistake.
        template <class T>
        static T* Find(std::string_view path)
        {
            auto* object = Find(path);
            auto* component = object ? object->GetComponent<T>() : nullptr;
            if (object && !component)
                throw std::logic_error("the template " + std::string(path) + " has no " +
                                       ComponentClass::NameOf(typeid(T)) + " at its top");
            return component;
        }

        // The same, with a stand-in where there is no file: an object with a child for every field of the
        // component that a template would link.
        template <class T>
        static T& Get(std::string_view path)
        {
            if (!Exists(path))
                StandIn(path, ComponentClass::Of<T>());
            return *Find<T>(path);
        }

        // All below a folder, in the order of their paths.
        static std::vector<Object*> FindAll(std::string_view folder);

        // Reads one in the background, so that Find has it at once later.
        static TemplateLoading Prepare(const std::string& path);

        // What an object is made of, without a file: tests and tools.
        static Result<Ref<Object>> Parse(std::string_view text, const std::string& file);

        // Reads the files anew from now on; copies that were made stay.
        static void Forget();

    private:
        static void Keep(std::string_view path, const Result<TemplateText>& text);
        static void StandIn(std::string_view path, const ComponentClass& kind);
    };
}
