#include "client/base/BuildingList.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    BuildingList& BuildingList::I()
    {
        static BuildingList instance;
        return instance;
    }

    void BuildingList::OnChanges(const Ref<Common::Building>& building, Common::EBuildingComand command)
    {
        NOT_BUILT;
    }

    void BuildingList::OnChanges(const Ref<Common::Building>& building, EBuildingAction action)
    {
        NOT_BUILT;
    }

    void BuildingList::OnRemove(const Ref<Common::Building>& building)
    {
        NOT_BUILT;
    }

    void BuildingList::InitResearchs(const Ref<Common::ResearchLine>& line)
    {
        NOT_BUILT;
    }

    void BuildingList::SetWalls(const std::vector<Ref<Common::Building>>& walls)
    {
        NOT_BUILT;
    }
}
