/*
 * Seals and unseals the messages of one conversation between a client and a server with libsodium.
 * Both ends mix the same two key agreements, in the same order, into one secret for each
 * direction: the client does the first in Open and the second in Finish, the server does both in
 * Accept. From then on Seal and Unseal count the messages, and the count is the nonce, so messages
 * must be unsealed in the order in which they were sealed. SealCall and UnsealCall use the same
 * secrets under numbers that the caller gives, and leave the counts alone.
 */
#include "platform/network/Cipher.h"

#include <algorithm>
#include <stdexcept>

#include <sodium.h>

namespace Trelvane::Network
{
    namespace
    {
        constexpr std::string_view Version = "TRV3";
        constexpr size_t TagSize = crypto_aead_chacha20poly1305_ietf_ABYTES;
        // libsodium reads and writes a Key through bare pointers, so a shorter one would be
        // overrun.
        static_assert(crypto_kx_PUBLICKEYBYTES == sizeof(Key) && crypto_kx_SECRETKEYBYTES == sizeof(Key));

        void StartLibrary()
        {
            // The static runs sodium_init once, even when several threads come here together. A
            // result of 1 means that the library had already started, so only a negative one is a
            // failure.
            static const bool isStarted = sodium_init() >= 0;
            if (!isStarted)
                throw std::runtime_error("the encryption library does not start");
        }

        using Nonce = std::array<uint8_t, crypto_aead_chacha20poly1305_ietf_NPUBBYTES>;
        using Text = std::span<const uint8_t>;

        enum EKind : uint8_t // whose numbers a nonce has
        {
            // The kind keeps message 5 and call 5 from sharing a nonce, which must not happen
            // under one secret.
            NumberedMessage,
            NumberedCall
        };

        // One direction of a conversation. The number of a message is its nonce.
        struct Stream
        {
            Key Secret{};
            // For Out the number of the next message to seal, for In that of the next one
            // expected.
            uint64_t Count = 0;

            static Nonce NonceOf(uint64_t number, EKind kind)
            {
                Nonce nonce{};
                // The lowest byte goes first: 258 gives 2, 1 and then zeros. The number fills
                // eight of the twelve bytes, so the kind in the last one never overlaps it.
                for (size_t i = 0; i < sizeof(number); ++i)
                    nonce[i] = static_cast<uint8_t>(number >> (8 * i));
                nonce.back() = kind;
                return nonce;
            }

            std::vector<uint8_t> Seal(Text message, const Nonce& nonce, Text header) const
            {
                std::vector<uint8_t> sealed(message.size() + TagSize);
                crypto_aead_chacha20poly1305_ietf_encrypt(sealed.data(), nullptr, message.data(), message.size(),
                                                          header.data(), header.size(), nullptr, nonce.data(),
                                                          Secret.data());
                return sealed;
            }

            std::optional<std::vector<uint8_t>> Unseal(Text sealed, const Nonce& nonce, Text header) const
            {
                // Without this the subtraction below would wrap to a huge size. Exactly TagSize
                // bytes are a sealed empty message.
                if (sealed.size() < TagSize)
                    return std::nullopt;
                std::vector<uint8_t> message(sealed.size() - TagSize);
                if (crypto_aead_chacha20poly1305_ietf_decrypt(message.data(), nullptr, nullptr, sealed.data(),
                                                              sealed.size(), header.data(), header.size(), nonce.data(),
                                                              Secret.data()) != 0)
                    return std::nullopt;
                return message;
            }

            // Hashes the agreed key under the present secret, so that the new secret depends on
            // both. The agreed key is wiped, and the caller can't use it afterwards.
            void MixIn(Key& agreed)
            {
                // The hash writes into Secret while it needs the old value as its key, hence the
                // copy.
                Key before = Secret;
                crypto_generichash(Secret.data(), Secret.size(), agreed.data(), agreed.size(), before.data(),
                                   before.size());
                sodium_memzero(before.data(), before.size());
                sodium_memzero(agreed.data(), agreed.size());
            }
        };
    }

    // The keys of a conversation come from two exchanges with the client's one-time key. That with the server's lasting
    // key proves who the server is; that with his one-time key makes a recording useless, to replay as well as to read
    // with a stolen key.
    struct Cipher::State
    {
        Stream In, Out;
        ServerKeys Once = ServerKeys::New(); // wiped as soon as both have greeted
        bool IsOpen = false;

        // What one end gets as its incoming key is the other's outgoing one. When libsodium
        // refuses the other end's key, nothing is mixed and both streams stay as they were.
        bool AgreeAsClient(const uint8_t* serverKey)
        {
            Key in, out;
            return crypto_kx_client_session_keys(in.data(), out.data(), Once.Public.data(), Once.Secret.data(),
                                                 serverKey) == 0 &&
                   MixIn(in, out);
        }

        bool AgreeAsServer(const ServerKeys& own, const uint8_t* clientKey)
        {
            Key in, out;
            return crypto_kx_server_session_keys(in.data(), out.data(), own.Public.data(), own.Secret.data(),
                                                 clientKey) == 0 &&
                   MixIn(in, out);
        }

        // The result is true just so that the call can close the conditions above.
        bool MixIn(Key& in, Key& out)
        {
            In.MixIn(in);
            Out.MixIn(out);
            return true;
        }

        void Open()
        {
            // Only the secret half goes: Accept still puts Once.Public into its answer after this.
            sodium_memzero(Once.Secret.data(), Once.Secret.size());
            IsOpen = true;
        }

        // Wiping the whole object works because its members are plain bytes and numbers. One that
        // owns memory, such as a vector, would be broken by it.
        ~State() { sodium_memzero(this, sizeof(*this)); }
    };

    Cipher::Cipher(std::unique_ptr<State> state) : state_(std::move(state)) {}
    // Defaulted here, where State is complete. A move hands over the pointer without copying
    // secrets, and the Cipher moved from has no state left to call methods on.
    Cipher::Cipher(Cipher&&) noexcept = default;
    Cipher& Cipher::operator=(Cipher&&) noexcept = default;
    Cipher::~Cipher() = default;

    ServerKeys ServerKeys::New()
    {
        // A State makes its one-time keys through New, so the library has started before anything
        // is agreed or sealed.
        StartLibrary();
        ServerKeys keys;
        crypto_kx_keypair(keys.Public.data(), keys.Secret.data());
        return keys;
    }

    std::string ToText(const Key& key)
    {
        char text[sizeof(Key) * 2 + 1];
        return sodium_bin2hex(text, sizeof(text), key.data(), key.size());
    }

    std::optional<Key> ParseKey(std::string_view text)
    {
        Key key;
        size_t length = 0;
        const char* end = nullptr;
        // Takes exactly 64 hexadecimal digits. Given a place for the end, sodium_hex2bin stops at
        // a foreign character without failing, so 64 digits and a space are refused only by the
        // comparison of the end.
        if (sodium_hex2bin(key.data(), key.size(), text.data(), text.size(), nullptr, &length, &end) != 0 ||
            length != key.size() || end != text.data() + text.size())
            return std::nullopt;
        return key;
    }

    Cipher Cipher::Open(const Key& serverKey, std::vector<uint8_t>& greeting)
    {
        auto state = std::make_unique<State>();
        if (!state->AgreeAsClient(serverKey.data()))
            throw std::invalid_argument("the server's key is none");
        greeting.assign(Version.begin(), Version.end());
        greeting.insert(greeting.end(), state->Once.Public.begin(), state->Once.Public.end());
        return Cipher(std::move(state));
    }

    // The answer is the server's one-time key and a first message that only he can have sealed.
    std::optional<std::vector<uint8_t>> Cipher::Finish(std::span<const uint8_t> answer)
    {
        // IsOpen is asked first, because a second answer would mix another key into secrets
        // already in use.
        if (state_->IsOpen || answer.size() < sizeof(Key) || !state_->AgreeAsClient(answer.data()))
            return std::nullopt;
        // Unseal refuses while the state isn't open, so it is opened beforehand and the result
        // decides whether it stays so. The one-time secret is wiped in either case, so an answer
        // that fails here can't be followed by a better one.
        state_->Open();
        auto welcome = Unseal(answer.subspan(sizeof(Key)));
        state_->IsOpen = welcome.has_value();
        return welcome;
    }

    std::optional<Cipher> Cipher::Accept(const ServerKeys& keys, std::span<const uint8_t> greeting,
                                         std::span<const uint8_t> welcome, std::vector<uint8_t>& answer)
    {
        if (greeting.size() != Version.size() + sizeof(Key) ||
            !std::equal(Version.begin(), Version.end(), greeting.begin()))
            return std::nullopt;
        Cipher cipher(std::make_unique<State>());
        auto& state = *cipher.state_;
        const auto* clientKey = greeting.data() + Version.size();
        // The lasting key comes first, as on the client's side: each mixing builds on the one
        // before, and another order would give other secrets.
        if (!state.AgreeAsServer(keys, clientKey) || !state.AgreeAsServer(state.Once, clientKey))
            return std::nullopt;
        state.Open();
        // The welcome is message 0 and counts as said. The one-time key goes unsealed in front of
        // it, since the client needs that key to unseal the rest.
        answer = cipher.Seal(welcome);
        answer.insert(answer.begin(), state.Once.Public.begin(), state.Once.Public.end());
        return cipher;
    }

    std::vector<uint8_t> Cipher::Seal(std::span<const uint8_t> message)
    {
        if (!state_->IsOpen)
            throw std::logic_error("nothing is sealed before both ends have greeted");
        auto& out = state_->Out;
        return out.Seal(message, Stream::NonceOf(out.Count++, NumberedMessage), {});
    }

    std::optional<std::vector<uint8_t>> Cipher::Unseal(std::span<const uint8_t> sealed)
    {
        if (!state_->IsOpen)
            return std::nullopt;
        auto& in = state_->In;
        auto message = in.Unseal(sealed, Stream::NonceOf(in.Count, NumberedMessage), {});
        // Adds 1 for a message that was unsealed and 0 otherwise. When 5 is expected and 4 comes
        // again, it fails, and 5 is still expected.
        in.Count += message.has_value();
        return message;
    }

    uint64_t Cipher::CountSaid() const
    {
        return state_->Out.Count;
    }

    uint64_t Cipher::CountHeard() const
    {
        return state_->In.Count;
    }

    std::vector<uint8_t> Cipher::SealCall(uint32_t number, std::span<const uint8_t> message,
                                          std::span<const uint8_t> header)
    {
        // IsOpen isn't asked here, so the caller sees to it that both ends have greeted, and that
        // this end seals no second call under the same number.
        return state_->Out.Seal(message, Stream::NonceOf(number, NumberedCall), header);
    }

    std::optional<std::vector<uint8_t>> Cipher::UnsealCall(uint32_t number, std::span<const uint8_t> sealed,
                                                           std::span<const uint8_t> header) const
    {
        return state_->In.Unseal(sealed, Stream::NonceOf(number, NumberedCall), header);
    }
}
