using Vimra.Engine;

namespace Vimra.Game;

// The companion, and the departure of the ships.
public sealed partial class UILobbyScoutShipSelect
{
    public UIScoutPlace friend;
    public UILobbyFriendSelect friendSelect;

    /// <summary>Covers the screen during the departure. A press skips it.</summary>
    public Node objLock;

    /// <summary>Opens the choice of a companion. If no stranger is known yet, the server is asked for one first.</summary>
    public void ClickSlotFriend()
    {
        if (PLAY_DATA.ins.GetPasserby(Errand.Side_Type, era: -1) is { } known)
            ShowFriendSelectPopup(known);
        else
            NetworkManager.ins.SendPasserby(RecommendType.Scout, Errand.Side_Type, 0, ShowFriendSelectPopup);
    }

    public void ClickFriendCancel()
    {
        ForgetParty();
        Sound(LeaveSound);
        ConditionCheck();
    }

    /// <summary>Shows the departure: the panels fade out, and the first ship flies to the place.</summary>
    public void ShowSendAction()
    {
        if (IsOpen)
            co_sendAction = StartRoutine(
                DoSendScout(
                    // During a guide the player may not have chosen any ship.
                    selectedPlayerShips.Count > 0
                        ? selectedPlayerShips[0]
                        : Utility.ToId(NetworkManager.ins.userData.FlagShip)
                )
            );
    }

    /// <summary>Ends the departure and returns to the errands. Called when the player skips it, too.</summary>
    public void EndSendAction()
    {
        string name = txtTitle.Value;
        co_sendAction.Stop();
        Crossfade.Begin();
        Hide();
        // The errand of a guide is gone if the player has skipped the guide meanwhile.
        if (new ScoutErrand(Errand).Flight is not null)
            LobbyManager.ins.popup.Show($"{name}\n{Text.Strings("SM_ScoutStart")}", null);
    }

    const float FadeSeconds = 0.5f;

    // The clip of the departure.
    const string Departure = "Send";

    // The most seconds for which the departure waits for the ship to load.
    const float MostSeconds = 3;

    // The companion; null for none.
    FriendSelectListData? selectedParty;
    Routine co_sendAction;

    void InitParty()
    {
        friend.btnSelectCancels.btn.Click.Add(ClickFriendCancel);
        NetworkConnector.Answers.Subscribe(nameof(Result.SE_InvalidGuildMember), this, RefreshSupport);
    }

    void ShowFriendSelectPopup(P_RecommendData? passerby)
    {
        // The player may have left the screen before the answer comes.
        if (IsOpen && !co_sendAction.IsRunning)
            friendSelect.Show(new(RecommendType.Scout, Errand.Side_Type, 0, passerby?.UserData), FriendSelect);
    }

    void FriendSelect(FriendSelectListData _selectParty)
    {
        selectedParty = _selectParty;
        friend.SetFriend(_selectParty.m_UserSimpleData);
        Sound(TakeSound);
        ConditionCheck();
    }

    /// <summary>
    /// Removes a companion who isn't in the player's guild any more, and requests its members again.
    /// </summary>
    void RefreshSupport()
    {
        NetworkManager.ins.SendGuildMemberData();
        ForgetParty();
        ConditionCheck();
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(nameof(Result.SE_InvalidGuildMember)), null);
    }

    void ForgetParty()
    {
        selectedParty = null;
        friend.SetFriend(null);
    }

    /// <param name="leader">The id of the ship that flies to the place.</param>
    IEnumerator<Wait> DoSendScout(int leader)
    {
        var lobby = LobbyManager.ins;
        var ships = lobby.lobbyShips;
        objLock.SetActive(true);
        lobby.uiTop.HideTop();
        lobby.uiTop.ChangeBottom(false);
        Tween.Alpha(group, 0, FadeSeconds);
        if (PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(leader) is { } ship)
            Sound(PLAY_DATA.ins.GetCommonSceneSound(ship.model)?.Arcwing_up ?? 0);
        var eye = lobby.space.Eye;
        if (eye != null && Template.TryMake("shows/send", eye.Node)?.Get<Animator>() is { } show)
        {
            eye.Enabled = true;
            bool isLoaded = false;
            int paint = Utility.ToId(NetworkManager.ins.userData.FindShip(leader)?.Decal);
            ships.SetShip(
                leader,
                paint,
                isOri: true,
                show.Node.Find("tranShip"),
                () => isLoaded = true,
                isLanding: false
            );
            for (float waited = 0; !isLoaded && waited < MostSeconds; waited += Time.Delta)
                yield return Wait.Frame;
            ships.SetBooter(1, FadeSeconds);
            show.Get<SoundAnimatorEvent>()!.m_IntorShipModel = ships.model.OrNull()?.str_name ?? "";
            show.Play(Departure);
            yield return Wait.Seconds(show.LengthOf(Departure));
        }
        EndSendAction();
    }
}
