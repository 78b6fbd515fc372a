/*
 * Finds the nodes of a land model whose names begin with BoxNamePrefix and works out from each
 * where a chest stands. ExtractBoxes turns them into empty, inactive positions under a new holder
 * with a ChestsLoadController, and sets the originals aside under a backup object. ReplaceBoxes
 * puts a clone of BoxPrefab in the place of each, and TakeBoxesToMap hands such clones to the
 * lands they stand on.
 */
#include "client/base/chests/BoxExtractor.h"

#include "base/Records.h"
#include "client/base/chests/ChestsLoadController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/physics/Collider.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(BoxExtractor)

    namespace
    {
        // Where the chest of a placeholder stands: its last child is the chest's body.
        template <class Body>
        ClonePlace PlaceOf(const Object& node, Object* parent)
        {
            // A body centred at (10, 1, 4) under a node with angles (0, 30, 0) gives position (10,
            // 0.68, 4) and angles (0, 120, 0). If the last child has no Body, the node's own
            // position is lowered instead.
            constexpr Vector3 sunk{0, -0.32F, 0}, quarterTurn{0, 90, 0};

            const auto* last = node.Child(node.ChildCount() - 1);
            const auto* body = last ? last->GetComponent<Body>() : nullptr;
            return {.Parent = parent,
                    .Position = (body ? body->Box().Center : node.GetTransform().Position()) + sunk,
                    .Rotation = Quaternion::Euler(node.GetTransform().Angles() + quarterTurn)};
        }
    }

    std::vector<Object*> BoxExtractor::FindPlaceholders(const Object& land) const
    {
        return SceneComponentsExt::GetTransformsNodes(land, [this](const Object& node)
                                                      { return node.Name.starts_with(BoxNamePrefix); });
    }

    Object& BoxExtractor::ExtractBoxes(Object& land) const
    {
        auto& holder = Object::Create("BoxHolder");
        auto& backup = Object::Create("BackupBoxHolder");
        for (auto* node : FindPlaceholders(land))
        {
            const auto place = PlaceOf<Collider>(*node, &holder);
            auto& position = Object::Create("BoxPosition", &holder);
            position.GetTransform().SetPositionAndRotation(*place.Position, *place.Rotation);
            position.SetActive(false);
            node->SetParent(&backup);
        }
        // Added once the positions exist, since its OnWake walks the holder's children and puts
        // chests on the empty ones.
        holder.AddComponent<ChestsLoadController>();
        return holder;
    }

    std::vector<Object*> BoxExtractor::ReplaceBoxes(Object& land) const
    {
        std::vector<Object*> chests;
        // The list is complete before the first clone appears, so the new chests, whose names
        // start with the same prefix, aren't visited in this pass.
        for (auto* node : FindPlaceholders(land))
        {
            chests.push_back(Clone(&*BoxPrefab, PlaceOf<Renderer>(*node, node->Parent())));
            chests.back()->Name = BoxNamePrefix + land.Name;
            node->DestroyNow();
        }
        return chests;
    }

    void BoxExtractor::ReplaceBoxesInMap(Object& map) const
    {
        for (const auto& land : map.Children())
            ReplaceBoxes(*land);
    }

    void BoxExtractor::TakeBoxesToMap(Object& holder, Object& map) const
    {
        for (auto* chest : ReplaceBoxes(holder))
        {
            // The first land is the fallback for a chest that matches none; if several match, the
            // last one wins.
            auto* home = map.Child(0);
            for (const auto& land : map.Children())
                if (const auto* ground = land->GetComponent<Renderer>();
                    ground && ClientPositionExt::IsOnOneLand(ground->Box().Center, chest->GetTransform().Position()))
                    home = land.get();
            chest->SetParent(home);
        }
    }
}
