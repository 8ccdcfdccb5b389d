// Brings the handlers of Ask, whatever they take, into one form.
#pragma once
#include <functional>

#include "client/Gains.h"
#include "net/Packet.h"
#include "net/WebCallback.h"

namespace vyr {

// An answer whose changes the player has not got yet. He gets them with Take, or when nobody holds it any
// more.
class HeldAnswer {
  public:
    struct Content;
    HeldAnswer() = default;
    explicit HeldAnswer(std::shared_ptr<Content> content) : _content(std::move(content)) {}

    bool IsThere() const { return _content != nullptr; }
    const vyr::Gains& Gains() const;
    void Take();

  protected:
    template <class T>
    friend struct HandlerArgument;
    const IPacketData& Packet() const;

  private:
    std::shared_ptr<Content> _content;
};

template <class Answer>
class Held : public HeldAnswer {
  public:
    Held() = default;
    explicit Held(const HeldAnswer& answer) : HeldAnswer(answer) {}
    const Answer& operator*() const { return static_cast<const Answer&>(Packet()); }
    const Answer* operator->() const { return &**this; }
};

// ---- what a handler can take ----

template <class Answer>
struct HandlerArgument {
    static constexpr bool IsHeld = false;
    static constexpr bool Answers(PacketType type) { return Answer::Type == type; }
    static const Answer& From(const HeldAnswer& answer) {
        return static_cast<const Answer&>(answer.Packet());
    }
};
template <>
struct HandlerArgument<Gains> {
    static constexpr bool IsHeld = false;
    static constexpr bool Answers(PacketType) { return true; }
    static const Gains& From(const HeldAnswer& answer) { return answer.Gains(); }
};
template <class Answer>
struct HandlerArgument<Held<Answer>> {
    static constexpr bool IsHeld = true;
    static constexpr bool Answers(PacketType type) { return Answer::Type == type; }
    static Held<Answer> From(const HeldAnswer& answer) { return Held<Answer>(answer); }
};

struct AnswerHandler {
    std::function<void(const HeldAnswer&)> Call;
    bool IsHeld = false;  // it says itself when the player gets the answer

    AnswerHandler() = default;
    template <PacketType Type, class... Args>
    static AnswerHandler Make(std::function<void(Args...)> call) {
        static_assert((HandlerArgument<std::remove_cvref_t<Args>>::Answers(Type) && ...),
                      "this handler takes the answer to another request");
        AnswerHandler handler;
        handler.IsHeld = (HandlerArgument<std::remove_cvref_t<Args>>::IsHeld || ...);
        handler.Call = [call = std::move(call)](const HeldAnswer& answer) {
            call(HandlerArgument<std::remove_cvref_t<Args>>::From(answer)...);
        };
        return handler;
    }
};

// ---- refusals: (ResultCode code), for web messages (int32_t error), or () ----

struct NoRefusalHandler {};  // a popup tells the code

template <class Code>
std::function<void(Code)> MakeRefusalHandler(NoRefusalHandler) {
    return nullptr;
}
template <class Code>
std::function<void(Code)> MakeRefusalHandler(std::function<void(Code)> call) {
    return call;
}
template <class Code>
std::function<void(Code)> MakeRefusalHandler(std::function<void()> call) {
    return [call = std::move(call)](Code) { call(); };
}

// ---- answers to web messages: (const WebResponseX&) or () ----

struct AnyWebAnswer {
    NAMED_FIELDS()
};

// The second function gets the error first, and says whether the handler is to be called.
template <class Answer>
WebCallback MakeWebCallback(std::function<void(Answer)> call, std::function<bool(int32_t)> end) {
    return [call = std::move(call), end = std::move(end)](int32_t error, Answer answer) {
        if (end(error)) call(answer);
    };
}
inline WebCallback MakeWebCallback(std::function<void()> call, std::function<bool(int32_t)> end) {
    return MakeWebCallback<const AnyWebAnswer&>([call = std::move(call)](const AnyWebAnswer&) { call(); },
                                                std::move(end));
}

}  // namespace vyr
