#include "platform/network/Cipher.h"

#include <algorithm>
#include <stdexcept>

#include <sodium.h>

namespace Trelvane::Network
{
    namespace
    {
        constexpr std::string_view Version = "TRV2";
        constexpr size_t TagSize = crypto_aead_chacha20poly1305_ietf_ABYTES;
        static_assert(crypto_kx_PUBLICKEYBYTES == sizeof(Key) && crypto_kx_SECRETKEYBYTES == sizeof(Key));

        void StartLibrary()
        {
            static const bool isStarted = sodium_init() >= 0;
            if (!isStarted)
                throw std::runtime_error("the encryption library does not start");
        }

        // One direction of a conversation. The count of its messages is their nonce.
        struct Stream
        {
            Key Secret{};
            uint64_t Count = 0;

            auto Nonce() const
            {
                std::array<uint8_t, crypto_aead_chacha20poly1305_ietf_NPUBBYTES> nonce{};
                for (size_t i = 0; i < sizeof(Count); ++i)
                    nonce[i] = static_cast<uint8_t>(Count >> (8 * i));
                return nonce;
            }

            void MixIn(Key& agreed)
            {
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

        bool MixIn(Key& in, Key& out)
        {
            In.MixIn(in);
            Out.MixIn(out);
            return true;
        }

        void Open()
        {
            sodium_memzero(Once.Secret.data(), Once.Secret.size());
            IsOpen = true;
        }

        ~State() { sodium_memzero(this, sizeof(*this)); }
    };

    Cipher::Cipher(std::unique_ptr<State> state) : state_(std::move(state)) {}
    Cipher::Cipher(Cipher&&) noexcept = default;
    Cipher::~Cipher() = default;

    ServerKeys ServerKeys::New()
    {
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

    // The answer is the server's one-time key and a first, empty message that only he can have sealed.
    bool Cipher::Finish(std::span<const uint8_t> answer)
    {
        if (state_->IsOpen || answer.size() != sizeof(Key) + TagSize || !state_->AgreeAsClient(answer.data()))
            return false;
        state_->Open();
        state_->IsOpen = Unseal(answer.subspan(sizeof(Key))).has_value();
        return state_->IsOpen;
    }

    std::optional<Cipher> Cipher::Accept(const ServerKeys& keys, std::span<const uint8_t> greeting,
                                         std::vector<uint8_t>& answer)
    {
        if (greeting.size() != Version.size() + sizeof(Key) ||
            !std::equal(Version.begin(), Version.end(), greeting.begin()))
            return std::nullopt;
        Cipher cipher(std::make_unique<State>());
        auto& state = *cipher.state_;
        const auto* clientKey = greeting.data() + Version.size();
        if (!state.AgreeAsServer(keys, clientKey) || !state.AgreeAsServer(state.Once, clientKey))
            return std::nullopt;
        state.Open();
        answer = cipher.Seal({});
        answer.insert(answer.begin(), state.Once.Public.begin(), state.Once.Public.end());
        return cipher;
    }

    std::vector<uint8_t> Cipher::Seal(std::span<const uint8_t> message)
    {
        if (!state_->IsOpen)
            throw std::logic_error("nothing is sealed before both ends have greeted");
        auto& out = state_->Out;
        std::vector<uint8_t> sealed(message.size() + TagSize);
        crypto_aead_chacha20poly1305_ietf_encrypt(sealed.data(), nullptr, message.data(), message.size(), nullptr, 0,
                                                  nullptr, out.Nonce().data(), out.Secret.data());
        ++out.Count;
        return sealed;
    }

    std::optional<std::vector<uint8_t>> Cipher::Unseal(std::span<const uint8_t> sealed)
    {
        if (!state_->IsOpen || sealed.size() < TagSize)
            return std::nullopt;
        auto& in = state_->In;
        std::vector<uint8_t> message(sealed.size() - TagSize);
        if (crypto_aead_chacha20poly1305_ietf_decrypt(message.data(), nullptr, nullptr, sealed.data(), sealed.size(),
                                                      nullptr, 0, in.Nonce().data(), in.Secret.data()) != 0)
            return std::nullopt;
        ++in.Count;
        return message;
    }
}
