#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct PlayerDayliks;
}

namespace Trelvane::Client
{
    struct DaylikController;
    struct DaylikHelpController;
    struct DaylikTimerController;

    // A card for each daily quest and for each person who has none.
    struct AchiverDayliksController : Component
    {
        Required<Object> DaylikRoot;
        Required<DaylikController> DaylikPrefab, DaylikMainPrefab;
        Required<DaylikTimerController> DaylikMainTimerPrefab;
        Required<DaylikHelpController> DaylikHelpPrefab;

        FIELDS_AFTER(Component, DaylikRoot, DaylikPrefab, DaylikMainPrefab, DaylikMainTimerPrefab, DaylikHelpPrefab)

        std::vector<Link<Component>> Dayliks; // all cards, as they are shown
        Link<DaylikController> SelectedDaylik;

        void ShowDayliks();
        void ShowDayliks(const PlayerDayliks& dayliks);
        void ShowMoved(); // anew: a tap may be meant for what has been there before
        void Select(DaylikController& card);
        bool HasShownStory() const; // all its quests of now

        void OnEnable() override;
    };
}
