using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Stores the options on this device, and applies them to the running game.</summary>
public static partial class UIOption
{
    /// <summary>
    /// The stored data, with one set of options for each slot. Players use the first; the others are for trying things out.
    /// </summary>
    public sealed class CLASS_SAVE_DATA
    {
        /// <summary>The sets, each with its options by name.</summary>
        public List<Dictionary<string, float>> list = [];

        /// <summary>Stored, but not used at present.</summary>
        public Dictionary<string, float> dic = [];
    }

    /// <summary>The number of sets.</summary>
    public const int SET_LIST_COUNT = 8;

    /// <summary>The preference with the version of the stored options.</summary>
    public const string STR_SAVE_VER = "STR_SAVE_VER";

    /// <summary>The present version. Options of other versions are dropped.</summary>
    public const string STR_CUR_VER = "0.0009";

    /// <summary>The preference with the options themselves.</summary>
    public const string STR_SAVE_DATA = "STR_SAVE_DATA";

    public static CLASS_SAVE_DATA SAVE_DATA { get; private set; } = new();

    /// <summary>The stored options of players. The stage editor keeps its own values beside them.</summary>
    public static Dictionary<string, float> FirstSet => SAVE_DATA.list[0];

    /// <summary>Called once in each scene, before any option is read.</summary>
    public static void Init()
    {
        ins.InitOption();
        SAVE_DATA = Read();
        Apply();
    }

    static void Apply()
    {
        foreach (var key in ins.dataOption.listUI)
            // The language was chosen at the start, and its texts are loaded.
            if (key != OP_KEY.IS_LANG && FirstSet.TryGetValue($"{key}", out float value))
                // All of these options lie between 0 and 1.
                ins.dicOption![key] = Math.Clamp(value, 0, 1);
        ApplySet();
        SetData();
    }

    /// <summary>Saves the current options.</summary>
    public static void SaveDataStore()
    {
        var own = SAVE_DATA.list[cur_set];
        foreach (var key in ins.dataOption.listUI.Concat(ins.dataOption.listSer))
            own[$"{key}"] = ins.GetOption(key);
        foreach (var slot in SAVE_DATA.list)
            slot[nameof(OP_KEY.IS_LANG)] = ins.GetOption(OP_KEY.IS_LANG);
        Preferences.Set(LANGUAGE, ins.GetOption(OP_KEY.IS_LANG));
        Preferences.Set(STR_SAVE_VER, STR_CUR_VER);
        Preferences.Set(STR_SAVE_DATA, Json.Write(SAVE_DATA));
        // Saved separately too, because the first music plays before the options are read.
        Preferences.Set(SoundManager.MusicSwitchKey, ins.IsOn(OP_KEY.IS_SOUND_BACKGROUND_VOLUME) ? 1 : 0);
        Preferences.Set(SoundManager.MusicLevelKey, ins.GetOption(OP_KEY.SOUND_BACKGROUND_VOLUME));
        Preferences.Set(SoundManager.EffectSwitchKey, ins.IsOn(OP_KEY.IS_SOUND_EFFECT_VOLUME) ? 1 : 0);
        Preferences.Set(SoundManager.EffectLevelKey, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
    }

    /// <summary>Applies the options to the running game.</summary>
    public static void SetData()
    {
        SetVolumes();
        Quality.RenderScale = ToCount(ins.GetOption(OP_KEY.GRAPHIC_RESOLUTION_QUALITY)) switch
        {
            0 => LowRate,
            1 => MiddleRate,
            _ => 1,
        };
        Quality.Glows = ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM);
        Quality.Lights = ins.IsOn(OP_KEY.IS_GRAPHIC_LIGHTING_ADD);
        Quality.Shadows = ins.IsOn(OP_KEY.QUALITY_IS_SHADOW);
        Quality.HalvedPictures = ToCount(ins.GetOption(OP_KEY.QUALITY_IS_TEXTURE));
    }

    public static void SetVolumes() => SoundManager.Instance.TakeChosenLevels();

    // The share of the window's resolution with which the game draws at low quality.
    const float LowRate = 0.6f;

    // The same at middle quality.
    const float MiddleRate = 0.8f;

    /// <summary>Reads the stored options. If they are of another version or can't be read, new ones are returned.</summary>
    static CLASS_SAVE_DATA Read()
    {
        if (
            Preferences.GetString(STR_SAVE_VER) != STR_CUR_VER
            || !Json.TryRead(Preferences.GetString(STR_SAVE_DATA), out CLASS_SAVE_DATA stored)
        )
            stored = new CLASS_SAVE_DATA();
        while (stored.list.Count < SET_LIST_COUNT)
            stored.list.Add([]);
        for (int i = 0; i < stored.list.Count; i++)
            stored.list[i] ??= [];
        return stored;
    }
}
