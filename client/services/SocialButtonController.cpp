/*
 * Gives one button its words and its action according to the state. It starts as an invitation
 * when it wakes, and SetState can later turn it into the way to the community.
 */
#include "client/services/SocialButtonController.h"

#include "base/Records.h"
#include "client/services/DeepSystem.h"
#include "client/services/ServiceSettings.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "common/texts/TextResource.h"
#include "platform/services/ShareSheet.h"

namespace Trelvane::Client
{
    RECORDS(SocialButtonController)

    void SocialButtonController::Say(const std::string& button, const std::string& description)
    {
        // Both texts are optional: without BtnText the caption goes to the button itself, without
        // Discription the description is dropped.
        if (BtnText)
            BtnText->Content = button;
        else
            Btn->SetCaption(button);
        if (Discription)
            Discription->Content = description;
    }

    void SocialButtonController::SetState(bool set, State state)
    {
        using T = TextResource;
        // Returns before anything is cleared, so the button keeps its present words and action.
        if (!set || state == State::None)
            return;
        // The listener of the former state has to go first, or a click would both send an
        // invitation and open the community.
        Btn->OnClick.Clear();
        if (state == State::Community)
        {
            Say(LocalText::Get("CommunityButton"), LocalText::Get("CommunityWords"));
            return SceneComponentsExt::AddListener(*Btn, &SocialButtonController::GoToCommunity);
        }
        Say(T::ПригласитьДруга, T::ВойдяВИгруПоВашейСсылкеДругПолучитНаграды + " " +
                                    T::ВыПолучитеБаллыНакапливающиеУникальныеПредметы + " " +
                                    T::ВсеВнутриигровыеПодаркиМеждуРефераламиИДрузьямиУвеличены);
        SceneComponentsExt::AddListener(*Btn, [] { DeepSystem::I().SendLink(true); });
    }

    void SocialButtonController::GoToCommunity()
    {
        // If the address can't be opened, the player gets it in a message instead.
        if (!ShareSheet::OpenAddress(ServiceSettings::I().Community))
            MessageBox::I().Show(LocalText::Get("CommunityNotOpened", ServiceSettings::I().Community), 10.0F);
    }
}
