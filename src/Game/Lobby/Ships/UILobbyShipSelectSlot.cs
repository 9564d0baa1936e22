using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place in a squad, with its ship or empty.</summary>
public sealed class UILobbyShipSelectSlot : Component
{
    public ButtonObject btnSel;
    public Node objIcon;
    public Node objLock;
    public Node txtPlace;

    /// <summary>The ship's bonus in an event.</summary>
    public Node uiEventBonusLabel;
    public Text txtEventBonus;
    public Group selectedShipCardLayout;
    public UILobbyShipCardM card;

    /// <summary>The frame around the ship on show.</summary>
    public Node btnSelSelet;

    /// <summary>The name of a place: leader, left or right wing.</summary>
    public static string NameOf(int place) => Text.Strings(names[place % Squads.Size]);

    /// <param name="seen">The place of the ship on show; -1 for none.</param>
    public void SetSlotData(Squads squads, int place, int seen, Sortie sortie)
    {
        int ship = squads.Ships[place];
        int leader = Squads.LeaderOf(place);
        bool isThere = ship != Squads.Empty;
        bool isUsable = squads.IsUsable(place);
        if (ship != shownShip)
            Swap(selectedShipCardLayout, isThere);
        shownShip = ship;
        objIcon.SetActive(!isThere && isUsable);
        txtPlace.SetActive(!isThere && isUsable);
        objLock.SetActive(!isUsable);
        btnSelSelet.SetActive(place == seen);
        int bonus = isThere ? sortie.BonusOf(ship) : 0;
        uiEventBonusLabel.SetActive(bonus > 0);
        txtEventBonus.Value = Utility.Fill(Text.Strings("SM_EventStage_BonusPer"), bonus);
        if (!isThere)
            return;
        var row = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ship);
        var marks = new SquadMarks(
            IsLeader: place == leader,
            HasBuff: UIShipLeaderBuff.IsBuff(squads.Ships[leader], ship),
            IsOfEra: row?.Era_Type == sortie.StageEra,
            IsResting: row is not null && sortie.IsResting(row.ShipGroupId)
        );
        card.SetData(ship, isUserShip: true, marks: marks);
        card.txtName.OrNull()?.Value = NameOf(place);
    }

    /// <summary>Fades a card in for another ship or companion, or out if the place is empty now.</summary>
    internal static void Swap(Group card, bool isThere)
    {
        Tween.Cancel(card.Node);
        if (isThere)
            card.Alpha = 0;
        card.SetActive(true);
        Tween.Alpha(card, isThere ? 1 : 0, SwapSeconds, done: () => card.SetActive(isThere));
    }

    const float SwapSeconds = 0.15f;

    static readonly string[] names = ["SM_ShipSlot_Leader", "SM_ShipSlot_Left", "SM_ShipSlot_Right"];

    int shownShip = Squads.Empty;
}
