/*
 * Builds the console column that shows things instead of changing the game: debug pages, pictures
 * of enums, lists of signs and stats, logs and the pyramid's sums. Page rows store a page in
 * DeveloperUIController and have it shown, while list rows make their texts on the tap and put
 * them in a message box. The list makers go through the enums and module tables themselves, so new
 * members turn up without a change here.
 */
#include <fmt/ranges.h>

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/dev/LogUIController.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "client/dev/console/PicturedEnums.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/rewards/Pyramida.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using Texts = std::vector<std::string>;

        // Handed to the message box with every check list; the pyramid's box uses another form of
        // Show that takes no time.
        constexpr float ReadingSeconds = 500;

        Row PageRow(const std::string& label, Color mark, EDebug page)
        {
            return Plain(label, mark,
                         [page]
                         {
                             // Has to be set before ShowInfo, which gets no argument and so must
                             // find the page already chosen. The page rows write the same field,
                             // so choosing one page replaces the one before.
                             DeveloperUIController::I->DebugPage = page;
                             DeveloperUIController::I->ShowInfo();
                         });
        }

        Rows Pictures()
        {
            Rows rows{Plain("Картинки и переводы все %)", White, [] { DeveloperUIController::I->ShowIcos(); })};
            // The actions keep a reference to the enumeration, not a copy, so All() has to give a
            // collection that outlives the rows. Calling ShowIcos with a name narrows it to one
            // enum; the first row calls it without one.
            for (const auto& enumeration : PicturedEnum::All())
                rows.push_back(Plain(enumeration.Name, Green,
                                     [&enumeration] { DeveloperUIController::I->ShowIcos(enumeration.Name); }));
            return rows;
        }

        // ---- check lists ----

        Row ListRow(const std::string& label, Texts (*items)())
        {
            // The maker is called on the tap, not while the row is built, so the list is fresh and
            // opening the column costs nothing for it. An empty list gives an empty box.
            return Plain(label, Grey, [items]
                         { MessageBox::I().Show(fmt::format("{}", fmt::join(items(), ", ")), ReadingSeconds); });
        }

        Texts Signs()
        {
// FONT_SYMBOLS applies this macro to each of its entries. The name is turned into text and joined
// with the blank and the sign by the compiler, so Sign has to be a string literal: an entry (Coin,
// "c") would give "Coin c". The comma at the end separates the entries in the braces below.
#define SIGN(Name, Sign) #Name " " Sign,
            return {FONT_SYMBOLS(SIGN)};
#undef SIGN
        }

        Texts ModuleStats()
        {
            Texts items;
            // Several modules may act on the same stat. insert reports false in second for a stat
            // already seen, so modules for A, B and A give two lines, in the order of first
            // appearance.
            std::set<EParamType> seen;
            for (const auto* module : BaseModuleTypes::ModulesList())
                if (seen.insert(module->ImpactType).second)
                    items.push_back(fmt::format("{0} {1}", NameOf(module->ImpactType),
                                                TextLocalExt::GetSymbolAndName(module->ImpactType)));
            return items;
        }

        // Goes through the whole enum, None included, and shows what the font gives for each
        // member, even where that is only a dash.
        Texts StatSigns()
        {
            Texts items;
            for (const auto stat : ValuesOf<EParamType>())
                items.push_back(fmt::format("{0} {1}", NameOf(stat), Common::Font::GetSymbol(stat)));
            return items;
        }

        Texts StatNames()
        {
            Texts items;
            // None gets an empty text instead of being dropped, so the list has as many entries as
            // the enum and a place in it matches the order of members.
            for (const auto stat : ValuesOf<EParamType>())
                items.push_back(stat == EParamType::None ? "" : TextLocalExt::GetSymbolAndName(stat));
            return items;
        }

        Texts WithoutSign()
        {
            Texts items;
            // A dash is what GetSymbol gives for a stat with no sign, and this list rests on that:
            // with another placeholder there it would come out empty. None is skipped, as it is no
            // real stat.
            for (const auto stat : ValuesOf<EParamType>())
                if (stat != EParamType::None && Common::Font::GetSymbol(stat) == "-")
                    items.push_back(fmt::format("- {0} {1}", NameOf(stat), TextLocalExt::Name(stat)));
            return items;
        }

        Rows Fonts()
        {
            // clang-format off
            return {
                ListRow("Проверить фонты",                &Signs),
                ListRow("Проверить модули",               &ModuleStats),
                ListRow("Проверить статы",                &StatSigns),
                ListRow("Проверить статы только русские", &StatNames),
                ListRow("Без значка",                     &WithoutSign),
            };
            // clang-format on
        }

        void ShowPyramid()
        {
            const auto& player = *PlayerModel::I->Player;
            // A player may have no pyramid, in which case its part of the text stays empty. The
            // braces carry numbers, so the arguments must keep this order: likes, pyramid, gold,
            // and the second purse.
            const auto text = fmt::format("Лайки {0}Награды  {1}Голда{2}НДС{3}", player.Currencies.Likes,
                                          player.Pyramida ? player.Pyramida->ToString() : "",
                                          player.Currencies.GetMoney(ECurrency::Gold), player.CurrenciesNds.Full());
            MessageBox::I().Show(text, nullptr, "OK", true);
            // The same text goes to the engine log, where it can still be read after the box is
            // closed.
            EngineLog::Info(text);
        }

        Row LogRow()
        {
            // Takes the parent of the log's object, so the tap switches everything under that
            // parent. The lambdas capture a reference to the object itself, not to this local
            // name, so they work after the function returns, but the object must live as long as
            // the row.
            auto& log = *DeveloperUIController::I->LogInformer->GetObject().Parent();
            return Switch(
                "Log ", Blue, [&log] { return log.IsActiveSelf(); }, [&log] { SceneComponentsExt::SwichActive(log); });
        }
    }

    // Dock and the log object are looked up while the list is built, so both must exist before
    // this column opens. The other controllers are needed only on the tap. "Info off" is an
    // ordinary page row whose page is EDebug::No.
    Rows Information()
    {
        // clang-format off
        return {
            Group  ("Картинки и переводы",   White,  &Pictures),
            LogRow(),
            Switch ("ShowCliks",             Yellow, Dock::I->ShowCliks),
            Plain  ("Log viewer",            Yellow, &ShowReporter),
            Column ("Фонты",                 Black,  "Фонты", &Fonts),
            PageRow("Info off",              Blue,   EDebug::No),
            Column ("Инфа над объектами =>", Cyan,   "HitInfo", &AddHitInfoButtons),
            Command("Чат инфо",              EServerCommand::ChatInfo),
            PageRow("Ping",                  Grey,   EDebug::Ping),
            Plain  ("Load test",             Grey,   &LoadTest),
            PageRow("Info Buildings",        Grey,   EDebug::Buildings),
            PageRow("Info Timers",           Grey,   EDebug::Timers),
            PageRow("Info Capsules",         Grey,   EDebug::Capsules),
            PageRow("Info UIObjects",        Grey,   EDebug::UIObjects),
            PageRow("Dao",                   Yellow, EDebug::Dao),
            PageRow("League",                Yellow, EDebug::League),
            PageRow("Info Persons",          Yellow, EDebug::Persons),
            PageRow("Reverse Attacks",       Yellow, EDebug::Reverse),
            PageRow("Targets",               Yellow, EDebug::Targets),
            Plain  ("Log options",           Grey,   [] { UIObjects::Logs()->SetActive(true); }),
            Plain  ("INFO",                  Yellow, [] { UIPlayController::I->OnOffPlayerInfoPanel(); }),
            Plain  ("Save map info",         Yellow, nullptr),
            Plain  ("Пирамида info",         Yellow, &ShowPyramid),
            Switch ("Debug replicas",        Yellow, MainConstants::IsReplicaDebug),
        };
        // clang-format on
    }
}
