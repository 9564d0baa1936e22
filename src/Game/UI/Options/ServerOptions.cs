using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Converts the options that the server keeps for the account, from its record to the working values and back.</summary>
static class ServerOptions
{
    readonly record struct Entry(
        OP_KEY Key,
        Func<P_UserExtraOptionData, bool> Get,
        Action<P_UserExtraOptionData, bool> Set
    );

    static readonly Entry[] switches =
    [
        new(OP_KEY.IS_PUSH_EVENT, it => it.adAgreement, (it, on) => it.adAgreement = on),
        new(OP_KEY.IS_PUSH_LATE_NIGHT, it => it.adAgreementNight, (it, on) => it.adAgreementNight = on),
        new(OP_KEY.IS_PUSH_SCOUT_COMPLETE, it => it.isPushScoutComplete, (it, on) => it.isPushScoutComplete = on),
        new(OP_KEY.IS_PUSH_ZENTRITE_FULL, it => it.isPushZentriteFull, (it, on) => it.isPushZentriteFull = on),
        new(OP_KEY.IS_PUSH_SUPPLIES_UPDATE, it => it.isPushSuppliesUpdate, (it, on) => it.isPushSuppliesUpdate = on),
        new(OP_KEY.IS_PUSH_CHALLENGE_SEASON, it => it.isPushChallengeSeason, (it, on) => it.isPushChallengeSeason = on),
        new(
            OP_KEY.IS_PUSH_GUILD_RESOURCE_FULL,
            it => it.isPushGuildResourceFull,
            (it, on) => it.isPushGuildResourceFull = on
        ),
        new(
            OP_KEY.IS_PUSH_PLANETSUPPORT_MAX,
            it => it.isPushPlanetSupportMax,
            (it, on) => it.isPushPlanetSupportMax = on
        ),
        new(
            OP_KEY.IS_PUSH_PLANETSUPPORT_RESET,
            it => it.isPushPlanetSupportReset,
            (it, on) => it.isPushPlanetSupportReset = on
        ),
        new(
            OP_KEY.IS_PUSH_PLANETSUPPORT_NEW,
            it => it.isPushPlanetSupportNew,
            (it, on) => it.isPushPlanetSupportNew = on
        ),
        new(OP_KEY.IS_INGAME_BUTTON_SIWTCH, it => it.isInGameButtonSwitch, (it, on) => it.isInGameButtonSwitch = on),
        new(OP_KEY.IS_INGAME_HP_BAR, it => it.isInGameHpBar, (it, on) => it.isInGameHpBar = on),
        new(OP_KEY.IS_DAMAGE_FONTS, it => it.isDamageFonts, (it, on) => it.isDamageFonts = on),
    ];

    /// <summary>Takes over what the account has.</summary>
    public static void ToWorking(P_UserData account, P_UserExtraOptionData record)
    {
        var working = ins.dicOption!;
        working[OP_KEY.IS_MY_HANGAR_PUBLIC] = account.ProtectHanger ? 0 : SwitchedOn;
        working[OP_KEY.IS_MYINFO_PUBLIC] = account.ProtectUser ? 0 : SwitchedOn;
        working[OP_KEY.VIEW_CROSSHAIR_TYPE] = FromCount(record.viewCrosshairType);
        foreach (var it in switches)
            working[it.Key] = it.Get(record) ? SwitchedOn : 0;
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
        Preferences.Set(LocalPushManager.PushAdKey, UIOption.IsOn(OP_KEY.IS_PUSH_EVENT) ? 1 : 0);
        Preferences.Set(LocalPushManager.PushNightKey, UIOption.IsOn(OP_KEY.IS_PUSH_LATE_NIGHT) ? 1 : 0);
    }

    /// <summary>Makes a new record, because the account keeps its own until the server has agreed.</summary>
    public static P_UserExtraOptionData ToRecord()
    {
        var record = new P_UserExtraOptionData
        {
            viewCrosshairType = ToCount(ins.GetOption(OP_KEY.VIEW_CROSSHAIR_TYPE)),
        };
        foreach (var it in switches)
            it.Set(record, ins.GetOption(it.Key) != 0);
        return record;
    }
}
