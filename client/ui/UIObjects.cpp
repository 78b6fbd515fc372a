/*
 * Picks the canvases under which windows are made and does the work on activeUIObjects_ that needs
 * no window type at compile time. The getters of the header and Named share that table, keyed by
 * class, so a window made by one is found by the other. Hero menu panels stay outside it, in
 * static links of their own.
 */
#include "client/ui/UIObjects.h"

#include "client/core/Dock.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LobbyWinController.h"
#include "client/socialmap/center/CenterMapController.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float RatingAway = -2000;

        Object* ObjectOf(const Link<Rectangle>& canvas)
        {
            return canvas ? &canvas->GetObject() : nullptr;
        }

        // A panel of the hero menu; it is loaded when it is first to be shown.
        Object* InitInner(Link<Object>& panel, const std::string& name, Object* parent, bool show)
        {
            // Hiding a panel that was never loaded loads nothing and returns null. The link is the
            // caller's static one, so the copy is found again at the next call.
            if (show && !panel)
                panel = Clone(Templates::Find(UIObjects::InnerUIPath + name), {.Parent = parent});
            if (panel)
                panel->SetActive(show);
            return panel;
        }
    }

    Object* UIObjects::Default()
    {
        // Without a world screen or its canvas, windows go to the dock's main canvas, and the
        // result is null if that is missing too.
        if (UIPlayController::I && UIPlayController::I->MainCanvas)
            return ObjectOf(UIPlayController::I->MainCanvas);
        return Main();
    }

    Object* UIObjects::Main()
    {
        return Dock::I ? ObjectOf(Dock::I->MainCanvas) : nullptr;
    }

    Object* UIObjects::Cover()
    {
        return Dock::I ? ObjectOf(Dock::I->CoverCanvas) : nullptr;
    }

    Object* UIObjects::BuildButtons()
    {
        return OuterCanvases::I ? ObjectOf(OuterCanvases::I->BuildButtonsCanvas) : nullptr;
    }

    Link<UIPlayController> UIObjects::PlayController()
    {
        return UIPlayController::I;
    }

    bool UIObjects::HasLobbyWin()
    {
        return Find<LobbyWinController>();
    }

    bool UIObjects::HasDefeat()
    {
        return Find<DefeatUIController>();
    }

    // Differs from HasDefeat: a window that is loaded but switched off counts there and not here.
    bool UIObjects::IsDefeatActive()
    {
        return IsActive<DefeatUIController>();
    }

    Object& UIObjects::Named(const std::string& name)
    {
        const auto* kind = ComponentClass::Find(name);
        // Creates an empty entry if there is none, so readers of the table must check the link. A
        // reference into a std::map stays valid when other windows are added.
        auto& window = activeUIObjects_[kind];
        // Takes the component whose class is exactly the one asked for; a derived class does not
        // match.
        if (!window)
            for (const auto& component : Clone(Templates::Find(Path + name), {.Parent = Default()})->Components())
                if (&component->Class() == kind)
                    window = component.get();
        return window->GetObject();
    }

    bool UIObjects::IsAnyActive()
    {
        return std::ranges::any_of(activeUIObjects_, [](const auto& entry)
                                   { return entry.second && entry.second->GetObject().IsActiveSelf(); });
    }

    void UIObjects::Destroy(Component& window)
    {
        // Searched by address, since only the base type is known here. The entry goes first, so
        // the next request makes a new window; a window outside the table is simply destroyed.
        std::erase_if(activeUIObjects_, [&window](const auto& entry) { return entry.second.Get() == &window; });
        window.DestroyObject();
    }

    Link<DoNotDestroyedObjects> UIObjects::InitDoNotDestroyed()
    {
        if (!DoNotDestroyedObjects::I)
            Object::Create("DoNotDestroyedObjects").AddComponent<DoNotDestroyedObjects>();
        return DoNotDestroyedObjects::I;
    }

    Object* UIObjects::AnimatedBackground(bool show, Object* parent)
    {
        static Link<Object> background;
        return InitInner(background, "AnimatedBackground", parent, show);
    }

    void UIObjects::ShowLocationsMap(Object* centre, Object* left, bool show, bool animate)
    {
        // Kept between calls, so left and centre matter only when the panels are first loaded.
        static Link<Object> rating, map;
        auto* leftPanel = InitInner(rating, "LeftRating", left, show);
        auto* centreMap = InitInner(map, "CenterMap", centre, show);
        if (!animate)
            return;
        if (auto* panel = leftPanel ? leftPanel->GetComponent<Rectangle>() : nullptr)
        {
            // Starts from -2000 at every animated call, wherever the panel stood before.
            panel->SetPosition({RatingAway, 0});
            Tweens::Move(*panel, EAxis::X, 0, 3);
        }
        if (centreMap)
            centreMap->GetComponent<CenterMapController>()->FadeIn(1.5f);
    }

    std::string UIObjects::GetInitListString()
    {
        std::string names;
        // Entries whose window has gone are left out. The order is that of the class pointers, not
        // of the names.
        for (const auto& [kind, window] : activeUIObjects_)
            if (window)
                names += (names.empty() ? "" : "\n") + kind->Name;
        return names;
    }
}
