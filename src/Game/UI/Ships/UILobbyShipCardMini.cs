using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The card of a ship where there is little room: its picture over one line. Its size is up to where it stands.</summary>
public sealed class UILobbyShipCardMini : ShipCard
{
    public Image imgShip;
    public Text txtLvValue;
    public Node objCheck;

    // What a squad tells of it: its leader's effect holds, it is at home in the stage's era, it rests after a battle in the league.
    public Node objLeaderLink;
    public Node objEraBonus;
    public Node m_ChallengeUseLock;

    public bool isViewLevel = true;

    /// <param name="isBtnUse">The card itself takes the clicks.</param>
    /// <param name="isOriginal">In the paint that it comes with.</param>
    public void SetData(int _shipID, bool isBtnUse = false, bool isOriginal = false) =>
        SetData(_shipID, Own(_shipID), isBtnUse, isOriginal);

    /// <summary>Another player's flagship, as its owner has painted and trained it.</summary>
    public void SetData(P_UserSimpleData data) =>
        SetData(Utility.ToId(data.FlagShip?.RecordID), data.FlagShip, isBtnUse: false, isOriginal: false);

    /// <summary>A ship as somebody has flown it in the league.</summary>
    public void SetData(P_ShipChall ship) =>
        SetData(
            Utility.ToId(ship.RecordID),
            new P_ShipData { Level = ship.Level, Decal = ship.Decal },
            isBtnUse: false,
            isOriginal: false
        );

    /// <summary>A ship of a group at a grade, or as the player has it. False when it is the one that is shown, or there is none.</summary>
    /// <param name="grade">-1 for any.</param>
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
        foreach (var mark in (Node[])[objCheck, objLeaderLink, objEraBonus, m_ChallengeUseLock])
            mark.SetActive(false);
        txtLvValue.Value = isViewLevel ? LevelOf(own) : "";
        btn.SetActive(isBtnUse);
    }
}
