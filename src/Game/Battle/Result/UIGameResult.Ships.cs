using Vimra.Engine;

namespace Vimra.Game;

// The ships that flew, and the ace among them.
public sealed partial class UIGameResult
{
    /// <summary>
    /// The index of the ship with the most damage; of equal ones the first. Without any damage, the first ship that flew.
    /// </summary>
    internal static int AceOf(ReadOnlySpan<ulong> damage, ReadOnlySpan<int> ships)
    {
        int best = 0;
        for (int i = 1; i < damage.Length; i++)
            if (damage[i] > damage[best])
                best = i;
        if (damage.Length > 0 && damage[best] > 0)
            return best;
        for (int i = 0; i < ships.Length; i++)
            if (ships[i] > 0)
                return i;
        return 0;
    }

    /// <summary>The distance between the left edges of two cards.</summary>
    const float CardStep = 184;

    /// <summary>How far the card of the ace stands above the others.</summary>
    const float AceLift = 16;

    readonly List<UILobbyShipCard> cards = [];

    void ShowShips()
    {
        int ace = AceOf(Battle.player_damage, Data.PLAY_SHIP);
        int count = Enumerable.Range(0, rectResultCardParents.Length).Count(static it => ShipIn(it) > 0);
        // The cards stand in the middle, without gaps.
        // Each parent stands one step farther right than the one before it. A squad without a ship moves those after it back.
        float x = (rectResultCardParents.Length - count) * CardStep / 2;
        for (int i = 0; i < rectResultCardParents.Length; i++)
        {
            int ship = ShipIn(i);
            rectAceCards[i].SetActive(ship > 0);
            bool isAce = i == ace && ship > 0;
            objAceCardTxts[i].SetActive(isAce);
            objAceCardFX[i].SetActive(isAce);
            rectAceCards[i].Anchored = new(x, isAce ? AceLift : 0);
            if (ship > 0)
                FillCard(i, ship);
            else
                x -= CardStep;
        }
    }

    void FillCard(int place, int ship)
    {
        var card = CardIn(place);
        card.SetData(ship, false);
        // Lent ships have a level of their own.
        if (Data.DATA_STAGE is EPIC_STAGE_DATA story)
            card.objLv.txt!.Value = Utility.Fill(Text.Strings("SM_Level"), story.LevelsAt(place).Level);
    }

    /// <summary>The id of the squad's lead in the ship table; 0 for none, and after a league run, which shows no ships.</summary>
    static int ShipIn(int squad)
    {
        int id = Data.PLAY_SHIP.ElementAtOrDefault(squad);
        if (id < 1 || BattleRules.Now.IsRun)
            return 0;
        return Data.DATA_STAGE is EPIC_STAGE_DATA || Data.IS_GUEST
            ? Battle.list_player.ElementAtOrDefault(squad).OrNull()?.data_ship.id ?? 0
            : Utility.ToId(Account.FindShip(id)?.RecordID);
    }

    UILobbyShipCard CardIn(int place)
    {
        while (cards.Count <= place)
        {
            var card = Node.Copy(Battle.mgrUI.prefabCard, rectResultCardParents[cards.Count]);
            card.SetActive(true);
            cards.Add(card);
        }
        return cards[place];
    }
}
