namespace Vimra.Game;

/// <summary>Stages on record that belong together.</summary>
public sealed class BATTLE_RECORD_GROUP_DATA
{
    public int GroupId;
    public string Desc = "";
    public int TabId;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;

    /// <summary>Entries a day.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further entries, a row of <see cref="PLAY_DATA.dataCharge"/>.</summary>
    public int ChargerId;
    public string Image = "";

    /// <summary>The small picture.</summary>
    public string S_Image = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strBattleRecordGroup"/>.</summary>
    [Column("String")]
    public int StringId;
}

/// <summary>The groups of the battle records.</summary>
public sealed class BATTLE_RECORD_GROUP_DATA_LIST : DataClassParent
{
    /// <summary>The groups of each tab.</summary>
    public OrderedDictionary<int, List<BATTLE_RECORD_GROUP_DATA>> m_Dic = [];

    /// <summary>All groups by their own ids.</summary>
    public OrderedDictionary<int, BATTLE_RECORD_GROUP_DATA> m_GroupDic = [];

    protected override void Load()
    {
        m_GroupDic = TableReader.Read("BattleRecordGroupData", (BATTLE_RECORD_GROUP_DATA group) => group.GroupId);
        m_Dic = m_GroupDic.Values.InGroups(group => group.TabId);
    }
}

public partial class PLAY_DATA
{
    [Table(100)]
    public BATTLE_RECORD_GROUP_DATA_LIST dataBattleRecrodGroup = new();
}
