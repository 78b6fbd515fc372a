/*
 * Switches the middle list between waiting and filled. ThemeChange sets the sort buttons, the room
 * for them and the scroll position for a new view and shows the loading icon. ShowFilled later
 * ends the wait and, if no card came, shows a text for that view.
 */
#include "client/craft/precraft/CenterInnerCraftController.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(CenterInnerCraftController)

    constexpr float SortBarHeight = 90;

    void CenterInnerCraftController::OnWake()
    {
        I = this;
        ScrollPanel->OnChange.Add(this, [this](Vector2) { OnMainListScroll(); });
    }

    void CenterInnerCraftController::ThemeChange(ViewType theme)
    {
        SortStatElements->SetActive(theme == ViewType::Elements);
        SortStatPerks->SetActive(theme == ViewType::Perks);
        SortFieringMelting->SetActive(theme == ViewType::MeltingRecept || theme == ViewType::FieringRecept);
        // Rests on the order of ViewType: views from MeltingRecept upward leave 90 units for the
        // sort bar, earlier ones leave none.
        const bool isSorted = theme >= ViewType::MeltingRecept;
        ScrollPanel->GetComponent<Rectangle>()->Fill({}, {0, isSorted ? SortBarHeight : 0});
        LoadingIcon->SetActive(true);
        EmptyText->SetActive(false);
        // Quests open at the opposite end of the list from the other views.
        ScrollPanel->SetVerticalPosition(theme == ViewType::QuestRecepts ? 0 : 1);
    }

    void CenterInnerCraftController::ShowFilled(ViewType theme)
    {
        LoadingIcon->SetActive(false);
        // Counts the cards at this moment, so they must hang below the content before the call.
        EmptyText->SetActive(Cards().ChildCount() == 0);
        EmptyText->Content = LocalText::Get("CraftEmpty" + NameOf(theme));
        LayoutGroup::Rebuild(GetObject());
    }

    void CenterInnerCraftController::OnMainListScroll()
    {
        constexpr float HeardFrom = 70; // units a second
        // The sign is dropped, so both directions sound; -80 is heard, 70 is not.
        if (std::abs(ScrollPanel->Velocity().Y) > HeardFrom)
            AudioCollection::PlayUIsound("scroll3", 1, true);
    }
}
