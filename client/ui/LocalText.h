#pragma once

#include <string>

#include <fmt/format.h>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Gives a text or control of a template its words in the player's language.
    struct LocalText : Component
    {
        std::string Key;            // of TextResource or of a table in the folder "Screens"
        std::string Format = "{0}"; // what stands around it: an icon, a colour

        FIELDS_AFTER(Component, Key, Format)

        void OnEnable() override;

        static std::string Get(const std::string& key);
        template <class... Values>
        static std::string Get(const std::string& key, const Values&... values) // in place of {0}, {1} and so on
        {
            return fmt::format(fmt::runtime(Get(key)), values...);
        }

        // The language of this run, else that of the options, else the device's.
        static inline std::string LanguageOfRun;
        static void ChooseLanguage();
    };
}
