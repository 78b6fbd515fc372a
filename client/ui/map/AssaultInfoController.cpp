/*
 * Shows a coming attack with its countdown, wave count and attackers, and hides once it is no
 * longer awaited. Show stores the attack and fills in what stays fixed, while OnFrame keeps the
 * countdown and takes the panel away when the attack starts or ends.
 */
#include "client/ui/map/AssaultInfoController.h"

#include "base/Records.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Times.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/ReverseAttack.h"

namespace Trelvane::Client
{
    RECORDS(AssaultInfoController)

    namespace
    {
        // No attack, one under way and a finished one all count as not awaited.
        bool IsAwaited(const ReverseAttack* attack)
        {
            return attack && attack->Status != EReverseAttackState::Active &&
                   attack->Status != EReverseAttackState::Finish;
        }
    }

    void AssaultInfoController::Show(const Ref<ReverseAttack>& attack)
    {
        // Set even for the same attack, since its status may have changed in between.
        SetActive(IsAwaited(attack.get()));
        // Stores the new attack and compares the former one with it; the same attack needs no
        // redrawing.
        if (std::exchange(Attack, attack) == attack || !attack)
            return;
        X->Content = attack->Waves > 1 ? fmt::format("X{0}", attack->Waves) : "";
        auto* frontier = ServerComponentsExt::GetTerra(attack->Frontier);
        const auto mobs = frontier ? frontier->Enemies() : TerraDataBehaviour::Mobs{};
        for (size_t i = 0; i < Attackers.size(); ++i)
        {
            // Power counts from zero: 2 lights the first three icons, if the frontier has that
            // many mobs. Without a frontier the list is empty and all icons go off.
            const bool comes = static_cast<int>(i) <= attack->Power && i < mobs.size();
            Attackers[i]->SetActive(comes);
            if (comes)
                Attackers[i]->Sprite = ImageExt::GetSpriteWhite(*mobs[i]);
        }
    }

    void AssaultInfoController::OnFrame()
    {
        if (!IsAwaited(Attack.get()))
            return SetActive(false);
        // -1 stands for no time to show and leaves the text empty; otherwise the text is rewritten
        // only when the second changes.
        const int left = ReverseAttackSystem::ShownSeconds(*Attack).value_or(-1);
        if (std::exchange(shownSeconds_, left) != left)
            Timer->Content = left < 0 ? "" : Times::ToTimeStringHMS(left);
    }
}
