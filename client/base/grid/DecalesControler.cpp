/*
 * Lays a ground mark for each building of an arriving template and destroys the older marks it
 * covers. The list holds links to the live marks, and a mark's size is kept nowhere but in its
 * scale.
 */
#include "client/base/grid/DecalesControler.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/BuildingType.h"

namespace Trelvane::Client
{
    RECORDS(DecalesControler)

    namespace
    {
        constexpr float ScaleOfACell = 2.4F, Lift = 0.005F;
    }

    void DecalesControler::OnWake()
    {
        I = this;
    }

    void DecalesControler::OnEnable()
    {
        Listen(ServerController::Game->OnBuildingTemplate, &DecalesControler::OnBuildingTemplate);
    }

    void DecalesControler::OnBuildingTemplate(const BuildingTemplate& buildings)
    {
        for (const auto& building : buildings.Buildings)
            ShowDecal(*building);
    }

    void DecalesControler::ShowDecal(const Building& building)
    {
        const auto* type = building.Type();
        // Leaving here also spares the older marks, since nothing has been removed yet.
        if (!type || type->Id == EBuilding::ZTrap || type->Decal == EDecal::None || type->Decal == EDecal::Plate)
            return;

        const auto size = static_cast<float>(type->Size);
        // The test below reads through each link, so links to destroyed marks must go first.
        RemoveDead(Decales);
        std::erase_if(Decales,
                      [&](const Link<Transform>& old)
                      {
                          // Dividing the scale gives back the old size. Old size 2 and new size 3
                          // make 4.5, cut to 4; the half keeps a float error in the division from
                          // changing the result.
                          const float reach = std::trunc(old->Scale().X / ScaleOfACell + size - 0.5F);
                          const bool isCovered = building.IsNear(ClientPositionExt::ToTerraPos(old->Position()), reach);
                          if (isCovered)
                              old->DestroyObject();
                          return isCovered;
                      });

        auto* decal = Clone(PrefabExt::GetDecalPrefab(type->Decal),
                            {.Parent = &GetObject(),
                             .Position = ServerComponentsExt::GetPosition(building) + Vector3::Up * Lift,
                             .Rotation = ServerComponentsExt::GetRotation(building)});
        if (!decal)
            return;
        // Must use the same factor that the reach above divides by.
        decal->SetScale(ScaleOfACell * size);
        Decales.emplace_back(decal);
    }
}
