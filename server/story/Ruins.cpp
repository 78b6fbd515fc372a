/*
 * Answers requests for building templates. A request of the Chapter type names a list in a fixed
 * table; its offsets become new buildings, are moved to the asked cell, and go to the request's
 * buildings and out as a Template event, unless the first of them is there already. Requests of
 * other types go to FindLayouts. AddRuins enters the handler for askers who are on a map.
 */
#include "common/protocol/requests/TemplateRequest.h"
#include "common/terra/TerrainDataDescription.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"

// What once stood in the chapters, and can be restored there.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        struct Ruin
        {
            EBuilding Id;
            int X, Z; // from the centre of its cell
            int Turn = 0;
        };

        using Ruins = std::vector<Ruin>;

        // clang-format off
        const Ruins* Find(std::string_view id)
        {
            using enum EBuilding;
            // Built once and kept, so the pointer that Find returns stays good. A row needs at
            // least one building, since GetTemplate looks at its first.
            static const std::map<std::string_view, Ruins> known{
                {"T3DefenceHarv",     {{TacticHarvester, 9, 8}}},
                // More than the quests ask for: something else may have come to stand there.
                {"T3DefenceDefence1", {{DTurretB, 2, -12}, {DTurretB, 6, -12}, {DTurret, 14, 10}, {DTurret, 14, 4}, {DTurret, 14, -4}, {DTurret, 10, -10}, {DTurret, 4, -8}, {DTurret, -2, -10}, {DTurret, 0, 8}}},
                {"T3DefenceDefence2", {{DTurretB, 12, 4}, {DTurretB, 12, -4}, {DTurret, 14, 0}, {DTurret, 12, 8}, {DTurret, 12, -8}, {DTurret, 6, 10}, {DTurret, 6, -10}, {DTurret, 0, 8}, {DTurret, 0, -8}}},
                {"T3DefenceEnergy",   {{EcoAmplifier, 10, 2}, {EcoAmplifier, 10, -2}, {EcoAmplifier, 8, 6}, {EcoAmplifier, 4, 6}, {EcoAmplifier, 8, -6}, {EcoAmplifier, 4, -6}, {EcoAmplifier, 0, -4}}},
            };
            const auto found = known.find(id);
            return found == known.end() ? nullptr : &found->second;
        }
        // clang-format on

        BuildingTemplate Layout(const Ruins& ruins)
        {
            BuildingTemplate layout;
            for (const auto& ruin : ruins)
            {
                // New objects each time, so moving the layout to its cell cannot touch the table.
                auto building = MakeRef<Building>();
                building->Id = ruin.Id;
                building->X = ruin.X;
                building->Z = ruin.Z;
                building->RY = ruin.Turn;
                layout.Buildings.push_back(building);
            }
            return layout;
        }

        // It lies there still, or stands again.
        bool WasAdded(Request& request, const Building& first)
        {
            const auto isSame = [&](const Ref<Building>& other)
            { return other->Id == first.Id && other->EqualsByCoordinates(first); };
            const auto& all = request.ReadTerra().Buildings;
            return std::ranges::any_of(all.OldBuildings, isSame) || std::ranges::any_of(all.Buildings, isSame);
        }

        Outcome GetTemplate(Request& request, const TemplateRequest& wanted)
        {
            if (wanted.Type != ETemplateRequest::Chapter)
                return FindLayouts(request, wanted);
            const auto* ruins = Find(wanted.Id);
            const auto cell = request.ReadTerra().Map.GetTerraOrNull(wanted.Pos);
            // An unknown name, a cell that the map lacks and a place other than T3Defence get the
            // same refusal; past it both results can be dereferenced.
            if (!ruins || !cell || request.ReadTerra().Location != ELocation::T3Defence)
                return Invalid("there is no such template");
            auto layout = Layout(*ruins);
            layout._id = wanted.Id;
            layout.MoveToTerra(*cell);
            // The first building stands for the whole list: if it is found, nothing is added or
            // sent, and a repeated request still gets Done. The search needs the moved
            // coordinates, so it comes after MoveToTerra.
            if (WasAdded(request, *layout.Buildings.front()))
                return Done;
            request.Buildings().AddTemplate(layout);
            request.Send(EventCode::Template, layout);
            return Done;
        }
    }

    void AddRuins(RequestTable& table)
    {
        table.Payload(OperationCode::GetTemplate, EAsker::OnMap, &GetTemplate);
    }
}
