/*
 * Makes modules from their kinds: GenerateModule draws a kind from the enabled ones by chance
 * group, and ToModule turns it into a module of the wanted rarity and quality.
 */
#include "common/equipment/modules/BaseModuleType.h"

#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"

namespace Trelvane::Common
{
    Ref<BaseModule> BaseModuleType::ToModule(ERarety rarety, int prok) const
    {
        // The module keeps a pointer to this kind, so call it on the static kinds and not on a
        // temporary copy.
        return MakeRef<BaseModule>(*this, rarety, prok);
    }

    Ref<BaseModule> BaseModuleType::GenerateModule(ERarety chanceGroup, ERarety rarety, ERarety)
    {
        // Rarity is not passed to the draw, so it may lie below the lowest rarity of the kind;
        // GetValue then counts one step. The last parameter is ignored, and quality 0 lets the
        // constructor draw one.
        return GetRandomEquipment(chanceGroup, BaseModuleTypes::ModulesList()).ToModule(rarety, 0);
    }
}
