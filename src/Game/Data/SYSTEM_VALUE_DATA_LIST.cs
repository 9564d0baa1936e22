using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A number that tunes the game.</summary>
public sealed class SYSTEM_VALUE_DATA
{
    public int Id;
    public string Code = "";
    public double Value;
}

/// <summary>The numbers that tune the game, by name.</summary>
public sealed class SYSTEM_VALUE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<string, SYSTEM_VALUE_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("SystemValueData", (SYSTEM_VALUE_DATA row) => row.Code);

    /// <summary>The number of this name; -1 if there is none.</summary>
    public float GetValue(string key)
    {
        if (dic.TryGetValue(key, out var row))
            return (float)row.Value;
        Log.Once(LogKind.Warning, $"There is no system value \"{key}\".");
        return -1;
    }

    public float GetValue(string key, float otherwise) =>
        dic.TryGetValue(key, out var row) ? (float)row.Value : otherwise;

    /// <summary>A whole number. A float would round the last digits of a large one.</summary>
    public int GetInt(string key, int otherwise) => dic.TryGetValue(key, out var row) ? (int)row.Value : otherwise;

    /// <summary>A value in percent, as a share of 1.</summary>
    public float GetShare(string key, float otherwise) => GetValue(key, otherwise) * 0.01f;

    /// <summary>A value in milliseconds, as seconds.</summary>
    public float GetSeconds(string key, float otherwise) => GetValue(key, otherwise) * 0.001f;

    // The most that an account can hold.
    public long GetMaxMoney() => GetLimit("MaxMoney");

    public long GetMaxCash() => GetLimit("MaxCash");

    public long GetMaxPlayToken() => GetLimit("MaxPlayToken");

    public long GetMaxEventTicket() => GetLimit("MaxEventTicket");

    public long GetMaxFriendPoint() => GetLimit("MaxFriendPoint");

    public long GetMaxChallengePoint() => GetLimit("ChallengePointMax");

    public long GetMaxDataTapePoint() => GetLimit("MaxDataPoint");

    public long GetMaxBoostPoint() => GetLimit("BoostPointMaxCount");

    public long GetMaxGuildPoint() => GetLimit("GuildPointMax");

    /// <summary>The most credits that a guild can hold.</summary>
    public int MostGuildCredits => GetInt("GuildCreditMax", 10000000);

    /// <summary>The most players who can ask to join a guild at a time.</summary>
    public int MostGuildRequests => GetInt("GuildRequestMCount", 10);

    /// <summary>The paid flights of a lent ship after which its owner gets no more credits for flights that day.</summary>
    public int MostGuildSupports => GetInt("Guild_SupportCreditMax", 10);

    /// <summary>The highest grade of ships.</summary>
    public int MaxShipGrade => GetInt("MaxShipGrade", CDefine.MaxGrade);

    /// <summary>Whether a player who has changed the name so often may change it again.</summary>
    public bool IsNickNameChangeCount(int count) => GetInt("NickNameChangeCount", 0) > count;

    /// <summary>The speed of the messages that pass on the main menu, in percent.</summary>
    public float GetGacheMsgSpeed() => GetValue("Gacha_BroadMSG_MoveSpeed", 100);

    public int GetGacheMsgMaxStack() => GetInt("Gacha_BroadMSG_MaxStack", 10);

    /// <summary>The percents by which a league run brings more points than an easy one.</summary>
    /// <param name="level">The difficulty of the run, from 0 to 2.</param>
    public int GetChallengeBonus(int level) =>
        level switch
        {
            1 => GetInt("ChallengeScoreBonusPer_Hard", 0),
            2 => GetInt("ChallengeScoreBonusPer_Extreme", 0),
            _ => 0,
        };

    // Accounts keep money in 64 bits.
    long GetLimit(string key) => dic.TryGetValue(key, out var row) ? (long)row.Value : 0;
}

public partial class PLAY_DATA
{
    [Table(7, InFirstRun = true)]
    public SYSTEM_VALUE_DATA_LIST dataSystem = new();
}
