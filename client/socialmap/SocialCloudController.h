#pragma once

#include "platform/animation/ClipPlayer.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    struct SocialMapUIController;

    // The clouds through which the camera rises from the land to the social map, and comes down again. Their object
    // goes when they have parted; the next rise makes new ones.
    struct SocialCloudController final : Component
    {
        static constexpr float pos_cl3 = -1736, pos_cl1 = -1790, pos_cl4 = 1421, pos_cl6 = 1381; // open

        Required<Transform> cloud3, cloud1, cloud4, cloud6;
        Required<SocialMapUIController> MapPrefab;

        FIELDS_AFTER(Component, cloud3, cloud1, cloud4, cloud6, MapPrefab)

        bool flag = true; // they still follow the zoom
        float c = 0;      // its last step
        Link<SocialMapUIController> map;

        void Show(bool show, float count); // from 4 on they close, and open the map or the land
        void Close();
        static bool IsLandOpen(); // no page lies over it
        Routine AnimCloud(bool show);

        void OnWake() override;

    private:
        void PlayAll(const std::string& ending);
        void OpenMap();
        static void OpenLand();
        static bool IsHeroNeeded(); // on his land
    };
}
