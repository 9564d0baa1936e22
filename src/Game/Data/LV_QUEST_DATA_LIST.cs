namespace Vimra.Game;

/// <summary>Level 0 is the reward of the day; the others are the levels of achievements.</summary>
public sealed class LV_QUEST_DATA : LV_DATA
{
    /// <summary>1 daily, 2 achievement.</summary>
    public int QuestType;
    public RewardType RewardType;
    public int RecordId;
    public int Stack;

    /// <summary>The second reward, for members.</summary>
    public RewardType MS_RewardType;
    public int MS_RecordId;
    public int MS_Stack;
}

/// <summary>What quests and achievements lead to.</summary>
public sealed class LV_QUEST_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LV_QUEST_DATA> dic = [];

    /// <summary>The levels of achievements, from the first.</summary>
    public List<LV_QUEST_DATA> listLvQuest = [];

    /// <summary>How far all experience of achievements together leads: the level, and what there is towards the next one.</summary>
    public (int Level, int Exp) LevelAt(int total)
    {
        foreach (var row in listLvQuest)
            if (total < row.NeedExp || row == listLvQuest[^1])
                return (row.Level, total);
            else
                total -= row.NeedExp;
        return (0, total);
    }

    /// <summary>All experience that a level and what has come since are worth.</summary>
    public int TotalAt(int level, int exp) =>
        listLvQuest.TakeWhile(it => it.Level < level).Sum(static it => it.NeedExp) + exp;

    protected override void Load()
    {
        dic = TableReader.Read("QuestLevelData", (LV_QUEST_DATA row) => row.Level);
        listLvQuest = [.. dic.Values.Where(row => row.QuestType == 2).OrderBy(row => row.Level)];
    }
}

public partial class PLAY_DATA
{
    [Table(193)]
    public LV_QUEST_DATA_LIST lvQuest = new();
}
