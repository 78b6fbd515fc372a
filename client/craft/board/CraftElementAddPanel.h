#pragma once

#include "client/craft/board/ElementShadow.h"
#include "client/craft/rules/BoardElement.h"

namespace Trelvane::Client
{
    // One of the elements around the cell. It is chosen by pushing it into the middle, or by a tap.
    struct ElementOffer : ElementShadow, IPressHandler, IDragHandler
    {
        std::function<void()> OnStartSeal;
        Vector3 Home; // from the middle
        FIELDS_AFTER(ElementShadow)

        void OnPointerDown(const PointerEvent&) override { farthest_ = 0; }
        void OnPointerClick(const PointerEvent&) override;
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent&) override;

    private:
        float farthest_ = 0; // share of the way to the middle
    };

    // Summons an element onto a cell: the only kind in stock by itself, of several the one that the player chooses.
    struct CraftElementAddPanel : Component
    {
        static constexpr const char* Template = "UI/Craft/Board/ElementAddPanel";
        static constexpr const char* tutorAddElem = "tutorAddElem"; // saved once the hint was shown

        static inline Link<CraftElementAddPanel> I; // the latest one, while it is open

        Required<ElementOffer> OfferPref;
        Required<Text> tutorText;
        FIELDS_AFTER(Component, OfferPref, tutorText)

        Position Cell;
        std::vector<Link<ElementOffer>> Elements; // none when there is no choice

        void Init(Position cell);
        void DestroyWindow();

        void OnWake() override { I = this; }

    private:
        Routine SummonOne(std::string id);
        void OfferMany();
        void ShowHintOnce();
        void ShowElements();
        void Choose(const std::string& id);

        bool isChoosing_ = false;
    };
}
