namespace Vimra.Game;

/// <summary>A level of achievements, or the reward of the day.</summary>
public sealed class LV_QUEST_DATA : LV_DATA
{
    /// <summary>A value of <see cref="Game.QuestType"/>.</summary>
    public int QuestType;
    public RewardType RewardType;
    public int RecordId;
    public int Stack;

    /// <summary>The kind of the second reward, which only members get.</summary>
    public RewardType MS_RewardType;

    /// <summary>The id of the second reward.</summary>
    public int MS_RecordId;

    /// <summary>The amount of the second reward.</summary>
    public int MS_Stack;
}

/// <summary>The reward of the day, and the levels of achievements.</summary>
public sealed class LV_QUEST_DATA_LIST : DataClassParent
{
    /// <summary>The level whose row has the reward of the day, and the points that it needs.</summary>
    public const int DailyRow = 0;

    public OrderedDictionary<int, LV_QUEST_DATA> dic = [];

    /// <summary>The levels of achievements, from the first.</summary>
    public List<LV_QUEST_DATA> listLvQuest = [];

    /// <summary>Turns all experience of achievements together into a level, and the experience towards the next one.</summary>
    public (int Level, int Exp) LevelAt(int total)
    {
        foreach (var row in listLvQuest)
            if (total < row.NeedExp || row == listLvQuest[^1])
                return (row.Level, total);
            else
                total -= row.NeedExp;
        return (0, total);
    }

    /// <summary>Turns a level, and the experience towards the next one, into all experience together.</summary>
    public int TotalAt(int level, int exp) =>
        listLvQuest.TakeWhile(it => it.Level < level).Sum(static it => it.NeedExp) + exp;

    protected override void Load()
    {
        dic = TableReader.Read("QuestLevelData", (LV_QUEST_DATA row) => row.Level);
        listLvQuest =
        [
            .. dic.Values.Where(row => row.QuestType == (int)QuestType.Achievement).OrderBy(row => row.Level),
        ];
    }
}

public partial class PLAY_DATA
{
    [Table(193)]
    public LV_QUEST_DATA_LIST lvQuest = new();
}
