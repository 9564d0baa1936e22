namespace Vimra.Game;

/// <summary>The rewards for a number of points from guild quests.</summary>
public sealed class GUILD_QUEST_REWARD_DATA
{
    public int Id;

    /// <summary>The points of the guild that open the step.</summary>
    public int Point;
    public RewardType RewardType1;
    public int RecordId1;
    public int Stack1;
    public RewardType RewardType2;
    public int RecordId2;
    public int Stack2;
    public RewardType RewardType3;
    public int RecordId3;
    public int Stack3;
}

/// <summary>The three rewards of a step, as screens show them. A kind of <c>None</c> is an empty place.</summary>
public sealed record GuildQuestRewardGroup(RewardType[] RewardType, int[] RecordId, int[] Stack);

/// <summary>The steps of the guild quests' rewards, from the lowest.</summary>
public sealed class GUILD_QUEST_REWARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_QUEST_REWARD_DATA> m_Dic = [];

    protected override void Load() =>
        m_Dic = TableReader.Read("GuildQuestRewardData", (GUILD_QUEST_REWARD_DATA row) => row.Id);

    /// <summary>The rewards of a step; empty arrays if there is no such step.</summary>
    public GuildQuestRewardGroup GetRewards(int id) =>
        m_Dic.TryGetValue(id, out var row)
            ? new(
                [row.RewardType1, row.RewardType2, row.RewardType3],
                [row.RecordId1, row.RecordId2, row.RecordId3],
                [row.Stack1, row.Stack2, row.Stack3]
            )
            : new([], [], []);

    /// <summary>Whether the guild has reached a step that the player has not taken.</summary>
    public bool IsHaveReward(S2C_GuildData guild) =>
        guild.GuildData is { } shared && guild.QRewarded.Count < GetCheckPoint(shared.GQPoint).Count;

    /// <summary>
    /// The step that a number of points leads to; null beyond the last one. A step that has just been reached is still the one, so
    /// that its gauge is seen full.
    /// </summary>
    public GUILD_QUEST_REWARD_DATA? TargetOf(int point) => m_Dic.Values.FirstOrDefault(row => row.Point >= point);

    /// <summary>The points of the last step.</summary>
    public int GetMaxRewardPoint() => m_Dic.Count == 0 ? 0 : m_Dic.GetAt(m_Dic.Count - 1).Value.Point;

    /// <summary>The ids of the steps that a number of points reaches.</summary>
    public List<int> GetCheckPoint(int point) =>
        [.. m_Dic.Values.Where(row => row.Point <= point).Select(row => row.Id)];
}

public partial class PLAY_DATA
{
    [Table(133)]
    public GUILD_QUEST_REWARD_DATA_LIST dataGuildQuestRewardData = new();
}
