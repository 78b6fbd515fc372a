/*
 * Swaps a block's materials for a signal one and back, either in a countdown or by a repeated test
 * of whether the player sees the block. IsDefaultMaterial tells which look is on, and both ways go
 * through SetMaterial and ResetMaterial, which keep it true to the renderer. IsActivating lets one
 * countdown run at a time and is cleared in OnDisable.
 */
#include "client/terrain/triggers/MaterialMigatel.h"

#include "base/Records.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Materials.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(MaterialMigatel)

    void MaterialMigatel::OnDisable()
    {
        // Its countdown has ended with the switch, and must be able to begin again.
        if (std::exchange(IsActivating, false))
            ResetMaterial();
    }

    void MaterialMigatel::SetMaterial(const Ref<Material>& material)
    {
        auto& renderer = *GetComponent<MeshRenderer>();
        // Saved only on the step away from the default look; a second signal material in a row
        // would otherwise be stored as the block's own.
        if (std::exchange(IsDefaultMaterial, false))
            own_ = renderer.Materials;
        renderer.Materials = {material};
    }

    void MaterialMigatel::ResetMaterial()
    {
        if (!std::exchange(IsDefaultMaterial, true))
            GetComponent<MeshRenderer>()->Materials = own_;
    }

    void MaterialMigatel::MaterialMiganie()
    {
        MaterialMiganie(Materials::I->TerraRed);
    }

    void MaterialMigatel::MaterialMiganie(const Ref<Material>& material)
    {
        IsDefaultMaterial ? SetMaterial(material) : ResetMaterial();
    }

    void MaterialMigatel::TryStartActivation(float seconds, std::function<bool()> stopTest,
                                             std::function<void()> onActivate)
    {
        // Calls during a countdown are dropped, with their callbacks. The flag also stays up after
        // onActivate, until OnDisable.
        if (!std::exchange(IsActivating, true))
            Run(CountDown(seconds, std::move(stopTest), std::move(onActivate)));
    }

    Routine MaterialMigatel::CountDown(float seconds, std::function<bool()> stopTest, std::function<void()> onActivate)
    {
        constexpr float tremble = 0.05F, quickening = 0.8F, fastest = 0.3F;

        const auto shake = Tweens::ShakePosition(GetTransform(), seconds, Vector3::One * tremble);
        const float end = Times::TimeFromStartup + seconds;
        for (float pause = seconds / 4; Times::TimeFromStartup < end;)
        {
            if (stopTest())
            {
                shake.Kill(true);
                OnDisable();
                co_return;
            }
            // With 4 seconds the pauses are 0.8, 0.64, 0.51, 0.41, 0.33 and then 0.3. The end is
            // tested only between pauses, so onActivate may come up to one pause late.
            pause = std::max(pause * quickening, fastest);
            MaterialMiganie();
            co_await Seconds{pause};
        }
        onActivate();
    }

    void MaterialMigatel::ShowIfNear()
    {
        ShowIfNear(Materials::I->TerraYellow);
    }

    void MaterialMigatel::ShowIfNear(const Ref<Material>& material)
    {
        // The lambda copies material, as the caller's reference may be gone when it runs.
        Repeat(0, 1,
               [this, material]
               {
                   PlayerLinks::IsInVision(GetComponent<MeshRenderer>()->Box().Center) ? SetMaterial(material)
                                                                                       : ResetMaterial();
               });
    }
}
