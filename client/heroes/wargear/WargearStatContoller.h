#pragma once

#include <string>

#include "common/equipment/IEquipmentFeature.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A row of the comparison, with a hint that can be unfolded below it.
    struct WargearStatCommonContoller : Component
    {
        Required<Text> Title, Discriptrion;
        Required<Image> Back;

        FIELDS_AFTER(Component, Title, Discriptrion, Back)

        void ShowDiscriptrion(bool show) { Discriptrion->SetActive(show && !Discriptrion->Content.empty()); }
    };

    // A figure: that of the worn item, that of the selected one, and the difference.
    struct WargearStatContoller : WargearStatCommonContoller
    {
        Required<Text> Stat1, Stat2, Stat3;

        FIELDS_AFTER(WargearStatCommonContoller, Stat1, Stat2, Stat3)
    };

    // A feature of the item, and the button that unlocks or raises it.
    struct WargearStatFeatureContoller : WargearStatCommonContoller
    {
        Required<Text> Stars;
        Required<Button> Unlock;
        Required<Image> Currency;
        Required<Text> Cost;

        FIELDS_AFTER(WargearStatCommonContoller, Stars, Unlock, Currency, Cost)

        void Show(const IEquipmentFeature& feature, const std::string& title, const std::string& disc);
    };
}
