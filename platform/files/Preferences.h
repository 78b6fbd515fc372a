#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Platform
{
    // Small values that this device remembers, by name. A missing one is empty or 0. Changing one is cheap: the
    // file follows in the background within seconds, at once with Save, and when the game ends. No place for
    // secrets. Any thread may use it.
    class Preferences
    {
    public:
        static std::string GetText(std::string_view key);
        static int GetInt(std::string_view key);
        static float GetFloat(std::string_view key);
        static bool GetBool(std::string_view key);

        static void SetText(std::string_view key, std::string_view value);
        static void SetInt(std::string_view key, int value);
        static void SetFloat(std::string_view key, float value);
        static void SetBool(std::string_view key, bool value);

        static bool Has(std::string_view key);
        static void Delete(std::string_view key);
        static void DeleteAll();

        static void Save();
        static void SaveSometimes(); // every frame: starts saving in the background when it is time
    };
}
