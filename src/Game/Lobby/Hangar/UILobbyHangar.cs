/*
 * Shows the account's ships as a grid of cards, puts the chosen one on the hangar's stage with its
 * values, and can ask the server to make it the flagship. Showing the popup builds a sorted list,
 * chooses a ship through Look and then fills the grid. A pressed card calls back into Pick, and
 * the cards read Chosen to light their ring, so Chosen has to be set before they are drawn.
 * Shortcuts registered in Init open the same popup with a ship found by number.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship of the account: what the player has of it, and its row.</summary>
public sealed record HangarShip(P_ShipData Own, SHIP_DATA Row);

/// <summary>The player's ships, side by side below the live hangar. The one on show can become the flagship.</summary>
public sealed class UILobbyHangar : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Text txtName;
    public Text txtClass;
    public Text txtAP;
    public Text txtPower;
    public Text txtHull;
    public Text txtShield;
    public Image imgMark;
    public UIDiagram diagram;
    public ButtonObject btnFlagShip;

    /// <summary>The ship on show.</summary>
    public HangarShip? Chosen { get; private set; }

    public override void Init()
    {
        base.Init();
        NetworkManager.Screens.Join(ScreenCall.FlagShip, this, WelcomeFlagShip);
        Join(RADER_DATA_LIST.RaderCode.HangerMove, static it => it.Row.ShipGroupId);
        Join(RADER_DATA_LIST.RaderCode.HangerMoveSide, static it => (int)it.Row.type_side);
    }

    public override void Show() => Show(null);

    /// <summary>
    /// If the remembered record is no longer among the ships, Find gives null and the flagship is
    /// shown.
    /// </summary>
    public override void Restore(BeforWindow from) => Show(Ships().Find(it => from.args.Contains(it.Own.RecordID)));

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, Chosen?.Own.RecordID ?? ""));

    /// <summary>Opens with a ship; without one with the flagship.</summary>
    public void Show(HangarShip? ship)
    {
        base.Show();
        var ships = LobbyManager.ins.lobbyShips;
        ships.TurnOnShipModel(true);
        ships.MoveHangar();
        var all = Ships();
        // Ships() makes new HangarShip objects on each call. The match still works because records
        // compare by Own and Row, not by reference.
        Look(all.Find(it => it == ship) ?? FlagShipOf(all), false);
        grid.ChangeItem(all);
        grid.SetPosition(all.IndexOf(Chosen!), isMiddle: true);
        grid.PlayIntro();
    }

    public override void Hide()
    {
        // A ship that is still on its way doesn't show itself in the main menu.
        LobbyManager.ins.shipIntro.is_shipinfo_intro = false;
        base.Hide();
    }

    /// <summary>Shows another ship.</summary>
    public void Pick(HangarShip ship)
    {
        // Pressing the ship on show again would otherwise set the model and play its presentation
        // once more.
        if (ship == Chosen)
            return;
        Look(ship, true);
        grid.VisibleCellAllUpdate();
    }

    public void ClickFlagShip()
    {
        // Only sends the request. The screen changes in WelcomeFlagShip, when the call for it
        // comes in.
        if (Chosen is { } ship)
            NetworkManager.ins.SendFlagShip(ship.Own.RecordID);
    }

    /// <summary>Shortcuts name a ship by its kind or side; 0 is the flagship.</summary>
    void Join(RADER_DATA_LIST.RaderCode code, Func<HangarShip, int> nameOf)
    {
        // Both functions search anew at each use, so ships gained after Init are found too. An
        // empty WhyNot means that the way is free.
        LobbyManager.ins.Places[code] = new()
        {
            WhyNot = to => Find(to) is null ? Text.Strings(PLAY_DATA.SM_RaderMoveNot) : "",
            Open = to => Show(Find(to)),
        };

        // Takes the first match in the order of Ships(). A shortcut with side 2 therefore opens
        // the ship of side 2 with the highest AP.
        HangarShip? Find(Shortcut to) =>
            to.Number == 0 ? FlagShipOf(Ships()) : Ships().Find(it => nameOf(it) == to.Number);
    }

    static HangarShip? FlagShipOf(List<HangarShip> ships) => ships.Find(static it => it.Own == Utility.FlagShip?.Own);

    /// <summary>Those of the flagship's side first, the strongest of them in front.</summary>
    static List<HangarShip> Ships()
    {
        var account = NetworkManager.ins.userData;
        var side = Utility.FlagShip?.Row.type_side;
        // False sorts before true, so the flagship's side leads. With a flagship of side 1, ships
        // of side 1 with 500 and 700 AP and one of side 2 with 900 come out as 700, 500, 900.
        // Without a flagship no side matches null, and AP alone decides, then the id. Ships
        // without a row are dropped first, which is why the second lookup can't be null.
        return
        [
            .. account
                .ShipList.Where(it => PLAY_DATA.ins.dataShip.GetShipListIndex(it.Key, account) is not null)
                .Select(it => new HangarShip(it.Value, PLAY_DATA.ins.dataShip.GetShipListIndex(it.Key, account)!))
                .OrderBy(it => it.Row.type_side != side)
                .ThenByDescending(static it => it.Own.AP)
                .ThenBy(static it => it.Row.id),
        ];
    }

    /// <summary>
    /// Pick passes true for presents, Show passes false.
    /// </summary>
    void Look(HangarShip? ship, bool presents)
    {
        Chosen = ship;
        if (ship is null)
            return;
        var row = ship.Row;
        txtName.Value = Utility.GetString(row.StringId, PLAY_DATA.ins.strShip, isName: true);
        txtClass.Value =
            $"{Utility.GetShipClassName(row.Class)} · {Utility.Fill(Text.Strings("SM_Level"), ship.Own.Level)}";
        txtAP.Value = $"{ship.Own.AP:#,0}";
        txtPower.Value = $"{row.power:#,0}";
        txtHull.Value = $"{row.hpmax:#,0}";
        txtShield.Value = $"{row.shieldmax:#,0}";
        imgMark.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(row.Era_Type, row.type_side);
        diagram.SetShipGraph(row);
        btnFlagShip.obj.SetActive(ship.Own != Utility.FlagShip?.Own);
        var lobby = LobbyManager.ins;
        lobby.shipIntro.is_shipinfo_intro = presents;
        lobby.lobbyShips.SetShip(row.id);
    }

    // It is greeted in the main menu.
    void WelcomeFlagShip()
    {
        // The player may have closed the popup before the call arrives, and must not be moved
        // then.
        if (!IsOpen)
            return;
        Crossfade.Begin();
        LobbyManager.ins.uiTop.MoveLobbyMain();
    }
}

/// <summary>One of the player's ships, as a card.</summary>
public sealed class UIHangarCell : UIReuseScrollViewCell<HangarShip>
{
    public Image frame;
    public Image grade;
    public Image kind;
    public Image picture;
    public Node ring;
    public Text txtName;
    public Text txtLevel;

    public override void ResetData()
    {
        var row = m_Data.Row;
        frame.SpriteName = $"grade-card-{row.Grade}";
        grade.SpriteName = $"grade-pips-{row.Grade}";
        // Takes the size of the sprite just named, so it has to follow that line.
        grade.SetNativeSize();
        kind.SpriteName = PLAY_DATA.ICON_CLASS_S[row.Class];
        picture.SpriteName = PLAY_DATA.ins.dataShip.GetShipIcon(row, NetworkManager.ins.userData);
        txtName.Value = Utility.GetString(row.StringId, PLAY_DATA.ins.strShip, isName: true);
        bool isFlagShip = m_Data.Own == Utility.FlagShip?.Own;
        txtLevel.Value = isFlagShip
            ? Text.Strings("SM_Ship_Flagship")
            : Utility.Fill(Text.Strings("SM_Level"), m_Data.Own.Level);
        txtLevel.Color = isFlagShip ? Color.Accent : LobbyManager.ins.uiSideChange.COL_GRAY2;
        ring.SetActive(Screen.Chosen == m_Data);
    }

    public void OnClick() => Screen.Pick(m_Data);

    /// <summary>
    /// A card works only below a UILobbyHangar in the node tree.
    /// </summary>
    UILobbyHangar Screen => GetAbove<UILobbyHangar>()!;
}
