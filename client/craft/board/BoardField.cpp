/*
 * Shows a Board on the screen and converts between world points and cells. Init makes a view for
 * each cell and subscribes to the board's events, which then create further views, switch modules
 * and redraw the ground. DrawField rebuilds ground, borders and part signs and ends with Fit,
 * which scales and shifts the field so that the cells in use fill Room; OnLateFrame repeats Fit
 * when the room changes size. Views are held by links that can go dead, so the lists are swept
 * when a view is added and lookups skip dead entries.
 */
#include "client/craft/board/BoardField.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/MarkView.h"
#include "client/craft/board/SpellView.h"
#include "client/craft/board/s_Figure.h"
#include "client/craft/session/UILinks.h"
#include "client/toolkit/Utils.h"
#include "common/craft/BaseCustomReciept.h"

namespace Trelvane::Client
{
    RECORDS(BoardField)

    namespace
    {
        constexpr float MostZoom = 1.45f;
        constexpr float Margin = 0.35f; // cells around the field

        // By EArmorPart: the regions of an armour differ a little.
        constexpr Color PartTints[] = {{0.55f, 0.80f, 1.00f}, {0.72f, 0.66f, 1.00f}, {0.50f, 1.00f, 0.85f},
                                       {0.50f, 1.00f, 0.85f}, {1.00f, 0.82f, 0.62f}, {1.00f, 0.82f, 0.62f}};
        constexpr Color PlainTint = PartTints[0];

        // Both the world position and the native size that CreateImage sets are replaced here, so
        // places and sizes are in the layer's own units.
        Image& PutPicture(Object& layer, Vector3 local, const std::string& sprite, Vector2 size)
        {
            auto& image = GlobalTime::CreateImage({}, layer, sprite);
            image.GetTransform().SetLocalPosition(local);
            image.Area().SetSize(size);
            return image;
        }
    }

    void BoardField::Init(Board& board)
    {
        board_ = &board;
        const auto* cell = Templates::Find<CellCover>(CellCover::Template);
        for (const auto at : Board::AllPlaces())
        {
            auto& view = *(CellCoverList[at.X][at.Y] = Clone(cell, {.Parent = UILinks::I->CellUI}));
            view.GetObject().Name = fmt::format("Cell_{}_{}", at.X, at.Y);
            CellCover::Put(view, CellCover::LocalOf(at));
            // The view keeps a plain pointer into the board, so the board has to outlive it.
            view.CellController = &board.CellAt(at);
        }

        board.OnField.Add(this, &BoardField::DrawField);
        board.OnElementMade.Add(this, &BoardField::OuterCreateElement);
        board.OnModule.Add(this, &BoardField::ShowModule);
        board.OnSpellMade.Add(this, [](const Ref<BoardSpell>& spell) { SpellView::Create(spell); });
        board.OnMarkMade.Add(this, [](const Ref<CraftQuestMark>& mark) { MarkView::Create(mark); });
        board.OnFigureMade.Add(this, &BoardField::CreateFigure);
        board.OnElementKinds.Add(this,
                                 [this]
                                 {
                                     // The sweep comes first because the loop uses every link
                                     // without a check.
                                     RemoveDead(ElementCoverList);
                                     for (const auto& view : ElementCoverList)
                                         view->ShowKinds(board_->ShowElementsColor, board_->ShowElementsType);
                                 });
    }

    // ---- views ----

    void BoardField::OuterCreateElement(const Ref<BoardElement>& element)
    {
        auto& view = *Clone(Templates::Find<ElementCover>(ElementCover::Template), {.Parent = UILinks::I->ElementUI});
        view.Init(element);
        // A view made after the last OnElementKinds has missed it, so it takes the current
        // settings from the board.
        view.ShowKinds(board_->ShowElementsColor, board_->ShowElementsType);
        RemoveDead(ElementCoverList);
        ElementCoverList.emplace_back(&view);
    }

    void BoardField::CreateFigure(const Ref<Figure>& figure)
    {
        auto& view = *Clone(Templates::Find<s_Figure>(s_Figure::Template), {.Parent = UILinks::I->FiguresUI});
        view.Init(figure);
        RemoveDead(figures_);
        figures_.emplace_back(&view);
    }

    void BoardField::ShowModule(Position at, bool isThere)
    {
        auto& module = CellCoverList[at.X][at.Y]->Module;
        // The old module goes in either case, so a repeated call with true still leaves just one
        // on the cell.
        if (module)
            std::exchange(module, nullptr)->Destroy();
        if (!isThere)
            return;
        module = Clone(Templates::Find("UI/Craft/Board/ModulePref"), {.Parent = UILinks::I->ModuleUI});
        CellCover::Put(module->GetTransform(), CellCover::LocalOf(at));
    }

    ElementCover* BoardField::ViewOf(const BoardElement* element) const
    {
        for (const auto& view : ElementCoverList)
            if (view && view->Element.get() == element)
                return view;
        return nullptr;
    }

    s_Figure* BoardField::ViewOf(const Figure& figure) const
    {
        for (const auto& view : figures_)
            if (view && view->Model.get() == &figure)
                return view;
        return nullptr;
    }

    Color BoardField::LineColor(const std::string& elementId)
    {
        // White is only the start value: a new kind draws a random colour from the pool, which
        // then loses it, so no two kinds share one. Once the eight colours are lent, further kinds
        // stay white. The map keeps the choice for later calls.
        const auto [known, isNew] = lentColors_.try_emplace(elementId, Color::White);
        if (isNew && !lentAvalColors_.empty())
        {
            known->second = Chance::Source().Pick(lentAvalColors_);
            std::erase(lentAvalColors_, known->second);
        }
        return known->second;
    }

    void BoardField::LightOnly(const Board::Places& cells)
    {
        // Cells that are not in the list are put out, so an empty list clears every glow.
        for (const auto at : Board::AllPlaces())
            if (const auto& view = CellCoverList[at.X][at.Y])
                view->Glow->SetActive(std::ranges::count(cells, at) > 0);
    }

    // ---- places ----

    Vector2 BoardField::WorldOf(Position at, Vector2 offset) const
    {
        return GetTransform().ToWorld(CellCover::LocalOf(at) + Vector3{offset.X, offset.Y, 0}).XY();
    }

    Vector2 BoardField::InCells(Vector2 world) const
    {
        // Whole numbers are the middles of cells: cell 3 reaches from about 2.5 to 3.5, which is
        // why callers round rather than cut off.
        const auto local = GetTransform().ToLocal({world.X, world.Y, 0});
        return {local.X / CellCover::Size.X, local.Y / CellCover::Size.Y};
    }

    Position BoardField::Nearest(Vector2 world) const
    {
        const auto point = InCells(world);
        // The clamp must come before the cast, as a negative number would wrap round in uint8_t. A
        // point at (-2.3, 1.6) rounds to (-2, 2) and gives (0, 2). Points beside the board thus
        // get an edge cell; Covers tells them apart.
        return {static_cast<uint8_t>(std::clamp(ToIntHalfAway(point.X), 0, Board::SizeX - 1)),
                static_cast<uint8_t>(std::clamp(ToIntHalfAway(point.Y), 0, Board::SizeY - 1))};
    }

    bool BoardField::Covers(Vector2 world) const
    {
        const auto point = InCells(world);
        return Board::IsOnBoard(ToIntHalfAway(point.X), ToIntHalfAway(point.Y));
    }

    // Shredders and armour pieces lie on cells that are out of use, but they are on the field.
    bool BoardField::IsGround(std::optional<Position> at) const
    {
        return at && (!board_->Has(*at, GridStatusTypes::UnUse) || board_->SpellAt(*at) ||
                      std::ranges::any_of(board_->baseElementArmors,
                                          [&](const auto& piece) { return std::ranges::count(piece->cellList, *at); }));
    }

    void BoardField::OnLateFrame()
    {
        if (board_ && Room->Size() != fittedRoom_)
            Fit();
    }

    void BoardField::Fit()
    {
        // Noted even when no cell is in use, or OnLateFrame would call this again every frame.
        fittedRoom_ = Room->Size();
        // The bounds start inside out, so the first cell sets both, and a most.X that is still -1
        // means that there was none.
        Vector2 least{Board::SizeX, Board::SizeY}, most{-1, -1};
        for (const auto at : Board::AllPlaces())
            if (IsGround(at))
            {
                least = {std::min<float>(least.X, at.X), std::min<float>(least.Y, at.Y)};
                most = {std::max<float>(most.X, at.X), std::max<float>(most.Y, at.Y)};
            }
        if (most.X < 0)
            return;
        // Cells 2 to 6 span 4 between their middles; one more for the two outer halves and 0.35 on
        // each side make 5.7 cells.
        const auto size = (most - least + Vector2{1, 1} * (1 + 2 * Margin)) * CellCover::Size;
        // The tighter direction decides: ratios of 1.2 and 0.9 give 0.9. The upper limit keeps a
        // small field from growing huge, the lower one keeps the scale above zero when the room
        // has no size yet.
        const float zoom = std::clamp(std::min(fittedRoom_.X / size.X, fittedRoom_.Y / size.Y), 0.1f, MostZoom);
        GetTransform().SetScale(zoom);
        // Brings the middle of the used cells to the origin: for 2 to 6 that is cell 4, so the
        // field moves back by 4 cells. The position is not subject to the field's own scale, hence
        // the zoom.
        GetComponent<Rectangle>()->SetPosition(-(least + most) / 2 * CellCover::Size * zoom);
    }

    // ---- the ground ----

    void BoardField::ClearFieldBorder()
    {
        // The part signs lie on this layer too and go with the borders.
        UILinks::I->CornerUI->DestroyChildren();
        UILinks::I->UnderCellUI->Child("Ground")->DestroyChildren();
    }

    void BoardField::DrawField()
    {
        ClearFieldBorder();
        for (const auto at : Board::AllPlaces())
            DrawCell(at);
        DrawFieldCorner(board_->Borders(), *UILinks::I->CornerUI);
        if (board_->Custom())
            DrawPartSigns();
        Utils::Fade(*UILinks::I->CornerUI, board_->Initiated ? 1 : 0, 1, 1);
        // The ground may have changed while the room kept its size, which OnLateFrame would not
        // notice.
        Fit();
    }

    std::string BoardField::BorderSprite(BorderTypesE piece)
    {
        // The names of the enum values are part of the sprite paths, so renaming a value means
        // renaming its sprite.
        return "Craft/Board/" + (piece == BorderTypesE::Closed ? "UnUseSlot" : NameOf(piece) + "Border");
    }

    void BoardField::DrawFieldCorner(const std::vector<BorderPosition>& pieces, Object& layer)
    {
        const auto* corner = Templates::Find<Image>("UI/Craft/Board/CornerPref");
        for (const auto& piece : pieces)
            if (Board::IsOnBoard(piece.X, piece.Y) && piece.BorderType != BorderTypesE::None)
            {
                auto& image = *Clone(corner, {.Parent = &layer});
                image.Sprite = Resources::Load<Sprite>(BorderSprite(piece.BorderType));
                CellCover::Put(image, CellCover::LocalOf({piece.X, piece.Y}));
            }
    }

    // A plate on a slab; the slabs' rims together are the outline of the field.
    void BoardField::DrawCell(Position at)
    {
        auto& plate = *CellCoverList[at.X][at.Y]->Plate;
        plate.SetActive(IsGround(at));
        if (!IsGround(at))
            return;
        // A part outside the table gets the plain tint; a negative value would become huge in this
        // cast and fail the same check.
        const auto part = static_cast<size_t>(board_->DetectPart(at));
        plate.Color = board_->Custom() && part < std::size(PartTints) ? PartTints[part] : PlainTint;

        auto& ground = *UILinks::I->UnderCellUI->Child("Ground");
        const auto around = board_->FindNeg(at);
        // Fewer than eight neighbours means the edge of the board. A rim is put only where some
        // neighbour is not ground, and at index 0, so that it lies beneath the slabs and shows
        // only outside them.
        if (around.size() < 8 || !std::ranges::all_of(around, [this](Position beside) { return IsGround(beside); }))
            PutPicture(ground, CellCover::LocalOf(at), "Craft/Board/Rim", CellCover::Size + Vector2{56, 56})
                .GetObject()
                .SetSiblingIndex(0);
        // The slab reaches 8 units beyond the cell on each side and the rim 28, so 20 of the rim
        // stay visible.
        PutPicture(ground, CellCover::LocalOf(at), "Craft/Board/Slab", CellCover::Size + Vector2{16, 16});
    }

    void BoardField::DrawPartSigns()
    {
        // Indexed by part like PartTints, so both tables must keep the same order; places 2 and 3
        // share a sign, as do 4 and 5.
        constexpr const char* Signs[] = {"Chest", "Back", "Hand", "Hand", "Leg", "Leg"};
        for (const auto at : Board::AllPlaces())
            if (const auto part = static_cast<size_t>(board_->DetectPart(at)); IsGround(at) && part < std::size(Signs))
                PutPicture(*UILinks::I->CornerUI, CellCover::LocalOf(at), std::string("Craft/Board/Part") + Signs[part],
                           {56, 56});
    }

    void BoardField::ShowGridLabels(bool isShown)
    {
        // Removing the old labels first keeps a second call from stacking another set on top.
        if (labels_)
            std::exchange(labels_, nullptr)->Destroy();
        if (!isShown || !board_)
            return;
        labels_ = &Object::Create("GridLabels", UILinks::I->OnHideUI);
        for (const auto at : Board::AllPlaces())
        {
            auto& object = Object::Create("Label", labels_);
            CellCover::Put(object.AddComponent<Rectangle>(), CellCover::LocalOf(at));
            auto& label = object.AddComponent<Text>();
            // The letter comes from Y and the number from X: X 3 and Y 1 read B and 3.
            label.Content = fmt::format("{}\n{}", static_cast<char>('A' + at.Y), at.X);
            label.Color = Color::Red;
            label.Size = 30;
            label.Align = EAlign::Middle;
            label.TakesTouches = false;
        }
    }
}
