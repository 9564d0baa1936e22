using Vimra.Engine;

namespace Vimra.Game;

// The start: the squads become those of the battle, and the server is asked to open the stage.
public sealed partial class UILobbyShipSelect
{
    public ButtonObject btnStart;

    public void ClickStart()
    {
        // The second tap.
        if (NetworkConnector.ins.IsWaiting(start))
            return;
        // Licences, errands and places may have changed since they were chosen.
        int[] chosen = [.. Squads.Ships];
        Squads.Fill(chosen);
        if (!Squads.Ships.SequenceEqual(chosen))
            ViewShip(FirstFilled);
        var popup = LobbyManager.ins.popup;
        if (!Sortie.HasMap)
            NetworkConnector.ins.NetworkError(nameof(Result.SE_DataMismatchStage), ResponseException.None);
        else if (Sortie.Obstacle is var (why, then))
            popup.Show(why, then);
        else if (Squads.Count == 0)
            popup.Show(Text.Strings("SM_CamShipNot"), null);
        else if (Entry is { HasFuel: false } entry)
            LobbyManager.ins.uiCharge.Show(entry.Coin, BackAddBeforeWindow, isShort: true);
        else
            GameStart();
    }

    RequestInfo? start;

    StageEntryFacts? Entry => Sortie.Mode.EntryTo(Sortie.cur_stage_id);

    /// <summary>What the start takes.</summary>
    internal void ShowPrice(PriceTag tag)
    {
        var entry = Entry;
        tag.SetData(entry?.Coin ?? RewardType.None, entry?.Price ?? 0, entry?.FullPrice ?? 0);
        tag.txtPrice.SetActive(entry is not null);
    }

    void GameStart()
    {
        var callable = LobbyManager.ins.uiShipList;
        callable.Fill(Sortie.ListMode, sideType);
        Sortie.KeepSquad([.. Squads.Ships]);
        start = Sortie.Mode.SendStageStart(
            Sortie.FlightOf(Squads) with
            {
                Callable = [.. callable.ShowShipIndex],
                PartyUserID = m_SelectListParty?.m_UserSimpleData._id ?? "",
                PartyType = m_SelectListParty?.m_PartyType ?? EPartyType.None,
                CompanionShip = m_SelectListParty?.Ship?.id ?? -1,
            }
        );
        StartRoutine(WaitForStart());
    }

    /// <summary>Without ships the button stands back; a press tells why.</summary>
    void RefreshStartButton() => btnStart.Get<ButtonLook>()!.IsClosed = Squads.Count == 0;

    /// <summary>Whoever has started doesn't leave for another screen: the battle would come over that one.</summary>
    IEnumerator<Wait> WaitForStart()
    {
        try
        {
            InputLock.Hold(this);
            while (NetworkConnector.ins.IsWaiting(start))
                yield return Wait.Frame;
        }
        finally
        {
            InputLock.Release(this);
        }
    }
}
