// How long the rules take to be ready: the fixed tables, which are built when the program starts or when they are
// first asked for, and one language. It has to stay below 50 ms.

#include <chrono>
#include <cstdio>
#include <ctime>

#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/craft/CraftData.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/player/shop/PremiumShopData.h"
#include "common/player/shop/ShopItems.h"
#include "common/terra/MobTypeList.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"

using namespace Trelvane::Common;

namespace
{
    // Runs the work once, prints the wall time it took and returns it, so that main can add it to
    // the sum.
    template <class Work>
    double Measure(const char* name, Work work)
    {
        const auto start = std::chrono::steady_clock::now();
        work();
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        std::printf("%-34s %8.2f ms\n", name, taken.count());
        return taken.count();
    }
}

int main()
{
    // The processor time since the start of the program, which includes what ran before main. It
    // has to be read first, or the work below would count twice.
    double whole = 1000.0 * static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
    std::printf("%-34s %8.2f ms\n", "tables built at the start", whole);
    // The results are dropped: each call is there only to have its table built. A table that
    // something asked for earlier would cost almost nothing here.
    whole += Measure("tables built when asked for",
                     []
                     {
                         DomainConfiguration::Armors();
                         DomainConfiguration::Modules();
                         DomainConfiguration::GetElements();
                         BaseWeaponTypes::WeaponsList();
                         HeroTypeData::Heroes();
                         ShopItems::ItemGroups();
                         PremiumShopData::I();
                         AchivementTypeData::Achivements();
                         BonusData::Types();
                         CraftData::Quests();
                         PlayerCollectionTypes::CollectionsByLevels();
                         TerraBossTypeData::Bosses();
                         MobTypeList::Get();
                     });
    whole += Measure("one language, all its tables",
                     []
                     {
                         constexpr std::string_view folder = "Texts/Ru/";
                         // Has to come before the first GetInfo, which gets its texts through this
                         // loader.
                         TextLocalExt::Init(&FileResource::Load);
                         // The list ends with an entry whose Name is null. The folder and the
                         // extension are cut off: "Texts/Ru/Info/Items.json" has its dot at 19,
                         // less the 9 characters of the folder leaves 10, "Info/Items".
                         for (const auto* file = FileResource::Files; file->Name; ++file)
                             if (const std::string name = file->Name; name.starts_with("Texts/Ru/Info/"))
                                 TextLocalExt::GetInfo(name.substr(folder.size(), name.rfind('.') - folder.size()), "");
                     });
    std::printf("%-34s %8.2f ms of 50\n", "ready after", whole);
    // The exit code tells a script the result: 49.9 ms pass, 50 ms fail.
    return whole < 50 ? 0 : 1;
}
