#pragma once

#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "core/ManagersInOrder.h"
#include "features/campaign/story/DialogManager.h"
#include "features/campaign/tutorial/TutorialManager.h"
#include "gamedata/LogicDataManager.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkManager.h"
#include "player/PlayerManagers.h"
#include "shell/AssetBundleDownLoader.h"
#include "shell/QORVAnalytics.h"
#include "shell/QORVCrashReport.h"
#include "shell/QORVPush.h"
#include "shell/QORVSocial.h"
#include "shell/QualityManager.h"
#include "shell/SoundManager.h"
#include "shell/SpriteManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/UserManager.h"
#include "ui/SceneManager.h"
#include "ui/ScreenManager.h"
#include "ui/UIManager.h"
#include "ui/services/ADManager.h"
#include "ui/services/QORVNotificationManager.h"
#include "ui/start/EventPopupManager.h"
#include "ui/start/PlatformManager.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {

// All of a running game. Each may ask those before it from the start, and all others as soon as a scene is shown.
using Managers =
    ManagersInOrder<StringBagStorage, UserManager, QualityManager, LogicDataManager, SystemManager, SceneManager,
                    SoundManager, SpriteManager, AssetBundleDownLoader, PlayerManagers, EffectManager,
                    CharacterInstanceManager, QORVNotificationManager, NetworkManager, HalvenorNetworkManager,
                    ScreenManager, UIManager, PlatformManager, EventPopupManager, ShortcutManager, DialogManager,
                    TutorialManager, ADManager, QORVCrashReport, QORVAnalytics, QORVSocial, QORVPush>;

}  // namespace game
