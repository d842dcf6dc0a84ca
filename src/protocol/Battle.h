#pragma once

#include "protocol/battle/Arena.h"
#include "protocol/battle/Bounty.h"
#include "protocol/battle/Chapter.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/battle/InstanceDungeon.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/battle/SubCampaign.h"
