using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The look of a number over a ship.</summary>
public class DAMAGE_FONT_DATA
{
    public DAMAGE_FONT_DATA_LIST.TargetType TargetType;

    /// <summary>The event, a name of <c>DAMAGE_FONT_TYPE</c>.</summary>
    [Column("EventKey")]
    public string Type = "";

    public int Size;

    /// <summary>0 to 255.</summary>
    public int Color_R;

    /// <summary>0 to 255.</summary>
    public int Color_G;

    /// <summary>0 to 255.</summary>
    public int Color_B;

    public Color Col => new(Color_R / 255f, Color_G / 255f, Color_B / 255f);
}

/// <summary>The looks of numbers, by what happened and to whom.</summary>
public class DAMAGE_FONT_DATA_LIST : DataClassParent
{
    public enum TargetType
    {
        Player,
        Enemy,
        WingMan,
    }

    public OrderedDictionary<string, DAMAGE_FONT_DATA> m_EnemyDic = [];
    public OrderedDictionary<string, DAMAGE_FONT_DATA> m_PlayerDic = [];
    public OrderedDictionary<string, DAMAGE_FONT_DATA> m_WingManDic = [];

    protected override void Load()
    {
        var all = TableReader.Read("DamageFontData", (DAMAGE_FONT_DATA row) => (row.TargetType, row.Type));
        OrderedDictionary<string, DAMAGE_FONT_DATA> Of(TargetType target) =>
            new(
                all.Values.Where(it => it.TargetType == target && it.Type.Length > 0)
                    .Select(it => KeyValuePair.Create(it.Type, it))
            );
        m_EnemyDic = Of(TargetType.Enemy);
        m_PlayerDic = Of(TargetType.Player);
        m_WingManDic = Of(TargetType.WingMan);
    }
}

public partial class PLAY_DATA
{
    [Table(109, InFirstRun = true)]
    public DAMAGE_FONT_DATA_LIST dataDamageFont = new();
}
