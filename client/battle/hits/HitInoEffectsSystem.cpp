#include "client/battle/hits/HitInoEffectsSystem.h"

#include "base/Records.h"
#include "client/battle/hits/HitInfoElementController.h"
#include "client/ui/OuterCanvases.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(HitInoEffectsSystem)

    namespace
    {
        constexpr int Crowded = 40; // texts at once; beyond it only those that concern the hero are added
        constexpr float ScreenBorder = 50;

        // Ten enemies evade ten times: the same word over the same unit is said once for a while.
        bool IsRepeated(const std::string& word, Vector3 target)
        {
            constexpr float silence = 0.7f, sameUnit = 1;

            struct Said
            {
                std::string Word;
                Vector3 Target;
                float Time;
            };
            static std::vector<Said> said;
            const float now = Clock::Seconds();
            std::erase_if(said, [now](const Said& one) { return one.Time > now || one.Time + silence < now; });
            if (std::ranges::any_of(said, [&](const Said& one)
                                    { return one.Word == word && Vector3::Distance(one.Target, target) < sameUnit; }))
                return true;
            said.push_back({word, target, now});
            return false;
        }

        void Show(const Required<HitInfoElementController> HitInoEffectsSystem::*original, const std::string& value,
                  HitInfoTypeE hitType, Vector3 shooter, Vector3 target, HitIconInfoE icon)
        {
            const HitInoEffectsSystem* system = HitInoEffectsSystem::I;
            const auto* camera = Camera::Main();
            if (!system || !camera || !camera->IsOnScreen(target, ScreenBorder) ||
                (icon == HitIconInfoE::HalfSize && IsRepeated(value, target)))
                return;
            Object* root = system->Root;
            if (!root && OuterCanvases::I && OuterCanvases::I->HitCanvas)
                root = &OuterCanvases::I->HitCanvas->GetObject();
            const bool isOfOthers = hitType == HitInfoTypeE::OtherDamageEnemey || hitType == HitInfoTypeE::Heal;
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
        ShowHitInfo(value, HitInfoTypeE::Info, target.Position(), target.Position());
    }

    void HitInoEffectsSystem::ShowHitInfoIcoText(const std::string& value, Vector3 target)
    {
        Show(&HitInoEffectsSystem::IcoTextPrefab, value, HitInfoTypeE::Info, target, target, HitIconInfoE::No);
    }
}
