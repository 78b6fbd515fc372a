/*
 * Binds a toggle to one entry of a list that the caller owns, and calls back after each change.
 */
#include "client/heroes/wargear/ComplectFilterController.h"

#include <algorithm>

#include "base/Records.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(ComplectFilterController)

    void ComplectFilterController::Init(EParamType kind, std::vector<EParamType>& chosen,
                                        std::function<void()> onSelect, Color color)
    {
        Text->Content = TextLocalExt::GetSymbolAndName(kind);
        Text->Color = color;
        // Setting the state must not count as a tap, and handlers from an earlier Init are
        // dropped, or one tap would also change the old list.
        Toggle->SetSilently(std::ranges::count(chosen, kind) > 0);
        Toggle->OnChange.Clear();
        // The list is held by reference, so it has to live as long as the toggle can be tapped.
        Toggle->OnChange.Add(
            [kind, &chosen, onSelect = std::move(onSelect)](bool isOn)
            {
                // Removing first keeps the kind from being listed twice.
                std::erase(chosen, kind);
                if (isOn)
                    chosen.push_back(kind);
                onSelect();
            });
    }
}
