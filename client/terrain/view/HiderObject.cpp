/*
 * Hides what lies above the hero, so that the camera can see him indoors. Entering the volume
 * turns each enabled renderer of an object into an entry with a threshold height; OnLateFrame
 * moves the volume to the hero's feet and shows the entries whose threshold lies below them.
 * Leaving shows the object again and drops its entries. PlayerLinks::Hider lets DayControl widen
 * the volume in basements.
 */
#include "client/terrain/view/HiderObject.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "platform/physics/Collider.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(HiderObject)
    RESETS(Map, HiderObject::UseCulling)

    namespace
    {
        // A unit is hidden while the hero stands well below it.
        float ShownAbove(const Person& unit)
        {
            constexpr float storey = 3, turretShaft = 5;

            const auto* view = unit.GetComponent<BuildingFrontController>();
            const bool isTurret = view && view->Building && view->Building->Id == EBuilding::TerraTurret;
            // A unit at height 6 is hidden until the hero's feet are above 3, a turret there until
            // they are above -2.
            return unit.Position().Y - storey - (isTurret ? turretShaft : 0);
        }

        void Show(HiderObject::ObjectForHide& entry, bool isShown)
        {
            // Only a change touches the renderer. Entries begin as not hidden, which is true
            // because OnTriggerEnter takes enabled renderers only.
            if (std::exchange(entry.IsHidden, !isShown) == !isShown)
                return;
            entry.Renderer->SetEnabled(isShown);
            if (entry.Culler)
                entry.Culler->SetActive(isShown);
        }
    }

    void HiderObject::OnWake()
    {
        PlayerLinks::Hider = this;
    }

    void HiderObject::OnStart()
    {
        SelfCollider->SetEnabled(true);
    }

    float HiderObject::CanBeHide(const Renderer& renderer) const
    {
        // The larger the result, the higher a thing must lie to be hidden; 50 is meant to be out
        // of reach. The floors are found by their exact names, so renaming one ends its exception.
        constexpr float never = 50;
        static constexpr std::array<std::string_view, 4> floors{"x_oo_ground_59_B1_1_rmstrd2", "podium_1",
                                                                "x_skala_dont_crash_84_B1_part2_1", "Mesh740"};

        const auto& object = renderer.GetObject();
        if (std::ranges::find(floors, object.Name) != floors.end())
            return never;
        const bool isTagged = object.Tag == Tags::NotHide || object.Tag == Tags::NotHideDestroy;
        return isTagged && object.Name != "x_microtower_10_bashnya_part1_1" ? Height2 : Height;
    }

    void HiderObject::OnTriggerEnter(Collider& other)
    {
        if (other.GetObject().Tag == Tags::GhostBuild || &other.GetTransform() == FollowPlayer)
            return;
        // Scenery with its lowest point at 3 and a Height of 1.2 gets the threshold 1.8 and shows
        // once the feet are above that. The threshold is taken once, on entering. UseCulling
        // counts at that moment, too: a later switch leaves present entries as they are.
        const auto* unit = other.GetComponent<Person>();
        for (auto* renderer : other.GetComponentsBelow<Renderer>())
            if (renderer->IsEnabled()) // what another one has hidden is his to show
                Renderers.push_back(
                    {unit ? ShownAbove(*unit) : renderer->Box().Least().Y - CanBeHide(*renderer), renderer,
                     UseCulling ? renderer->GetObject().Child(OcclusionCulling::CullingCollider) : nullptr});
    }

    void HiderObject::OnTriggerLeave(Collider& other)
    {
        const auto isLeaving = [&other](const ObjectForHide& entry)
        { return entry.Renderer && entry.Renderer->GetObject().IsBelow(other.GetObject()); };
        // Shown before they are dropped, as nothing here would switch a forgotten renderer on
        // again.
        for (auto& entry : Renderers)
            if (isLeaving(entry))
                Show(entry, true);
        std::erase_if(Renderers, isLeaving);
    }

    void HiderObject::OnLateFrame()
    {
        if (!FollowPlayer)
            return;
        const auto feet = FollowPlayer->Position();
        GetTransform().SetPosition(feet);
        // Objects may be destroyed inside the volume without leaving it; their entries must go
        // first, because Show uses the renderer unchecked.
        std::erase_if(Renderers, [](const ObjectForHide& entry) { return !entry.Renderer; });
        for (auto& entry : Renderers)
            Show(entry, entry.Y < feet.Y);
    }
}
