/*
 * Picks the piece for one empty place of a new map, so that its edges join what is already laid
 * around it. Choose gathers the facing edges through LookAround, tests the turned templates that
 * CollectTemplates prepared, and draws at random among those that fit; a silver piece that is
 * allowed displaces the ordinary ones. ChooseFiller takes over when nothing fits. CollectTemplates
 * has to run first, since without it both lists are empty and each choice yields no piece. The
 * silver budget and the recorded castles are shared between choices, so the order in which places
 * are visited affects the result.
 */
#include <algorithm>

#include <fmt/format.h>

#include "common/terra/generation/MapGenerator.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

// Which piece comes to a place of a new map.
namespace Trelvane::Common
{
    namespace
    {
        // The half that fits a given one.
        std::string GetAlterSubSide(const std::string& subConnector)
        {
            // L and P swap, and a side without a half stays without one.
            return subConnector.empty() ? "" : subConnector == "P" ? "L" : "P";
        }
    }

    // Compares this piece with what its neighbours show towards it. A neighbour's number must be
    // matched exactly, and its half must not be repeated: facing 5L, an edge 5P fits, while 5L and
    // 13P do not. An edge without a half also passes if the number is right.
    bool MapGenerator::Edges::Fits(const Edges& around) const
    {
        for (size_t i = 0; i < 4; ++i)
        {
            const int number = around.Numbers[i];
            const auto& half = around.SubConnectors[i];
            // The -1 of an absent neighbour asks for nothing, but a 0 is a real number and must
            // meet another 0.
            if (number != -1 && (Numbers[i] != number || (!half.empty() && SubConnectors[i] == half)))
                return false;
        }
        return true;
    }

    void MapGenerator::CollectTemplates()
    {
        // The lists outlive a single map, so a second call must not append the same templates
        // again.
        if (!templates_.empty())
            return;
        for (const auto& [id, terra] : TerraInfoList::Terras())
        {
            if (terra->SpecialTerraType == ESpecialTerra::Dummy)
                fillers_.push_back(terra);
            // Chapter and bunker pieces stay in the catalogue but cannot be drawn here; dummies
            // serve as fillers only.
            if (terra->SpecialTerraType == ESpecialTerra::Dummy || terra->SpecialTerraType == ESpecialTerra::Chapter ||
                terra->SpecialTerraType == ESpecialTerra::Bunker)
                continue;
            Candidate candidate{terra, {}};
            // All four turns are worked out once, so Choose only compares edges and does not read
            // ids again.
            for (size_t i = 0; i < 4; ++i)
                terra->GetSides(static_cast<ETerraConnectorRotate>(90 * i), candidate.Turned[i].Numbers,
                                candidate.Turned[i].SubConnectors);
            templates_.push_back(std::move(candidate));
        }
    }

    MapGenerator::Surroundings MapGenerator::LookAround(int x, int y) const
    {
        // Facing starts with -1 on all sides, which is what a missing neighbour leaves behind.
        Surroundings around;
        around.Near = {map_.GetTerraOrNull(x, y - 1), map_.GetTerraOrNull(x + 1, y), map_.GetTerraOrNull(x, y + 1),
                       map_.GetTerraOrNull(x - 1, y)};
        for (size_t i = 0; i < 4; ++i)
        {
            const auto* piece = around.Near[i];
            if (!piece)
                continue;
            Edges edges;
            piece->GetSides(piece->Rotation, edges.Numbers, edges.SubConnectors);
            // Index 0 is north and 2 is south, so the eastern neighbour (1) is read at its west
            // (3).
            const size_t facing = (i + 2) % 4; // the northern neighbour shows its south
            around.Facing.Numbers[i] = edges.Numbers[facing];
            around.Facing.SubConnectors[i] = edges.SubConnectors[facing];
        }
        // Unlike the edges, these flags take in the diagonal neighbours too, which keeps silver
        // pieces and fillers from touching even at a corner.
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy)
                if (const auto* piece = map_.GetTerraOrNull(x + dx, y + dy))
                {
                    around.HasSilver |= piece->IsSilver();
                    around.HasDummy |= piece->IsDummy();
                }
        return around;
    }

    bool MapGenerator::IsSilverAllowed(int x, int y, const Surroundings& around) const
    {
        constexpr int probabilityOfSilver = 2; // of ten it fails this many times, and once more
        const int centreX = map_.Width / 2, centreY = map_.Height / 2;
        // The bar covers the whole columns and rows beside the centre: with a width of 15 the
        // centre is 7, and columns 6 and 8 get no silver at any height. These tests come before
        // the draw, so a refused place uses up no random number.
        if (maxSilverCount_ < 1 || std::abs(x - centreX) == 1 || std::abs(y - centreY) == 1 || around.HasSilver)
            return false;
        const bool isAllowed = Util::Rand(10) > probabilityOfSilver;
        CLOG(Local,
             fmt::format("X = {0}, Y = {1} - {2}", x, y,
                         isAllowed ? "Условия для Silver выполнены" : "Условия для Silver не выполнены"),
             EColor::Terra);
        return isAllowed;
    }

    // Asks for a castle while fewer are recorded than bossCount_, except near the centre. Nothing
    // is recorded here, so bossPositions_ must be kept up to date between choices.
    bool MapGenerator::IsCastleForced(int x, int y) const
    {
        constexpr int bossDistance = 2;
        const auto found = static_cast<int>(bossPositions_.size());
        const bool isForced = !MapPos(x, y).IsNear(model_->GetCentrPos(), bossDistance) && found < bossCount_;
        CLOG(Local, fmt::format("foundBossForPos {0},{1}: {2} {3}/{4}", x, y, isForced, found, bossCount_));
        return isForced;
    }

    MapGenerator::Piece MapGenerator::Choose(int x, int y)
    {
        const auto around = LookAround(x, y);
        const bool isSilverAllowed = IsSilverAllowed(x, y, around);
        std::vector<std::pair<const MapTerraInfoForGeneration*, int>> fitting; // with the first rotation that fits
        bool hasSilver = false, isLastSilverCastle = false;
        for (const auto& candidate : templates_)
        {
            // Only the first turn that fits is kept, so a template enters the draw once however
            // many turns would fit, and a symmetric one comes out with the smaller angle.
            const auto fits =
                std::ranges::find_if(candidate.Turned, [&](const Edges& edges) { return edges.Fits(around.Facing); });
            const auto& terra = *candidate.Template;
            if (fits == candidate.Turned.end() || (terra.IsSilver() && !isSilverAllowed))
                continue;
            fitting.emplace_back(&terra, 90 * static_cast<int>(fits - candidate.Turned.begin()));
            if (!terra.IsSilver())
                continue;
            hasSilver = true;
            // Each silver that fits overwrites this, so it describes the last one met in the walk
            // over the templates.
            isLastSilverCastle = terra.SpecialTerraType == ESpecialTerra::Castle;
            CLOG(Local,
                 fmt::format("X = {0}, Y = {1} - Сильверы для позиции подобраны. Осталось возможных сильверов = {2}", x,
                             y, maxSilverCount_),
                 EColor::Terra);
        }
        if (fitting.empty())
            return ChooseFiller(around);
        if (hasSilver)
        {
            // The budget can be charged before the draw, because after the removal below only
            // silver pieces are left.
            --maxSilverCount_;
            const bool isCastle = isLastSilverCastle && IsCastleForced(x, y);
            // This cannot empty the list: hasSilver means that at least one silver fits, and
            // isCastle that at least one of them is a castle.
            std::erase_if(fitting,
                          [isCastle](const auto& entry)
                          {
                              return !entry.first->IsSilver() ||
                                     (isCastle && entry.first->SpecialTerraType != ESpecialTerra::Castle);
                          });
        }
        const auto& [terra, rotation] = Util::Rnd.Pick(fitting);
        return terra->GetCopy(static_cast<ETerraConnectorRotate>(rotation));
    }

    MapGenerator::Piece MapGenerator::ChooseFiller(const Surroundings& around)
    {
        if (fillers_.empty())
            return std::nullopt;

        // Writes the edge a missing piece would need, not the one the neighbour shows: a
        // neighbour's 5L becomes 5P.
        const auto text = [&](size_t side)
        { return std::to_string(around.Facing.Numbers[side]) + GetAlterSubSide(around.Facing.SubConnectors[side]); };
        constexpr std::pair<size_t, size_t> corners[]{
            {3, 0}, {0, 1}, {1, 2}, {2, 3}}; // the last one that is there counts
        Side corner;
        // With 5L to the west and 13P to the north as the only neighbours, the corner is 5P and
        // 13L and its signature 5P_13L. Without two adjoining neighbours both texts stay empty.
        for (const auto& [first, second] : corners)
            if (around.Near[first] && around.Near[second])
                corner = {text(first), text(second)};
        // A filler next to another is refused, and such a place is not counted among the missing
        // corners either.
        if (around.HasDummy)
            return std::nullopt;

        const auto signature = corner.side0 + "_" + corner.side1;
        ++NotFoundedAnglesCountDict[signature];
        NotFoundedAngles.Add(signature, corner);
        return MathExtensions::RandomS(fillers_)->GetCopy(static_cast<ETerraConnectorRotate>(Util::Rand(3) * 90));
    }
}
