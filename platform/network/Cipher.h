#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Trelvane::Network
{
    using Key = std::array<uint8_t, 32>;

    // The lasting keys of a server. Clients know the public one beforehand and so know whom they talk to.
    struct ServerKeys
    {
        Key Public{};
        Key Secret{};

        static ServerKeys New();
    };

    // A key as a person can copy it.
    std::string ToText(const Key& key);
    std::optional<Key> ParseKey(std::string_view text);

    // One encrypted conversation. The client opens it with a greeting, the server accepts with another; from then
    // on every message is sealed, and each end refuses what was changed, repeated or left out on the way.
    class Cipher
    {
    public:
        ~Cipher();
        Cipher(Cipher&&) noexcept;
        Cipher& operator=(Cipher&&) noexcept;

        // The client's end, and the greeting that it sends first.
        static Cipher Open(const Key& serverKey, std::vector<uint8_t>& greeting);
        // What the server has sealed into his answer; nothing when he is not the one that is meant.
        std::optional<std::vector<uint8_t>> Finish(std::span<const uint8_t> answer);

        // The server's end, made from the client's greeting, and the answer to it.
        static std::optional<Cipher> Accept(const ServerKeys& keys, std::span<const uint8_t> greeting,
                                            std::span<const uint8_t> welcome, std::vector<uint8_t>& answer);

        std::vector<uint8_t> Seal(std::span<const uint8_t> message);
        std::optional<std::vector<uint8_t>> Unseal(std::span<const uint8_t> sealed);
        uint64_t CountSaid() const; // messages, the server's greeting among them
        uint64_t CountHeard() const;

        // Beside the numbered messages, under a number of its own that each end uses once. The header travels openly,
        // and can't be changed either.
        std::vector<uint8_t> SealCall(uint32_t number, std::span<const uint8_t> message,
                                      std::span<const uint8_t> header);
        std::optional<std::vector<uint8_t>> UnsealCall(uint32_t number, std::span<const uint8_t> sealed,
                                                       std::span<const uint8_t> header) const;

    private:
        struct State;
        explicit Cipher(std::unique_ptr<State> state);

        std::unique_ptr<State> state_;
    };
}
