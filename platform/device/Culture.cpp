/*
 * Reads the language of texts and of formats from the environment variables for the locale,
 * through one search that both share; where none is set the answer is English.
 */
#include "platform/device/Culture.h"

#include <algorithm>
#include <cstdlib>

namespace Trelvane::Platform
{
    namespace
    {
        // The system's own order: what holds for everything, for this one thing, and otherwise.
        std::string Chosen(const char* thing)
        {
            for (const char* name : {"LC_ALL", thing, "LANG"})
            {
                const char* value = std::getenv(name);
                if (!value || !*value)
                    continue;
                std::string culture(value);
                // Cuts the encoding and the variant: "de_DE.UTF-8" ends as "de-DE". Without either
                // mark the search yields npos, and min keeps the whole length.
                culture.resize(std::min(culture.find_first_of(".@"), culture.size()));
                std::ranges::replace(culture, '_', '-');
                // Compared after the cut, so that "C.UTF-8" counts as "C" too.
                return culture == "C" || culture == "POSIX" ? "en" : culture;
            }
            return "en";
        }
    }

    std::string Culture::OfTexts()
    {
        return Chosen("LC_MESSAGES");
    }

    std::string Culture::OfFormats()
    {
        return Chosen("LC_TIME");
    }
}
