using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The two places beside a ship that leads: who flies there, how much they bring, and what the next level of a place asks for.</summary>
public sealed class UILobbyShipsWingmanInfo : UILobbyShipsPage
{
    public UIShipsWingmanSlot[] slots;

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Wingman;

    public override void Look(LobbyShips ships) => ships.MoveHangarWing();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found || PLAY_DATA.ins.dataWingmanSlot.dic.Values.FirstOrDefault() is not { } first)
            return;
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].SetPilot(WingOf(found.Row.ShipGroupId, i));
            // No account has trained a place yet.
            slots[i].SetData(first, found.Row.Grade, found.Own.Level);
        }
    }

    /// <summary>Who flies beside a ship, in the squads that the player has flown with.</summary>
    static SHIP_DATA? WingOf(int leader, int wing)
    {
        foreach (int[] squads in NetworkManager.ins.userData.PlayingShipList.Values)
            for (int place = 0; place + wing + 1 < squads.Length; place += CDefine.MaxStageShip)
                if (squads[place] == leader)
                    return PLAY_DATA.ins.dataShip.GetShipDataToGroupID(squads[place + wing + 1]);
        return null;
    }
}

/// <summary>One of the places, at a level.</summary>
public sealed class UIShipsWingmanSlot : Component
{
    public Image imgPilot;
    public Text txtLv;
    public UILobbyShipGradeStatus status;

    /// <summary>Lit as far as the place has come.</summary>
    public Image fill;
    public PriceTag price;
    public Node objNotMaxLevel;
    public Node objMaxLevel;

    /// <param name="pilot">Whose ship it is; none while the place is empty.</param>
    public void SetPilot(SHIP_DATA? pilot)
    {
        imgPilot.SetActive(pilot is not null);
        imgPilot.Sprite = UIModelThumbs.Current?.GetSpritePilot(
            PLAY_DATA.ins.resPilotIcons.NameOf(pilot?.UserIcon ?? 0)
        );
    }

    /// <param name="wingData">The level that the place has.</param>
    public void SetData(WINGMAN_SLOT_DATA wingData, int shipGrade, int shipLv)
    {
        (data, this.shipGrade, this.shipLv) = (wingData, shipGrade, shipLv);
        var levels = PLAY_DATA.ins.dataWingmanSlot.dic;
        var next = levels.Values.FirstOrDefault(it => it.slotLevel > wingData.slotLevel);
        txtLv.Value = Utility.Fill(Text.Strings("SM_Level"), wingData.slotLevel);
        status.SetStat(Shown(wingData), Shown(next ?? wingData));
        fill.Fill = (float)wingData.slotLevel / levels.Count;
        objNotMaxLevel.SetActive(next is not null);
        objMaxLevel.SetActive(next is null);
        price.SetData(RewardType.Money, wingData.cost);
        price.Get<ButtonLook>()!.IsClosed = true;
    }

    /// <summary>Tells what the ship lacks for it. The training itself isn't open yet.</summary>
    public void ClickUpgrade()
    {
        string why = string.Join('\n', WhyNot());
        LobbyManager.ins.uiTooltip.Refuse(why.Length > 0 ? why : Text.Strings(PLAY_DATA.SM_RaderMoveNot));
    }

    WINGMAN_SLOT_DATA data;
    int shipGrade;
    int shipLv;

    static string Shown(WINGMAN_SLOT_DATA level) => $"{Utility.Shown(level.Rate_ap_power_apply * 100)}%";

    IEnumerable<string> WhyNot()
    {
        if (shipGrade < data.shipGrade)
            yield return Utility.Fill(Text.Strings("SM_LimitShipGrade"), data.shipGrade);
        if (shipLv < data.shipLevel)
            yield return Utility.Fill(Text.Strings("SM_LimitShipLevel"), data.shipLevel);
    }
}
