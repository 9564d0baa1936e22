using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The middle-sized card of a ship, in squads and among rewards. The leader of a squad has a mark instead of its name.
/// </summary>
public sealed class UILobbyShipCardM : ShipCard
{
    public Image imgShip;
    public Text objLevel;
    public Node objNew;

    /// <summary>Shown if the ship leads its squad.</summary>
    public Node objLB;

    /// <summary>Shown if the leader's bonus reaches the ship.</summary>
    public Node objLBmark;

    /// <summary>Shown if the ship belongs to the stage's era.</summary>
    public Node objEraBonus;

    /// <summary>Shown while the ship rests after a flight in the league.</summary>
    public Node m_ChallengeUseLock;

    /// <summary>Whether ships that the player hasn't looked at yet are marked.</summary>
    public bool IS_CHECK_NEW;

    /// <param name="isUserShip">Whether to show the level of the player's own ship.</param>
    /// <param name="isBtnUse">Whether the card itself takes the clicks.</param>
    /// <param name="isOriginal">Whether to show the paint that the ship comes with.</param>
    public void SetData(int _shipID, bool isUserShip, bool isBtnUse = false, bool isOriginal = false)
    {
        foreach (var mark in (Node[])[objLB, objLBmark, objEraBonus, m_ChallengeUseLock, objNew])
            mark.SetActive(false);
        var own = NetworkManager.ins.userData.FindShip(_shipID);
        if (!Draw(_shipID, own, isOriginal))
            return;
        txtName.OrNull()?.SetActive(true);
        objLevel.Value = isUserShip ? LevelOf(own) : "";
        objNew.SetActive(
            IS_CHECK_NEW && NetworkManager.ins.newShip.GetValueOrDefault(shipdata!.type_side)?.Contains(_shipID) == true
        );
        btn.SetActive(isBtnUse);
    }

    /// <summary>Shows what a ship means for a stage. Call it after SetData, which clears these marks.</summary>
    /// <param name="hasBuff">Whether the leader's bonus reaches the ship.</param>
    /// <param name="isOfEra">Whether the ship belongs to the stage's era.</param>
    /// <param name="isResting">Whether the ship rests after a flight in the league.</param>
    public void SetStageMarks(bool hasBuff, bool isOfEra, bool isResting)
    {
        objLBmark.SetActive(hasBuff);
        objEraBonus.SetActive(isOfEra);
        m_ChallengeUseLock.SetActive(isResting);
    }

    /// <summary>Shows the mark of the leader instead of the ship's name. Call it after SetData, too.</summary>
    public void SetLeader(bool isLeader)
    {
        objLB.SetActive(isLeader);
        txtName.OrNull()?.SetActive(!isLeader);
    }

    protected override Image Picture => imgShip;
}
