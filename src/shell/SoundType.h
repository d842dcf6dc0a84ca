#pragma once

#include <cstdint>

namespace game {

// Every sound by its number; content/sounds/SoundBox.xml names the clip of each. A sound that belongs to one skill of
// one character has no name here: its number is 10000 + character x 10 + slot (3 the main skill), and the skill's
// SFXIndex says it.
enum class SoundType : std::int32_t {
  None = 0,

  sfx_UI_battle_exit_defeat = 1,
  sfx_UI_battle_exit_victory,
  sfx_UI_bottom_menu,
  sfx_UI_button_onclick_false,
  sfx_UI_button_onclick_true,
  sfx_UI_character_codex_levelup,
  sfx_UI_character_enforce_enforce,
  sfx_UI_character_info_equip,
  sfx_UI_character_info_equip_enforce,
  sfx_UI_character_info_levelup,
  sfx_UI_character_info_next,
  sfx_UI_character_list_order_swap,
  sfx_UI_character_list_select,
  sfx_UI_character_place_reset,
  sfx_UI_character_place_swap,
  sfx_UI_content_unlock,
  sfx_UI_dispatch_levelup,
  sfx_UI_facility_perk_levelup,
  sfx_UI_facility_structure_levelup,
  sfx_UI_levelup_account,
  sfx_UI_mission_complete,
  sfx_UI_money_coin,
  sfx_UI_money_diamond,
  sfx_UI_money_purchase,
  sfx_UI_popup_close,
  sfx_UI_popup_close_reward,
  sfx_UI_popup_open,
  sfx_UI_screen_change,
  sfx_UI_startbattle,
  sfx_UI_subcampaign_star_gain,
  sfx_UI_tab_change,
  sfx_UI_toggle_onoff,
  sfx_UI_tooltip_,
  sfx_UI_battle_mainskill_guage,
  sfx_battle_mainskill_initiation,
  sfx_UI_mission_reward_unlock,
  sfx_UI_gacha_cutscene_01,
  sfx_UI_gacha_cutscene_02,
  sfx_UI_gacha_result_effect,

  bgm_main = 101,
  bgm_character,
  bgm_voziv,
  bgm_content,
  bgm_shop,
  bgm_battle_campaign,
  bgm_white_noize_character,
  bgm_white_noize_contents,
  bgm_white_noize_voziv,
  bgm_white_noize_shop,

  Common_Active_Button = 19000,
  Common_Active_Strengthen,
  Common_Buff_Debuff,
  Common_Buff_Drink,
  Common_Buff_Heal,
  Common_Buff_Shout,
  Common_gunfire,
  Common_Explosion,
  Common_impact,
  Common_Swing_Impact,
  Common_Swing_Cut,

  Common_Hit_Cut_Melee = 20001,
  Common_Hit_Impact,
  Common_Hit_Cut_Range,
};

}  // namespace game
