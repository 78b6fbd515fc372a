/*
 * Makes the meshes below an object cheaper to draw. Combine groups the enabled renderers by their
 * materials, builds one mesh for each group and turns the originals off; Simplify reduces the
 * meshes themselves.
 */
#include "platform/world/MeshTools.h"

#include <map>
#include <set>

#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    namespace
    {
        struct Group
        {
            std::vector<Mesh::Piece> Pieces;
            std::vector<MeshRenderer*> Members;
        };
    }

    int MeshTools::Combine(Object& root, const OnError& onError)
    {
        // Pieces are placed relative to the root, since the combined object hangs below it with a
        // zero pose.
        const Matrix toRoot = root.GetTransform().ToWorld().Inverse();
        std::map<std::vector<Ref<Material>>, Group> groups;
        for (auto* renderer : root.GetComponentsBelow<MeshRenderer>())
        {
            if (!renderer->IsEnabled())
                continue;
            if (!renderer->Mesh || renderer->Mesh->Parts.size() != 1)
            {
                if (onError)
                    onError(renderer->Mesh ? "a mesh of several parts stays by itself" : "no mesh",
                            renderer->GetObject().ToText());
                continue;
            }
            // The key is the whole list, so renderers share a group only with the same materials.
            // The tint may differ, as it goes along with each piece.
            auto& group = groups[renderer->Materials];
            group.Pieces.push_back({renderer->Mesh.get(), toRoot * renderer->GetTransform().ToWorld(), renderer->Tint});
            group.Members.push_back(renderer);
        }
        for (auto& [materials, group] : groups)
        {
            auto& whole = Object::Create("Combined").AddComponent<MeshRenderer>();
            whole.GetObject().SetParent(&root, EPose::Zero);
            whole.GetObject().Layer = root.Layer;
            whole.Mesh = Mesh::Combine(group.Pieces);
            whole.Materials = materials;
            // The members stay in the tree, only disabled, so a later Combine passes over them.
            for (auto* member : group.Members)
                member->SetEnabled(false);
        }
        return static_cast<int>(groups.size());
    }

    void MeshTools::Simplify(Object& root, float percent)
    {
        std::set<Mesh*> done; // several objects may show the same one
        // A mesh shown by three renderers is simplified once, not three times. The change is made
        // to the mesh itself, so renderers elsewhere that share it show it too.
        for (auto* renderer : root.GetComponentsBelow<MeshRenderer>())
            if (renderer->Mesh && done.insert(renderer->Mesh.get()).second)
                renderer->Mesh->Simplify(percent);
    }
}
