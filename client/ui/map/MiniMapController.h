#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/hud/MapPanel.h"
#include "common/terra/positions/MapPos.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Common
{
    struct ReverseAttack;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    struct MiniMapCellController;
    struct QuestPersonProfile;
    struct TerraDataBehaviour;

    // The location in small: a square for each terra, moved so that the hero's is in the middle.
    struct MiniMapController : MapPanel
    {
        using Picture = Ref<Sprite>;

        static constexpr float CellSize = 40;

        Required<Object> MapsRoot;
        Required<Rectangle> MapMover; // carries the cells and the markers
        Required<Image> MiniMapCellPrefab, ReverseArrow, PlayerPosImage;
        Required<Transform> ReversePointer;
        Picture DefaultSquare, BlockTerra, Hollow, Tunnel, MainTerra, TacticHarvester, TacticRadar, TacticPlant,
            TacticOutpost, Smiths, Castle, Tower, Microscope, Tactical1;
        Color TacticalColor = Color::Yellow, DummyColor = Color::Red, NormalColor = Color::White,
              HollowColor{1, 1, 1, 0};

        FIELDS_AFTER(Component, MapsRoot, MapMover, MiniMapCellPrefab, ReverseArrow, PlayerPosImage, ReversePointer,
                     DefaultSquare, BlockTerra, Hollow, Tunnel, MainTerra, TacticHarvester, TacticRadar, TacticPlant,
                     TacticOutpost, Smiths, Castle, Tower, Microscope, Tactical1, TacticalColor, DummyColor,
                     NormalColor, HollowColor)

        std::vector<std::vector<Link<Image>>> MapCells; // by x and y
        std::vector<MapPos> PlayerTerras;
        PoolInstancer<Link<QuestPersonProfile>, Image> Points;

        static bool HasPlayerTerraNear(int x, int y);

        void OnEnable() override;

        void UpdateMiniMap();
        void RefreshCell(int x, int y);
        Image* GetMinimapCell(const MapPos& pos) const; // nullptr outside the map
        Picture GetBuildingSprite(EBuilding building) const;
        Picture GetSpriteByTerraName(const TerrainDataDescription& terra) const;
        Picture GetRewardSprite(const TerrainDataDescription& terra) const;

        void SetPlayerPos();
        void MovePlayerPos();
        void MovePos(Image& image, Vector3 pos, Color color) const;
        void ShowEnemies(); // the player's terras on which they stand turn red
        void HideEnemies();
        void ShowAttack(); // the nearest one
        void ShowAttack(const ReverseAttack* attack);
        void SwichActivate(bool setActive) { SetActive(setActive); }
        void SwichActivate();

    private:
        void TryInit();
        void DrawForeign(MiniMapCellController& cell, const TerraDataBehaviour& terra) const;
        void MarkAttacks(); // on each cell that is threatened, the sides from which
        Vector3 PlaceOf(float x, float y) const;
    };
}
