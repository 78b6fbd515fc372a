/*
 * Reads a whole text resource into a TextFile named after it; a failed read passes its error on
 * instead.
 */
#include "platform/scenes/TextFile.h"

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/scenes/TemplateValues.h"

namespace Trelvane::Platform
{
    Result<Ref<TextFile>> TextFile::Load(const ResourceFile& file)
    {
        auto text = Files::ReadText(file.File);
        if (!text)
            return Failure{text.Error()};
        return MakeRef<TextFile>(file.Name(), *std::move(text));
    }
}
