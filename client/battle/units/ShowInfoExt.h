/*
 * Declares the one place through which battle code puts texts over units, with a separate way for
 * developers' texts that a shared set of flags lets through or holds back.
 */
#pragma once

#include <string>

#include "base/Flags.h"
#include "client/battle/hits/HitInfoTypeE.h"

namespace Trelvane::Platform
{
    class Transform;
}

namespace Trelvane::Client
{
    struct Person;

    // Kinds of texts for developers.
    ENUM(EHitInfoFlags, int, None, Sound, Move, Fight = 4, Simulyants = 8, Animation = 16, Triggers = 32)
    FLAGS(EHitInfoFlags)

    // Texts that pop up over a unit or a place.
    struct ShowInfoExt
    {
        // One set for the whole program; with None at the start, a text marked Fight stays hidden
        // until that flag is set.
        static inline EHitInfoFlags DebugFlags = EHitInfoFlags::None; // those that are shown

        static void ShowHitInfo(const Person* target, const std::string& text);
        static void ShowHitInfo(const Transform* target, const std::string& text, HitInfoTypeE type, HitIconInfoE icon);
        static void ShowHitInfo(const Person& shooter, const Person& target, const std::string& text, HitInfoTypeE type,
                                HitIconInfoE icon);
        static void ShowHitInfoIcoText(const Person& person, const std::string& text);
        static void ShowHitInfoDebug(const Transform& target, const std::string& text, EHitInfoFlags type);
    };
}
