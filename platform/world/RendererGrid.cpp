/*
 * Sorts renderers into fresh ones not yet looked at, square columns of the world for static
 * meshes, and a loose list for the rest. Both searches call Update first: it files the fresh ones
 * and, once a frame, looks again at a part of all the others. A renderer knows its cell and its
 * place in it, so it lies in one at most and leaves without a search.
 */
#include "platform/world/RendererGrid.h"

#include "base/Rounding.h"
#include "platform/time/Clock.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float CellLength = 16;
        constexpr size_t FramesOfARound = 16; // in which every renderer is looked at once

        bool IsStatic(const Object* object)
        {
            return object && (object->IsStatic || IsStatic(object->Parent()));
        }

        int CellOf(float place)
        {
            // Rounded down before the cut: -5 falls into cell -1 and 5 into cell 0. Cutting alone
            // would put both into 0.
            return ToIntTruncated(std::floor(place / CellLength));
        }
    }

    RendererGrid& RendererGrid::Current()
    {
        [[clang::no_destroy]] static RendererGrid grid;
        return grid;
    }

    void RendererGrid::Add(Renderer& renderer)
    {
        Put(renderer, fresh_);
    }

    void RendererGrid::Remove(Renderer& renderer)
    {
        auto* cell = std::exchange(renderer.cell_, nullptr);
        if (!cell)
            return;
        auto& list = cell->Renderers;
        // The last one takes the free place, so a cell keeps no order. If the renderer is itself
        // the last, it is only popped.
        list[renderer.placeInCell_] = list.back();
        list.back()->placeInCell_ = renderer.placeInCell_;
        list.pop_back();
        // The list of loose meshes holds bare pointers, so it must not outlive a removal. Put
        // comes through here too.
        looseMeshesAt_ = 0;
    }

    void RendererGrid::Put(Renderer& renderer, Cell& cell)
    {
        if (renderer.cell_ == &cell)
            return;
        Remove(renderer);
        renderer.cell_ = &cell;
        renderer.placeInCell_ = cell.Renderers.size();
        cell.Renderers.push_back(&renderer);
    }

    // Only meshes: the boxes of particles and lines change by themselves.
    void RendererGrid::File(Renderer& renderer)
    {
        const auto* mesh = IsStatic(&renderer.GetObject()) ? dynamic_cast<const MeshRenderer*>(&renderer) : nullptr;
        if (!mesh || !mesh->Mesh)
            return Put(renderer, loose_);
        const auto box = mesh->Box();
        // Height does not count. Entries of a map stay where they are when others come or go, so
        // cell_ remains valid.
        auto& cell = cells_[{CellOf(box.Center.X), CellOf(box.Center.Z)}];
        if (cell.Renderers.empty())
            cell.Box = box;
        cell.Box.Include(box.Least());
        cell.Box.Include(box.Greatest());
        Put(renderer, cell);
    }

    void RendererGrid::Update()
    {
        // File moves the renderer to another cell in each case, so this loop ends.
        while (!fresh_.Renderers.empty())
            File(*fresh_.Renderers.back());
        if (std::exchange(frame_, Clock::Frame()) == Clock::Frame())
            return;
        looseMeshesAt_ = 0;
        const auto& all = Renderer::All();
        // Rounded up: of 100 renderers 7 are looked at in a frame, and a round takes 15 frames.
        // With none the loop does not run, so nothing is divided by zero.
        for (size_t i = 0; i * FramesOfARound < all.size(); ++i)
            File(*all[nextChecked_++ % all.size()]);
        std::erase_if(cells_, [](const auto& entry) { return entry.second.Renderers.empty(); });
    }

    void RendererGrid::ForEach(const std::function<bool(const Bounds&)>& cellTest,
                               const std::function<void(Renderer&)>& visit)
    {
        Update();
        // The loops run over the lists themselves: visit must not take renderers out of them.
        for (const auto& [place, cell] : cells_)
            if (cellTest(cell.Box))
                for (auto* renderer : cell.Renderers)
                    visit(*renderer);
        for (auto* renderer : loose_.Renderers)
            visit(*renderer);
    }

    void RendererGrid::ForEachMesh(const Bounds& box, const std::function<void(const MeshRenderer&)>& visit)
    {
        Update();
        // One is added so that a real count is not 0, the mark for out of date.
        if (const auto moves = Transform::AllChanges() + 1; std::exchange(looseMeshesAt_, moves) != moves)
        {
            looseMeshes_.clear();
            for (const auto* renderer : loose_.Renderers)
                if (const auto* mesh = dynamic_cast<const MeshRenderer*>(renderer))
                    looseMeshes_.push_back({mesh, mesh->Box()});
        }
        // File puts nothing but MeshRenderers into these cells, which the cast below relies on.
        for (const auto& [place, cell] : cells_)
            if (cell.Box.Overlaps(box))
                for (const auto* renderer : cell.Renderers)
                    if (renderer->Box().Overlaps(box))
                        visit(static_cast<const MeshRenderer&>(*renderer));
        for (const auto& loose : looseMeshes_)
            if (loose.Box.Overlaps(box))
                visit(*loose.Mesh);
    }
}
