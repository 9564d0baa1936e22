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

    /// <summary>A limit as a whole number. A float would round its last digits.</summary>
    public long GetMost(string key, long otherwise = 0) =>
        dic.TryGetValue(key, out var row) ? (long)row.Value : otherwise;

    // The most that an account can hold.
    public long GetMaxMoney() => GetMost("MaxMoney");

    public long GetMaxCash() => GetMost("MaxCash");

    public long GetMaxPlayToken() => GetMost("MaxPlayToken");

    public long GetMaxEventTicket() => GetMost("MaxEventTicket");

    public long GetMaxFriendPoint() => GetMost("MaxFriendPoint");

    public long GetMaxChallengePoint() => GetMost("ChallengePointMax");

    public long GetMaxDataTapePoint() => GetMost("MaxDataPoint");

    public long GetMaxBoostPoint() => GetMost("BoostPointMaxCount");

    public long GetMaxGuildPoint() => GetMost("GuildPointMax");

    /// <summary>Whether a player who has changed the name so often may change it again.</summary>
    public bool IsNickNameChangeCount(int count) => GetValue("NickNameChangeCount", 0) > count;

    /// <summary>The speed of the messages that pass on the main menu, in percent.</summary>
    public float GetGacheMsgSpeed() => GetValue("Gacha_BroadMSG_MoveSpeed", 100);

    public int GetGacheMsgMaxStack() => (int)GetValue("Gacha_BroadMSG_MaxStack", 10);
}

public partial class PLAY_DATA
{
    [Table(7, InFirstRun = true)]
    public SYSTEM_VALUE_DATA_LIST dataSystem = new();
}
