using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The paints of a ship. One that is chosen is seen on the ship at once, and stays when it is applied.</summary>
public sealed class UILobbyShipsInfoDecal : UILobbyShipsPage
{
    public UIReuseGrid grid;
    public ButtonObject btnChange;

    /// <summary>What the ship wears, for its owner.</summary>
    public SHIP_DECAL_DATA? nowDecalData { get; private set; }

    /// <summary>What the player looks at.</summary>
    public SHIP_DECAL_DATA? selectDecalData { get; private set; }

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Decal;

    public override bool IsFor(SHIP_DATA ship) => DecalsOf(ship).Any();

    public override bool HasNews(int ship) =>
        PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{ship}")?.IsUpgrade(ShipUpgradeType.Decal) == true;

    public override void Look(LobbyShips ships) => ships.MoveHangarDecal();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        bool isSame = nowShip?.ShipGroupId == found.Row.ShipGroupId;
        if (!isSame)
            ForgetNews();
        nowShip = found.Row;
        var worn = PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(found.Own.Decal));
        if (!isSame || worn != nowDecalData)
            selectDecalData = worn;
        nowDecalData = worn;
        grid.ChangeItem(DecalsOf(nowShip).OrderBy(static it => it.SlotId), keepsPlace: isSame);
        ShowChange();
    }

    public override void Hide()
    {
        Paint(nowDecalData);
        ForgetNews();
        (nowShip, nowDecalData, selectDecalData) = (null, null, null);
        base.Hide();
    }

    /// <summary>Shows the ship in a paint of the player's.</summary>
    public void Choose(SHIP_DECAL_DATA decal)
    {
        if (decal == selectDecalData)
            return;
        selectDecalData = decal;
        Paint(decal);
        grid.VisibleCellAllUpdate();
        ShowChange();
    }

    public void Click_Change()
    {
        if (selectDecalData is not { } decal || decal == nowDecalData || nowShip is not { } ship)
            return;
        var before = nowDecalData;
        NetworkManager.ins.SendUserShipDecal(
            $"{ship.id}",
            $"{decal.itemId}",
            _ =>
            {
                Tell(before, ship.type_side, -1);
                Tell(decal, ship.type_side, 1);
            }
        );
    }

    SHIP_DATA? nowShip;

    static IEnumerable<SHIP_DECAL_DATA> DecalsOf(SHIP_DATA ship) =>
        (PLAY_DATA.ins.dataShipDecal.dicGroup.GetValueOrDefault(ship.ShipGroupId) ?? [])
            .Select(static it => PLAY_DATA.ins.dataShipDecal.dic[it])
            .Where(static it => it.ShipDecal.Length > 0);

    /// <summary>Paints the ship in the hall, unless it is still that of before.</summary>
    void Paint(SHIP_DECAL_DATA? decal)
    {
        if (
            decal is not null
            && LobbyManager.ins.lobbyShips.model.OrNull() is { } model
            && model.str_name == nowShip?.model
        )
            model.SetMaterial(decal.ShipDecal);
    }

    /// <summary>Tells what a paint gives to the ship, or what it no longer gives.</summary>
    static void Tell(SHIP_DECAL_DATA? decal, SideType side, int sign)
    {
        foreach (var (code, value) in decal?.StatCode.Zip(decal.StatValue) ?? [])
            if (code != StatCode.NONE)
                LobbyManager.ins.m_UIStatsUpAlarm.ShowUpAlarm(code, side, sign * value * 0.01f);
    }

    /// <summary>New paints that the player has seen here are no longer new.</summary>
    void ForgetNews()
    {
        var marks = NetworkManager.ins.newDecal;
        if (nowShip is null || marks.Count == 0)
            return;
        foreach (var decal in DecalsOf(nowShip))
            if (marks.GetValueOrDefault($"{decal.itemId}"))
                marks.Remove($"{decal.itemId}");
        PLAY_DATA.ins.alram.SetAlarm();
    }

    void ShowChange() => btnChange.SetActive(selectDecalData != nowDecalData);
}

/// <summary>A paint: chosen, on the ship, new or still closed.</summary>
public sealed class UIItemDecal : UIReuseScrollViewCell<SHIP_DECAL_DATA>
{
    public SpriteImageLoader m_ImgLoader;
    public Text txtName;

    /// <summary>What it raises.</summary>
    public Text txtStat;
    public Node btnLock;

    /// <summary>How it can be had.</summary>
    public Text txtLock;
    public Node objApply;
    public Node objSelect;
    public Node objNew;

    public override void ResetData()
    {
        var (data, hub, id) = (PLAY_DATA.ins, NetworkManager.ins, $"{m_Data.itemId}");
        bool isOwned = hub.userData.DecalList.Contains(id);
        string how = Utility.GetString(m_Data.StringId, data.strShipDecal, isCode: true);
        string stats = string.Join(
            " · ",
            m_Data.StatCode.Zip(m_Data.StatValue).Where(static it => it.First != StatCode.NONE).Select(StatText)
        );
        m_ImgLoader.Load(
            ResourceManager.TEXTURE_DECALSHIP_PATH,
            m_Data.ShipDecalIcon + ".png",
            SpriteImageLoader.KeepSize,
            null
        );
        txtName.Value = Utility.GetString(m_Data.StringId, data.strShipDecal, isName: true);
        txtStat.Value = stats.Length > 0 ? stats : how;
        txtLock.Value = how;
        btnLock.SetActive(!isOwned);
        objApply.SetActive(m_Data == Page.nowDecalData);
        objSelect.SetActive(m_Data == Page.selectDecalData);
        objNew.SetActive(hub.newDecal.ContainsKey(id));
        if (objNew.IsActive)
            hub.newDecal[id] = true;
    }

    public void Click_Item()
    {
        if (btnLock.IsActive)
            LobbyManager.ins.uiTooltip.Refuse(txtLock.Value);
        else
            Page.Choose(m_Data);
    }

    UILobbyShipsInfoDecal Page => GetAbove<UILobbyShipsInfoDecal>()!;

    static string StatText((StatCode Code, int Value) it) =>
        $"{PLAY_DATA.ins.strStatOption.strdic.GetValueOrDefault($"{it.Code}")?.Value} +{Utility.Shown(it.Value * 0.01f)}%";
}
