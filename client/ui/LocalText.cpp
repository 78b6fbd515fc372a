/*
 * Finds words by their key and puts them into the control or text of the same object whenever that
 * is enabled. Get asks TextResource first and then the screens' table for the current TextPath,
 * which is read from the built-in files when it is first needed. A change of language does not
 * touch what is already shown; that is looked up again at the next OnEnable.
 */
#include "client/ui/LocalText.h"

#include <map>
#include <sstream>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/toolkit/Log.h"
#include "common/player/PlayerOptions.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/device/Culture.h"
#include "platform/interface/Control.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    RECORDS(LocalText)
    RESETS(Run, LocalText::LanguageOfRun)

    namespace
    {
        using Texts = std::map<std::string, std::string>;

        // What screens say besides the texts of the rules: a key, a tab and the text in each line.
        const Texts& ScreenTexts()
        {
            // One table for each TextPath, so languages do not mix; an empty one counts as not yet
            // read. References to a table stay good, as std::map does not move its entries.
            static std::map<std::string, Texts> languages;
            auto& texts = languages[TextLocalExt::TextPath];
            if (!texts.empty())
                return texts;
            const auto folder = TextLocalExt::TextPath + "Screens/";
            for (const auto* file = FileResource::Files; file->Name; ++file)
            {
                if (!std::string_view(file->Name).starts_with(folder))
                    continue;
                std::istringstream table(std::string(file->Begin, file->End));
                // Each line needs its tab, or the key runs on into the next line. The first text
                // of a key stays; a second one is logged and dropped.
                for (std::string key, text; std::getline(table, key, '\t') && std::getline(table, text);)
                    if (!texts.try_emplace(key, text).second)
                        Log::Error(fmt::format("{0}: the key {1} is taken", file->Name, key));
            }
            return texts;
        }
    }

    std::string LocalText::Get(const std::string& key)
    {
        if (const auto* text = TextResource::Find(key))
            return *text;
        const auto& texts = ScreenTexts();
        if (const auto found = texts.find(key); found != texts.end())
            return found->second;
        Log::Error("No text for the key " + key);
        // The key itself stands in for the missing text, so callers still have something to show.
        return key;
    }

    void LocalText::ChooseLanguage()
    {
        using namespace Common::TextLocalExt;
        const auto culture = Culture::OfTexts();
        const auto& chosen = LanguageOfRun.empty() ? PlayerOptions::I().Language : LanguageOfRun;
        // Without a chosen language, a culture such as "ru-RU" gives Ru and "de-DE" gives En.
        SetCurrentLanguage(!chosen.empty() ? chosen : culture.starts_with("ru") ? Ru : En);
    }

    void LocalText::OnEnable()
    {
        const auto text = fmt::format(fmt::runtime(Format), Get(Key));
        if (auto* control = GetComponent<Control>())
            control->SetCaption(text);
        else if (auto* label = GetComponent<Text>())
            label->Content = text;
    }
}
