using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The small card of a ship: its picture over one line. The screen sets its size.</summary>
public sealed class UILobbyShipCardMini : ShipCard
{
    public Image imgShip;
    public Text txtLvValue;
    public Node objCheck;

    /// <summary>Shown if the leader's bonus reaches the ship.</summary>
    public Node objLeaderLink;

    /// <summary>Shown while the ship rests after a flight in the league.</summary>
    public Node m_ChallengeUseLock;

    public bool isViewLevel = true;

    /// <param name="isBtnUse">Whether the card itself takes the clicks.</param>
    /// <param name="isOriginal">Whether to show the paint that the ship comes with.</param>
    public void SetData(int _shipID, bool isBtnUse = false, bool isOriginal = false) =>
        SetData(_shipID, NetworkManager.ins.userData.FindShip(_shipID), isBtnUse, isOriginal);

    /// <summary>Shows another player's flagship, with its owner's paint and its level.</summary>
    public void SetData(P_UserSimpleData data) =>
        SetData(Utility.ToId(data.FlagShip?.RecordID), data.FlagShip, isBtnUse: false, isOriginal: false);

    /// <summary>Shows a ship as a player has flown it in the league.</summary>
    public void SetData(P_ShipChall ship) =>
        SetData(
            Utility.ToId(ship.RecordID),
            new P_ShipData { Level = ship.Level, Decal = ship.Decal },
            isBtnUse: false,
            isOriginal: false
        );

    /// <summary>Shows the ship of a group at a grade. False if the card shows it already, or there is no such ship.</summary>
    /// <param name="grade">-1 for the grade that the player has.</param>
    public bool SetDataForGroup(int groupID, int grade)
    {
        var ships = PLAY_DATA.ins.dataShip;
        int id = Utility.GetShipRecordId(groupID);
        if (grade > 0 && ships.dicGroupShipList.GetValueOrDefault(groupID)?.ElementAtOrDefault(grade - 1) is { } wanted)
            id = wanted.id;
        if (id == 0)
            id = ships.GetShipDataToGroupID(groupID)?.id ?? 0;
        if (id == 0 || id == shipdata?.id)
            return false;
        SetData(id);
        return true;
    }

    protected override Image Picture => imgShip;

    void SetData(int id, P_ShipData? own, bool isBtnUse, bool isOriginal)
    {
        if (!Draw(id, own, isOriginal))
            return;
        foreach (var mark in (Node[])[objCheck, objLeaderLink, m_ChallengeUseLock])
            mark.SetActive(false);
        txtLvValue.Value = isViewLevel ? LevelOf(own) : "";
        btn.SetActive(isBtnUse);
    }
}
