#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "base/Ref.h"
#include "common/terra/ETerraType.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
    struct ChangedTerraNode;
    struct TerraChangeCommand;
    struct TerraChanges;
}

namespace Trelvane::Platform
{
    class Collider;
}

namespace Trelvane::Client
{
    enum class EGrass : int;
    struct TerraDataBehaviour;

    // Fills a terra with its models, plants and triggers, and keeps what players have changed in them.
    struct TerrainLoader2 : Component
    {
        static constexpr const char* TerraPath = "Prefabs/Terras/";
        static constexpr const char* WoodMarker = "WOOD_MARKER";

        // A big tree with a few smaller ones around it.
        struct TreeGroup
        {
            Vector3 Center;
            Link<Object> Dominant;
            float Radius = 0;
        };

        static inline Link<TerrainLoader2> I;

        std::vector<Object*> TreesBig, TreesSmall, TreesMedium, TreesWall; // templates
        float TreeDelta = 0.7F;                                            // between the places of a group
        float TreeRadius = 3;                                              // of a group that a developer plants
        float TreeMaxRadius = 5;                                           // the step of the keys of TreePositions
        std::map<std::pair<int, int>, std::vector<TreeGroup>> TreePositions;
        std::vector<Link<Object>> PodvalGrass;

        FIELDS_AFTER(Component, TreeDelta, TreeRadius, TreeMaxRadius)

        // ---- models ----

        void LoadTerra(TerraDataBehaviour* terra, bool notHideGray);
        void StartLoadTerrain(TerraDataBehaviour* terrain); // in a later frame, one terra a frame
        bool IsLoadingComplete() const { return loadQueue_.empty(); }
        static void LoadTunnel(TerraDataBehaviour& terra);
        static void AddNavMesh(Object& top);

        // ---- plants (TerrainPlants.cpp) ----

        static bool NoTrees();
        void PlantTreesInCircle(TerraDataBehaviour& terra);
        void PlantTreesInCircle(const Collider& patch, float radius);
        void PlantTreesInCircle(Vector3 center, float radius, float delta, Object& parent);
        void PlantTreesInCircle(const Building& building);
        void PlantTreesSimple(TerraDataBehaviour& terra, float treeOffsetY);
        static void HuynutTravuWPodval(TerraDataBehaviour& terraData);
        static void HuynutTrava(EGrass type, Object& parent, Vector3 position, float visota);
        static std::vector<Object*> LoadTrees(const std::string& folder);
        static std::pair<int, int> GetKvadrant(Vector3 pos, float radius);
        static std::vector<Collider*> GetPlintuses(const Object& root);
        static std::vector<Object*> GetWoodMarkers(Object& root);

        // ---- changes of a terra's objects (TerrainChanges.cpp) ----

        // Tells the server and the map. None for a node outside every terra.
        static Ref<TerraChangeCommand> DoTerraChange(Object& node, ETerraNodeChange change);
        static Ref<TerraChangeCommand> GetTerraChange(const Object& node, ETerraNodeChange change);
        static void OnStoneDestroy(const Object& node, const TerraChangeCommand& tc);
        static void ApplyTerraChange(TerraDataBehaviour& terra);
        static void ApplyTerraChange(TerraDataBehaviour& terra, const std::string& path,
                                     const ChangedTerraNode& change);
        static void ApplyTerraChange(Object& node, const ChangedTerraNode& change);
        static void ShowAgain(TerraDataBehaviour& terra, const Ref<TerraChanges>& stored); // what went unheard

        void OnWake() override;
        void OnFrame() override;

    private:
        std::vector<Link<TerraDataBehaviour>> loadQueue_;
    };
}
