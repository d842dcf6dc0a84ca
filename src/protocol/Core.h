#pragma once

#include "protocol/core/Account.h"
#include "protocol/core/Envelope.h"
#include "protocol/core/Login.h"
#include "protocol/core/NotSent.h"
#include "protocol/core/Option.h"
#include "protocol/core/Platform.h"
#include "protocol/core/Player.h"
#include "protocol/core/Post.h"
#include "protocol/core/Records.h"
#include "protocol/core/RequestErrorType.h"
#include "protocol/core/TestSetting.h"
