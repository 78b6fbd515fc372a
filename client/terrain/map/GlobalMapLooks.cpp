#include "client/terrain/map/GlobalMapGenerator2.h"

#include "client/terrain/map/Shown.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Materials.h"
#include "platform/physics/MeshCollider.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr const char* UncapturedName = "uncaptured Terra";
        constexpr int CombinedLayer = 13;

        Object& CreateContainerGameObject(Object& parent, const std::string& name)
        {
            auto& container = Object::Create(name);
            container.Layer = CombinedLayer;
            container.SetParent(&parent);
            return container;
        }

        void CombineAndInstantiateObj(const std::vector<MeshRenderer*>& renderers, Object& parent)
        {
            std::vector<Mesh::Piece> pieces;
            for (const auto* renderer : renderers)
                if (renderer->Mesh)
                    pieces.push_back({renderer->Mesh.get(), renderer->GetTransform().ToWorld(), renderer->Tint});

            auto& copy = CreateContainerGameObject(parent, UncapturedName);
            copy.IsStatic = true;
            auto& shown = copy.AddComponent<MeshRenderer>();
            shown.Mesh = Mesh::Combine(pieces);
            shown.Materials = {Materials::I->TerraGrey};
            copy.AddComponent<MeshCollider>();
            copy.AddComponent<NavMeshSourceTag>();
        }

        // One gray mesh of all that a terra shows, for as long as it is not captured.
        void GOCombinerStep1(TerraDataBehaviour& terra)
        {
            auto& object = terra.GetObject();
            const auto renderers = ShownBelow<MeshRenderer>(object);
            auto* model = object.Child("TSB") ? object.Child("TSB") : object.Child(terra.Data->Id);
            if (!model)
                return;
            model->SetActive(terra.Data->ITC);
            if (!Materials::I)
                return;
            auto& container = CreateContainerGameObject(object, UncapturedName);
            container.SetActive(!terra.Data->ITC);
            CombineAndInstantiateObj(renderers, container);
        }
    }

    void GlobalMapGenerator2::PreGOCombiner()
    {
        ForAllTerras(&GOCombinerStep1);
    }

    void GlobalMapGenerator2::SetRandomMaterials(bool random)
    {
        if (Materials::I && !Materials::I->MaterialChanger.empty())
            ForAllTerras([random](const auto& terra) { Materials::I->SetRandomMaterials(terra.GetObject(), random); });
    }

    void GlobalMapGenerator2::AddToNavmesh(Object& map)
    {
        for (const auto* renderer : ShownBelow<MeshRenderer>(map))
            renderer->GetObject().GetOrAddComponent<NavMeshSourceTag>();
    }

    void GlobalMapGenerator2::TryShowBunker()
    {
        constexpr float bunkerDepth = -4;

        const auto* terra = PlayerLinks::GetTerraUnderPlayer();
        const bool isBelow = terra && terra->Data->GetSpecialTerraType() == ESpecialTerra::Bunker &&
                             PlayerLinks::PlayerPosition.Y <= bunkerDepth;
        if (isBelow != IsHideAllAroundBunker)
            HideAllTerrasAround(isBelow);
    }

    void GlobalMapGenerator2::HideAllTerrasAround(bool hide)
    {
        IsHideAllAroundBunker = hide;
        ForAllTerras([hide](auto& terra) { terra.SetActive(!hide || IsNearPlayer(terra.Data->GetPosition())); });
        HollowRoot->SetActive(!hide);
    }
}
