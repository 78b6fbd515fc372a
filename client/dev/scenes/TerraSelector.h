#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/drawing/Material.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    struct TerraDataBehaviour;

    // A test scene for those who build the land: its pieces side by side, coloured by what a developer looks for, with
    // the points where enemies, buildings and rewards come. It also writes the catalogue of pieces as source lines.
    struct TerraSelector : Component
    {
        using Material = Ref<Platform::Material>;
        using TerraAction = std::function<void(Object& piece)>;

        static constexpr int MapWidth = 100, MapHeight = 50;
        static constexpr const char* TerrasFolder = "Prefabs/Terras/";

        std::vector<Link<Object>> TerraRoots; // the pieces are their children
        Required<Object> ButtonsRoot;
        Required<Object> TerrasForListRoot;     // the pieces and
        Required<Object> TerraTagsForListRoot;  // the marks from which the list of templates is made
        Required<Object> ColorRoot, GrayRoot;   // of the copies of all templates
        Required<Object> TempRoot;              // where turrets go
        Required<TerraDataBehaviour> TerraPref; // what a piece becomes a part of
        int PiecesShown = 40;                   // of the catalogue
        FIELDS_AFTER(Component, TerraRoots, ButtonsRoot, TerrasForListRoot, TerraTagsForListRoot, ColorRoot, GrayRoot,
                     TempRoot, TerraPref, PiecesShown)

        void ForAllTerras(const TerraAction& action) const; // what fails is told, and the next one has its turn

        // ---- colours ----

        void ShowTags() const;
        void ShowLayers() const;
        void ShowCollaiders() const;
        void ShowScripts() const;
        void RandomMaterials() const;
        void DeaultMaterials() const;

        // ---- points and enemies ----

        void ShowMobsGeneration(int count) const;
        void ShowBuildPoints() const;
        void ShowRewards() const;
        void FindTest() const;
        void RemoveTurrets() const;

        // ---- the catalogue ----

        void CreateTerraList() const;
        void CreateTerras() const;
        static Transform* GetTerra(Transform& part);

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

    private:
        void PlacePieces() const;
        void InitMap() const;
        void Paint(const std::function<Material(const MeshRenderer&)>& color) const;
        std::vector<TerraDataBehaviour*> Terras() const;
    };
}
