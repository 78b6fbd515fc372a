/*
 * Numbers, confirms and repeats the messages of a conversation, so that it can outlive the link
 * that carries it. Each message ends with a count of what its sender has heard, and is kept in
 * sealed form until the other end's count covers it. On a new link the client sends a Call, the
 * server takes it in Answer, and the client checks the reply in Resume; both tell their counts,
 * and what is still kept can then be sent again. Finish or Accept must have succeeded before any
 * of this.
 */
#include "platform/network/Conversation.h"

#include <algorithm>
#include <string_view>

namespace Trelvane::Network
{
    namespace
    {
        constexpr std::string_view CallMark = "TRVC";
        constexpr size_t CallHeader = CallMark.size() + sizeof(Conversation::Id) + sizeof(uint32_t);

        template <class Number>
        void Append(Bytes& bytes, Number number)
        {
            // The lowest byte goes first, whatever the machine: 258 in four bytes is 2, 1, 0, 0.
            for (size_t i = 0; i < sizeof(Number); ++i)
                bytes.push_back(static_cast<uint8_t>(number >> (8 * i)));
        }

        // Needs at least as many bytes as the number has, and ignores those that follow.
        template <class Number>
        Number ReadNumber(std::span<const uint8_t> bytes)
        {
            Number number = 0;
            for (size_t i = 0; i < sizeof(Number); ++i)
                number |= static_cast<Number>(bytes[i]) << (8 * i);
            return number;
        }
    }

    Conversation Conversation::Open(const Key& serverKey, Bytes& greeting)
    {
        return Conversation(Cipher::Open(serverKey, greeting));
    }

    bool Conversation::Finish(std::span<const uint8_t> answer)
    {
        const auto welcome = cipher_.Finish(answer);
        // The welcome must be the id and nothing else.
        isOpen_ = welcome && welcome->size() == sizeof(Id);
        if (isOpen_)
            id_ = ReadNumber<Id>(*welcome);
        return isOpen_;
    }

    std::optional<Conversation> Conversation::Accept(const ServerKeys& keys, std::span<const uint8_t> greeting, Id id,
                                                     Bytes& answer)
    {
        Bytes welcome;
        // The welcome counts as said but isn't among the kept messages; the client's count covers
        // it from the start.
        Append(welcome, id);
        auto cipher = Cipher::Accept(keys, greeting, welcome, answer);
        if (!cipher)
            return std::nullopt;
        Conversation made(*std::move(cipher));
        made.id_ = id;
        made.isOpen_ = true;
        return made;
    }

    Conversation::Sealed Conversation::Say(std::span<const uint8_t> message)
    {
        return SealWithCount({message.begin(), message.end()});
    }

    Conversation::Sealed Conversation::SayGoodbye()
    {
        // One byte of value 0, not an empty message, which would be a confirmation.
        return SealWithCount({0});
    }

    Conversation::Sealed Conversation::Confirm(uint32_t now)
    {
        constexpr uint32_t longestWait = 1000; // milliseconds
        constexpr size_t mostWaiting = 8192;   // bytes

        // The unsigned difference holds when the clock wraps: from 256 before the wrap to 768
        // after it is 1024, which is due. waitingSince_ means something only while bytes are
        // unconfirmed.
        const bool isDue = unconfirmed_ > mostWaiting || (unconfirmed_ > 0 && now - waitingSince_ >= longestWait);
        return isDue ? SealWithCount({}) : nullptr;
    }

    Conversation::Sealed Conversation::SealWithCount(Bytes message)
    {
        // The count goes inside the seal, so it can't be changed on the way, and it confirms all
        // that was heard until now.
        Append(message, static_cast<uint32_t>(cipher_.CountHeard()));
        unconfirmed_ = 0;
        const auto sealed = std::make_shared<const Bytes>(cipher_.Seal(message));
        backlog_ += sealed->size();
        // Kept sealed, because sealing it again would give it a new number that the other end
        // doesn't expect.
        return kept_.emplace_back(sealed);
    }

    std::optional<Bytes> Conversation::Hear(std::span<const uint8_t> sealed, uint32_t now)
    {
        auto message = cipher_.Unseal(sealed);
        if (!message || message->size() < sizeof(uint32_t))
            return std::nullopt;
        // The last four bytes are the count: of 10 unsealed bytes, 6 are the message.
        const size_t size = message->size() - sizeof(uint32_t);
        if (!Forget(ReadNumber<uint32_t>(std::span(*message).subspan(size))))
            return std::nullopt;
        message->resize(size);
        // If confirmations were confirmed in turn, the two ends would never fall silent.
        if (size > 0) // a confirmation needs none
        {
            if (unconfirmed_ == 0)
                waitingSince_ = now;
            unconfirmed_ += sealed.size();
        }
        return message;
    }

    // False for a count of what was never said. An old one comes again with a message that is repeated.
    bool Conversation::Forget(uint32_t heard)
    {
        // With 10 said and 3 kept, 7 are confirmed already. A count of 9 is news of 2, and two
        // messages go; 12 gives 5, more than are kept, and is refused; 6 wraps to a huge number,
        // negative when signed, and is let pass as old.
        const uint32_t news = heard - static_cast<uint32_t>(cipher_.CountSaid() - kept_.size());
        if (news > kept_.size())
            return static_cast<int32_t>(news) < 0;
        for (uint32_t i = 0; i < news; ++i)
        {
            backlog_ -= kept_.front()->size();
            kept_.pop_front();
        }
        return true;
    }

    Bytes Conversation::Call()
    {
        Bytes call(CallMark.begin(), CallMark.end()), heard;
        Append(call, id_);
        // A new number for each call, since it is also the nonce. The mark, id and number travel
        // openly but are bound to the seal as its header.
        Append(call, ++attempt_);
        Append(heard, static_cast<uint32_t>(cipher_.CountHeard()));
        const auto sealed = cipher_.SealCall(attempt_, heard, call);
        call.insert(call.end(), sealed.begin(), sealed.end());
        return call;
    }

    std::optional<Conversation::Id> Conversation::CallerOf(std::span<const uint8_t> call)
    {
        // Answer relies on this length and must not get a shorter call. The id is only a claim
        // until Answer has unsealed the call.
        if (call.size() <= CallHeader || !std::equal(CallMark.begin(), CallMark.end(), call.begin()))
            return std::nullopt;
        return ReadNumber<Id>(call.subspan(CallMark.size()));
    }

    Conversation::ECall Conversation::Answer(std::span<const uint8_t> call, Bytes& answer)
    {
        const auto header = call.first(CallHeader);
        const auto attempt = ReadNumber<uint32_t>(header.last(sizeof(uint32_t)));
        const auto told = cipher_.UnsealCall(attempt, call.subspan(CallHeader), header);
        if (!told)
            return ECall::Foreign;
        // Asked after unsealing, so that a forged call can't raise attempt_. A repeated one
        // changes nothing and gets no second answer, which would use its nonce twice.
        if (attempt <= attempt_)
            return ECall::Known;
        attempt_ = attempt;
        if (!GoOn(told))
            return ECall::Foreign;
        Bytes heard;
        Append(heard, static_cast<uint32_t>(cipher_.CountHeard()));
        answer = cipher_.SealCall(attempt, heard, {});
        return ECall::Taken;
    }

    bool Conversation::Resume(std::span<const uint8_t> answer)
    {
        // Only the answer to the latest call unseals, as its number is the nonce.
        return GoOn(cipher_.UnsealCall(attempt_, answer, {}));
    }

    // What the other end still misses must be just what is kept for it.
    bool Conversation::GoOn(const std::optional<Bytes>& told)
    {
        if (!told || told->size() != sizeof(uint32_t))
            return false;
        const auto heard = ReadNumber<uint32_t>(*told);
        // Forget must run first, as it shortens kept_. With 10 said and 3 kept, a count of 8
        // leaves 2 kept and 2 missing, and the conversation goes on. A count of 6 passes Forget,
        // but 4 would be missing with 3 kept, so it can't.
        return Forget(heard) && static_cast<uint32_t>(cipher_.CountSaid()) - heard == kept_.size();
    }
}
