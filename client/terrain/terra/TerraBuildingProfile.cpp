/*
 * Offers the missing cubes of a fort as ghosts and gives them back to the player who buys them.
 * ShowBuildCubes remembers each inactive cube in one shared map, dresses it in the repair material
 * and probes it for half a second, after which EndProbe keeps or withdraws it. TryShowButton puts
 * a price on a cube that is in the map, and a purchase that goes through ends in Rebuild. A cube
 * is on offer for as long as it has an entry there, so the entry is taken out before the cube is
 * withdrawn or rebuilt.
 */
#include "client/terrain/terra/TerraBuildingProfile.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/destroy/CollisionLovec.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/floats/UIImages.h"
#include "common/terra/generation/EPicType.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(TerraBuildingProfile)

    namespace
    {
        // How a missing cube was, while its ghost stands in its place.
        struct Offer
        {
            std::vector<Ref<Material>> Materials;
            Vector3 Position;
            Quaternion Rotation;
        };

        // Keyed by link, since a cube can be gone while its entry is still here; Rebuild and
        // HideCubes test the link for that reason.
        std::map<Link<Renderer>, Offer> Cubes;
        RESETS(Map, Cubes)

        void Withdraw(Renderer& cube, const Offer& offer)
        {
            if (auto* probe = cube.GetComponent<CollisionLovec>())
                probe->DestroyNow();
            // Place and materials must go back before the cube is forgotten: the next
            // ShowBuildCubes stores whatever it finds, and would take the ghost's look for the
            // real one.
            cube.GetTransform().SetPositionAndRotation(offer.Position, offer.Rotation);
            cube.Materials = offer.Materials;
            cube.SetActive(false);
            if (UIImages::I)
                UIImages::I->RemoveFloatButton(cube.GetTransform());
        }

        // Only a cube that has found something to rest on stays on offer.
        void EndProbe(Renderer& cube)
        {
            auto* probe = cube.GetComponent<CollisionLovec>();
            const auto offer = Cubes.find(&cube);
            // The delay may run out after HideCubes has emptied the map; then there is nothing
            // left to decide.
            if (!probe || offer == Cubes.end())
                return;
            if (probe->Collisions == 0)
                return Withdraw(cube, Cubes.extract(offer).mapped());
            probe->DestroyNow();
            cube.GetTransform().SetPositionAndRotation(offer->second.Position, offer->second.Rotation);
        }

        // He may have bought the gold for it first, and left the page before it came.
        bool Rebuild(const Link<Renderer>& cube)
        {
            // Taking the entry out makes an offer good for one rebuilding: a second purchase of
            // the same cube finds nothing and gets false.
            const auto offer = Cubes.extract(cube);
            if (!cube || !offer)
                return false;
            cube->Materials = offer.mapped().Materials;
            TerrainLoader2::DoTerraChange(cube->GetObject(), ETerraNodeChange::Show);
            return true;
        }
    }

    void TerraBuildingProfile::ShowBuildCubes()
    {
        constexpr float probeSeconds = 0.5F;

        for (auto* cube : GetComponentsBelow<Renderer>(true))
        {
            auto& object = cube->GetObject();
            // A ghost is active too, so a second call passes over cubes already on offer and does
            // not store their ghost material as their own.
            if (object.IsActiveSelf())
                continue;
            if (std::exchange(object.Tag, Tags::Destroy) != Tags::Destroy)
                Log::Error("Tag is not Destroy: " + object.Name);
            Cubes[cube] = {cube->Materials, object.GetTransform().Position(), object.GetTransform().Rotation()};
            MaterialsExt::SetMaterial(*cube, Materials::I->BuildRepair);
            object.AddComponent<CollisionLovec>();
            object.SetActive(true);
            Dock::SetDelay(cube, probeSeconds, [cube] { EndProbe(*cube); });
        }
    }

    bool TerraBuildingProfile::TryShowButton(Renderer& mesh)
    {
        const bool isOffered = Cubes.contains(&mesh);
        if (isOffered)
            ShowBuyButton(mesh);
        return isOffered;
    }

    void TerraBuildingProfile::ShowBuyButton(Renderer& cube)
    {
        constexpr float goldPerSize = 50;

        // A mesh of size 1.5 costs 75 gold.
        const int price = ToIntUp(goldPerSize * SceneComponentsExt::GetMeshSize(cube.GetObject()));
        UIImages::I->ShowFloatButton(cube.GetTransform(), ImageExt::GetSprite(EPicType::Gold), std::to_string(price),
                                     [price, link = Link<Renderer>(&cube)]
                                     {
                                         if (Cubes.contains(link))
                                             PlayerModel::I->TryBuySend(price, ECurrency::Gold,
                                                                        [=] { return Rebuild(link); });
                                     });
    }

    void TerraBuildingProfile::HideCubes()
    {
        // The map is emptied first, so no cube counts as on offer while the old entries are being
        // withdrawn.
        for (const auto& [cube, offer] : std::exchange(Cubes, {}))
            if (cube)
                Withdraw(*cube, offer);
    }
}
