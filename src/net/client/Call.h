#pragma once

#include <cstdint>
#include <functional>

namespace protocol {
enum class RequestErrorType : std::int32_t;
}

namespace game {

// The callback of a request, such as Call<> or Call<RewardResult>.
template <class... Values>
using Call = std::function<void(Values...)>;

// The callback of a request that failed, with the reason.
using Fail = Call<protocol::RequestErrorType>;

}  // namespace game
