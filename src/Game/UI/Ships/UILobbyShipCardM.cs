using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The card of a ship of middle size: in squads, and among rewards. In a squad its place stands for its name.</summary>
public sealed class UILobbyShipCardM : ShipCard
{
    public Image imgShip;
    public Text objLevel;
    public Node objNew;

    // What a squad tells of it: it leads, its leader's effect holds, it is at home in the stage's era.
    public Node objLB;
    public Node objLBmark;
    public Node objEraBonus;
    public Node m_ChallengeUseLock;

    /// <summary>Tells which ships the player has not looked at yet.</summary>
    public bool IS_CHECK_NEW;

    /// <param name="isUserShip">With the level of the player's own ship.</param>
    /// <param name="isBtnUse">The card itself takes the clicks.</param>
    /// <param name="isOriginal">In the paint that it comes with.</param>
    public void SetData(int _shipID, bool isUserShip, bool isBtnUse = false, bool isOriginal = false)
    {
        foreach (var mark in (Node[])[objLB, objLBmark, objEraBonus, m_ChallengeUseLock, objNew])
            mark.SetActive(false);
        var own = Own(_shipID);
        if (!Draw(_shipID, own, isOriginal))
            return;
        txtName.OrNull()?.SetActive(true);
        objLevel.Value = isUserShip ? LevelOf(own) : "";
        objNew.SetActive(
            IS_CHECK_NEW && NetworkManager.ins.newShip.GetValueOrDefault(shipdata!.type_side)?.Contains(_shipID) == true
        );
        btn.SetActive(isBtnUse);
    }

    /// <summary>It leads its squad: that stands for its name.</summary>
    public void SetLeader(bool isLeader)
    {
        objLB.SetActive(isLeader);
        txtName.OrNull()?.SetActive(!isLeader);
    }

    protected override Image Picture => imgShip;
}
