using Vimra.Engine;

namespace Vimra.Game;

// The start of the flight: checks the squads, and asks the server to open the stage.
public sealed partial class UILobbyShipSelect
{
    public ButtonObject btnStart;

    public void ClickStart()
    {
        // This is a second tap; the request is already on its way.
        if (NetworkConnector.ins.IsWaiting(start))
            return;
        // Licences and locked places may have changed since the ships were chosen.
        int[] chosen = [.. Squads.Ships];
        Squads.Fill(chosen);
        if (!Squads.Ships.SequenceEqual(chosen))
            ViewShip(Squads.FirstFilled);
        var popup = LobbyManager.ins.popup;
        if (!Sortie.HasMap)
            NetworkConnector.ins.NetworkError(nameof(Result.SE_DataMismatchStage), ResponseException.None);
        else if (Sortie.Obstacle is var (why, then))
            popup.Show(why, then);
        else if (Squads.Count == 0)
            popup.Show(Text.Strings(PLAY_DATA.SM_CamShipNot));
        else
            GameStart();
    }

    /// <summary>The last request to open a stage.</summary>
    RequestInfo? start;

    /// <summary>The key of the text that tells why no ship can be chosen; null if the player has one for this flight.</summary>
    string? WhyNoShip
    {
        get
        {
            var mode = LobbyManager.ins.ShipLists[Sortie.ListMode];
            SHIP_DATA[] ships = [.. mode.ShipsOf(sideType)];
            return ships.Length == 0 ? mode.Empty
                : ships.Any(Sortie.MayFly) ? null
                : ships.Any(it => Sortie.IsResting(it.ShipGroupId)) ? "SM_Ship_AllFlown"
                : "SM_Ship_NoLicence";
        }
    }

    /// <summary>What the start costs; null if it is free, or the server chooses the stage.</summary>
    StageEntryFacts? Entry => Sortie.Mode.EntryTo(Sortie.cur_stage_id);

    /// <summary>Shows the price of the start on both of its buttons.</summary>
    void ShowPrices()
    {
        if (!IsOpen)
            return;
        ShowPrice(price);
        ShowPrice(LobbyManager.ins.uiShipSelectFullMode.price);
    }

    void ShowPrice(PriceTag tag)
    {
        var entry = Entry;
        tag.SetData(entry?.Coin ?? RewardType.None, entry?.Price ?? 0, entry?.FullPrice ?? 0);
        tag.txtPrice.SetActive(entry is not null);
    }

    void GameStart()
    {
        var list = LobbyManager.ins.uiShipList;
        list.Fill(Sortie.ListMode, sideType);
        Sortie.KeepSquad([.. Squads.Ships]);
        start = Sortie.Mode.SendStageStart(
            Sortie.FlightOf(Squads) with
            {
                Callable = [.. list.ShowShipIndex],
                PartyUserID = m_SelectListParty?.m_UserSimpleData._id ?? "",
                PartyType = m_SelectListParty?.m_PartyType ?? EPartyType.None,
                CompanionShip = m_SelectListParty?.Ship?.id ?? -1,
            }
        );
        InputLock.HoldUntilAnswered(this, start);
    }

    /// <summary>Makes the button look closed if no ship is chosen. A press then tells why.</summary>
    void RefreshStartButton() => btnStart.Get<ButtonLook>()!.IsClosed = Squads.Count == 0;
}
