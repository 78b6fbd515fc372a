/*
 * Checks what the analytics write for events of the game, for the life of a piece of equipment and
 * for the end of a day. The tests raise the events or call the controller, then read the analytics
 * file through Told, which returns the text added since its last call. Each call of Told therefore
 * also moves the mark on, and some are made just to skip what came before.
 */
#include "client/services/AnaliticsController.h"

#include <gmock/gmock.h>

#include "client/ClientFixture.h"
#include "client/core/Dock.h"
#include "client/toolkit/GameEvents.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/files/Files.h"

namespace Trelvane::Client
{
    using testing::HasSubstr;
    using testing::Not;

    class AnaliticsControllerTest : public ClientFixture
    {
    protected:
        // The first use of the singleton creates it, and it has to listen before a test raises an
        // event.
        AnaliticsControllerTest() { AnaliticsController::I(); }

        // What was told since the last call.
        std::string Told()
        {
            const auto text = Files::ReadText(Analytics::File());
            const auto all = text ? *text : std::string();
            // If the file has become shorter than the mark, substr would throw; the smaller of the
            // two gives an empty text instead.
            const auto news = all.substr(std::min(read_, all.size()));
            read_ = all.size();
            return news;
        }

        static DialogCommand Dialog(const std::string& name, const std::string& number)
        {
            DialogCommand command;
            command.Replica = MakeRef<DialogLine>();
            command.Replica->Quest = name;
            command.Replica->Number = number;
            return command;
        }

    private:
        size_t read_ = 0;
    };

    TEST_F(AnaliticsControllerTest, EventsOfTheGameAreToldWithTheirValues)
    {
        // Each case pairs an event with pieces of text that it must leave in the file. A loss of
        // 70 gold is told as a positive value under spending, and a text of 31 letters is cut to
        // 29 and an ellipsis, 30 characters together.
        const struct
        {
            std::function<void()> Happen;
            std::vector<std::string> Told;
        } cases[] = {
            {[] { GameEvents::OnAccountLogin(); }, {R"("sign_up","Values":[["method","Pass"]])"}},
            {[] { GameEvents::OnTutorialExpress(ETutorialExpress::Start); },
             {R"("TutorialStage","Values":[["Step","SStart"],["LifeTime",0],["SessionTime",)", "tutorial_begin"}},
            {[&] { Game().OnDialog(Dialog("EstMaterial", "1")); },
             {R"([["item_id","EstMaterial"],["content_type","Raport"],["content_type","Est"]])"}},
            {[] { GameEvents::OnUpdateCurrency(ECurrency::Gold, -70); },
             {R"("spend_virtual_currency","Values":[["virtual_currency_name","Gold"],["value",70])"}},
            {[] { GameEvents::OnShowInfo(std::string(31, 'x')); }, {std::string(29, 'x') + "…\""}},
        };
        for (const auto& one : cases)
        {
            one.Happen();
            const auto told = Told();
            for (const auto& part : one.Told)
                EXPECT_THAT(told, HasSubstr(part));
        }
        Game().OnDialog(Dialog("EstMaterial", "12"));
        EXPECT_EQ(Told(), "") << "only the first lines of a dialog";
    }

    TEST_F(AnaliticsControllerTest, APieceIsFollowedFromOneSaleToTheNext)
    {
        const Ref<BaseEquipment> sword = BaseWeaponTypes::Goliath().ToWeapon(ERarety::Rare, 100);
        const auto rarity = sword->Rarety;
        AnaliticsController::OnEquipment(sword, EEquipmentAction::None);
        EXPECT_THAT(Told(), HasSubstr(R"(["Found",1])"));
        // The piece is known by now, and with no action and no change there is nothing to tell.
        AnaliticsController::OnEquipment(sword, EEquipmentAction::None);
        EXPECT_EQ(Told(), "") << "nothing has happened to it";

        sword->Spents = 100;
        AnaliticsController::OnEquipment(sword, EEquipmentAction::Auctioned);
        // From the auction on, the spending has grown by 200 and the price by 50, so the next
        // report gives 50 / 200, that is 25 percent. The 100 spent before the auction must not
        // count, or it would be less.
        sword->Spents = 300;
        const int sold = sword->Price;
        sword->Price += 50;
        // Drops the report of the auction, so that the check below reads the sharpening alone.
        Told();
        AnaliticsController::OnEquipment(sword, EEquipmentAction::Sharpen);
        EXPECT_THAT(Told(), HasSubstr(R"(["value",25.0])")) << "50 more for 200";
        // Both entries are the same live object. Any change that the report made to its input
        // would show in the rarity here.
        GameEvents::OnObjedinitj({sword, sword});
        EXPECT_EQ(sword->Rarety, rarity) << "the live one stays as it is";
        EXPECT_GT(sold, 0);
    }

    TEST_F(AnaliticsControllerTest, ADayIsToldWhenItEnds)
    {
        PlayerModel::Params = PlayerParams(Model().Player, MakeRef<TerraPlayer>(), nullptr, nullptr);
        auto& analytics = AnaliticsController::I();
        GameEvents::OnUpdateCurrency(ECurrency::Gold, 120);
        // Gains and losses are summed apart: the day has 120 and 20, not a balance of 100.
        GameEvents::OnUpdateCurrency(ECurrency::Gold, -20);
        EXPECT_EQ(analytics.NewStats[EAnalit::GoldPlus], 120);
        // The two currency events have written lines of their own, which are skipped here to leave
        // the day's report alone in the next reading.
        Told();
        DayReport report;
        report.Day = 4;
        report.Session = 2;
        Game().OnDayReport(report);
        const auto told = Told();
        EXPECT_THAT(told, HasSubstr(R"("Economy","Values":[["Day",4],["Session",2],)"));
        EXPECT_THAT(told, HasSubstr(R"(["GoldPlus",120],["GoldMinus",20])"));
        EXPECT_THAT(told, HasSubstr(R"("Currencies")"));
        // The sums start again once they are told, or the next day would count this gold twice.
        EXPECT_EQ(analytics.NewStats[EAnalit::GoldPlus], 0) << "a new day";
    }
}
