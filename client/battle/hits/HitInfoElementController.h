/*
 * Declares the component that StartFlow fills with a text, a colour and perhaps an icon, and then
 * sets flying.
 */
#pragma once

#include <string>

#include "client/battle/hits/HitInfoTypeE.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One number or word that flies off a unit.
    struct HitInfoElementController : Component
    {
        Required<Text> Label;
        // May be empty; StartFlow then leaves the icon out.
        Link<Image> Icon;

        FIELDS_AFTER(Component, Label, Icon)

        static Color ColorOf(HitInfoTypeE hitType);
        void StartFlow(const std::string& inf, HitInfoTypeE hitType, Vector3 shooter, Vector3 target,
                       HitIconInfoE icon);
    };
}
