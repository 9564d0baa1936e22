using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The part that keeps eight sets of options for developers. The first set holds the players' options; another one is used from
// the moment it is chosen until the next choice.
public static partial class UIOption
{
    /// <summary>The index of the current set.</summary>
    public static int cur_set
    {
        get => Math.Clamp(Preferences.GetInt("UIOPTION_CUR"), 0, SET_LIST_COUNT - 1);
        set => Preferences.Set("UIOPTION_CUR", value);
    }

    /// <summary>The options that can be tried out, in their order on the screen.</summary>
    public static readonly OP_KEY[] Tuned =
    [
        OP_KEY.IS_MISSION_PLAY,
        OP_KEY.IS_MOVE_CON_Y,
        OP_KEY.SIZE_PLAYER,
        OP_KEY.MOVE_MIN_Y,
        OP_KEY.MOVE_MAX_Y,
        OP_KEY.MOVE_Y_SPEED,
        OP_KEY.MOVE_Y_AUTO_SPEED,
        OP_KEY.IS_ROT_CAM_Z,
        OP_KEY.IS_AUTO_Y,
        OP_KEY.CAM_MAX_X,
        OP_KEY.MOVE_MAX_X,
        OP_KEY.MOVE_MIN_Z,
        OP_KEY.MOVE_MAX_Z,
        OP_KEY.MOVE_RATE_X,
        OP_KEY.MOVE_RATE_Z,
        OP_KEY.AIM_IS,
        OP_KEY.AIM_WIDTH,
        OP_KEY.AIM_M_WIDTH,
        OP_KEY.AIM_C_WIDTH,
        OP_KEY.QUALITY_IS_SHADOW,
        OP_KEY.QUALITY_IS_TEXTURE,
        OP_KEY.NO_DAMAGE_IS,
        OP_KEY.AUTO_TYPE,
        OP_KEY.MOVE_ROT_SPEED,
        OP_KEY.INFO_VIEW_IS,
        OP_KEY.AIM_3D_IS,
        OP_KEY.AIM_AUTO_IS,
        OP_KEY.IS_AIM_SHOT,
        OP_KEY.IS_TOPVIEW_AUTOSHOT,
        OP_KEY.DAMGE_VIEW_IS,
        OP_KEY.IS_FIRE_EFF,
        OP_KEY.AIM_MIN_Z,
        OP_KEY.PLAY_SPEED,
        OP_KEY.IS_LANG,
        OP_KEY.GUEST_ATTACK,
        OP_KEY.SOUND_BACKGROUND_VOLUME,
        OP_KEY.SOUND_AMBIENT_VOLUME,
        OP_KEY.SOUND_EFFECT_VOLUME,
        OP_KEY.HANGAR_DECAL_IS_TYPE,
        OP_KEY.ENEMY_BIG_DEGREE,
        OP_KEY.ENEMY_BIG_SIZE,
        OP_KEY.ENEMY_BIG_SPEED,
        OP_KEY.BULLET_IS_TYPE,
        OP_KEY.BULLET_ADD_DELAY,
        OP_KEY.ITEM_VIEW_SPEED,
        OP_KEY.ITEM_VIEW_DEGREE,
        OP_KEY.ITEM_MAGNETIC_DEGREE,
        OP_KEY.ITEM_MAGNETIC_SPEED,
        OP_KEY.IS_ITEM_MOVE_2D,
        OP_KEY.ITEM_FOLLOW_LIMIT,
        OP_KEY.ITEM_FOLLOW_ROT,
        OP_KEY.IS_START_TOP_CAMERA,
        OP_KEY.KEYBORD_MOVE_RATE,
        OP_KEY.IS_HIT_ANI_PLAY,
        OP_KEY.WINGMAN_SQUARD_WIDTH,
        OP_KEY.WINGMAN_SQUARD_Z,
        OP_KEY.WINGMAN_SQUARD_MOVE_IS_TYPE,
        OP_KEY.IS_SQUAD_DAMAGE,
        OP_KEY.IS_SQUAD_AIM,
        OP_KEY.IS_SQUAD_HP_MOVE,
        OP_KEY.IS_INGAME_HP_HIDE,
        OP_KEY.IS_DISTANCE_MISSION,
        OP_KEY.QUICK_MOVE_TIME,
        OP_KEY.IS_QUICK_MOVE_ATK,
        OP_KEY.QUICK_MOVE_COOL,
        OP_KEY.IS_BASE_BEAM_SHOW,
        OP_KEY.USER_SHOT_SOUND_VAL,
        OP_KEY.GRAPHIC_RESOLUTION_QUALITY,
        OP_KEY.IS_GRAPHIC_BLOOM,
        OP_KEY.IS_GRAPHIC_PARTICLE,
        OP_KEY.IS_GRAPHIC_LIGHTING_ADD,
        OP_KEY.IS_SOUND_BACKGROUND_VOLUME,
        OP_KEY.IS_SOUND_AMBIENT_VOLUME,
        OP_KEY.IS_SOUND_EFFECT_VOLUME,
        OP_KEY.QUICK_MOVE_SENSOR,
        OP_KEY.IS_ERA_SETTING,
        OP_KEY.IS_TOTAL_AP,
        OP_KEY.IS_SHIP_SELECT_EQUIP,
        OP_KEY.IS_CHALLANGE_BOSS_INTRO,
        OP_KEY.IS_CHALLANGE_QUICK,
        OP_KEY.DIRECT_SHOW_ENEMY_TIME,
        OP_KEY.DAMAGE_USER_RATE,
        OP_KEY.DAMAGE_ENEMY_RATE,
        OP_KEY.IS_LOBBY_MAIN_ANI,
        OP_KEY.IS_CHALLENGE_BOSSSTAGE_PENALTY,
        OP_KEY.IS_CHALLENGE_BRIEFING_SHOW,
        OP_KEY.IS_ENEMY_RANDOM_TARGET,
        OP_KEY.IS_PLAYER_RANDOM_TARGET,
        OP_KEY.LIMIT_HIT_EFFECT,
        OP_KEY.IS_SHOW_ENEMY_TRUSTER,
        OP_KEY.IS_SHOW_ENEMY_PARTICLE,
        OP_KEY.AUTO_AIM_LIMIT_Z,
        OP_KEY.AUTO_MOVE_SPEED_PLUS,
        OP_KEY.CENTER_MOVE_SPEED,
        OP_KEY.RANDOM_TARGET_RANGE,
    ];

    /// <summary>Whether an option is a choice that changes with each press, and not an amount.</summary>
    public static bool IsChoice(OP_KEY key) =>
        // The keys of choices are named so, such as IS_LANG and QUALITY_IS_TEXTURE.
        $"{key}".Contains("IS");

    /// <summary>Whether an option is only off or on, which any value but 0 stands for.</summary>
    public static bool IsSwitch(OP_KEY key) => IsChoice(key) && key != OP_KEY.IS_LANG && ChoicesOf(key) == 2;

    /// <summary>The number of choices of an option, usually two: off and on.</summary>
    public static int ChoicesOf(OP_KEY key) =>
        key switch
        {
            OP_KEY.IS_LANG => ins.strLang.dic.Count,
            OP_KEY.IS_DISTANCE_MISSION => 6,
            OP_KEY.QUALITY_IS_TEXTURE or OP_KEY.IS_HIT_ANI_PLAY => 4,
            OP_KEY.HANGAR_DECAL_IS_TYPE
            or OP_KEY.BULLET_IS_TYPE
            or OP_KEY.IS_ITEM_MOVE_2D
            or OP_KEY.WINGMAN_SQUARD_MOVE_IS_TYPE
            or OP_KEY.IS_SQUAD_HP_MOVE => 3,
            _ => 2,
        };

    /// <summary>Switches to another set at once.</summary>
    public static void Choose(int set)
    {
        cur_set = set;
        foreach (var key in Tuned)
            ins.dicOption![key] = ins.dicBasicOption![key];
        Apply();
        NetworkManager.Screens.Publish(ScreenEvent.Tuned);
    }

    /// <summary>
    /// Tries a value in the current set. The first set is never changed, because it holds the players' options.
    /// </summary>
    public static void Try(OP_KEY key, float value)
    {
        if (cur_set == 0)
            return;
        SAVE_DATA.list[cur_set][$"{key}"] = value;
        ins.dicOption![key] = value;
        SetData();
        NetworkManager.Screens.Publish(ScreenEvent.Tuned);
    }

    static void ApplySet()
    {
        if (cur_set == 0)
            return;
        foreach (var key in Tuned)
            if (key != OP_KEY.IS_LANG && SAVE_DATA.list[cur_set].TryGetValue($"{key}", out float value))
                ins.dicOption![key] = value;
    }
}
