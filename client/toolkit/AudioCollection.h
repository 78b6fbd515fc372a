/*
 * Declares the sound calls as static methods without any state, so callers need no instance and no
 * order of calls.
 */
#pragma once

#include <string>

namespace Trelvane::Common
{
    // The fixed underlying type lets EMob be passed by value without its enumerators; it must
    // match the type at the definition.
    enum class EMob : int;
}

namespace Trelvane::Platform
{
    // A declaration is enough for the references below.
    class Object;
}

namespace Trelvane::Client
{
    // The sounds of the game by their names and occasions.
    struct AudioCollection
    {
        static void UiClick(bool wait = false); // wait: not while another one is heard
        static void UiTab();
        static void PlayUIsound(const std::string& name, float volume = 1);

        static void FirstScreenLines();
        static void Flash();
        static void StandardClick();
        static void UiMetalWindowOpen();
        static void UiWindowClose();
        static void UiWindowOpen();
        static void Buy();
        static void UiCongratulation();
        static void PlayHeroVoice(Common::EMob hero, const std::string& line);

        static void PlayOuterSoundBindTarget(Platform::Object& source, const std::string& sound);
        static void StopResumePlaySound(Platform::Object& source, bool resume);
    };
}
