#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    // A small good hero who comes by himself and explains an armour's board, a page at a time.
    struct CraftSmallTyps : Component
    {
        static constexpr const char* Template = "UI/Craft/Board/SmallTip";
        static constexpr const char* Seen = "HelpForArmorCraft"; // saved once he was there

        static inline Link<CraftSmallTyps> I;

        Required<Rectangle> Cloud;
        std::vector<Link<Object>> TextList; // the pages
        Required<CustomAnimation> Anim;
        int Index = 0;
        Required<Rectangle> CenterPosition, RightPosition; // the cloud grows out of the second
        Required<Object> Blur;

        FIELDS_AFTER(Component, Cloud, TextList, Anim, CenterPosition, RightPosition, Blur)
        OPERATIONS(&CraftSmallTyps::OnClickNextCloudText)

        void Init();
        void OnClickNextCloudText();

        void OnWake() override;

    private:
        void ShowPage();
    };
}
