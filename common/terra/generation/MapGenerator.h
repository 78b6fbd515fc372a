#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/generation/GeneratedMapData.h"

namespace Trelvane::Common
{
    // Lays out a new location map: a start piece in the middle, landscape that fits around it in a square spiral,
    // then tunnels, cliffs, a pit and the bosses. Only the game server makes maps.
    class MapGenerator
    {
    public:
        Ref<BaseTerra> CreateMap(const Location& location);
        Ref<BaseTerra> CreateMap(int mapWidth, int mapHeight, int league, ELocation location, bool tunnels, bool obryvs,
                                 const std::string& start);

        // The two edges of a corner that no template fits into.
        struct Side
        {
            std::string side0;
            std::string side1;
        };

        int GenerationCount = 0;
        int TryCount = 0; // of the last map

        // What the templates lack, over all maps of this generator.
        OrderedMap<std::string, int> NotFoundedAnglesCountDict;
        OrderedMap<std::string, Side> NotFoundedAngles;

    private:
        using Piece = GeneratedMapData::Piece;

        // What a piece shows to the north, east, south and west.
        struct Edges
        {
            std::array<int, 4> Numbers{-1, -1, -1, -1}; // -1: nothing joins, or nothing is there
            std::array<std::string, 4> SubConnectors;

            bool Fits(const Edges& around) const;
        };

        struct Candidate
        {
            TerraInfoList::Template Template;
            std::array<Edges, 4> Turned; // by 0, 90, 180 and 270 degrees
        };

        // What lies around an empty place.
        struct Surroundings
        {
            std::array<const MapTerraInfoForGeneration*, 4> Near; // north, east, south, west
            Edges Facing;
            bool HasSilver = false;
            bool HasDummy = false;
        };

        // One attempt, and its steps.
        void TryCreate(const Location& location);
        void LayOut(const Location& location);
        void Fill(int x, int y);
        void RemoveIslands();
        void AddPit();
        bool TryAddPit(int x, int y);
        void PutPit(int x, int y);
        void ConvertGrid();
        void PlaceBosses(const Location& location);

        // The choice of a piece (MapGeneratorChoice.cpp).
        void CollectTemplates();
        Piece Choose(int x, int y);
        Surroundings LookAround(int x, int y) const;
        bool IsSilverAllowed(int x, int y, const Surroundings& around) const;
        bool IsCastleForced(int x, int y) const;
        Piece ChooseFiller(const Surroundings& around);

        Ref<BaseTerra> model_;
        GeneratedMapData map_;
        std::vector<Candidate> templates_;
        std::vector<TerraInfoList::Template> fillers_;
        int maxSilverCount_ = 0; // silver pieces that may still be placed
        int bossCount_ = 0;
        std::vector<MapPos> bossPositions_; // castles
    };

    class ChapterMaps
    {
    public:
        // The fixed map of the first chapter.
        static Ref<BaseTerra> Chapter1();

        // That of any chapter, ready for its player; none for a location that is no chapter.
        static Ref<BaseTerra> Create(ELocation chapter);
    };
}
