/*
 * Shows the name and description of a kind of building in a panel that follows the building's own.
 * BuildInfoController::Show fills in the texts first and then calls the base, which brings the
 * panel to the front, lays it out and places it. From then on OnLateFrame places it anew each
 * frame, or closes it once its root is hidden or folded or has left the screen. The panels share
 * one link to the open one, so showing another makes the earlier one close itself.
 */
#include "client/base/info/BuildInfoController.h"

#include "base/Records.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Client
{
    RECORDS(BuildInfoBaseController, BuildInfoController)

    void BuildInfoBaseController::OnEnable()
    {
        Listen(GameEvents::OnScreenChange, [this](ESubScreen, EScreen) { SetActive(false); });
    }

    void BuildInfoBaseController::Show(InfoImagesControllerUniversal& root)
    {
        _root = &root;
        // Must be set before OnLateFrame runs at the end, which would otherwise close the panel it
        // has just been asked to show.
        open_ = this;
        GetObject().SetParent(&UIPlayController::I->MainCanvas->GetObject(), EPose::KeepLocal); // over the HUD
        SetActive(true);
        GetObject().SetSiblingIndex(std::numeric_limits<int>::max());
        // The size depends on the new texts, and OnLateFrame measures it. Placing the panel at
        // once spares it a frame in its old position.
        LayoutGroup::Rebuild(GetObject());
        OnLateFrame();
    }

    void BuildInfoBaseController::OnLateFrame()
    {
        constexpr float gap = 5;

        if (!_root || !_root->GetObject().IsActive() || !_root->ShowAll || open_ != this)
            return SetActive(false);

        // Above it, or below where that would cover the screen's own panels and there is room; if need be it moves
        // aside from them and from the hero. Where all is taken, at least he stays free, and if possible the figures.
        const auto panel = _root->ThisRect->Corners(), own = GetComponent<Rectangle>()->Corners();
        const auto screen = Interface::Current().Size();
        const float width = own[2].X - own[0].X, height = own[2].Y - own[0].Y;
        // With the figures' lower edge at 100 and a height of 120, below is 100 - 5 - 120 = -25.
        // That is off the screen, so the panel goes above whatever it covers there.
        const float above = panel[2].Y + gap, below = panel[0].Y - gap - height;
        const bool isAbove = below < 0 || above + height <= OuterCanvases::I->Free->Corners()[2].Y;
        // Centred on the figures, then held inside the screen: a width of 200 around a centre of
        // 750 would start at 650, but on a screen of 800 it starts at 600.
        const float left = std::max(0.0F, std::min((panel[0].X + panel[2].X - width) / 2, screen.X - width));
        const Rect usual{left, isAbove ? above : below, width, height};
        const Rect figures{panel[0].X, panel[0].Y, panel[2].X - panel[0].X, panel[2].Y - panel[0].Y};
        if (!figures.Overlaps({0, 0, screen.X, screen.Y})) // he has walked on
            return SetActive(false);
        const auto hero = ClearOfPanels::Hero();
        auto place = ClearOfPanels::FindRoom(usual, figures);
        // Used only when FindRoom gave nothing. The first round keeps clear of both the figures
        // and the hero, the second of the hero alone. The first place that fits wins, so the order
        // of the lists is the order of preference.
        for (const auto& free : {figures, hero})
            for (const float x : {left, hero.X - width - gap, hero.Right() + gap})
                for (const float y : {usual.Y, isAbove ? below : above, 0.0F})
                    if (const Rect area{x, y, width, height}; !place && !area.Overlaps(hero) && !area.Overlaps(free) &&
                                                              x >= 0 && y >= 0 && area.Right() <= screen.X &&
                                                              area.Top() <= screen.Y)
                        place = area;
        // If nothing fitted, the usual place is taken even though it covers something.
        const auto at = place.value_or(usual);
        GetTransform().SetPosition({at.X + width / 2, at.Y, 0});
    }

    void BuildInfoController::Show(const Building& building, InfoImagesControllerUniversal& root)
    {
        auto info = TextLocalExt::LoadInfo(building.Id);
        // Runs of line breaks shrink to a single one. One break is removed at a time and the
        // search starts afresh, so three in a row take two passes.
        for (auto gap = info.Description.find("\n\n"); gap != std::string::npos; gap = info.Description.find("\n\n"))
            info.Description.erase(gap, 1);
        Title->Content = info.Name;
        Text->Content = info.Description;
        SceneComponentsExt::SetOnClick(*Button, [this] { SetActive(false); });
        BuildInfoBaseController::Show(root);
        GameEvents::OnShowInfo(NameOf(building.Id));
    }
}
