#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Common
{
    enum class ESubScreen : int;
}

namespace Trelvane::Client
{
    struct EventInformerController;

    // A button that opens one page of the world's screen. It is not there while that page has no window.
    struct RightCategoryButtonContoller : Component
    {
        ESubScreen Category{};

        FIELDS_AFTER(Component, Category)

        void OnWake() override;
        void OnEnable() override;

        EventInformerController& Informer(); // its badge, made when it is first needed

    private:
        Link<EventInformerController> informer_;
    };

    // The column of them at the right edge, with those of the buildings folded away under one.
    struct RightCategoryButtonsContoller : Component
    {
        static inline Link<RightCategoryButtonsContoller> I;

        Ref<Sprite> DefalutBack, SelectedSprite, SuperSelectedSprite;
        Required<Button> DestroyButton, ShowBuildButtonsButton;
        std::vector<Link<Button>> BuildButtons;
        Required<Rectangle> Scroll;
        Link<Rectangle> Map;

        FIELDS_AFTER(Component, DefalutBack, SelectedSprite, SuperSelectedSprite, DestroyButton, ShowBuildButtonsButton,
                     BuildButtons, Scroll, Map)

        void OnWake() override;
        void OnFrame() override;

        void SelectButtons(ESubScreen category); // here and in the rows of a page's neighbours
        void ShowBuildButtons(bool show);
        void FollowStory(); // it opens some of the entries, also while the column is there

    private:
        bool IsUnfolded() const { return BuildButtons.front()->GetObject().IsActiveSelf(); }
        void FitHeight(); // some pages are missing in the story
    };
}
