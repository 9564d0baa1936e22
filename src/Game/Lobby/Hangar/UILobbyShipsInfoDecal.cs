using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The hangar's page of a ship's paints. A chosen paint is shown on the ship at once, and kept only if it is applied.
/// </summary>
public sealed class UILobbyShipsInfoDecal : UILobbyShipsPage
{
    public Rect rectList;
    public UIReuseGrid grid;
    public ButtonObject btnChange;

    /// <summary>The paint that the ship has on the server.</summary>
    public SHIP_DECAL_DATA? nowDecalData { get; private set; }

    /// <summary>The paint that the player has chosen, shown on the ship; null before a choice.</summary>
    public SHIP_DECAL_DATA? selectDecalData { get; private set; }

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Decal;

    public override bool IsFor(SHIP_DATA ship) => ShipPaints.Of(ship).Any();

    public override bool HasNews(int ship) => PLAY_DATA.ins.alram.CanUpgrade(ship, ShipUpgradeType.Decal);

    public override void Look(LobbyShips ships) => ships.MoveHangarDecal();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        bool isSame = nowShip?.ShipGroupId == found.Row.ShipGroupId;
        var currentDecal = ShipPaints.On(found.Own);
        if (!isSame || currentDecal != nowDecalData)
        {
            NewDecalRemove();
            selectDecalData = null;
        }
        nowShip = found.Row;
        nowDecalData = currentDecal;
        // Other screens bring the ship back in its own paint, so the chosen one is applied again.
        ShipPaints.Show(nowShip, selectDecalData ?? nowDecalData);
        var decals = ShipPaints.Of(nowShip).ToList();
        // A single row leaves more of the ship to be seen.
        grid.m_Column = decals.Count > InOneRow ? 2 : 1;
        rectList.Anchored = new(0, decals.Count > InOneRow ? 0 : -RowHeight);
        grid.ChangeItem(decals, keepsPlace: isSame);
        ShowChange();
    }

    public override void Hide()
    {
        ShipPaints.Show(nowShip, nowDecalData);
        NewDecalRemove();
        nowShip = null;
        nowDecalData = selectDecalData = null;
        base.Hide();
    }

    /// <summary>Shows a paint on the ship, to try it on.</summary>
    public void Choose(SHIP_DECAL_DATA decal)
    {
        if (decal == selectDecalData)
            return;
        selectDecalData = decal;
        ShipPaints.Show(nowShip, decal);
        grid.VisibleCellAllUpdate();
        ShowChange();
        PlayScene(LobbyManager.ins.shipIntro);
    }

    public void Click_Change()
    {
        if (selectDecalData is { } decal && decal != nowDecalData && nowShip is { } ship)
            ShipPaints.Change(ship, nowDecalData, decal);
    }

    // The most paints that stand in a single row.
    const int InOneRow = 2;
    const float RowHeight = 208;

    SHIP_DATA? nowShip;

    // Values of the option HANGAR_DECAL_IS_TYPE. All others play no scene.
    const int WholeScene = 1;
    const int EndOfScene = 2;

    /// <summary>Plays the ship's scene in the new paint, if the option asks for it.</summary>
    static void PlayScene(LobbyShipIntro intro)
    {
        int part = PLAY_DATA.ToCount(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.HANGAR_DECAL_IS_TYPE));
        if (part is not (WholeScene or EndOfScene))
            return;
        intro.Reset();
        intro.is_shipinfo_intro = true;
        intro.Play(vLast: part == EndOfScene);
    }

    /// <summary>Removes the marks of new paints that the player has seen here.</summary>
    void NewDecalRemove()
    {
        var marks = NetworkManager.ins.newDecal;
        if (nowShip is null || marks.Count == 0 || IsVisit)
            return;
        foreach (var decal in ShipPaints.Of(nowShip))
            // The value tells whether the player has seen the paint.
            if (marks.GetValueOrDefault($"{decal.itemId}"))
                marks.Remove($"{decal.itemId}");
        PLAY_DATA.ins.alram.SetAlarm();
    }

    void ShowChange() =>
        btnChange.SetActive(!IsVisit && selectDecalData is not null && selectDecalData != nowDecalData);
}

/// <summary>A paint in the list, with marks if it is chosen, applied, new or locked.</summary>
public sealed class UIItemDecal : UIReuseScrollViewCell<SHIP_DECAL_DATA>
{
    public PaintPicture m_ImgLoader;
    public Text txtName;

    /// <summary>The stats that the paint raises.</summary>
    public Text txtStat;
    public Node btnLock;

    /// <summary>Tells how to get the paint.</summary>
    public Text txtLock;
    public Node objApply;
    public Node objSelect;
    public Node objNew;

    public override void ResetData()
    {
        var hub = NetworkManager.ins;
        string id = $"{m_Data.itemId}";
        m_ImgLoader.Show(m_Data);
        txtName.Value = Utility.GetString(m_Data.StringId, PLAY_DATA.ins.strShipDecal, isName: true);
        txtStat.Value = string.Join(
            " · ",
            m_Data.StatCode.Zip(m_Data.StatValue).Where(static it => it.First != StatCode.NONE).Select(StatText)
        );
        txtLock.Value = Utility.GetString(m_Data.StringId, PLAY_DATA.ins.strShipDecal, isCode: true);
        btnLock.SetActive(!Page.Owner.DecalList.Contains(id));
        objApply.SetActive(m_Data == Page.nowDecalData);
        objSelect.SetActive(m_Data == Page.selectDecalData);
        objNew.SetActive(Page.Owner == hub.userData && hub.newDecal.ContainsKey(id));
        // Seen by now. The mark stays until the page closes.
        if (objNew.IsActive)
            hub.newDecal[id] = true;
    }

    public void Click_Item()
    {
        if (!btnLock.IsActive)
            Page.Choose(m_Data);
        else
            LobbyManager.ins.uiTooltip.Refuse(txtLock.Value);
    }

    UILobbyShipsInfoDecal Page => GetAbove<UILobbyShipsInfoDecal>()!;

    /// <param name="it">A stat and its rise in hundredths of a percent.</param>
    static string StatText((StatCode Code, int Value) it) =>
        $"{PLAY_DATA.ins.strStatOption.strdic.GetValueOrDefault($"{it.Code}")?.Value} + {Utility.Shown(it.Value * 0.01f)}%";
}
