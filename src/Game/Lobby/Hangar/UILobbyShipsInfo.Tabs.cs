using Vimra.Engine;

namespace Vimra.Game;

// The tabs of the hangar's pages, with dots where something can be done.
public sealed partial class UILobbyShipsInfo
{
    public Node objTabs;

    /// <summary>The tabs of the pages, in the order of their modes.</summary>
    public ButtonObject[] btnTabs;

    /// <summary>The locks on the tabs, in the same order.</summary>
    public Node[] objLockTabs;

    /// <summary>Opens the page of a pressed tab, or tells why it is still locked.</summary>
    public void ClickTabs(ShipsCenterViewMode newMode)
    {
        if (newMode == m_Mode || !pages.TryGetValue(newMode, out var page))
            return;
        if (PLAY_DATA.ins.ContentsOpen(page.Contents, userData))
            ShowData(newMode);
        else
            Utility.ShowUnLockContentsTootip(page.Contents);
    }

    /// <summary>Updates the dots on the tabs.</summary>
    public void RefreshTabUpGrade()
    {
        for (int i = 0; i < btnTabs.Length; i++)
            btnTabs[i].objAni!.SetActive(!is_friend && HasNews(FirstTab + i));
    }

    const ShipsCenterViewMode FirstTab = ShipsCenterViewMode.Grade;
    const ShipsCenterViewMode LastTab = ShipsCenterViewMode.Decal;

    void InitTabs()
    {
        for (int i = 0; i < btnTabs.Length; i++)
        {
            var mode = FirstTab + i;
            btnTabs[i].btn.Click.Add(() => ClickTabs(mode));
        }
    }

    /// <summary>Whether a page has a tab. Wingmen have one only if the option for the side's total power is on.</summary>
    bool IsOffered(ShipsCenterViewMode mode) =>
        pages.ContainsKey(mode)
        && (mode != ShipsCenterViewMode.Wingman || PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP));

    bool HasNews(ShipsCenterViewMode mode) =>
        pages.TryGetValue(mode, out var page)
        && PLAY_DATA.ins.ContentsOpen(page.Contents)
        && page.HasNews(m_ShipSelect);

    /// <summary>Shows which pages there are, which one is open and which are locked.</summary>
    void RefreshTabs()
    {
        var colors = LobbyManager.ins.uiSideChange;
        for (int i = 0; i < btnTabs.Length; i++)
        {
            var mode = FirstTab + i;
            bool isOpen = mode == m_Mode;
            bool isLocked =
                !is_friend && pages.TryGetValue(mode, out var page) && !PLAY_DATA.ins.ContentsOpen(page.Contents);
            btnTabs[i].obj.SetActive(IsOffered(mode));
            btnTabs[i].txt!.Color = isOpen ? Color.Accent : colors.COL_GRAY2;
            btnTabs[i].objAniNew!.Get<Image>()!.Color = isOpen ? Color.Accent : colors.COL_BTN_NORMAL1;
            btnTabs[i].bgImg!.Color = isOpen ? Color.Accent : Color.Clear;
            objLockTabs[i].SetActive(isLocked);
        }
        RefreshTabUpGrade();
    }
}
