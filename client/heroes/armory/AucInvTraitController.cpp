/*
 * Ties one switch to the filters that ArmoryController holds for the open category. Show copies
 * the trait's filters and derives the state of the switch from the controller's list;
 * OnToggleChange edits that same list and then reports the change.
 */
#include "client/heroes/armory/AucInvTraitController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"

namespace Trelvane::Client
{
    RECORDS(AucInvTraitController)

    void AucInvTraitController::Show(const Trait& trait, bool isAuction)
    {
        const auto& chosen = ArmoryController::I->Filter();
        filters_ = trait.Filters;
        MainText->Content = trait.Label;
        MainText->Color = isAuction ? Colors::GetColor(trait.Best) : Verdict::Plain();
        CountText->Content = isAuction ? "" : std::to_string(trait.Count);
        SelfToggle->SetSilently(
            std::ranges::all_of(filters_, [&](const auto& filter) { return std::ranges::count(chosen, filter) > 0; }));
    }

    void AucInvTraitController::OnToggleChange(bool isOn)
    {
        AudioCollection::UiClick();
        // Removing first also when switching on avoids duplicates where traits overlap: with A
        // already chosen, a row of A and B leaves A, B and not A, A, B.
        std::erase_if(ArmoryController::I->Filter(),
                      [this](const auto& chosen) { return std::ranges::count(filters_, chosen) > 0; });
        if (isOn)
            AddToFilters();
        ArmoryController::I->OnFiltersChanged();
    }

    void AucInvTraitController::AddToFilters()
    {
        auto& chosen = ArmoryController::I->Filter();
        chosen.insert(chosen.end(), filters_.begin(), filters_.end());
    }
}
