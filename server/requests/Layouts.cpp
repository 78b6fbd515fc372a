// Layouts of buildings that developers store, and put down elsewhere as ruins to be restored.

#include "common/protocol/requests/TemplateRequest.h"
#include "common/protocol/results/Templates.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // A stored layout has 1 to 500 buildings; the other limit is for the rows of one list.
        constexpr size_t MostBuildings = 500;
        constexpr int MostListed = 100;

        // Every access goes through here, so the table exists before the first query, whichever
        // request comes first. Repeating the statement does no harm.
        Database& Table(Request& request)
        {
            auto& database = request.In().Database;
            database.Execute("CREATE TABLE IF NOT EXISTS layouts("
                             "  id TEXT PRIMARY KEY, terra TEXT, name TEXT, document BLOB NOT NULL)");
            return database;
        }

        Outcome Store(Request& request, const BuildingTemplate& layout)
        {
            // Empty places in the list are refused too, because the naming below and later users
            // follow each pointer.
            if (layout.Buildings.empty() || layout.Buildings.size() > MostBuildings ||
                std::ranges::count(layout.Buildings, nullptr))
                return Invalid("there are no buildings, or too many");
            // The id is given to a copy, as the layout received is not to be changed. Each storing
            // makes a new row, even for the same buildings.
            auto stored = MakeRef<BuildingTemplate>(layout);
            stored->NewId();
            // Named after its first building and the number of all: twelve that begin with X are
            // listed as "X x12".
            const auto name = fmt::format("{} x{}", NameOf(layout.Buildings.front()->Id), layout.Buildings.size());
            Table(request).Write("INSERT INTO layouts VALUES(?, ?, ?, ?)", stored->_id, layout.TerraId, name,
                                 Serialization::ToBsonA(stored));
            return Done;
        }

        // Without a terra, those of all.
        Outcome List(Request& request, const std::string& terra)
        {
            Templates list{.Type = ETemplateRequest::BuildingTemplates, .Name = terra};
            // The newest come first, so the limit cuts off the oldest. The terra is bound twice,
            // once to compare and once to see whether it is empty.
            auto rows = Table(request).Select(
                "SELECT id, name FROM layouts WHERE terra = ? OR ? = '' ORDER BY rowid DESC LIMIT ?", terra, terra,
                MostListed);
            while (rows.Next())
                list.Ids[rows.Text(0)] = rows.Text(1);
            request.Send(EventCode::Templates, list);
            return Done;
        }

        Outcome PutDown(Request& request, const TemplateRequest& wanted)
        {
            const auto cell = request.ReadTerra().Map.GetTerraOrNull(wanted.Pos);
            auto row = Table(request).Select("SELECT document FROM layouts WHERE id = ?", wanted.Id);
            // Both the place and the row must be there before anything is built.
            if (!cell || !row.Next())
                return Invalid("there is no such template or place");
            const auto layout = *Serialization::FromBsonA<Ref<BuildingTemplate>>(row.Blob(0));
            // The document is read into a fresh object, so moving it leaves the stored layout as
            // it was and it can be put down again. The move must come before AddTemplate, which
            // takes the buildings where they then stand.
            layout->MoveToTerra(*cell);
            request.Buildings().AddTemplate(*layout);
            request.Send(EventCode::Template, *layout);
            return Done;
        }
    }

    Outcome FindLayouts(Request& request, const TemplateRequest& wanted)
    {
        // The asker is checked here, since this is called from outside and not through the table
        // below.
        if (const auto refusal = request.CheckAsker(EAsker::Developer); !refusal.IsDone())
            return refusal;
        // The same field has two meanings: for a list wanted.Id names the terra, for putting down
        // it is the id of the layout.
        return wanted.Type == ETemplateRequest::BuildingTemplates ? List(request, wanted.Id) : PutDown(request, wanted);
    }

    void AddLayoutRequests(RequestTable& table)
    {
        // Up to 500 buildings come in one request, hence the larger payload.
        table.Payload(OperationCode::BuildingTemplate, EAsker::Developer, &Store).TakesLargePayload = true;
    }
}
