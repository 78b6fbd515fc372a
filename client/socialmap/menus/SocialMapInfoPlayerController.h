/*
 * Declares the panel that explains a building, the biome or the queue, or presents one player of
 * the map. The public calls choose what to present, and the one for a player also takes the map.
 * The player and the map are only declared ahead here, so a source that uses their members needs
 * their headers.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/progress/TotalResults.h"
#include "common/social/map/ESocMapBuilding.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct SocialMapPlayer;
}

namespace Trelvane::Client
{
    struct SocialMapUIController;

    // Tells what a thing of the map is for, or who a player is.
    struct SocialMapInfoPlayerController : Component
    {
        Required<Text> Name;
        Required<Button> Target, Close;
        Required<Object> MedalRoot;
        Required<InfoImageController> MedalPrefab;

        FIELDS_AFTER(Component, Name, Target, Close, MedalRoot, MedalPrefab)

        PoolInstancer<Medal, InfoImageController> Medals;

        void Show(ESocMapBuilding kind);
        void ShowBiom();
        void ShowQueue();
        void Show(const Ref<SocialMapPlayer>& player, SocialMapUIController& map);
        static void MoveTarget(SocialMapUIController& map, const Ref<SocialMapPlayer>& player);

    private:
        void ShowHelp(const std::string& text);
        void Open();
        void Become(Vector2 size, const char* nameColor);
    };
}
