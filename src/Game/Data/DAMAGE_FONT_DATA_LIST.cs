using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The look of a number over a ship.</summary>
public class DAMAGE_FONT_DATA
{
    public DAMAGE_FONT_DATA_LIST.TargetType TargetType;

    [Column("EventKey")]
    public string Type = "";

    public int Size;

    // 0 to 255.
    public int Color_R;
    public int Color_G;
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
