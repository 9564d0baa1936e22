using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A number that tunes the game.</summary>
public sealed class SYSTEM_VALUE_DATA
{
    public int Id;
    public string Code = "";
    public float Value;
}

/// <summary>The numbers that tune the game, by name.</summary>
public sealed class SYSTEM_VALUE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<string, SYSTEM_VALUE_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("SystemValueData", (SYSTEM_VALUE_DATA row) => row.Code);

    /// <summary>-1 when there is no such number.</summary>
    public float GetValue(string key)
    {
        if (dic.TryGetValue(key, out var row))
            return row.Value;
        Log.Once(LogKind.Warning, $"There is no system value \"{key}\".");
        return -1;
    }

    public float GetValue(string key, float otherwise) => dic.TryGetValue(key, out var row) ? row.Value : otherwise;

    // The most that an account can hold.
    public int GetMaxMoney() => Most("MaxMoney");

    public int GetMaxCash() => Most("MaxCash");

    public int GetMaxPlayToken() => Most("MaxPlayToken");

    public int GetMaxEventTicket() => Most("MaxEventTicket");

    public int GetMaxFriendPoint() => Most("MaxFriendPoint");

    public int GetMaxChallengePoint() => Most("ChallengePointMax");

    public int GetMaxDataTapePoint() => Most("MaxDataPoint");

    public int GetMaxBoostPoint() => Most("BoostPointMaxCount");

    public int GetMaxGuildPoint() => Most("GuildPointMax");

    /// <summary>Whether a player who has changed the name so often may change it again.</summary>
    public bool IsNickNameChangeCount(int count) => GetValue("NickNameChangeCount", 0) > count;

    public float GetGacheMsgSpeed() => GetValue("Gacha_BroadMSG_MoveSpeed", 100);

    public int GetGacheMsgMaxStack() => (int)GetValue("Gacha_BroadMSG_MaxStack", 10);

    int Most(string key) => (int)GetValue(key, 0);
}

public partial class PLAY_DATA
{
    [Table(7, InFirstRun = true)]
    public SYSTEM_VALUE_DATA_LIST dataSystem = new();
}
