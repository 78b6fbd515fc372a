#pragma once

#include "client/craft/board/CellCover.h"
#include "client/craft/board/ElementCover.h"
#include "client/craft/rules/Board.h"
#include "platform/interface/Ring.h"

namespace Trelvane::Client
{
    struct s_Figure;

    // Gives everything on the board its view, and zooms the cells in use to fill the room that the screen has left.
    struct BoardField : Component
    {
        Required<Rectangle> Room;
        Required<Ring> FillObjForModule; // of a long press
        FIELDS_AFTER(Component, Room, FillObjForModule)

        Board::PerCell<Link<CellCover>> CellCoverList;
        std::vector<Link<ElementCover>> ElementCoverList; // offered ones too

        void Init(Board& board); // before anything is laid on it

        ElementCover* ViewOf(const BoardElement* element) const;
        s_Figure* ViewOf(const Figure& figure) const;
        Vector2 WorldOf(Position at, Vector2 offset = {}) const; // the offset is in the field's units
        Vector2 InCells(Vector2 world) const;
        Position Nearest(Vector2 world) const;
        bool Covers(Vector2 world) const; // it is on some cell of the board
        float Zoom() const { return GetTransform().Scale().X; }

        static std::string BorderSprite(BorderTypesE piece);
        static void DrawFieldCorner(const std::vector<BorderPosition>& pieces, Object& layer);
        Color LineColor(const std::string& elementId); // a kind keeps its own for the whole session
        void LightOnly(const Board::Places& cells);
        void ClearFieldBorder();
        void ShowGridLabels(bool isShown); // for developers

        void OnLateFrame() override;

    private:
        void DrawField();
        void DrawCell(Position at);
        void DrawPartSigns();
        void Fit();
        bool IsGround(std::optional<Position> at) const;
        void OuterCreateElement(const Ref<BoardElement>& element);
        void CreateFigure(const Ref<Figure>& figure);
        void ShowModule(Position at, bool isThere);

        Board* board_ = nullptr;
        std::vector<Link<s_Figure>> figures_;
        std::map<std::string, Color> lentColors_;
        std::vector<Color> lentAvalColors_{{0.35f, 0.60f, 1.00f}, Color::Cyan,           {0.60f, 0.90f, 0.20f},
                                           Color::Magenta,        {1.00f, 0.35f, 0.30f}, {1.00f, 0.82f, 0.30f},
                                           {0.70f, 0.50f, 1.00f}, {1.00f, 0.60f, 0.80f}};
        Vector2 fittedRoom_;
        Link<Object> labels_;
    };
}
