#pragma once

#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    struct TemplateNode;

    // The one object that a file describes, as templates are written. Faulty lines are logged and left out.
    Result<TemplateNode> ReadDescription(const ResourceFile& file);

    // Fills a record from a file: a name on its first line, and the fields below it as in a template. Answers why
    // the file can't be read; what is wrong with single fields is logged, and these keep their values.
    std::string FillRecord(const Type& type, void* record, const ResourceFile& file);

    // How a record becomes a resource that a person edits:
    //     static constexpr std::string_view Ending = ".data";
    //     static Result<Ref<Sounds>> Load(const ResourceFile& file) { return LoadRecord<Sounds>(file); }
    template <class T>
    Result<Ref<T>> LoadRecord(const ResourceFile& file)
    {
        auto record = MakeRef<T>();
        auto reason = FillRecord(TypeOf<T>(), record.get(), file);
        return reason.empty() ? Result<Ref<T>>(std::move(record)) : Failure{std::move(reason)};
    }
}
