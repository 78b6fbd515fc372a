/*
 * Carries changes of single objects inside a terra both ways. DoTerraChange turns a change made in
 * play into a command for the server, the map model and the listeners, while the ApplyTerraChange
 * overloads replay stored changes on a loaded terra. Both name an object by its path of sibling
 * indices, so they agree only while the order of children stays the same. A chest under a fallen
 * stone is not part of the change: PutChest works it out from the stone's place and size, in play
 * and in replay alike.
 */
#include "client/terrain/map/TerrainLoader2.h"

#include "client/base/chests/BoxController.h"
#include "client/battle/bonuses/TakedObjectController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/terra/Location.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/positions/Vector3Net.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        // Only a move carries values; the other kinds are told in full by the kind itself. The
        // replay refuses a move that lacks one of the three.
        Ref<ChangedTerraNode> Describe(const Transform& node, ETerraNodeChange kind)
        {
            const auto sent = [](Vector3 value) { return MakeRef<Vector3Net>(ClientPositionExt::ToVector3Net(value)); };
            auto change = MakeRef<ChangedTerraNode>(kind);
            if (kind == ETerraNodeChange::Move)
            {
                change->S = sent(node.Scale());
                change->P = sent(node.LocalPosition());
                change->R = sent(node.LocalAngles());
            }
            return change;
        }

        // An object without a renderer counts as a box without size at its own position, so the
        // foot, the chest and the drops still get a place.
        Bounds BoxOf(const Object& stone)
        {
            const auto* renderer = stone.GetComponent<MeshRenderer>();
            return renderer ? renderer->Box() : Bounds{stone.GetTransform().Position(), {}};
        }

        // Large stones reach into the ground. Their origin lies on it.
        float FootOf(const Object& stone)
        {
            // A box that reaches down to -3 with the origin at 0 gives 0; a box that begins above
            // the origin gives its own bottom.
            return std::max(BoxOf(stone).Least().Y, stone.GetTransform().Position().Y);
        }

        // Under a large stone lies a chest. Which of the middling ones have one their places tell: so the answer stays
        // the same when the map is loaded again, and a chest that is still closed lies there again.
        bool PutChest(const Object& stone, float size)
        {
            constexpr int leastForChest = 6, sizes = 4; // 6 to 9

            const auto box = BoxOf(stone);
            const Vector3 place{box.Center.X, FootOf(stone), box.Center.Z};
            // At X 12.4 and Z -7.2 the rounded sum is 5, its remainder 1 and the least size 7: a
            // stone of 7 has no chest, one of 7.5 has. Whatever the place, a size up to 6 is too
            // small and one above 9 is enough. The absolute value keeps the remainder from turning
            // negative.
            const int least = leastForChest + std::abs(ToIntHalfAway(place.X) + ToIntHalfAway(place.Z)) % sizes;
            if (size <= static_cast<float>(least) || Tags::IsIce(stone.GetTransform()))
                return false;
            if (const auto known = BoxController::Boxes.find(SceneComponentsExt::ToStringSaveName(place));
                known == BoxController::Boxes.end() || !known->second)
                Clone(PrefabExt::GetPrefab(EEnviroment::BoxChest),
                      {.Parent = GlobalMapGenerator2::I->TriggerRoot, .Position = place, .Rotation = Chance::Turn()});
            // Also true when the chest was not set down because its place is already marked: the
            // answer is about the stone, not about a new object.
            return true;
        }

        // What its fall has left in the world of that time.
        void RestoreChest(const Object& stone)
        {
            // PutChest hangs the chest below the generator's root, so without a generator nothing
            // can be restored.
            if (GlobalMapGenerator2::I && !Tags::IsIce(stone.GetTransform()) && !Tags::IsCube(stone.GetTransform()))
                PutChest(stone, DestroyInfo::GetDestroyTerraRequest(stone).Size);
        }

        // The destroy request has to be filled in first, since OnStoneDestroy reads the size from
        // it and the command is sent with it. Ice and cubes leave no chest and no drops, and are
        // not taken from the navigation mesh here.
        void Record(Object& node, TerraChangeCommand& command)
        {
            const auto kind = command.Change->C;
            if (kind == ETerraNodeChange::Show || kind == ETerraNodeChange::Del)
                command.Destroy = MakeRef<DestroyRequest>(DestroyInfo::GetDestroyTerraRequest(node));
            if (kind == ETerraNodeChange::Del && !Tags::IsIce(node.GetTransform()) &&
                !Tags::IsCube(node.GetTransform()))
            {
                TerrainLoader2::OnStoneDestroy(node, command);
                if (LocalNavMeshBuilder::I)
                    LocalNavMeshBuilder::I->RemoveFromNavmesh(node);
            }
            ServerController::Game->SendTerraChange(command);
            GlobalMapGenerator2::Model->OnChange(command);
            GameEvents::OnTerraChange(command);
        }
    }

    // For a node outside every terra nothing is recorded and the result is null, but its
    // navigation is still brought up to date.
    Ref<TerraChangeCommand> TerrainLoader2::DoTerraChange(Object& node, ETerraNodeChange change)
    {
        auto command = GetTerraChange(node, change);
        if (command)
            Record(node, *command);
        if (auto* source = node.GetComponent<NavMeshSourceTag>())
            source->Change(change);
        else if (change == ETerraNodeChange::Show) // it was gone when its terra loaded
            AddNavMesh(node);
        return command;
    }

    // Climbs from the node to the nearest parent that is a terra and notes the sibling index at
    // each step, so the path begins at the node and ends just below the terra. The third child of
    // a terra's second child gets 2, 1.
    Ref<TerraChangeCommand> TerrainLoader2::GetTerraChange(const Object& node, ETerraNodeChange change)
    {
        std::vector<int> path;
        const auto* step = &node;
        for (; step->Parent(); step = step->Parent())
        {
            path.push_back(step->SiblingIndex());
            if (const auto* terra = step->Parent()->GetComponent<TerraDataBehaviour>())
            {
                auto command = MakeRef<TerraChangeCommand>();
                command->Terra = terra->Data->GetPosition();
                command->Change = Describe(node.GetTransform(), change);
                command->SetPath(path);
                return command;
            }
        }
        // The climb has ended at the topmost object, whose name shows in the log where the node
        // really hangs.
        Log::Error(fmt::format("ChangeTerraNode: No terra in parents: {0} -> {1} (change={2})", node.Name, step->Name,
                               NameOf(change)));
        return nullptr;
    }

    // Needs a command whose destroy request is set.
    void TerrainLoader2::OnStoneDestroy(const Object& node, const TerraChangeCommand& tc)
    {
        constexpr float elementsPerSize = 0.25F;

        auto drop = BoxOf(node).Center;
        float size = tc.Destroy->Size;
        if (PutChest(node, size))
        {
            // Beside a chest the drops start at the foot of the stone instead of its middle, and
            // their number is drawn from half the size.
            drop.Y = FootOf(node);
            size /= 2;
        }
        // A stone of size 8 without a chest draws from 0 to 3 and rounds, so it leaves up to three
        // elements; with a chest it counts as 4 and leaves two at most.
        for (int left = ToIntHalfAway(Chance::Source().Between(0, size * elementsPerSize + 1)); left > 0; --left)
            TakedObjectController::Create(PlayerModel::Location().Element, drop);
    }

    void TerrainLoader2::ApplyTerraChange(TerraDataBehaviour& terra)
    {
        if (const auto stored = terra.Data->Changes)
            for (const auto& [path, change] : stored->Changes)
                if (change)
                    ApplyTerraChange(terra, path, *change);
    }

    void TerrainLoader2::ApplyTerraChange(TerraDataBehaviour& terra, const std::string& path,
                                          const ChangedTerraNode& change)
    {
        const auto steps = TerraChangeCommand::GetPath(path);
        auto* node = &terra.GetObject();
        // The path was written from the node upwards, so it is read from its end: for 2, 1 first
        // child 1 of the terra, then child 2 of that.
        for (size_t step = steps.size(); step-- > 0;)
            if (node = node->Child(steps[step]); !node)
                return Log::Error(fmt::format("ChangeNodes {0}: No node step {1} in path {2} for {3}", terra.Name(),
                                              step, path, change.ToString()));
        // A change that cannot be applied is logged here, and the loop over the terra's other
        // changes goes on.
        try
        {
            ApplyTerraChange(*node, change);
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("ChangeNodes {0}, node: {1} => {2}, error: {3}", terra.Name(), path,
                                   change.ToString(), error.what()));
        }
    }

    // A drone may end its work while the server is away: the land has the block still, and what he builds there would
    // stand in it after the next start.
    void TerrainLoader2::ShowAgain(TerraDataBehaviour& terra, const Ref<TerraChanges>& stored)
    {
        if (!terra.Data->Changes)
            return;
        auto& known = terra.Data->Changes->Changes;
        // Walks a copy, because entries are erased from the real list on the way.
        for (const auto changes = known; const auto& [path, change] : changes)
        {
            const auto* heard = stored ? stored->Changes.TryGet(path) : nullptr;
            // Only a removal known here that the stored changes do not also hold as a removal is
            // taken back.
            if (change->C != ETerraNodeChange::Del || (heard && (*heard)->C == ETerraNodeChange::Del))
                continue;
            known.erase(path);
            // The path is captured by value, since the copied list is gone when the delay ends.
            // The node is shown through the replay and not through DoTerraChange, so no new
            // command goes to the server.
            Dock::SetDelay(&terra, DestroySystem::UntilBack, // it may be sinking still
                           [&terra, path] { ApplyTerraChange(terra, path, ChangedTerraNode(ETerraNodeChange::Show)); });
        }
    }

    // May throw for a move without values or an opening of something that is no chest; the
    // overload that follows a path catches it. Removing, showing and moving go on to the
    // navigation source at the end, while the other kinds return before it.
    void TerrainLoader2::ApplyTerraChange(Object& node, const ChangedTerraNode& change)
    {
        switch (change.C)
        {
        case ETerraNodeChange::None: return;
        case ETerraNodeChange::Del:
            RestoreChest(node); // as long as its bounds are known
            node.SetActive(false);
            break;
        case ETerraNodeChange::Show: node.SetActive(true); break;
        case ETerraNodeChange::Move:
            if (!change.P || !change.R || !change.S)
                throw std::invalid_argument("a move without its place");
            ServerComponentsExt::SetMove(change, node.GetTransform());
            break;
        case ETerraNodeChange::Open:
            if (auto* chest = node.GetComponent<BoxController>())
                return chest->OpenWithoutEffect();
            throw std::invalid_argument("this is no chest");
        default: return Log::Error(fmt::format("Unknown change of {0}: {1}", node.Name, NameOf(change.C)));
        }
        if (auto* source = node.GetComponent<NavMeshSourceTag>())
            source->Change(change.C);
    }
}
