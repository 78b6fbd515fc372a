#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <span>

#include "platform/network/Cipher.h"
#include "platform/network/Table.h"

namespace Trelvane::Network
{
    // What client and server say to each other, over however many links. When one is lost, the client calls over a new
    // one, and both go on where the other has stopped hearing: every message arrives once and in order.
    //
    // The cipher numbers the messages, so the counts of both ends tell what is missing, and who can seal is the one he
    // says. Each message carries how many of the other's have been heard; until then the other keeps his own. Nothing
    // is sent here: who holds the conversation holds its link, too.
    class Conversation
    {
    public:
        using Id = uint64_t;
        using Sealed = std::shared_ptr<const Bytes>;

        // The client's end, and the greeting that it sends first.
        static Conversation Open(const Key& serverKey, Bytes& greeting);
        bool Finish(std::span<const uint8_t> answer);
        bool IsOpen() const { return isOpen_; }

        // The server's end, made from the client's greeting, and the answer to it.
        static std::optional<Conversation> Accept(const ServerKeys& keys, std::span<const uint8_t> greeting, Id id,
                                                  Bytes& answer);

        Sealed Say(std::span<const uint8_t> message); // at least two bytes
        Sealed SayGoodbye();                          // nothing follows it
        // That what was heard has been heard, when the other end has waited long enough to be told; else nothing.
        Sealed Confirm(uint32_t now);

        // Nothing when it is not the other's next message; without bytes when it only confirms. Times in milliseconds.
        std::optional<Bytes> Hear(std::span<const uint8_t> sealed, uint32_t now);
        static bool IsGoodbye(std::span<const uint8_t> message) { return message.size() == 1; }

        // What the other end may not have heard yet: all of it is sent again over a new link.
        const std::deque<Sealed>& Kept() const { return kept_; }
        size_t Backlog() const { return backlog_; } // its bytes

        // The first message of a new link, and the answer to it.
        Bytes Call();
        bool Resume(std::span<const uint8_t> answer);

        enum class ECall
        {
            Taken,
            Known,  // this call has been answered before: it was repeated or recorded
            Foreign // not of this conversation, or they can't go on
        };
        static std::optional<Id> CallerOf(std::span<const uint8_t> call); // nobody when it is none
        ECall Answer(std::span<const uint8_t> call, Bytes& answer);

    private:
        explicit Conversation(Cipher cipher) : cipher_(std::move(cipher)) {}

        Sealed SealWithCount(Bytes message);
        bool Forget(uint32_t heard);
        bool GoOn(const std::optional<Bytes>& told);

        Cipher cipher_;
        Id id_ = 0;
        bool isOpen_ = false;
        uint32_t attempt_ = 0; // number of the latest call
        std::deque<Sealed> kept_;
        size_t backlog_ = 0;
        size_t unconfirmed_ = 0;    // bytes that the other end keeps for us
        uint32_t waitingSince_ = 0; // the first of them
    };
}
