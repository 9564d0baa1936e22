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
        var (lobby, data) = (LobbyManager.ins, PLAY_DATA.ins);
        Squads.TakeOff(Sortie);
        data.PLAY_FRIEND_SHIP = m_SelectListParty?.Ship?.id ?? -1;
        lobby.uiShipList.Fill(Sortie.ListMode, sideType);
        data.m_ShipListIndex = [.. lobby.uiShipList.ShowShipIndex];
        (data.m_SkillSummonShipData, data.m_SkillFriendSummonData) = (null, null);
        Sortie.KeepSquad([.. Squads.Ships]);
        start = Sortie.Start(
            m_SelectListParty?.m_UserSimpleData._id ?? "",
            m_SelectListParty?.m_PartyType ?? EPartyType.None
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
