/*
 * Reads a described object from a file and copies its fields into a record by the record's type.
 * Faults in the text or in single fields are logged and passed over; only an unreadable file or
 * one without any object makes the whole fail.
 */
#include "platform/scenes/DataFile.h"

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/scenes/TemplateValues.h"

namespace Trelvane::Platform
{
    Result<TemplateNode> ReadDescription(const ResourceFile& file)
    {
        const auto content = Files::ReadText(file.File);
        if (!content)
            return Failure{content.Error()};
        auto text = TemplateText::Parse(*content, file.Whole());
        for (const auto& error : text.Errors)
            EngineLog::Error(error);
        if (text.Objects.empty())
            return Failure{"there is nothing in it"};
        // Only the first object counts; others in the file are ignored.
        return std::move(text.Objects[0]);
    }

    std::string FillRecord(const Type& type, void* record, const ResourceFile& file)
    {
        const auto described = ReadDescription(file);
        if (!described)
            return described.Error();

        const auto nowhere = Object::CreateTemplate("");
        const TemplateValues values(*nowhere);
        for (const auto& field : described->Fields)
        {
            // Caught for each field by itself, so a faulty one does not keep those after it from
            // being read.
            try
            {
                values.ReadRecordField(type, record, field.Name, field.Value);
            }
            catch (const TemplateFault& fault)
            {
                EngineLog::Error(fmt::format("{}:{}: {}: {}", file.Whole(), fault.Line, field.Name, fault.Text));
            }
        }
        // An empty reason stands for success, and LoadRecord tests for just that.
        return "";
    }
}
