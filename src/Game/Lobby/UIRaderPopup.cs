using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The places where something can be had; a press leads there.</summary>
public sealed class UIRaderPopup : UIPopupBase
{
    public Text m_TxtTitle = null!;
    public UIReuseGrid m_RaderGrid = null!;
    public Rect sheet = null!;

    /// <param name="raderHide">Closes the screen that it was opened from, when the player leaves it for one of the places.</param>
    public void Show(int raderid, string strTitle, Action? raderHide)
    {
        m_RaderHide = raderHide;
        m_TxtTitle.Value = strTitle;
        List<UIRaderListData> places =
        [
            .. UIRaderListData.Of(PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(raderid)),
        ];
        sheet.Height = Frame + Step * Math.Clamp(places.Count, Least, Most);
        m_RaderGrid.ChangeItem(places);
        Show();
    }

    public void OnClickRader(UIRaderListData to) =>
        PLAY_DATA.ins.RaderMove(
            new(to.m_RaderCode, to.m_Radervalue, to.m_CurStagevalue, BeforWindow.WindowsName.None, to.m_IsLock),
            (_, _) =>
            {
                Hide();
                m_RaderHide?.Invoke();
            }
        );

    protected override void CreateList() => m_RaderGrid.Made = it => ((UIRaderListItem)it).m_OnClick = OnClickRader;

    // The sheet around the list, a row, and how many it has room for.
    const float Frame = 136;
    const float Step = 80;
    const int Least = 3;
    const int Most = 8;

    Action? m_RaderHide;
}

/// <summary>A place to go to.</summary>
/// <param name="m_CurStagevalue">For stages: the one that the player has come to on that side.</param>
public sealed record UIRaderListData(RaderCode m_RaderCode, string m_Radervalue, string m_CurStagevalue = "")
{
    public bool m_IsLock =>
        !PLAY_DATA.ins.ContentsOpen(m_RaderCode, m_Radervalue) || Stage is { } stage && !IsOpen(stage);

    /// <summary>It names what the places below it belong to, and leads nowhere itself.</summary>
    public bool IsHeading =>
        m_RaderCode is RaderCode.CampaignMove or RaderCode.BattleRecordMove or RaderCode.DailyBattleMove;

    public string Name
    {
        get
        {
            string name = PLAY_DATA.ins.strRaderType.strdic.GetValueOrDefault($"{m_RaderCode}")?.Value ?? "";
            if (Stage is not { } stage || GroupOf(stage) is not { } group)
                return name;
            int place = PLAY_DATA.ins.dataStage.dicGroup[group.StageGroupID].IndexOf(stage) + 1;
            string side = Utility.GetSideText(group.SideType, group.CampaignID - 1, true);
            return Utility.Fill(name, side, "", group.LevelName, $"{place:D2}");
        }
    }

    /// <summary>All places of a shortcut. Several stages are a place each.</summary>
    public static IEnumerable<UIRaderListData> Of(RADER_DATA? row)
    {
        for (int i = 0; i < row?.RaderCode.Length; i++)
        {
            var (code, value) = (row.RaderCode[i], row.RaderValue[i]);
            if (code != RaderCode.StageMove)
            {
                if (code != RaderCode.None)
                    yield return new(code, value);
                continue;
            }
            // 0 is where the player stands.
            foreach (string id in value is "0" ? [$"{Utility.GetCurStage()}"] : value.Split('_'))
                if (StageOf(id) is { } stage)
                    yield return new(code, id, $"{Utility.GetCurStage(GroupOf(stage)?.SideType ?? SideType.Max)}");
        }
    }

    STAGE_DATA? Stage => m_RaderCode == RaderCode.StageMove ? StageOf(m_Radervalue) : null;

    static STAGE_DATA? StageOf(string id) => PLAY_DATA.ins.dataStage.dic.GetValueOrDefault(Utility.ToId(id));

    static STAGE_GROUP_DATA? GroupOf(STAGE_DATA stage) =>
        PLAY_DATA.ins.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID);

    bool IsOpen(STAGE_DATA stage) =>
        GroupOf(stage) is { } group
        && Utility.IsUnLockContent(group.UnlockCode, group.UnlockValue, group.UnlockAccountLv)
        && (Utility.IsUnLockStage(stage.Id) || m_Radervalue == m_CurStagevalue);
}

public sealed class UIRaderListItem : UIReuseScrollViewCell<UIRaderListData>
{
    public ButtonObject m_BgBtn;

    /// <summary>Behind the name: an arrow where it is open, a lock where it isn't.</summary>
    public Node m_BtnMove;
    public Node m_Lock;
    public Action<UIRaderListData>? m_OnClick;

    public override void ResetData()
    {
        bool isClosed = m_Data.m_IsLock;
        m_BgBtn.txt!.Value = m_Data.Name;
        m_BgBtn.txt.Color = Values.FindColor(isClosed ? "dim" : "paper") ?? Color.White;
        m_BgBtn.btn.Enabled = !m_Data.IsHeading;
        m_Lock.SetActive(isClosed);
        m_BtnMove.SetActive(!isClosed && !m_Data.IsHeading);
    }

    public void OnClick() => m_OnClick?.Invoke(m_Data);
}
