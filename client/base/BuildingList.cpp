/*
 * Hands out the one shared list of buildings.
 */
#include "client/base/BuildingList.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    BuildingList& BuildingList::I()
    {
        // Made at the first call, and only once even if several threads ask together. Callers get
        // the same object and so see the same Model.
        static BuildingList instance;
        return instance;
    }

    void BuildingList::OnChanges(const Ref<Common::Building>&, Common::EBuildingComand)
    {
        NOT_BUILT;
    }

    void BuildingList::OnChanges(const Ref<Common::Building>&, EBuildingAction)
    {
        NOT_BUILT;
    }

    void BuildingList::OnRemove(const Ref<Common::Building>&)
    {
        NOT_BUILT;
    }

    void BuildingList::InitResearchs(const Ref<Common::ResearchLine>&)
    {
        NOT_BUILT;
    }

    void BuildingList::SetWalls(const std::vector<Ref<Common::Building>>&)
    {
        NOT_BUILT;
    }
}
