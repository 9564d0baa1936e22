namespace Vimra.Game;

/// <summary>A level of ships.</summary>
public sealed class LV_SHIP_DATA : LV_DATA
{
    /// <summary>The grade that a ship needs for it.</summary>
    public int Con_Grade;

    /// <summary>The share of <see cref="SHIP_DATA.StandardPower"/> that is added to the power of the first level.</summary>
    [Scale(0.001)]
    public float rate_power;

    /// <summary>The share of <see cref="SHIP_DATA.StandardHPmax"/> that is added to the hull of the first level.</summary>
    [Scale(0.001)]
    public float rate_hp;

    /// <summary>The share of <see cref="SHIP_DATA.StandardShieldmax"/> that is added to the shield of the first level.</summary>
    [Scale(0.001)]
    public float rate_shield;

    /// <summary>The share of <see cref="SHIP_DATA.StandardVimramax"/> that is added to the gauge of the first level.</summary>
    [Scale(0.001)]
    public float rate_vimra;

    /// <summary>The share by which the ship's beam fires sooner.</summary>
    [Scale(0.001)]
    public float Beam_DelayDownPer;
}

/// <summary>The levels of ships.</summary>
public sealed class LV_SHIP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LV_SHIP_DATA> dic = [];
    public OrderedDictionary<int, List<LV_SHIP_DATA>> dicGrade = [];

    protected override void Load()
    {
        dic = TableReader.Read("ShipLevelData", (LV_SHIP_DATA row) => row.Level);
        dicGrade = dic.Values.InGroups(row => row.Con_Grade);
    }

    /// <summary>The level at which a grade ends: its last row; 0 for a grade without levels.</summary>
    public int GetGradeMaxLevel(int grade) => dicGrade.TryGetValue(grade, out var levels) ? levels[^1].Level : 0;

    /// <summary>The experience that fills a level; 0 for one that doesn't exist.</summary>
    public int NeedOf(int level) => dic.GetValueOrDefault(level)?.NeedExp ?? 0;

    /// <summary>
    /// Adds experience to a ship. A full level is only left with more than it takes; the last one that the ship's grade allows
    /// stays full.
    /// </summary>
    public (int Level, int Exp) Train(int level, int exp, long more, int last)
    {
        more += exp;
        for (; level < last && more > NeedOf(level); level++)
            more -= NeedOf(level);
        return (level, (int)Math.Min(more, NeedOf(level)));
    }

    /// <summary>Whether a ship takes no more experience before its next grade.</summary>
    public bool IsFull(int level, int exp, int last) => level >= last && exp >= NeedOf(level);
}

public partial class PLAY_DATA
{
    [Table(192)]
    public LV_SHIP_DATA_LIST lvShip = new();
}
