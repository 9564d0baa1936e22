namespace Vimra.Game;

/// <summary>The default of an option, and its name on screen.</summary>
public sealed class OPTION_DATA
{
    public PLAY_DATA.OP_KEY Code = PLAY_DATA.OP_KEY.MAX;

    /// <summary>The default, in the unit of <see cref="PLAY_DATA.GetOption"/>.</summary>
    [Scale(0.01)]
    public float Value;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strGameOption"/>.</summary>
    public int StringId;
}

/// <summary>The options that the table sets, and which of them players can change.</summary>
public sealed class OPTION_DATA_LIST : DataClassParent
{
    public OrderedDictionary<PLAY_DATA.OP_KEY, OPTION_DATA> dic = [];

    /// <summary>The options that stay on the device.</summary>
    public readonly PLAY_DATA.OP_KEY[] listUI =
    [
        PLAY_DATA.OP_KEY.IS_SOUND_BACKGROUND_VOLUME,
        PLAY_DATA.OP_KEY.SOUND_BACKGROUND_VOLUME,
        PLAY_DATA.OP_KEY.IS_SOUND_AMBIENT_VOLUME,
        PLAY_DATA.OP_KEY.SOUND_AMBIENT_VOLUME,
        PLAY_DATA.OP_KEY.IS_SOUND_EFFECT_VOLUME,
        PLAY_DATA.OP_KEY.SOUND_EFFECT_VOLUME,
        PLAY_DATA.OP_KEY.IS_LANG,
        PLAY_DATA.OP_KEY.GRAPHIC_RESOLUTION_QUALITY,
        PLAY_DATA.OP_KEY.IS_GRAPHIC_BLOOM,
        PLAY_DATA.OP_KEY.IS_GRAPHIC_PARTICLE,
        PLAY_DATA.OP_KEY.IS_GRAPHIC_LIGHTING_ADD,
        PLAY_DATA.OP_KEY.QUALITY_IS_SHADOW,
    ];

    /// <summary>The options that the server keeps for the account.</summary>
    public readonly PLAY_DATA.OP_KEY[] listSer =
    [
        PLAY_DATA.OP_KEY.IS_MY_HANGAR_PUBLIC,
        PLAY_DATA.OP_KEY.IS_MYINFO_PUBLIC,
        PLAY_DATA.OP_KEY.IS_PUSH_EVENT,
        PLAY_DATA.OP_KEY.IS_PUSH_LATE_NIGHT,
        PLAY_DATA.OP_KEY.IS_PUSH_SCOUT_COMPLETE,
        PLAY_DATA.OP_KEY.IS_PUSH_ZENTRITE_FULL,
        PLAY_DATA.OP_KEY.IS_PUSH_SUPPLIES_UPDATE,
        PLAY_DATA.OP_KEY.IS_PUSH_CHALLENGE_SEASON,
        PLAY_DATA.OP_KEY.IS_PUSH_GUILD_RESOURCE_FULL,
        PLAY_DATA.OP_KEY.IS_PUSH_PLANETSUPPORT_MAX,
        PLAY_DATA.OP_KEY.IS_PUSH_PLANETSUPPORT_RESET,
        PLAY_DATA.OP_KEY.IS_PUSH_PLANETSUPPORT_NEW,
        PLAY_DATA.OP_KEY.VIEW_CROSSHAIR_TYPE,
        PLAY_DATA.OP_KEY.IS_INGAME_BUTTON_SIWTCH,
        PLAY_DATA.OP_KEY.IS_INGAME_HP_BAR,
        PLAY_DATA.OP_KEY.IS_DAMAGE_FONTS,
    ];

    protected override void Load() => dic = TableReader.Read("GameOption", (OPTION_DATA row) => row.Code);
}

public partial class PLAY_DATA
{
    [Table(0, InFirstRun = true)]
    public OPTION_DATA_LIST dataOption = new();
}
