namespace Vimra.Game;

/// <summary>A quest of the day or an achievement.</summary>
public sealed class QUEST_DATA
{
    public int Id;

    /// <summary>A value of <see cref="Game.QuestType"/>.</summary>
    public int QuestType;

    /// <summary>The chain that the quest belongs to; 0 for none.</summary>
    public int GroupId;

    /// <summary>The place of the quest in the chain, from 0.</summary>
    public int GroupDepth;

    /// <summary>The account level that the quest takes.</summary>
    public int AccountLevel;

    /// <summary>The event that the quest counts.</summary>
    public QUEST_DATA_LIST.CODE QuestCode;

    /// <summary>The chapter whose stars count, for <c>StageStarCheck</c>. Other codes don't read it.</summary>
    [Split]
    public string[] QuestCodeValue = [];

    /// <summary>The count that completes the quest.</summary>
    public int QuestCount;

    /// <summary>The points that it gives, for the day or for the level of achievements.</summary>
    public int QuestExp;

    /// <summary>The shortcut of the quest's button, a row of <see cref="PLAY_DATA.dataRader"/>.</summary>
    public int RaderId;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strQuest"/>.</summary>
    public int StringId;

    [Numbered(Key = nameof(QUEST_REWARD_DATA.RewardType))]
    public QUEST_REWARD_DATA[] m_Rewards = [];

    /// <summary>The kind of the second reward, which only members get.</summary>
    public RewardType MS_RewardType;

    /// <summary>The id of the second reward.</summary>
    public int MS_RecordId;

    /// <summary>The amount of the second reward.</summary>
    public int MS_Stack;
}

/// <summary>One of a quest's rewards.</summary>
public sealed class QUEST_REWARD_DATA
{
    public RewardType RewardType;
    public int RecordId;
    public int Stack;
}

/// <summary>Quests and achievements.</summary>
public sealed partial class QUEST_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, QUEST_DATA> dic = [];

    /// <summary>The ids of each chain's quests, by type and chain.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<int>>> listSub = [];
    public OrderedDictionary<int, List<QUEST_DATA>> dicType = [];

    protected override void Load()
    {
        dic = TableReader.Read("QuestData", (QUEST_DATA row) => row.Id);
        dicType = dic.Values.InGroups(quest => quest.QuestType);
        listSub = [];
        foreach (var quest in dic.Values)
            if (quest.GroupId != 0)
                listSub.GetOrAdd(quest.QuestType).GetOrAdd(quest.GroupId).Add(quest.Id);
    }
}

public partial class PLAY_DATA
{
    [Table(11)]
    public QUEST_DATA_LIST dataQuest = new();
}
