namespace Vimra.Game;

/// <summary>The kinds of battles on record.</summary>
public enum BattleRecordType
{
    EliteShip = 1,
    Defence,
    Battleship,
    Epic,
    DailyBattle,
}

/// <summary>One kind of battle on record, for one side.</summary>
public sealed class BATTLE_RECORD_TAB_DATA
{
    public int TabId;

    [Column("TabType")]
    public BattleRecordType type;
    public string Desc = "";

    [Column("SideType")]
    public SideType sideType;

    /// <summary>The account level that the tab takes, besides the condition.</summary>
    public int UnlockAccountLv;

    /// <summary>The condition that opens the tab.</summary>
    public UNLOCK_CONTENS_CODE UnlockCode;
    public int UnlockValue;
    public string Icon = "";
    public string Image = "";

    /// <summary>The wide picture in the list of operations.</summary>
    public string BG_Image = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strBattleRecordTab"/>.</summary>
    [Column("String")]
    public int StringId;

    /// <summary>The name of the kind of operations in the player's language; empty if there is none.</summary>
    public string Name => Utility.GetString(StringId, PLAY_DATA.ins.strBattleRecordTab, isName: true);
}

/// <summary>The tabs of the operations.</summary>
public sealed class BATTLE_RECORD_TAB_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, BATTLE_RECORD_TAB_DATA> m_Dic = [];

    /// <summary>Every type but the daily battles, once.</summary>
    public List<BattleRecordType> tabType = [];

    /// <summary>The tab whose opening is reported to statistics as that of the daily battles; null without any.</summary>
    public BATTLE_RECORD_TAB_DATA? m_FTUEData;

    /// <summary>Whether an account has come far enough for a tab. Each of its stages has a condition of its own.</summary>
    public static bool IsOpen(BATTLE_RECORD_TAB_DATA tab, P_UserData? account = null) =>
        (account ?? NetworkManager.ins.userData).Level >= tab.UnlockAccountLv
        && PLAY_DATA.ins.IsContentOpen(tab.UnlockCode, tab.UnlockValue, account);

    protected override void Load()
    {
        m_Dic = TableReader.Read("BattleRecordTabData", (BATTLE_RECORD_TAB_DATA tab) => tab.TabId);
        var daily = m_Dic.Values.Where(tab => tab.type == BattleRecordType.DailyBattle).ToArray();
        tabType = [.. m_Dic.Values.Except(daily).Select(tab => tab.type).Distinct()];
        m_FTUEData = daily.LastOrDefault();
    }
}

public partial class PLAY_DATA
{
    [Table(99)]
    public BATTLE_RECORD_TAB_DATA_LIST dataBattleRecordTab = new();
}
