namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>
    /// The options of players, which <see cref="OPTION_DATA_LIST"/> lists, and the numbers and switches with which developers
    /// tune battles. Names that begin with TOOL and have no comment are not read by the game.
    /// </summary>
    public enum OP_KEY
    {
        /// <summary>Whether the lead follows the height of its target. Not together with <see cref="IS_MOVE_CON_Y"/>.</summary>
        IS_MOVE_Y,

        /// <summary>Whether the battle goes on while its task is explained.</summary>
        IS_MISSION_PLAY,

        /// <summary>Whether the player steers the lead up and down.</summary>
        IS_MOVE_CON_Y,

        /// <summary>Whether the guns of ships turn towards their target.</summary>
        IS_ROT,

        /// <summary>Whether the camera turns with the lead.</summary>
        IS_ROT_CAM,

        /// <summary>The factor for the size of the player's ships.</summary>
        SIZE_PLAYER,

        /// <summary>Not read by the game.</summary>
        SIZE_ENEMY,

        /// <summary>The lowest height of the lead.</summary>
        MOVE_MIN_Y,

        /// <summary>The greatest height of the lead.</summary>
        MOVE_MAX_Y,

        /// <summary>The factor for the way up and down that the player steers.</summary>
        MOVE_Y_SPEED,

        /// <summary>The share of the way to its target's height that the lead makes in a second.</summary>
        MOVE_Y_AUTO_SPEED,

        /// <summary>Whether the camera also tilts with the lead.</summary>
        IS_ROT_CAM_Z,

        /// <summary>The share of the remaining turn that the guns make in a second.</summary>
        ROT_SPEED,

        /// <summary>The share of the remaining turn that the camera makes in a second.</summary>
        ROT_CAM_SPEED,

        /// <summary>Whether ships rise and sink a little all the time.</summary>
        IS_AUTO_Y,

        /// <summary>Not read by the game.</summary>
        CAM_ROT_X,

        /// <summary>Not read by the game.</summary>
        CAM_POS_Y,

        /// <summary>Not read by the game.</summary>
        CAM_POS_Z,

        /// <summary>Not read by the game.</summary>
        CAM_ZOOM,

        /// <summary>Not read by the game.</summary>
        LAND_Y,

        /// <summary>Not read by the game.</summary>
        GROUND_SPEED,

        /// <summary>Not read by the game.</summary>
        SKY_Y,

        /// <summary>How far the camera goes to each side.</summary>
        CAM_MAX_X,

        /// <summary>How far ships go to each side.</summary>
        MOVE_MAX_X,

        /// <summary>The depth at which the lead flies, and the least if it can also fly ahead.</summary>
        MOVE_MIN_Z,

        /// <summary>The greatest depth of the lead.</summary>
        MOVE_MAX_Z,

        /// <summary>The factor for the way to the sides that the player steers.</summary>
        MOVE_RATE_X,

        /// <summary>The factor for the way ahead that the player steers; 0 if the lead can't fly ahead.</summary>
        MOVE_RATE_Z,

        /// <summary>Not read by the game.</summary>
        MOTHER_BULLET_SPEED,

        /// <summary>Not read by the game.</summary>
        LAND_IDX,

        /// <summary>Whether the areas are shown in which weapons find a target.</summary>
        AIM_IS,

        /// <summary>The width of the guns' area for all ships; 0 for each ship's own.</summary>
        AIM_WIDTH,

        /// <summary>The width of the second weapon's area for all ships; 0 for each ship's own.</summary>
        AIM_M_WIDTH,

        /// <summary>The width of the middle of these areas.</summary>
        AIM_C_WIDTH,

        /// <summary>Whether the models of enemies are hidden.</summary>
        ENEMY_CUBE_IS,

        /// <summary>Not read by the game.</summary>
        CHANGE_TIMESCALE,

        /// <summary>The opacity of the ground behind the buttons of a battle, from 0 to 1.</summary>
        CHANGE_BGALPHA,
        QUALITY_IS_SHADOW,

        /// <summary>How many times the sides of pictures are halved, to save memory.</summary>
        QUALITY_IS_TEXTURE,

        /// <summary>Not read by the game.</summary>
        CAM_EFFECT_IS,

        /// <summary>Whether nothing hurts the player's ships.</summary>
        NO_DAMAGE_IS,

        /// <summary>Not read by the game.</summary>
        AUTO_TYPE,

        /// <summary>How far ships bank when they fly to the side.</summary>
        MOVE_ROT_SPEED,

        /// <summary>Whether figures for developers are shown.</summary>
        INFO_VIEW_IS,

        /// <summary>Whether widths for aiming are measured in the world instead of on the screen.</summary>
        AIM_3D_IS,

        /// <summary>Whether shots are aimed at the place where the target will be.</summary>
        AIM_AUTO_IS,

        /// <summary>Whether ships fire only when they have a target.</summary>
        IS_AIM_SHOT,

        /// <summary>Whether guns also fire without a target in the view from above.</summary>
        IS_TOPVIEW_AUTOSHOT,

        /// <summary>Whether damage is shown. <see cref="IS_DAMAGE_FONTS"/> is the player's own switch.</summary>
        DAMGE_VIEW_IS,

        /// <summary>Whether the engines of the player's ships have flames.</summary>
        IS_FIRE_EFF,

        /// <summary>The depth from which on enemies can be aimed at.</summary>
        AIM_MIN_Z,

        /// <summary>The speed of battles; 1 is that of the clock.</summary>
        PLAY_SPEED,

        /// <summary>The number of the language, from 0.</summary>
        IS_LANG,

        /// <summary>Hundreds of points that each hit takes from an enemy in the game without a server.</summary>
        GUEST_ATTACK,
        TOOL_POS_INFO_X,
        TOOL_POS_INFO_Y,
        TOOL_POS_POINT_X,
        TOOL_POS_POINT_Y,
        TOOL_POS_POINTLIST_X,
        TOOL_POS_POINTLIST_Y,
        TOOL_POS_WAVE_INFO_X,
        TOOL_POS_WAVE_INFO_Y,
        TOOL_START_INDEX,

        /// <summary>The way in which the stage editor rounds places, stored under this name.</summary>
        TOOL_EDITTYPE,
        TOOL_SEL_0,
        TOOL_SEL_1,
        TOOL_SEL_2,
        TOOL_BTEKKO1_1,
        TOOL_BTEKKO1_2,
        TOOL_TEKKO1,
        TOOL_BTEKKO2_1,
        TOOL_BTEKKO2_2,
        TOOL_TEKKO2,
        TOOL_BTEKKO3_1,
        TOOL_BTEKKO3_2,
        TOOL_TEKKO3,
        TOOL_POINT_VIEW0,
        TOOL_POINT_VIEW1,
        TOOL_POINT_VIEW2,
        TOOL_POINT_VIEW3,
        SOUND_BACKGROUND_VOLUME,
        SOUND_AMBIENT_VOLUME,
        SOUND_EFFECT_VOLUME,

        /// <summary>The scene that the hangar plays for a new paint: 1 all of it, 2 its end, 0 none.</summary>
        HANGAR_DECAL_IS_TYPE,

        /// <summary>Not read by the game.</summary>
        ENEMY_ROT,

        /// <summary>The depth in hundreds of units from which on enemies are drawn larger; 0 for none.</summary>
        ENEMY_BIG_DEGREE,

        /// <summary>The fraction by which enemies are drawn larger for each hundred units beyond that depth.</summary>
        ENEMY_BIG_SIZE,

        /// <summary>The share of a change of this size that is made in a second.</summary>
        ENEMY_BIG_SPEED,

        /// <summary>Double shots of the player: 1 from the same muzzle, 2 also from the next one, 0 for none.</summary>
        BULLET_IS_TYPE,

        /// <summary>The seconds between the two bullets from the same muzzle.</summary>
        BULLET_ADD_DELAY,

        /// <summary>The most seconds in which items scatter.</summary>
        ITEM_VIEW_SPEED,

        /// <summary>How far to the side items scatter.</summary>
        ITEM_VIEW_DEGREE,

        /// <summary>The distance at which ships draw items near.</summary>
        ITEM_MAGNETIC_DEGREE,

        /// <summary>The speed in units a second of items that are drawn near.</summary>
        ITEM_MAGNETIC_SPEED,

        /// <summary>Items that face the lead: 1 also while they fly, 2 only when they appear, 0 never.</summary>
        IS_ITEM_MOVE_2D,

        /// <summary>The distance from the lead below which such items no longer turn.</summary>
        ITEM_FOLLOW_LIMIT,

        /// <summary>The speed at which such items turn; at 20 they turn all the way in a second.</summary>
        ITEM_FOLLOW_ROT,

        /// <summary>The look of the crosshair: 0 hidden, 1 faint, 2 fully seen.</summary>
        VIEW_CROSSHAIR_TYPE,

        /// <summary>Whether battles begin in the view from above.</summary>
        IS_START_TOP_CAMERA,

        /// <summary>Not read by the game.</summary>
        KEYBORD_MOVE_RATE,

        /// <summary>The animation for all hits; 0 for that of each hit.</summary>
        IS_HIT_ANI_PLAY,

        /// <summary>Not read by the game.</summary>
        WINGMAN_SQUARD_STAGE,

        /// <summary>Not read by the game.</summary>
        WINGMAN_SQUARD_STAGE2,

        /// <summary>Not read by the game.</summary>
        WINGMAN_SQUARD_STAGE3,

        /// <summary>Not read by the game.</summary>
        WINGMAN_SQUARD_STAGE4,

        /// <summary>Not read by the game.</summary>
        IS_WINGMAN_SQUARD,

        /// <summary>The distance between the two wingmen; 0 for the usual one.</summary>
        WINGMAN_SQUARD_WIDTH,

        /// <summary>The depth of the wingmen; 0 for the usual one.</summary>
        WINGMAN_SQUARD_Z,

        /// <summary>The way in which wingmen follow: 1 alike, 2 without any delay, 0 the second one more loosely.</summary>
        WINGMAN_SQUARD_MOVE_IS_TYPE,

        /// <summary>Whether wingmen can be hit.</summary>
        IS_SQUAD_DAMAGE,

        /// <summary>Whether wingmen find targets of their own.</summary>
        IS_SQUAD_AIM,

        /// <summary>The small bars of wingmen: 1 stay in the picture, 2 stand in a row, 0 follow their ships.</summary>
        IS_SQUAD_HP_MOVE,

        /// <summary>Whether the bars of ships are shown only for a moment when they change.</summary>
        IS_INGAME_HP_HIDE,

        /// <summary>
        /// The place of the mark for a goal: 2 in the middle of the screen, 3 over that of the road, 4 and 5 over the lead,
        /// otherwise over the goal.
        /// </summary>
        IS_DISTANCE_MISSION,

        /// <summary>The seconds for which ships evade; 0 if they can't.</summary>
        QUICK_MOVE_TIME,

        /// <summary>Whether ships fire while they evade.</summary>
        IS_QUICK_MOVE_ATK,

        /// <summary>The seconds until ships can evade again.</summary>
        QUICK_MOVE_COOL,

        /// <summary>Whether the damage of beams to the player's ships is shown.</summary>
        IS_BASE_BEAM_SHOW,

        /// <summary>The factor for the volume of the lead's shots.</summary>
        USER_SHOT_SOUND_VAL,

        /// <summary>Whether the buttons of a battle change sides.</summary>
        IS_INGAME_BUTTON_SIWTCH,
        IS_INGAME_HP_BAR,
        IS_DAMAGE_FONTS,
        IS_MY_HANGAR_PUBLIC,
        IS_MYINFO_PUBLIC,
        IS_PUSH_LATE_NIGHT,
        IS_PUSH_EVENT,
        IS_PUSH_SCOUT_COMPLETE,
        IS_PUSH_ZENTRITE_FULL,
        IS_PUSH_SUPPLIES_UPDATE,
        IS_PUSH_GUILD_RESOURCE_FULL,
        IS_PUSH_CHALLENGE_SEASON,

        /// <summary>The sharpness of the picture: 0 low, 1 middle, 2 full.</summary>
        GRAPHIC_RESOLUTION_QUALITY,
        IS_GRAPHIC_BLOOM,

        /// <summary>Whether effects are shown in full instead of their simpler forms.</summary>
        IS_GRAPHIC_PARTICLE,
        IS_GRAPHIC_LIGHTING_ADD,
        IS_SOUND_BACKGROUND_VOLUME,
        IS_SOUND_AMBIENT_VOLUME,
        IS_SOUND_EFFECT_VOLUME,

        /// <summary>How far the finger must come down in 1/60 s for ships to evade.</summary>
        QUICK_MOVE_SENSOR,

        /// <summary>Whether eras have campaigns and ships of their own.</summary>
        IS_ERA_SETTING,

        /// <summary>Whether the power of all ships of a side counts.</summary>
        IS_TOTAL_AP,

        /// <summary>Whether ships are chosen by a button instead of a press on the ship.</summary>
        IS_SHIP_SELECT_EQUIP,

        /// <summary>Whether the league presents its bosses.</summary>
        IS_CHALLANGE_BOSS_INTRO,

        /// <summary>Whether waiting enemies come sooner when there is nothing left to shoot at.</summary>
        IS_CHALLANGE_QUICK,

        /// <summary>The seconds after which they come outside of the league; 0 if they don't come sooner there.</summary>
        DIRECT_SHOW_ENEMY_TIME,

        /// <summary>The factor for damage to the player's ships; 0 for no change.</summary>
        DAMAGE_USER_RATE,

        /// <summary>The factor for damage to enemies; 0 for no change.</summary>
        DAMAGE_ENEMY_RATE,

        /// <summary>Whether the flagship arrives anew each time the main menu opens.</summary>
        IS_LOBBY_MAIN_ANI,

        /// <summary>Whether the lead is also hurt for lost time in boss stages of the league.</summary>
        IS_CHALLENGE_BOSSSTAGE_PENALTY,

        /// <summary>Whether the league explains the task of a stage.</summary>
        IS_CHALLENGE_BRIEFING_SHOW,

        /// <summary>Whether shots of enemies are spread over their target.</summary>
        IS_ENEMY_RANDOM_TARGET,

        /// <summary>Whether shots of the player are spread over their target.</summary>
        IS_PLAYER_RANDOM_TARGET,

        /// <summary>The highest number of flashes by which beams show their hits on an enemy at a time; 0 for no limit.</summary>
        LIMIT_HIT_EFFECT,

        /// <summary>Not read by the game.</summary>
        IS_SHOW_ENEMY_TRUSTER,

        /// <summary>Whether common enemies have glowing engines.</summary>
        IS_SHOW_ENEMY_PARTICLE,

        /// <summary>The distance in hundreds of units below which the pilot takes no target; 0 for none.</summary>
        AUTO_AIM_LIMIT_Z,

        /// <summary>The amount that is added to <see cref="AIR_DATA.auto_speed_rate"/> of all ships.</summary>
        AUTO_MOVE_SPEED_PLUS,

        /// <summary>The factor for the speed at which ships return to the middle.</summary>
        CENTER_MOVE_SPEED,

        /// <summary>The share of its target's width over which shots are spread.</summary>
        RANDOM_TARGET_RANGE,
        IS_PUSH_PLANETSUPPORT_MAX,
        IS_PUSH_PLANETSUPPORT_RESET,
        IS_PUSH_PLANETSUPPORT_NEW,
        MAX,
    }
}
