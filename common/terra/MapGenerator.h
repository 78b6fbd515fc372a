#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/GeneratedMapData.h"

namespace Trelvane::Common
{
    // Lays out a new location map: a start piece in the middle, landscape that fits around it in a square spiral,
    // then tunnels, cliffs, a pit and the bosses. Only the game server makes maps.
    class MapGenerator
    {
    public:
        // Two halves of a corner that no template fits into.
        struct Side
        {
            std::string side0;
            std::string side1;
        };

        Ref<BaseTerra> CreateMap(const Location& location);
        Ref<BaseTerra> CreateMap(int mapWidth, int mapHeight, int league, ELocation location, bool tunnels, bool obryvs,
                                 const std::string& start);

        int GenerationCount = 0;
        int TryCount = 0;

        // What the templates lack, over all maps of this generator.
        OrderedMap<std::string, int> NotFoundedAnglesCountDict;
        OrderedMap<std::string, Side> NotFoundedAngles;

    private:
        using Piece = GeneratedMapData::Piece;

        // What lies around a place that is to be filled.
        struct Surroundings
        {
            std::array<const MapTerraInfoForGeneration*, 4> Near; // north, east, south, west
            std::array<int, 4> Sides;                             // numbers that face the place, -1: anything fits
            std::array<std::string, 4> SubConnectors;
            bool HasSilver;
            bool HasDummy;
        };

        void TryLayOut();
        void FillAround();
        void Fill(int x, int y);
        Surroundings LookAround(int x, int y) const;
        bool IsSilverAllowed(int x, int y, const Surroundings& around);
        Piece Choose(int x, int y);
        Piece ChooseFiller(const Surroundings& around);
        void AddPit();
        bool TryAddPit(int x, int y);
        void PlaceBosses();

        const Common::Location* location_ = nullptr;
        Ref<BaseTerra> model_;
        GeneratedMapData map_;
        std::vector<TerraInfoList::Template> pieces_;
        std::vector<TerraInfoList::Template> fillers_;
        int maxSilverCount_ = 0;
        std::vector<MapPos> bossPositions_; // castles
    };

    class ChapterMaps
    {
    public:
        // The fixed map of the first chapter.
        static Ref<BaseTerra> Chapter1();
    };
}
