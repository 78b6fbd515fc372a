#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuildAllController.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/actions/Routines.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/util/EnumsExtensions.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        constexpr int LastForm = 2;

        // ---- all buildings of the scene ----

        Row ViewsRow(const std::string& label, Color mark, const std::function<void(BuildingFrontController&)>& act)
        {
            return Plain(label, mark,
                         [act]
                         {
                             for (auto* view : Scenes::FindComponents<BuildingFrontController>())
                                 if (view->Person)
                                     act(*view);
                         });
        }

        void StrikeByHero(BuildingFrontController& view)
        {
            CombatLogic2::Damage(*PlayerLinks::PlayerPerson, view.Person, EHand::Right, EAttackType::Melee);
        }

        // ---- buildings of the terras themselves ----

        void LandOnTags()
        {
            // clang-format off
            constexpr std::pair<ETerraTag, EBuilding> Places[] = {
                {ETerraTag::TerraMarket,    EBuilding::TerraMarket},
                {ETerraTag::TerraBunker,    EBuilding::TerraBunker},
                {ETerraTag::TerraMiner,     EBuilding::TerraMiner},
                {ETerraTag::TerraRadar,     EBuilding::TerraRadar},
                {ETerraTag::TerraWarehouse, EBuilding::TerraWarehouse},
                {ETerraTag::TerraZavod,     EBuilding::TerraZavod},
            };
            // clang-format on
            for (const auto* terra : GlobalMapGenerator2::I->GetMapsList())
                for (const auto& tag : terra->TerraTags)
                    for (const auto& [place, building] : Places)
                        if (tag && HasAny(tag->Tag, place))
                            BuildingList::I().AddTerraBuilding(building, tag->GetTransform());
        }

        void SpawnDefenders()
        {
            if (const auto* terra = PlayerLinks::GetTerraUnderPlayer())
                BuildingExt::SpawnDefenders(*terra);
        }

        // ---- one building to place ----

        Row BuildingRow(const std::string& label, EBuilding id, int form = 0)
        {
            return Plain(label, Green,
                         [id, form]
                         {
                             const auto building = MakeRef<Building>();
                             building->Id = id;
                             building->Form = form;
                             UIPlayController::I->SetBuildingMode(true);
                             CapsuleManager::I->SetTurret(building, true);
                         });
        }

        Rows OfGroup(EBuildingGroup group)
        {
            Rows rows;
            for (const auto& [id, type] : BuildingTypeData::Buildings())
                if (type->Group == group)
                    for (int form = 0; form <= (EnumsExtensions::IsUpgraded(id) ? LastForm : 0); ++form)
                        rows.push_back(BuildingRow(NameOf(id), id, form));
            return rows;
        }

        Rows Newest()
        {
            return {
                BuildingRow("NAmplifier", EBuilding::EcoAmplifierExpl),
                BuildingRow("NAmplifier1", EBuilding::EcoAmplifierAcid),
                BuildingRow("DTurretB10", EBuilding::DForceField),
                BuildingRow("DTurretB11", EBuilding::DMetalWall),
                BuildingRow("DTurretMinelayer", EBuilding::DTurretMinelayer),
                BuildingRow("DTurretRailgun", EBuilding::DTurretRailgun),
            };
        }

        Rows Groups()
        {
            UIPlayController::I->SetBuildingMode(true);
            DeveloperUIController::Cmd(C::Bonuses);
            Rows rows;
            for (const auto group : ValuesOf<EBuildingGroup>())
                rows.push_back(Column(NameOf(group), White, NameOf(group), [group] { return OfGroup(group); }));
            rows.push_back(Group("Последние", Red, &Newest));
            return rows;
        }

        // The one that is being placed.
        void LandAndHeal()
        {
            const auto building = CapsuleManager::I->_selectedBuilding;
            if (!building)
                return;
            CapsuleManager::I->CapsuleLand();
            const auto heal = [place = building->GetTerraPos()]
            {
                const auto landed = PlayerModel::I->GetBuildings()->GetBuilding(place);
                auto* view = landed ? BuildingExt::GetView(*landed) : nullptr;
                if (!view || !view->Person)
                    return;
                view->Person->SetHealthCoef(1);
                UIPlayController::I->CloseCurrentUI();
            };
            Dock::SetDelay(Ownerless, 1, heal);
        }

        // ---- templates ----

        void AskForTemplates()
        {
            const auto* terra = PlayerLinks::GetTerraUnderPlayer();
            ServerController::Game->SendGetTemplates(terra ? terra->Data->Id : "");
        }

        std::string CountOnCell()
        {
            const auto* model = BuildingList::I().Model;
            return model ? std::to_string(model->GetBuildings(PlayerLinks::PlayerMapPos()).size()) : "";
        }
    }

    Rows Buildings()
    {
        auto& landed = DeveloperUIController::I->AddingBuildings;
        const auto countLanded = [&landed] { return std::to_string(landed.size()); };
        const auto showsTemplates = MakeRef<bool>(false);
        const auto turnTemplates = [showsTemplates]
        {
            *showsTemplates = !*showsTemplates;
            CapsuleManager::I->ShowHideTemplateBuildings(*showsTemplates);
        };
        // clang-format off
        return {
            Plain   ("Земляные на тэги",        Yellow, &LandOnTags),
            ViewsRow("Show repair",             Yellow, [](auto& view) { view.OnChangeHealth(); }),
            Plain   ("Kill buildings",          Red,    [] { KillAll(true); }),
            Plain   ("Spawn defenders",         Red,    &SpawnDefenders),
            Command ("Апгрейд +1",              C::BuildsUp),
            Plain   ("Add capsule point",       Red,    [] { PlayerModel::I->AddCapsulePoint(); }),
            Plain   ("30 builds",               Red,    [] { DeveloperUIController::I->Run(BuildMany(30)); }),
            Switch  ("Show TB ",                Red,    [showsTemplates] { return *showsTemplates; }, turnTemplates),
            Live    ("Temlate all ",            &CountOnCell, Red, [] { SaveBuildingTemplate(true); }),
            Plain   ("Start new Temlate",       Red,    [&landed] { landed.clear(); }),
            Live    ("Temlate new ",            countLanded, Red, [] { SaveBuildingTemplate(false); }),
            Plain   ("Terra temlates =>",       Red,    &AskForTemplates),
            Plain   ("All temlates =>",         Red,    [] { ServerController::Game->SendGetTemplates(""); }),
            Plain   ("Build all",               Grey,   [] { UIObjects::BuildAll()->Show(); }),
            Column  ("Группы зданий",           Grey,   "Группы зданий", &Groups),
            Plain   ("Построить и похилить",    Grey,   &LandAndHeal),
            ViewsRow("Похилить здания",         Grey,   [](auto& view) { view.Person->SetHealthCoef(1); }),
            ViewsRow("Демагнуть здания",        Grey,   [](auto& view) { CombatLogic2::DirectDamage(*view.Person, view.Person, 50); }),
            ViewsRow("Демагнуть здания героем", Grey,   &StrikeByHero),
        };
        // clang-format on
    }
}
