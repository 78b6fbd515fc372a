/*
 * Declares the view of a person's wait for a quest, with its speed-up buttons, and the panel that
 * offers two bonuses with their counts.
 */
#pragma once

#include "common/player/bonuses/EBonus.h"
#include "common/quests/persons/QuestPersonTargets.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct AchiverProgressController;
    struct TextButtonController;

    // When a person will have a quest again.
    struct DaylikTimerController : Component
    {
        Required<Text> Title;
        Required<AchiverProgressController> Progress;
        // ShowTimer destroys all children of this object before it adds its buttons, so keep
        // nothing else under it.
        Required<Object> UskorRoot;
        Required<TextButtonController> UskorPrefab;
        Required<Image> FractionImage;

        FIELDS_AFTER(Component, Title, Progress, UskorRoot, UskorPrefab, FractionImage)

        void ShowTimer(const QuestPersonTargets& qp);
        // Static, as it needs only the person and the button, and so the handler holds no pointer
        // to the timer.
        static void Speedup(EMob person, TextButtonController& b);

    private:
        Routine AutoSpeedup();
    };

    // For who has few survivors, and so few quests.
    struct DaylikHelpController : Component
    {
        Required<Text> Info, Use;
        Required<Button> Bonus1, Bonus10;
        Required<Text> Bonus1Count, Bonus10Count;

        FIELDS_AFTER(Component, Info, Use, Bonus1, Bonus10, Bonus1Count, Bonus10Count)

        void OnWake() override;
        // OnWake calls it for each of the two buttons.
        void ShowBonus(Button& button, Text& text, EBonus b);
    };
}
