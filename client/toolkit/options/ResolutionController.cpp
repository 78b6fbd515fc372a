/*
 * Fills the settings' list of resolutions from the sizes that ResolutionSwitcher offers, and turns
 * a choice in it or a press of a button into another size. Both ways end in Set, which applies the
 * size, stores it in PlayerOptions and saves; SetValue goes the other way and shows the stored
 * size. A place in the list is an index into ResolutinsCurrent, so the texts must keep the order
 * of that vector.
 */
#include "client/toolkit/options/ResolutionController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/options/ResolutionSwitcher.h"
#include "common/player/PlayerOptions.h"

namespace Trelvane::Client
{
    RECORDS(ResolutionController)

    void ResolutionController::OnWake()
    {
        if (ResolutionSwitcher::ResolutinsCurrent.empty()) // no land has been entered yet
            ResolutionSwitcher::FirstInit();
        std::vector<std::string> texts;
        for (const auto& size : ResolutionSwitcher::ResolutinsCurrent)
            texts.push_back(ResolutionSwitcher::ToResolution(size));
        ResolutionDropdown->Clear();
        ResolutionDropdown->Add(texts);
        SetValue();
        ResolutionDropdown->OnChange.Add(this, &ResolutionController::Set);
        SceneComponentsExt::AddListener(*Plus, [this] { ButtonSet(true); });
        SceneComponentsExt::AddListener(*Minus, [this] { ButtonSet(false); });
    }

    void ResolutionController::SetValue()
    {
        const auto& sizes = ResolutionSwitcher::ResolutinsCurrent;
        const auto& chosen = PlayerOptions::I().ResolutionSaved;
        const auto found = std::ranges::find(sizes, chosen);
        if (chosen && found != sizes.end())
            ResolutionDropdown->SetSilently(static_cast<int>(found - sizes.begin()));
    }

    void ResolutionController::Set(int index)
    {
        const auto& sizes = ResolutionSwitcher::ResolutinsCurrent;
        if (index < 0 || index >= static_cast<int>(sizes.size()))
            return;
        const auto size = sizes[static_cast<size_t>(index)];
        ResolutionSwitcher::Change(size);
        PlayerOptions::I().ResolutionSaved = size;
        PlayerOptions::I().Save();
    }

    void ResolutionController::ButtonSet(bool v)
    {
        const auto& sizes = ResolutionSwitcher::ResolutinsCurrent;
        const auto& options = PlayerOptions::I();
        // Until a size has been stored the default stands in for it, so that the buttons have a
        // place to start from.
        const auto chosen = options.ResolutionSaved ? options.ResolutionSaved : options.ResolutionDefault;
        const auto found = std::ranges::find(sizes, chosen);
        // The list runs from large to small: from index 1 Plus goes to 2, a smaller size, and
        // Minus to 0, the screen's own. A step past either end does nothing.
        const auto next = found - sizes.begin() + (v ? 1 : -1);
        if (found == sizes.end() || next < 0 || next >= std::ssize(sizes))
            return;
        Set(static_cast<int>(next));
        SetValue();
    }
}
