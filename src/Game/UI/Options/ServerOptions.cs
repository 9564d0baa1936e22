using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Converts the options that the server keeps for the account, from its record to the working values and back.</summary>
static class ServerOptions
{
    delegate ref bool Field(P_UserExtraOptionData record);

    /// <summary>The switches, with their places in the record.</summary>
    static readonly (OP_KEY Key, Field Of)[] switches =
    [
        (OP_KEY.IS_PUSH_EVENT, static it => ref it.adAgreement),
        (OP_KEY.IS_PUSH_LATE_NIGHT, static it => ref it.adAgreementNight),
        (OP_KEY.IS_PUSH_SCOUT_COMPLETE, static it => ref it.isPushScoutComplete),
        (OP_KEY.IS_PUSH_ZENTRITE_FULL, static it => ref it.isPushZentriteFull),
        (OP_KEY.IS_PUSH_SUPPLIES_UPDATE, static it => ref it.isPushSuppliesUpdate),
        (OP_KEY.IS_PUSH_CHALLENGE_SEASON, static it => ref it.isPushChallengeSeason),
        (OP_KEY.IS_PUSH_GUILD_RESOURCE_FULL, static it => ref it.isPushGuildResourceFull),
        (OP_KEY.IS_PUSH_PLANETSUPPORT_MAX, static it => ref it.isPushPlanetSupportMax),
        (OP_KEY.IS_PUSH_PLANETSUPPORT_RESET, static it => ref it.isPushPlanetSupportReset),
        (OP_KEY.IS_PUSH_PLANETSUPPORT_NEW, static it => ref it.isPushPlanetSupportNew),
        (OP_KEY.IS_INGAME_BUTTON_SIWTCH, static it => ref it.isInGameButtonSwitch),
        (OP_KEY.IS_INGAME_HP_BAR, static it => ref it.isInGameHpBar),
        (OP_KEY.IS_DAMAGE_FONTS, static it => ref it.isDamageFonts),
    ];

    /// <summary>Takes over what the account has.</summary>
    public static void ToWorking(P_UserData account, P_UserExtraOptionData record)
    {
        var working = ins.dicOption!;
        working[OP_KEY.IS_MY_HANGAR_PUBLIC] = account.ProtectHanger ? 0 : SwitchedOn;
        working[OP_KEY.IS_MYINFO_PUBLIC] = account.ProtectUser ? 0 : SwitchedOn;
        working[OP_KEY.VIEW_CROSSHAIR_TYPE] = FromCount(record.viewCrosshairType);
        foreach (var (key, field) in switches)
            working[key] = field(record) ? SwitchedOn : 0;
        ReadConsents();
    }

    /// <summary>
    /// Reads whether the player has agreed to news, also at night. That was asked on this device, with the terms, and counts more
    /// than the account's record.
    /// </summary>
    public static void ReadConsents()
    {
        ins.dicOption![OP_KEY.IS_PUSH_EVENT] = FromCount(Preferences.GetInt(LocalPushManager.PushAdKey));
        ins.dicOption[OP_KEY.IS_PUSH_LATE_NIGHT] = FromCount(Preferences.GetInt(LocalPushManager.PushNightKey));
    }

    public static void StoreConsents()
    {
        Preferences.Set(LocalPushManager.PushAdKey, PLAY_DATA.ins.IsOn(OP_KEY.IS_PUSH_EVENT) ? 1 : 0);
        Preferences.Set(LocalPushManager.PushNightKey, PLAY_DATA.ins.IsOn(OP_KEY.IS_PUSH_LATE_NIGHT) ? 1 : 0);
    }

    /// <summary>Makes a new record, because the account keeps its own until the server has agreed.</summary>
    public static P_UserExtraOptionData ToRecord()
    {
        var record = new P_UserExtraOptionData
        {
            viewCrosshairType = ToCount(ins.GetOption(OP_KEY.VIEW_CROSSHAIR_TYPE)),
        };
        foreach (var (key, field) in switches)
            field(record) = PLAY_DATA.ins.IsOn(key);
        return record;
    }
}
