namespace Vimra.Game;

/// <summary>One way to open a content.</summary>
public sealed class UNLOCKL_CODE_DATA
{
    [Column("UnlockCode")]
    public UNLOCK_CONTENS_CODE code;

    [Column("UnlockValue")]
    public int value;
}

/// <summary>A part of the game, and the conditions that open it.</summary>
public sealed class UNLOCK_CONTENTS_DATA
{
    public int Id;
    public UNLOCK_CONTENTS Contents;

    /// <summary>The kinds of shortcuts that lead into this part.</summary>
    [Column("RaderCode", Slot = 1)]
    [Column("RaderCode1", Slot = 2)]
    public RADER_DATA_LIST.RaderCode[] RaderCode = new RADER_DATA_LIST.RaderCode[2];

    /// <summary>The only value with which each of these shortcuts leads here; "0" for any.</summary>
    [Column("RaderValue", Slot = 1)]
    [Column("RaderValue1", Slot = 2)]
    public string[] RaderValue = ["", ""];

    /// <summary>The conditions, of which one is enough.</summary>
    [Numbered]
    public UNLOCKL_CODE_DATA[] UnLockCode = [];

    /// <summary>1 when its content stays closed until one of the conditions is met. Other rows only announce something.</summary>
    public int Is_Unlock;

    /// <summary>Whether the part is shown while it is still closed.</summary>
    public bool Is_View;

    /// <summary>The picture with which the part is announced.</summary>
    public string Icon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strUnlockContents"/>.</summary>
    public int StringId;

    /// <summary>The value of a condition; 0 if the row has none of that kind.</summary>
    public int GetValue(UNLOCK_CONTENS_CODE code)
    {
        foreach (var condition in UnLockCode)
            if (condition.code == code)
                return condition.value;
        return 0;
    }

    public bool IsCode(UNLOCK_CONTENS_CODE code)
    {
        foreach (var condition in UnLockCode)
            if (condition.code == code)
                return true;
        return false;
    }
}

/// <summary>The parts of the game, and the conditions that open them.</summary>
public sealed class UNLOCK_CONTENTS_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, UNLOCK_CONTENTS_DATA> dic = [];

    /// <summary>The row that opens each content. A content without a row is always open.</summary>
    public OrderedDictionary<UNLOCK_CONTENTS, UNLOCK_CONTENTS_DATA> dicCode = [];

    /// <summary>The rows that wait for an account level.</summary>
    public List<UNLOCK_CONTENTS_DATA> list_lv = [];

    /// <summary>The rows that wait for a stage.</summary>
    public List<UNLOCK_CONTENTS_DATA> list_stgOpen = [];

    /// <summary>The rows that wait for an epic stage.</summary>
    public List<UNLOCK_CONTENTS_DATA> list_epicStgOpen = [];

    /// <summary>The rows that open with a licence.</summary>
    public List<UNLOCK_CONTENTS_DATA> Of(LICENSE_DATA licence) =>
        [
            .. licence
                .UnlockId.Split('_', StringSplitOptions.RemoveEmptyEntries)
                .Select(it => dic.GetValueOrDefault(Utility.ToId(it)))
                .OfType<UNLOCK_CONTENTS_DATA>(),
        ];

    protected override void Load()
    {
        dic = TableReader.Read("UnlockContentsData", (UNLOCK_CONTENTS_DATA row) => row.Id);
        dicCode = [];
        foreach (var row in dic.Values)
            if (row.Is_Unlock == 1 && row.Contents != UNLOCK_CONTENTS.None && !dicCode.TryAdd(row.Contents, row))
                TableReader.Report("UnlockContentsData", 0, "Contents", $"{row.Contents} has two rows that open it.");
        list_lv = WaitingFor(UNLOCK_CONTENS_CODE.AccountLv);
        list_stgOpen = WaitingFor(UNLOCK_CONTENS_CODE.StageOpen);
        list_epicStgOpen = WaitingFor(UNLOCK_CONTENS_CODE.EpicStageOpen);
    }

    List<UNLOCK_CONTENTS_DATA> WaitingFor(UNLOCK_CONTENS_CODE code) => [.. dic.Values.Where(row => row.IsCode(code))];
}

public partial class PLAY_DATA
{
    [Table(47)]
    public UNLOCK_CONTENTS_DATA_LIST dataUnlockContents = new();
}
