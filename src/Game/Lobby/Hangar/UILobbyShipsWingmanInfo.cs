using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The hangar's page for the two wingmen of a ship that leads: who flies there, and how much of their power counts. Each place
/// can be trained.
/// </summary>
public sealed class UILobbyShipsWingmanInfo : UILobbyShipsPage
{
    public UIShipsWingmanSlot[] slots;

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Wingman;

    public override void Init()
    {
        for (int i = 0; i < slots.Length; i++)
        {
            int place = i;
            slots[i].fncUpgrade = () => ClickUpgrade(place);
        }
        // The player may have bought credits.
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, () => SetInfo(Hangar.m_ShipSelect));
    }

    public override void Look(LobbyShips ships) => ships.MoveHangarWing();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        (own, row) = found;
        bool isVisit = IsVisit;
        CutForVisit(CostHeight, slots[0].Rect, slots[1].Rect);
        // Only the player's own squads are known.
        var wings = Array.ConvertAll([0, 1], it => isVisit ? null : WingOf(row.ShipGroupId, it));
        LobbyManager.ins.lobbyShips.ShowWings(wings[0]?.id ?? Squads.Empty, wings[1]?.id ?? Squads.Empty);
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].SetPilot(wings[i]);
            if (PLAY_DATA.ins.dataWingmanSlot.dic.TryGetValue(own.WingLevel(i), out var level))
                slots[i].SetData(level, isClosed: WhyNot(level).Any());
            if (isVisit)
                slots[i].HideOffer();
        }
    }

    public override void Hide()
    {
        LobbyManager.ins.lobbyShips.ShowWings(Squads.Empty, Squads.Empty);
        base.Hide();
    }

    const float CostHeight = 120;

    P_ShipData own;
    SHIP_DATA row;

    void ClickUpgrade(int place)
    {
        var lobby = LobbyManager.ins;
        int level = own.WingLevel(place);
        string why = string.Join('\n', WhyNot(PLAY_DATA.ins.dataWingmanSlot.dic[level]));
        if (why.Length > 0)
            lobby.uiTooltip.Refuse(why);
        else if (!slots[place].price.IsEnough)
            lobby.uiCharge.Show(RewardType.Money, lobby.uiTop.BackAddBeforeWindow, isShort: true);
        else
            NetworkManager.ins.SendUserShipWingmanLevelUp(own.RecordID, place, level, ship => ShowUpgrade(ship, place));
    }

    void ShowUpgrade(P_ShipData ship, int place)
    {
        if (!IsOpen || own != ship)
            return;
        slots[place].aniUpgrade.Play("UIFX_Card_Upgrade");
        LightUp();
    }

    /// <summary>What keeps a place from its next level, except credits.</summary>
    IEnumerable<string> WhyNot(WINGMAN_SLOT_DATA level)
    {
        if (row.Grade < level.shipGrade)
            yield return Utility.Fill(Text.Strings("SM_LimitShipGrade"), level.shipGrade);
        if (own.Level < level.shipLevel)
            yield return Utility.Fill(Text.Strings("SM_LimitShipLevel"), level.shipLevel);
    }

    /// <summary>The wingman of a lead, taken from the squads that the player has flown with; null if there is none.</summary>
    static SHIP_DATA? WingOf(int leader, int wing)
    {
        foreach (int[] squads in NetworkManager.ins.userData.PlayingShipList.Values)
            for (int place = 0; place + wing + 1 < squads.Length; place += CDefine.MaxStageShip)
                if (squads[place] == leader)
                    return PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(
                        Utility.GetShipRecordId(squads[place + wing + 1])
                    );
        return null;
    }
}

/// <summary>One of the two places for wingmen.</summary>
public sealed class UIShipsWingmanSlot : Component
{
    public Image imgPilot;
    public Text txtLv;

    /// <summary>Shown while the place is empty. Tells where wingmen are chosen.</summary>
    public Node objEmpty;
    public UILobbyShipGradeStatus status;

    /// <summary>The gauge of the place's level.</summary>
    public Image fill;
    public PriceTag price;
    public Node objNotMaxLevel;
    public Node objMaxLevel;

    /// <summary>The effect after an upgrade.</summary>
    public Animator aniUpgrade;
    public Action? fncUpgrade;

    /// <param name="pilot">The wingman's ship; null while the place is empty.</param>
    public void SetPilot(SHIP_DATA? pilot)
    {
        imgPilot.SetActive(pilot is not null);
        objEmpty.SetActive(pilot is null);
        imgPilot.Sprite = UIModelThumbs.Current?.GetSpritePilot(
            PLAY_DATA.ins.resPilotIcons.NameOf(pilot?.UserIcon ?? 0)
        );
    }

    /// <param name="wingData">The row of the place's current level.</param>
    /// <param name="isClosed">Whether something other than credits is missing for the next level.</param>
    public void SetData(WINGMAN_SLOT_DATA wingData, bool isClosed)
    {
        var levels = PLAY_DATA.ins.dataWingmanSlot.dic;
        var next = levels.GetValueOrDefault(wingData.slotLevel + 1);
        txtLv.Value = Utility.Fill(Text.Strings("SM_Level"), wingData.slotLevel);
        status.SetStat(Shown(wingData), Shown(next ?? wingData));
        fill.Fill = (float)wingData.slotLevel / levels.Count;
        objNotMaxLevel.SetActive(next is not null);
        objMaxLevel.SetActive(next is null);
        price.SetData(RewardType.Money, wingData.cost);
        price.Get<ButtonLook>()!.IsClosed = isClosed;
        status.SetOpen(!isClosed);
    }

    /// <summary>Shows only what the place has reached, because it is another player's. Call it after the other methods.</summary>
    public void HideOffer()
    {
        status.SetStat(status.txtValue.Value, status.txtValue.Value);
        foreach (var thing in (Node[])[objEmpty, objNotMaxLevel, objMaxLevel])
            thing.SetActive(false);
    }

    public void ClickUpgrade() => fncUpgrade?.Invoke();

    static string Shown(WINGMAN_SLOT_DATA level) => $"{Utility.Shown(level.Rate_ap_power_apply * 100)}%";
}
