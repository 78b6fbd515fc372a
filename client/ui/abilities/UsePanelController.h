#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Toggle.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    struct ActionsPanelBonusController;
    struct SimpleAnimator;

    // The hero's console at the lower edge: his two energies, and a cylinder with two faces. One has two levers, the
    // other the abilities and the switches of what he does by himself. It folds up into a bracelet.
    struct UsePanelController : Component
    {
        static constexpr float OpenTime = 0.6f;

        static inline Link<UsePanelController> I;

        Required<Rectangle> SelfRt, Bubber;
        Required<Object> Root;                       // all that is seen while it is open
        Required<SimpleAnimator> OpenEffect, Effect; // the bracelet; the cylinder's turning
        Required<Button> OpenerButton, CloserButton, AutoBonus;
        Required<Transform> LeftLever, RightLever;
        Required<Image> LeftLeverProgress, RightLeverProgress, BlueEnergy, RedEnergy, BlueEnergyMini, RedEnergyMini;
        Required<Rectangle> DoubleButtons, AutoFunc, ExtraFunc; // the first face, and the two halves of the other
        Required<ActionsPanelBonusController> ExtraFuncBonus;
        Required<Platform::Toggle> Toggle, AutoRun, AutoTarget; // the first is for casting
        Required<Image> AutoCastMini, AutoRunMini, AutoTargetMini;

        FIELDS_AFTER(Component, SelfRt, Bubber, Root, OpenEffect, Effect, OpenerButton, CloserButton, AutoBonus,
                     LeftLever, RightLever, LeftLeverProgress, RightLeverProgress, BlueEnergy, RedEnergy,
                     BlueEnergyMini, RedEnergyMini, DoubleButtons, AutoFunc, ExtraFunc, ExtraFuncBonus, Toggle, AutoRun,
                     AutoTarget, AutoCastMini, AutoRunMini, AutoTargetMini)
        OPERATIONS(&UsePanelController::OnLeftLeverClick, &UsePanelController::OnRightLeverClick,
                   &UsePanelController::OnCylinderClick)

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override { OpenAnimate(); }
        void OnFrame() override { ShowEnergies(); }

        void SetXPosition(); // by the layout, the option UseInCentr, and the chat at the left edge
        void ShowToggles();
        void SetAutoRun(bool isOn);
        void SetAutoTarget(bool isOn);
        void OpenPanelBonus();
        void ClosePanelBonus();

        void OpenAnimate();
        void CloseAnimate();
        void FoldItself();  // until the next battle
        void OpenButtons(); // turns the abilities to the front
        void CloseButtons();
        void Show();
        void Hide();
        void FullHide();
        void OnCylinderClick();
        void OnCylinderDrag(float dx);
        void OnLeftLeverClick() { LeverEffect(*LeftLever, *LeftLeverProgress); }
        void OnRightLeverClick() { LeverEffect(*RightLever, *RightLeverProgress); }

    private:
        void ShowEnergies();
        void Lift(float to, float seconds);
        void PlayBracelet(bool isClosing, std::function<void()> then);
        Routine AutoHide();
        void Turn(float direction);
        static void LeverEffect(Transform& lever, Image& progress);

        RoutineLink autoHide_;
        bool hasFoldedItself_ = false;
        Tween lift_, shift_;
        bool isShow_ = true; // it is raised
        bool showsLevers_ = true;
        bool isMoved_ = false; // the cylinder turns
    };

    // Hands swipes and taps on the cylinder to the console.
    struct CylinderDragHelper : Component, IPressHandler, IDragHandler
    {
        FIELDS_AFTER(Component)

        void OnDrag(const PointerEvent& event) override { UsePanelController::I->OnCylinderDrag(event.Delta.X); }
        void OnPointerClick(const PointerEvent&) override { UsePanelController::I->OnCylinderDrag(10); }
    };
}
