#pragma once

#include "client/craft/rules/ArmorPiece.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // An armour piece that is dragged from its card onto the board, and back.
    struct ArmorPartElement : Component, IDragHandler
    {
        Required<Image> Picture, fill;
        Required<Text> degStatTxt, upStatTxt;
        FIELDS_AFTER(Component, Picture, fill, degStatTxt, upStatTxt)

        BaseElementArmor el;
        Ref<ArmorPiece> Laid; // none while it is on its card

        // The cells that a piece covers when its middle is at a point, counted in cells; none at the board's edge.
        static std::vector<Position> FindCell(EPartArmor kind, Vector2 point);

        void Init(const BaseElementArmor& piece);

        void OnDragBegin(const PointerEvent&) override;
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent&) override;

    private:
        void CreateGreenCirles(); // where it can go
        void CreateGreenCircle(Position at);
        void GoHome();
        void ShowValue();

        Link<Object> card_;
        Vector2 startPosition_;
        Vector2 startSize_;
        std::vector<Link<Object>> circles_;
        bool isDragged_ = false;
    };

    // The card of such a piece in the side panel: the stat that it gives, and those that raise and lower it.
    struct ArmorPartObject : Component
    {
        static constexpr const char* Template = "UI/Craft/Board/ArmorPart"; // for all kinds

        Required<Image> MainStat, UpgadeStat, DegradeStat;
        Required<ArmorPartElement> Piece;
        FIELDS_AFTER(Component, MainStat, UpgadeStat, DegradeStat, Piece)

        BaseElementArmor elementArmor; // set before it starts

        void OnStart() override;
    };
}
