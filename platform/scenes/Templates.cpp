/*
 * Reads templates by path and keeps each result in one map that Forget empties. Find puts an empty
 * entry there first, then has Keep fill it through Make; Prepare does the reading on a worker and
 * leaves the building to the step after it. An empty entry means a template that is still being
 * built or one that failed, and Find gives nullptr for both.
 */
#include "platform/scenes/Templates.h"

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/StandIn.h"
#include "platform/scenes/TemplateBuilder.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    namespace
    {
        // By the path in lower letters; empty while it is being read.
        std::map<std::string, Ref<Object>>& Known()
        {
            static std::map<std::string, Ref<Object>> templates;
            return templates;
        }

        // What is sound in a text with errors is used.
        Result<Ref<Object>> Make(const TemplateText& text, const std::string& file)
        {
            TemplateBuilder builder(file);
            const auto top = builder.Build(text);
            for (const auto& error : builder.Errors())
                EngineLog::Error(error);
            if (top->ChildCount() == 0)
                return Failure{"there is no object in it"};
            if (top->ChildCount() > 1)
                EngineLog::Error(fmt::format("{}: only the first object counts, {}", file, top->Child(0)->Name));
            return top->TakeChild(0);
        }
    }

    Object* Templates::Find(std::string_view path)
    {
        // The empty entry goes in before reading, so a template that asks for itself while it is
        // built gets nullptr here instead of recursing without end.
        auto [known, isNew] = Known().try_emplace(Resources::Key(path));
        if (isNew)
            Keep(path, TemplateText::Read(path, Ending));
        else if (!known->second)
            EngineLog::Once(ELogLevel::Error, fmt::format("Template {}: it is absent, or it needs itself", path));
        // Keep fills the same map entry, and inserting others leaves iterators of a std::map
        // valid, so a fresh reading shows here.
        return known->second.get();
    }

    void Templates::Keep(std::string_view path, const Result<TemplateText>& text)
    {
        // After a failure the entry stays empty, so later calls of Find don't read the file again
        // until Forget.
        const auto made = text ? Make(*text, std::string(path) + std::string(Ending)) : Failure{text.Error()};
        if (made)
            Known()[Resources::Key(path)] = *made;
        else
            EngineLog::Warning(fmt::format("Template {}: {}", path, made.Error()));
    }

    std::vector<Object*> Templates::FindAll(std::string_view folder)
    {
        std::vector<Object*> all;
        for (const auto& file : Resources::FindAll(folder, Ending))
            if (auto* found = Find(file.Path))
                all.push_back(found);
        return all;
    }

    TemplateLoading Templates::Prepare(const std::string& path)
    {
        TemplateLoading loading;
        const auto progress = loading.progress_;
        // An empty entry counts too: progress reaches 1 even for a template that failed.
        if (Known().contains(Resources::Key(path)))
        {
            *progress = 1;
            return loading;
        }
        Workers::Run([path] { return TemplateText::Read(path, Ending); })
            .Then(
                [path, progress](const Result<TemplateText>& text)
                {
                    if (Known().try_emplace(Resources::Key(path)).second) // nobody was faster
                        Keep(path, text);
                    *progress = 1;
                });
        return loading;
    }

    bool Templates::Exists(std::string_view path)
    {
        const auto known = Known().find(Resources::Key(path));
        return (known != Known().end() && known->second) || Resources::Find(path, Ending);
    }

    Result<Ref<Object>> Templates::Parse(std::string_view text, const std::string& file)
    {
        return Make(TemplateText::Parse(text, file), file);
    }

    void Templates::StandIn(std::string_view path, const ComponentClass& kind)
    {
        EngineLog::Info(fmt::format("Template {}: a stand-in is made of the fields of {}", path, kind.Name));
        // rfind gives the last slash, so "UI/Shop" names the object "Shop"; without a slash npos +
        // 1 wraps to 0 and the whole path is the name.
        Known()[Resources::Key(path)] = CreateStandIn(std::string(path.substr(path.rfind('/') + 1)), kind);
    }

    void Templates::Forget()
    {
        Known().clear();
    }
}
