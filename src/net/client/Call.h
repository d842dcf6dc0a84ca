#pragma once

#include <functional>

#include "protocol/core/RequestErrorType.h"

namespace game {

template <class... Values>
using Call = std::function<void(Values...)>;

using Fail = Call<protocol::RequestErrorType>;

}  // namespace game
