#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "platform/drawing/Material.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ETerraObject : int;
}

namespace Trelvane::Platform
{
    class Renderer;
}

namespace Trelvane::Client
{
    // Looks of one thing that can stand for each other.
    struct MaterialGroup
    {
        Ref<Material> From;
        std::vector<Ref<Material>> To;

        FIELDS(From, To)
    };

    // The line and the corner of a border in one colour.
    struct BorderMaterials
    {
        Ref<Material> Line;
        Ref<Material> Corner;
        Platform::Color Color;
    };

    // The materials that the game puts on its objects, set in the scene.
    struct Materials : Component
    {
        static inline Link<Materials> I;

        using Material = Ref<Platform::Material>;

        Material BlackWhite, Silhouette; // for pictures
        Material BuildCopy, BuildRepair, BuildDestroy, BuildPosible, BuildImposible, BuildWall;
        Material TerraGrey, TerraRed, TerraGreen, TerraYellow, TerraEbonit, TerraRock, TerraBlue, TerraBrown;
        Material TerraStandart, TerraEnergon, TerraEther, TerraWight;
        Material DissolveTerra, DissolveTerraDestroy; // these seven go by "_Progress"
        Material DissolveBuilding, DissolveBuildingGold, DissolveElectro, DissolveFire, DissolveIce;
        Material OutlineShader, StandartShader; // for their shaders
        std::vector<MaterialGroup> MaterialChanger;
        std::map<Ref<Texture>, MaterialGroup> MaterialChangerDic; // by the texture of each of the group
        Material Line, Corner;                                    // of borders
        std::string PricesFont, TextsFont;                        // styles of the theme

        FIELDS_AFTER(Component, BlackWhite, Silhouette, BuildCopy, BuildRepair, BuildDestroy, BuildPosible,
                     BuildImposible, BuildWall, TerraGrey, TerraRed, TerraGreen, TerraYellow, TerraEbonit, TerraRock,
                     TerraBlue, TerraBrown, TerraStandart, TerraEnergon, TerraEther, TerraWight, DissolveTerra,
                     DissolveTerraDestroy, DissolveBuilding, DissolveBuildingGold, DissolveElectro, DissolveFire,
                     DissolveIce, OutlineShader, StandartShader, MaterialChanger, Line, Corner, PricesFont, TextsFont)

        void OnWake() override;

        const BorderMaterials& GetBorderMaterials(Color color) const; // made once for each colour
        const Material& GetPossibleMaterial(bool possible) const { return possible ? BuildPosible : BuildImposible; }
        const Material& GetDestroyColor(ETerraObject type) const;
        const Material& GetDestroyColor(const Transform& thing) const;

        // Another look of its group for everything below an object; or the first one of the group again.
        void SetRandomMaterials(const Object& top, bool random) const;
        void AddTextureToChanger(const Material& from, const MaterialGroup& to);

        // A thing of the terrain goes away; whoever asked removes the object afterwards.
        void Dissolve(Renderer& renderer, float seconds, bool mini);
    };

    struct MaterialsExt
    {
        static void SetMaterial(Renderer& renderer, const Ref<Material>& material); // on all parts
    };
}
