namespace Vimra.Game;

/// <summary>The steps of a stage's combo: five, and a hidden one.</summary>
public class COMBO_DATA
{
    public int Id;

    /// <summary>
    /// The score that each step takes on top of the one before, in percent of the stage's usual score. The last step is the
    /// hidden one.
    /// </summary>
    [Column("Condition_Hidden", Slot = 6)]
    public int[] Condition = new int[6];

    /// <summary>The score that each step adds.</summary>
    [Column("BonusScore_Hidden", Slot = 6)]
    public int[] BonusScore = new int[6];

    /// <summary>The points that each step takes in a stage.</summary>
    public int[] StepsIn(COMMON_STAGE_DATA stage) =>
        [.. Condition.Select(it => (int)MathF.Round(it * 0.01f * stage.StandardScore))];
}

/// <summary>All ladders of combos, by id.</summary>
public class COMBO_DATA_LIST : DataClassParent
{
    /// <summary>The number of the text before the names of the steps: the name of step 1 follows it.</summary>
    internal const int StepNames = 50018;

    /// <summary>The first step that adds to the score of a whole run of the league.</summary>
    internal const int FirstWithLeagueBonus = 4;

    public OrderedDictionary<int, COMBO_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("ComboData", (COMBO_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(122)]
    public COMBO_DATA_LIST dataCombo = new();
}
