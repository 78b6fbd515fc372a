#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "client/craft/rules/BoardElement.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // The view of an element on the board: its shape is its structure, its face its state, its teeth its power. It
    // is dragged to a cell beside it, and goes with its element.
    struct ElementCover : Component, IPressHandler, IDragHandler
    {
        static constexpr const char* Template = "UI/Craft/Board/ElementPref";

        enum class CurrentState
        {
            IsRest,
            IsDrag
        };

        Required<Image> ElemImage, ElemFace, ElemColor, ElemType;
        Required<CustomAnimation> ElemAnimatedCover; // an aura, the membrane of corrosion, the light of a golden cube
        Required<CustomAnimation> ElementHandLeft, ElementHandRight;
        Required<Object> PowerTooths, CorrosionSteps; // three pictures each
        FIELDS_AFTER(Component, ElemImage, ElemFace, ElemColor, ElemType, ElemAnimatedCover, ElementHandLeft,
                     ElementHandRight, PowerTooths, CorrosionSteps)

        Ref<BoardElement> Element;
        CurrentState CurState = CurrentState::IsRest;
        bool IsBusy = false;                         // something else moves it
        std::vector<Position> PossibleMoveDirection; // cells to which the drag can go
        Event<ElementCover&> OnClickThisElement;

        void Init(Ref<BoardElement> element);
        void ShowKinds(bool showsColor, bool showsType);
        void MoveStartPosition();      // home to its cell
        void MovePlace(Vector3 world); // for good
        void PlayAnimationHandsOn();   // an awake one holds on to its cell

        void OnFrame() override;
        void OnPointerClick(const PointerEvent&) override;
        void OnPointerDown(const PointerEvent&) override { wasDragged_ = false; }
        void OnDragBegin(const PointerEvent&) override;
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent&) override;

    private:
        void ElementChangeColor();
        void HideElement(); // it still takes touches
        void ShowFace();
        void ShowPower();
        void ShowCorrosionSteps();
        void OnStateEntered(EElementState before);
        void OnPowerChange(uint8_t power);
        void CreateAnimationKogorta(bool isCrash);
        void DestroyElement();
        void PlayOverlay(const std::string& path, bool isLoop);

        bool wasDragged_ = false;
        bool isAnimCreate_ = false; // the aura of the higher levels
        bool isFaceComing_ = false;
        EElementState shownState_{};
        int shownPower_ = 0; // of an awake one; below 0 for evil
        Tween slide_, pulse_;
    };
}
