using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The list of places where something can be had. A press opens the place.</summary>
public sealed class UIRaderPopup : UIPopupBase
{
    public Text m_TxtTitle;
    public UIReuseGrid m_RaderGrid;
    public Rect sheet;

    /// <param name="leave">Closes the window from which the player goes; null to come back there.</param>
    public void Show(int raderid, string strTitle, Action<RADER_DATA_LIST.RaderCode, string>? leave = null)
    {
        this.leave = leave;
        m_TxtTitle.Value = strTitle;
        List<UIRaderListData> places =
        [
            // A place without a name isn't in the tables.
            .. UIRaderListData
                .Of(PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(raderid))
                .Where(static it => it.Name.Length > 0),
        ];
        sheet.Height = FrameHeight + m_RaderGrid.RowStep * Math.Clamp(places.Count, MinRows, MaxRows);
        m_RaderGrid.ChangeItem(places);
        Show();
    }

    public void OnClickRader(UIRaderListData to) =>
        PLAY_DATA.ins.RaderMove(
            new(to.m_RaderCode, to.m_Radervalue, to.m_CurStagevalue, BeforWindow.WindowsName.None, to.m_IsLock),
            leave
        );

    protected override void OnCreated() => m_RaderGrid.Made = it => ((UIRaderListItem)it).m_OnClick = OnClickRader;

    // The height of everything above and below the rows, in canvas units.
    const float FrameHeight = 136;

    // The sheet has room for at least so many rows.
    const int MinRows = 3;

    // With more rows, the list scrolls.
    const int MaxRows = 9;

    Action<RADER_DATA_LIST.RaderCode, string>? leave;
}

/// <summary>A place in the list.</summary>
public sealed class UIRaderListItem : UIReuseScrollViewCell<UIRaderListData>
{
    public ButtonObject m_BgBtn;
    public Image ground;

    /// <summary>The arrow behind the name.</summary>
    public Node m_BtnMove;

    /// <summary>Shown instead of the arrow if the place is locked.</summary>
    public Node m_Lock;
    public Action<UIRaderListData>? m_OnClick;

    public override void ResetData()
    {
        bool isClosed = m_Data.m_IsLock;
        m_BgBtn.txt!.Value = m_Data.Name;
        m_BgBtn.txt.Color = Color.Named(isClosed ? "dim" : "paper");
        m_BgBtn.btn.Enabled = ground.Enabled = !m_Data.IsHeading;
        m_Lock.SetActive(isClosed);
        m_BtnMove.SetActive(!isClosed && !m_Data.IsHeading);
    }

    public void OnClick() => m_OnClick?.Invoke(m_Data);
}
