#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/scenes/Templates.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    // What a thing of the world is as long as it has no template: a coloured body that stands on its place, can be
    // hit, and has the nodes that the game looks for.
    //     ModelStandIn{.Tag = "Chest", .Nodes = {"Lid"}}.For<Chest>("Prefabs/Chest")
    struct ModelStandIn
    {
        bool IsFigure = false; // a capsule with joints to attach things to; else a box
        Vector3 Size{1, 1, 1};
        Color Tint = Color::Magenta;
        std::string Tag = "Untagged";
        int Layer = 0;
        std::vector<std::string> Nodes; // its children, beside those that the component's fields link

        // The template of that path, or this in its place.
        template <class T>
        T& For(std::string_view path) const
        {
            const bool isMissing = !Templates::Exists(path);
            auto& found = Templates::Get<T>(path);
            if (isMissing)
                Dress(found.GetObject());
            return found;
        }

        // In place of a map: a wide plate on the layer "Ground", its top at the height 0.
        static void AddGround(Object& parent);

    private:
        void Dress(Object& object) const;
    };
}
