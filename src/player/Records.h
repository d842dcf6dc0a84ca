#pragma once

#include "core/Records.h"
