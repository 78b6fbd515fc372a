#pragma once

#include <functional>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"

// What the windows of allies, drones, collections, elements and unlocks all work with.
namespace Trelvane::Client::Stock
{
    using Ui = SceneComponentsExt;

    inline TerraPlayer& Holding()
    {
        return *PlayerModel::I->TerraPlayer;
    }

    inline Player& Owner()
    {
        return *PlayerModel::I->Player;
    }

    inline GameClient& Game()
    {
        return *ServerController::Game;
    }

    inline void SetGrey(Image& image, bool isGrey)
    {
        image.Material = isGrey && Materials::I ? Materials::I->BlackWhite : nullptr;
    }

    inline float Share(int part, int whole)
    {
        return static_cast<float>(part) / static_cast<float>(std::max(whole, 1));
    }

    // What is shown already stays where it is: who taps a button again means what he has tapped before.
    template <class Entry, class Key>
    void KeepPlaces(std::vector<Entry>& entries, const std::vector<Entry>& shown, Key key)
    {
        std::ranges::stable_sort(entries, {}, [&](const Entry& entry)
                                 { return std::ranges::find(shown, std::invoke(key, entry), key) - shown.begin(); });
    }

    Text& TitleOf(const Component& window);
    void ShowClosedLines(Object& second, Object& third, int open); // under the lines that are open
    void PutInto(Component& panel, Object& parent);                // a shared panel fills it, and is shown

    // One that was used up is full again by the clock, without news. In `OnEnable`.
    void OnSlotBack(Component& window, std::function<void()> show);
}
