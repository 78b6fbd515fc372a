/*
 * Makes invitation links that carry the player's referral code, and reads the code from links that
 * come in. Init prepares the cloud and begins to follow links once the cloud and the player are
 * both there; a code that arrives is decoded and sent to the server. On the way out,
 * CreateDinamicLink builds the target address, takes a long link or asks for a short one, and
 * gives it to Share, which opens the share sheet and raises the invitation event. Encoded and
 * Decoded are each other's reverse, so a code survives the trip through an address.
 */
#include "client/services/DeepSystem.h"

#include <cctype>
#include <charconv>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/services/ServiceSettings.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "common/player/Player.h"
#include "common/texts/TextResource.h"
#include "common/util/Util.h"
#include "platform/device/DeviceInfo.h"
#include "platform/services/Cloud.h"
#include "platform/services/Links.h"
#include "platform/services/ShareSheet.h"

namespace Trelvane::Client
{
    namespace
    {
        // A code is whatever its owner likes: what means something in an address is written by its number.
        std::string Encoded(std::string_view text)
        {
            // Works byte by byte: a&b becomes a%26b, and a letter of two UTF-8 bytes becomes two
            // such groups. The cast to unsigned char matters because isalnum is undefined for
            // negative values other than EOF.
            std::string safe;
            for (const char sign : text)
                if (std::isalnum(static_cast<unsigned char>(sign)) ||
                    std::string_view("-._~").find(sign) != std::string::npos)
                    safe += sign;
                else
                    safe += fmt::format("%{:02X}", static_cast<unsigned char>(sign));
            return safe;
        }

        // What keeps links from working can be sent to those who can help.
        void ShowFailure(const std::string& text)
        {
            Log::Error("Links: " + text);
            // The text is copied into the button's action, which may run after this function has
            // returned.
            MessageBox::I().Show(text, [text] { ShareSheet::Show(text, "", TextResource::Поделиться); }, "OK");
        }

        std::string Decoded(std::string_view text)
        {
            std::string plain;
            for (size_t i = 0; i < text.size(); ++i)
            {
                unsigned code = 0;
                // Checks the bounds as well, so a percent sign without two hex digits behind it,
                // as in 50%, is copied as it stands.
                const auto isHex = [&](size_t at)
                { return at < text.size() && std::isxdigit(static_cast<unsigned char>(text[at])); };
                if (text[i] == '%' && isHex(i + 1) && isHex(i + 2))
                {
                    // Reads the two digits as one number: %26 gives 38, the sign &. Skipping 2
                    // here and 1 in the loop passes the whole group.
                    std::from_chars(text.data() + i + 1, text.data() + i + 3, code, 16);
                    plain += static_cast<char>(code);
                    i += 2;
                }
                else
                    plain += text[i];
            }
            return plain;
        }
    }

    DeepSystem& DeepSystem::I()
    {
        if (!i_)
            i_ = MakeRef<DeepSystem>();
        return *i_;
    }

    void DeepSystem::Init()
    {
        if (std::exchange(isInited_, true))
            return;
        Cloud::Prepare(
            [self = Ref<DeepSystem>(i_)](const ServiceAnswer<bool>& answer)
            {
                self->isCloudReady_ = answer.End == EService::Done;
                if (answer.End == EService::Failed)
                    ShowFailure(
                        fmt::format("CheckAndFixDependenciesAsync Result = {} {}", NameOf(answer.End), answer.Reason));
            });
        // If the cloud never becomes ready, incoming links are never followed; invitations do not
        // depend on this wait.
        Dock::DoWaitUntil(this, [this] { return isCloudReady_ && PlayerModel::IsPlayer; }, [this] { Follow(); });
    }

    // ---- links that come in ----

    void DeepSystem::Follow()
    {
        Links::OnLink.Add(this, &DeepSystem::OnDynamicLink);
    }

    void DeepSystem::OnDynamicLink(const std::string& link)
    {
        Dock::SetDelay(this, 1,
                       [link]
                       {
                           // The parameter is cut out before it is decoded: decoding first would
                           // turn a%26b into a&b and split the code at the &. A link without the
                           // parameter gives an empty code.
                           const auto code = Util::GetParam(link, CodeName).value_or("");
                           ServerController::Game->SendReferralCode(Decoded(code), DeviceInfo::Get().Id, true);
                       });
    }

    // ---- invitations ----

    std::string DeepSystem::InvitationAddress() const
    {
        const auto& settings = ServiceSettings::I();
        // The code is encoded because it is the last value of a query: a bare & in it would begin
        // another parameter.
        return fmt::format("{}{}&{}={}", settings.StoreAddress, settings.Package, CodeName,
                           Encoded(PlayerModel::I->Player->Account.ReferalCode));
    }

    void DeepSystem::CreateDinamicLink(bool shorLink, bool createMetaParans)
    {
        InvitationLink link{.Target = InvitationAddress()};
        if (createMetaParans)
        {
            link.Title = " Trelvane ";
            link.Description = TextResource::TheTrelvaneВыживаниеНаМятежнойПланете;
            link.Picture = ServiceSettings::I().PreviewPicture;
        }
        // The long link is at hand without waiting for an answer, so it is shared right away.
        if (!shorLink)
            return Share(Links::LongLink(link));
        // The callback keeps a copy of the link, so that it can fall back on the long form when no
        // short one comes.
        Links::MakeShortLink(link,
                             [self = Ref<DeepSystem>(i_), link](const ServiceAnswer<std::string>& answer)
                             {
                                 if (answer.End == EService::Failed)
                                     self->ShowErors(answer.Reason);
                                 // Done shares the short link. Failed shows the reason and still
                                 // shares the long one, any other end but Cancelled shares the
                                 // long one without a message, and Cancelled shares nothing.
                                 if (answer.End != EService::Cancelled)
                                     self->Share(answer.End == EService::Done ? answer.Value : Links::LongLink(link));
                             });
    }

    // Where no link opens the game, the newcomer has to write the code himself.
    void DeepSystem::Share(const std::string& link)
    {
        auto body = LocalText::Get("InviteBody", link);
        if (!isCloudReady_)
            body +=
                fmt::format("\n{} {}", TextResource::ПослеПрохожденияТуториалаУкажитеЭтотНомерВОкнеСРеферальнойСсылкой,
                            PlayerModel::I->Player->Account.ReferalCode);
        // The sheet may return no note, hence the test; where there is one, it is filled and then
        // shown.
        if (const auto& note = ShareSheet::Show(body, TextResource::Hi, TextResource::Поделиться).Note)
        {
            note->Content = LocalText::Get("InviteCopied");
            note->SetActive(true);
        }
        // Raised as soon as Show has returned, whatever the player does with the sheet;
        // AttributionSystem logs an invitation on it.
        GameEvents::OnAccountInvitation();
    }

    void DeepSystem::ShowErors(const std::string& text)
    {
        Log::Error("Links: " + text);
        // Drops the oldest error once MostErrors are held, so the box shows the latest ones
        // together and does not grow without end.
        if (messages_.size() >= MostErrors)
            messages_.erase(messages_.begin());
        messages_.push_back(text);
        MessageBox::I().Show(fmt::format("{}", fmt::join(messages_, "\n")), 3.0F);
    }
}
