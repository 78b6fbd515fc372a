#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ETerraReward : int;
}

namespace Trelvane::Client
{
    struct AssaultInfoController;
    struct TerraDataBehaviour;

    // Tells a hero who nears a border what lies beyond it: how much of the enemy is left there, and of which kinds.
    struct TerraWarInfoUI : Component
    {
        Required<AssaultInfoController> Attack;
        Required<Object> Panel; // all that fades
        Required<Text> Level, TerraHelp;
        Required<Image> Force;
        std::vector<Link<Image>> MonstersIco, RewardsIco;
        float FadeSpeed = 1;

        FIELDS_AFTER(Component, Attack, Panel, Level, TerraHelp, Force, MonstersIco, RewardsIco, FadeSpeed)

        static void SortRewards(std::vector<ETerraReward>& rewards); // the first main one goes to the middle of three

        void OnWake() override;

        void ShowHide(TerraDataBehaviour* current, TerraDataBehaviour* frontier);
        void Hide(bool force);
        void ShowHelp(bool show, bool nonCaptured);
        void UpdateInfo(TerraDataBehaviour& terra);
        void Show(TerraDataBehaviour& terra);
        void ShowEnemies(TerraDataBehaviour& terra);
        void ShowRewards(TerraDataBehaviour& terra);
        void ShowRadar();
        void ShowReverseAttack(const TerraDataBehaviour& current, const TerraDataBehaviour& frontier);

    private:
        void FadeOut();

        Link<TerraDataBehaviour> terra_; // the one that is shown
    };
}
