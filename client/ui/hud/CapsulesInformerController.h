/*
 * Pairs the player's capsules with the attacks that threaten terras, and declares the views that
 * list these pairs in the HUD. GetInformers turns the two source lists into CapsuleInformer
 * records; the strip's pool ties such a record to a CapsuleInformerController, and Init hands it
 * over. The view has an attack, a building and a terra of its own, so UpdateInfo and the click
 * need no record passed to them.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/hud/MapPanel.h"
#include "common/terra/positions/MapPos.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    // A terra that has a capsule of the player, is threatened by an attack, or both.
    struct CapsuleInformer
    {
        // Empty when the terra is listed for its capsule alone, as Building is when only an attack
        // brings it here. Code that reads either must test it first.
        Ref<ReverseAttack> Attack; // the earliest
        Ref<Common::Building> Building;
        MapPos Terra;

        static std::vector<CapsuleInformer> GetInformers(const std::vector<Ref<Common::Building>>& buildings,
                                                         const std::vector<Ref<ReverseAttack>>& attacks);
    };

    struct CapsuleInformerController : Component
    {
        Required<Image> CapsuleImage, CapsuleProgressImage, ReversePowerImage;
        Required<Text> CapsuleEffectivityText, ReverseTimeText;
        Required<Button> TimerSpeedUpButton;

        FIELDS_AFTER(Component, CapsuleImage, CapsuleProgressImage, ReversePowerImage, CapsuleEffectivityText,
                     ReverseTimeText, TimerSpeedUpButton)
        OPERATIONS(&CapsuleInformerController::OnClickCapsule)

        Ref<Building> Capsule;
        Ref<ReverseAttack> Attack;
        MapPos Terra;

        void OnWake() override;

        void Init(const CapsuleInformer& informer);
        void UpdateInfo();
        void OnClickCapsule(); // the hero walks there

    private:
        bool ShowAttack();
    };

    // The strip of them.
    struct CapsulesInformerController : MapPanel
    {
        static inline Link<CapsulesInformerController> I;

        Ref<Sprite> TerraIco; // in place of a capsule
        Required<Button> AddCapsuleInformer;
        Required<CapsuleInformerController> InformerPrefab;

        FIELDS_AFTER(Component, TerraIco, AddCapsuleInformer, InformerPrefab)

        PoolInstancer<CapsuleInformer, CapsuleInformerController> Informers;

        static std::vector<Ref<Building>> GetCapsules();

        void OnWake() override;
        void OnEnable() override;
        void Show(bool reinit);
    };
}
