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
        Ref<Platform::Material> From;
        std::vector<Ref<Platform::Material>> To;

        FIELDS(From, To)
    };

    // The line and the corner of a border in one colour.
    struct BorderMaterials
    {
        Ref<Platform::Material> Line;
        Ref<Platform::Material> Corner;
        Platform::Color Color;
    };

    // The materials that the game puts on its objects, set in the scene.
    struct Materials : Platform::Component
    {
        static inline Platform::Link<Materials> I;

        using Material = Ref<Platform::Material>;

        Material BlackWhite;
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

        FIELDS_AFTER(Component, BlackWhite, BuildCopy, BuildRepair, BuildDestroy, BuildPosible, BuildImposible,
                     BuildWall, TerraGrey, TerraRed, TerraGreen, TerraYellow, TerraEbonit, TerraRock, TerraBlue,
                     TerraBrown, TerraStandart, TerraEnergon, TerraEther, TerraWight, DissolveTerra,
                     DissolveTerraDestroy, DissolveBuilding, DissolveBuildingGold, DissolveElectro, DissolveFire,
                     DissolveIce, OutlineShader, StandartShader, MaterialChanger, Line, Corner, PricesFont, TextsFont)

        void OnWake() override;

        const BorderMaterials& GetBorderMaterials(Platform::Color color) const; // made once for each colour
        const Material& GetPossibleMaterial(bool possible) const { return possible ? BuildPosible : BuildImposible; }
        const Material& GetDestroyColor(Common::ETerraObject type) const;
        const Material& GetDestroyColor(const Platform::Transform& thing) const;

        // Another look of its group for everything below an object; or the first one of the group again.
        void SetRandomMaterials(const Platform::Object& top, bool random) const;
        void AddTextureToChanger(const Material& from, const MaterialGroup& to);

        // A thing of the terrain goes away; whoever asked removes the object afterwards.
        void Dissolve(Platform::Renderer& renderer, float seconds, bool mini);
    };

    struct MaterialsExt
    {
        static void SetMaterial(Platform::Renderer& renderer, const Ref<Platform::Material>& material); // on all parts
    };
}
