/*
 * Decides whether a text over a unit is shown at all, and under which object it hangs. The public
 * calls end in Show, which clones a prefab and starts its flight; they differ in the prefab, the
 * type and the points they pass. Until OnWake has set I, they do nothing.
 */
#include "client/battle/hits/HitInoEffectsSystem.h"

#include "base/Records.h"
#include "client/battle/hits/HitInfoElementController.h"
#include "client/ui/OuterCanvases.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(HitInoEffectsSystem)

    namespace
    {
        constexpr int Crowded = 40; // texts at once; beyond it only those that concern the hero are added
        constexpr float ScreenBorder = 50;

        // The prefab comes as a pointer to a member, so it is read only once the system is known
        // to exist.
        void Show(const Required<HitInfoElementController> HitInoEffectsSystem::* original, const std::string& value,
                  HitInfoTypeE hitType, Vector3 shooter, Vector3 target, HitIconInfoE icon)
        {
            HitInoEffectsSystem* system = HitInoEffectsSystem::I;
            const auto* camera = Camera::Main();
            if (!system || !camera || !camera->IsOnScreen(target, ScreenBorder))
                return;
            // Root goes first if it is set; otherwise HitCanvas takes the texts.
            Object* root = system->Root;
            if (!root && OuterCanvases::I && OuterCanvases::I->HitCanvas)
                root = &OuterCanvases::I->HitCanvas->GetObject();
            const bool isOfOthers = hitType == HitInfoTypeE::OtherDamageEnemey || hitType == HitInfoTypeE::Heal;
            // With 40 children one more text about others still gets in; with 41 it is dropped.
            if (root && root->IsActive() && !(isOfOthers && root->ChildCount() > Crowded))
                Clone(system->*original, {.Parent = root})->StartFlow(value, hitType, shooter, target, icon);
        }
    }

    void HitInoEffectsSystem::OnWake()
    {
        I = this;
    }

    void HitInoEffectsSystem::ShowHitInfo(const std::string& value, HitInfoTypeE hitType, Vector3 shooter,
                                          Vector3 target, HitIconInfoE icon)
    {
        Show(&HitInoEffectsSystem::ElementPrefab, value, hitType, shooter, target, icon);
    }

    void HitInoEffectsSystem::ShowInfo(const std::string& value, const Transform& target)
    {
        // The target is its own shooter here, as a plain notice comes from nobody.
        ShowHitInfo(value, HitInfoTypeE::Info, target.Position(), target.Position());
    }

    void HitInoEffectsSystem::ShowHitInfoIcoText(const std::string& value, Vector3 target)
    {
        Show(&HitInoEffectsSystem::IcoTextPrefab, value, HitInfoTypeE::Info, target, target, HitIconInfoE::No);
    }
}
