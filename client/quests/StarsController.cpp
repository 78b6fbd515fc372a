/*
 * Colours a row of star pictures by a count, gathering the pictures on first need and remembering
 * the count for ShowOver.
 */
#include "client/quests/StarsController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(StarsController)

    void StarsController::OnWake()
    {
        Gather();
    }

    // A row may be told what to show before it is seen for the first time.
    void StarsController::Gather()
    {
        if (Stars.empty())
            for (auto* star : GetComponentsBelow<Image>())
                Stars.emplace_back(star);
        // Tried only if the first search found nothing. Once filled, the list is kept.
        if (Stars.empty())
            for (auto* star : GetComponentsBelow<Image>(true))
                Stars.emplace_back(star);
    }

    void StarsController::Show(int count, Color passiv, Color activ)
    {
        Gather();
        Count = count;
        for (size_t i = 0; i < Stars.size(); ++i)
            Stars[i]->Color = static_cast<int>(i) < count ? activ : passiv;
    }

    void StarsController::ShowOver(int over)
    {
        // Starts behind the stars already lit: Count 2 and over 4 recolour the third and fourth.
        for (int i = std::max(Count, 0); i < std::min(over, static_cast<int>(Stars.size())); ++i)
            Stars[static_cast<size_t>(i)]->Color = ActivOver;
    }

    void StarsController::Show(int count, int over)
    {
        Show(count, Passiv, Activ);
        ShowOver(over);
    }

    void StarsController::Show(int count)
    {
        SetActive(count >= 0);
        if (count < 0)
            return;
        Gather();
        // With 5 stars, a count of 7 leaves a surplus of 2: two stars take ActivOver and three
        // Activ. Count is then 2, not 7.
        if (const int surplus = count - static_cast<int>(Stars.size()); surplus > 0)
            Show(surplus, Activ, ActivOver);
        else
            Show(count, Passiv, Activ);
    }
}
