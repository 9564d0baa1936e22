namespace Vimra.Game;

/// <summary>A level of ships.</summary>
public sealed class LV_SHIP_DATA : LV_DATA
{
    /// <summary>The grade that a ship needs for it.</summary>
    public int Con_Grade;

    /// <summary>Shares of the ship's standard values that are added to what it had at first.</summary>
    [Scale(0.001)]
    public float rate_power;

    [Scale(0.001)]
    public float rate_hp;

    [Scale(0.001)]
    public float rate_shield;

    [Scale(0.001)]
    public float rate_vimra;

    /// <summary>The share by which its beam fires sooner.</summary>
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
}

public partial class PLAY_DATA
{
    [Table(192)]
    public LV_SHIP_DATA_LIST lvShip = new();
}
