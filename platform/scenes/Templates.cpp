#include "platform/scenes/Templates.h"

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/StandIn.h"
#include "platform/scenes/TemplateBuilder.h"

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
    }

    Object* Templates::Find(std::string_view path)
    {
        auto [known, isNew] = Known().try_emplace(Resources::Key(path));
        if (!isNew)
        {
            if (!known->second)
                EngineLog::Error(fmt::format("Template {}: it is absent, or it needs itself", path));
            return known->second.get();
        }
        const auto file = Resources::Find(path, Ending);
        const auto text = file ? Files::ReadText(file->File) : Failure{"it is absent"};
        const auto read = text ? Parse(*text, file->Path + std::string(Ending)) : Failure{text.Error()};
        if (read)
            known->second = *read;
        else
            EngineLog::Warning(fmt::format("Template {}: {}", path, read.Error()));
        return known->second.get();
    }

    bool Templates::Exists(std::string_view path)
    {
        const auto known = Known().find(Resources::Key(path));
        return (known != Known().end() && known->second) || Resources::Find(path, Ending);
    }

    // What is sound in a text with errors is used.
    Result<Ref<Object>> Templates::Parse(std::string_view text, const std::string& file)
    {
        TemplateBuilder builder(file);
        const auto top = builder.Build(TemplateText::Parse(text, file));
        for (const auto& error : builder.Errors())
            EngineLog::Error(error);
        if (top->ChildCount() == 0)
            return Failure{file + ": there is no object in it"};
        if (top->ChildCount() > 1)
            EngineLog::Error(fmt::format("{}: only the first object counts, {}", file, top->Child(0)->Name));
        return top->TakeChild(0);
    }

    void Templates::StandIn(std::string_view path, const ComponentClass& kind)
    {
        EngineLog::Info(fmt::format("Template {}: a stand-in is made of the fields of {}", path, kind.Name));
        Known()[Resources::Key(path)] = CreateStandIn(std::string(path.substr(path.rfind('/') + 1)), kind);
    }

    void Templates::Forget()
    {
        Known().clear();
    }
}
