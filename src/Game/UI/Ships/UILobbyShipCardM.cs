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
    /// <param name="marks">What the ship means for its squad; nothing on cards elsewhere.</param>
    public void SetData(
        int _shipID,
        bool isUserShip,
        bool isBtnUse = false,
        bool isOriginal = false,
        SquadMarks marks = default
    )
    {
        objLB.SetActive(marks.IsLeader);
        objLBmark.SetActive(marks.HasBuff);
        objEraBonus.SetActive(marks.IsOfEra);
        m_ChallengeUseLock.SetActive(marks.IsResting);
        objNew.SetActive(false);
        var own = NetworkManager.ins.userData.FindShip(_shipID);
        if (!Draw(_shipID, own, isOriginal))
            return;
        txtName.OrNull()?.SetActive(!marks.IsLeader);
        objLevel.Value = isUserShip ? LevelOf(own) : "";
        objNew.SetActive(
            IS_CHECK_NEW && NetworkManager.ins.newShip.GetValueOrDefault(shipdata!.type_side)?.Contains(_shipID) == true
        );
        btn.SetActive(isBtnUse);
    }

    protected override Image Picture => imgShip;
}

/// <summary>What a ship means for its squad and for the stage that the squad will fly.</summary>
/// <param name="IsLeader">Whether the ship leads the squad. Its card has a mark instead of its name then.</param>
/// <param name="HasBuff">Whether the leader's bonus reaches the ship.</param>
/// <param name="IsOfEra">Whether the ship belongs to the stage's era.</param>
/// <param name="IsResting">Whether the ship rests after a flight in the league.</param>
public readonly record struct SquadMarks(bool IsLeader, bool HasBuff, bool IsOfEra, bool IsResting);
