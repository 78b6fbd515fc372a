/*
 * Lowers the cost of the meshes below an object, either by merging renderers or by thinning their
 * meshes. Combine first sorts the enabled renderers into groups of equal part count and materials,
 * and creates the merged objects only after that walk has ended. Simplify works on the meshes
 * themselves, so every object that shows one sees the change.
 */
#include "platform/world/meshes/MeshTools.h"

#include <map>
#include <set>

#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The pieces hold plain pointers to meshes, which stay alive because the members are only
        // disabled and keep their references.
        struct Group
        {
            std::vector<Mesh::Piece> Pieces;
            std::vector<MeshRenderer*> Members;
        };

        // The triangles of the pieces lie one after another: each part gets its own ones back.
        Ref<Mesh> CombineByParts(const std::vector<Mesh::Piece>& pieces, size_t parts)
        {
            auto whole = Mesh::Combine(pieces);
            // Takes the single joined index list out and leaves one empty list for each part in
            // its place.
            const auto all = std::exchange(whole->Parts, std::vector<std::vector<uint32_t>>(parts)).front();
            auto next = all.begin();
            // With parts of 6 and 3 indices in one piece and 9 and 3 in the next, the first list
            // gets 0 to 5 and 9 to 17, the second 6 to 8 and 18 to 20. This needs the same number
            // of parts in every piece, which the grouping in Combine ensures.
            for (const auto& piece : pieces)
                for (size_t part = 0; part < parts; ++part)
                {
                    const auto end = next + static_cast<ptrdiff_t>(piece.Shape->Parts[part].size());
                    whole->Parts[part].insert(whole->Parts[part].end(), next, end);
                    next = end;
                }
            whole->Change();
            return whole;
        }
    }

    int MeshTools::Combine(Object& root, const OnError& onError)
    {
        const Matrix toRoot = root.GetTransform().ToWorld().Inverse();
        std::map<std::pair<size_t, std::vector<Ref<Material>>>, Group>
            groups; // by the number of parts, and their looks
        for (auto* renderer : root.GetComponentsBelow<MeshRenderer>())
        {
            if (!renderer->IsEnabled())
                continue;
            if (!renderer->Mesh)
            {
                if (onError)
                    onError("no mesh", renderer->GetObject().ToText());
                continue;
            }
            auto& group = groups[{renderer->Mesh->Parts.size(), renderer->Materials}];
            // The tint travels with the piece and is not in the key, so renderers of different
            // tints can share a group.
            group.Pieces.push_back({renderer->Mesh.get(), toRoot * renderer->GetTransform().ToWorld(), renderer->Tint});
            group.Members.push_back(renderer);
        }
        for (auto& [look, group] : groups)
        {
            auto& whole = Object::Create("Combined").AddComponent<MeshRenderer>();
            whole.GetObject().SetParent(&root, EPose::Zero);
            whole.GetObject().Layer = root.Layer;
            whole.Mesh = CombineByParts(group.Pieces, look.first);
            whole.Materials = look.second;
            for (auto* member : group.Members)
                member->SetEnabled(false);
        }
        return static_cast<int>(groups.size());
    }

    void MeshTools::Simplify(Object& root, float percent)
    {
        std::set<Mesh*> done; // several objects may show the same one
        // insert tells whether the mesh is new. Without that, one shown by three objects would be
        // halved three times at 50 per cent, from 1000 triangles to about 125.
        for (auto* renderer : root.GetComponentsBelow<MeshRenderer>())
            if (renderer->Mesh && done.insert(renderer->Mesh.get()).second)
                renderer->Mesh->Simplify(percent);
    }
}
