#pragma once

#include <functional>
#include <map>
#include <vector>

#include "platform/maths/Bounds.h"

namespace Trelvane::Platform
{
    class MeshRenderer;
    class Renderer;

    // Finds the enabled renderers in a part of the world. Those at or below a static object are filed in cells, which
    // culling, shadows and decals pass over whole; one that moves all the same is filed anew within a few frames.
    class RendererGrid
    {
    public:
        static RendererGrid& Current();

        void Add(Renderer& renderer);
        void Remove(Renderer& renderer);

        // All loose ones, and those of the cells that pass the test: the caller looks at their own boxes.
        void ForEach(const std::function<bool(const Bounds&)>& cellTest, const std::function<void(Renderer&)>& visit);

        // The meshes whose boxes overlap this one.
        void ForEachMesh(const Bounds& box, const std::function<void(const MeshRenderer&)>& visit);

        struct Cell
        {
            Bounds Box; // around all that have been in it
            std::vector<Renderer*> Renderers;
        };

    private:
        struct LooseMesh
        {
            const MeshRenderer* Mesh;
            Bounds Box;
        };

        void Update();
        void File(Renderer& renderer);
        void Put(Renderer& renderer, Cell& cell);

        Cell fresh_; // not looked at yet: parent and mesh may come after the switch
        Cell loose_;
        std::map<std::pair<int, int>, Cell> cells_;
        std::vector<LooseMesh> looseMeshes_; // for the decals of one frame
        uint64_t looseMeshesAt_ = 0;         // the count of all moves; 0: out of date
        size_t nextChecked_ = 0;
        int frame_ = -1;
    };
}
