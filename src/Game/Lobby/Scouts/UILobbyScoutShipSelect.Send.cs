using Vimra.Engine;

namespace Vimra.Game;

// Who flies along, and how they leave.
public sealed partial class UILobbyScoutShipSelect
{
    public UIScoutPlace friend;
    public UILobbyFriendSelect friendSelect;

    /// <summary>Keeps presses from the screen while they leave; one may skip that.</summary>
    public Node objLock;

    /// <summary>Lets the player choose a companion. A stranger who passes by is asked for first, unless there is one.</summary>
    public void ClickSlotFriend()
    {
        if (PLAY_DATA.ins.GetPasserby(scoutData!.Side_Type, -1) is { } known)
            ShowFriendSelectPopup(known);
        else
            NetworkManager.ins.SendPasserby(RecommendType.Scout, scoutData.Side_Type, 0, ShowFriendSelectPopup);
    }

    public void ClickFriendCancel()
    {
        ForgetParty();
        Sound(LeaveSound);
        ConditionCheck();
    }

    /// <summary>They are on their way: the screen gives way to the place, and the first of them flies into the light.</summary>
    public void ShowSendAction()
    {
        if (IsOpen)
            co_sendAction = StartRoutine(
                DoSendScout(
                    // In a guide they may leave without anybody chosen.
                    selectedPlayerShips.Count > 0
                        ? selectedPlayerShips[0]
                        : Utility.ToId(NetworkManager.ins.userData.FlagShip)
                )
            );
    }

    /// <summary>Back to the errands, also when the player doesn't want to see it.</summary>
    public void EndSendAction()
    {
        string name = txtTitle.Value;
        co_sendAction.Stop();
        Crossfade.Begin();
        Hide();
        LobbyManager.ins.popup.Show($"{name}\n{Text.Strings("SM_ScoutStart")}", null);
    }

    const float FadeSeconds = 0.5f;

    // However long a ship takes to load, the player doesn't wait longer.
    const float MostSeconds = 3;

    FriendSelectListData? selectedParty;
    Routine co_sendAction;

    void InitParty()
    {
        friend.btnSelectCancels.btn.Click.Add(ClickFriendCancel);
        // Whom the server refuses isn't asked again by the next press.
        foreach (
            string why in (string[])
                [
                    nameof(Result.SE_InvalidGuildMember),
                    nameof(Result.SE_NotAllowedParty),
                    nameof(Result.SE_MismatchPartyCoolTime),
                ]
        )
            NetworkConnector.Answers.Join(why, this, () => RefreshSupport(why));
    }

    void ShowFriendSelectPopup(P_RecommendData? passerby)
    {
        // The answer may come when the player has gone on.
        if (IsOpen && !co_sendAction.IsRunning)
            friendSelect.Show(
                RecommendType.Scout,
                scoutData!.Side_Type,
                0,
                passerby?.UserData,
                selectedParty?.m_UserSimpleData._id ?? "",
                FriendSelect
            );
    }

    void FriendSelect(FriendSelectListData _selectParty)
    {
        selectedParty = _selectParty;
        friend.SetFriend(_selectParty.m_UserSimpleData);
        Sound(TakeSound);
        ConditionCheck();
    }

    /// <summary>Who was to fly along can't. The guild may have changed meanwhile.</summary>
    void RefreshSupport(string why)
    {
        if (selectedParty?.m_PartyType == EPartyType.Guild)
            NetworkManager.ins.SendGuildMemberData();
        ForgetParty();
        ConditionCheck();
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(why), null);
    }

    void ForgetParty()
    {
        selectedParty = null;
        friend.SetFriend(null);
    }

    IEnumerator<Wait> DoSendScout(int leader)
    {
        var (lobby, ships) = (LobbyManager.ins, LobbyManager.ins.lobbyShips);
        objLock.SetActive(true);
        lobby.uiTop.HideTop();
        lobby.uiTop.ChangeBottom(false);
        Tween.Alpha(group, 0, FadeSeconds);
        var eye = lobby.space.Eye;
        if (eye != null && Template.TryMake("shows/send", eye.Node)?.Get<Animator>() is { } show)
        {
            eye.Enabled = true;
            bool hasCome = false;
            int paint = Utility.ToId(NetworkManager.ins.userData.ShipList.GetValueOrDefault($"{leader}")?.Decal);
            ships.SetShip(leader, paint, true, show.Node.Find("tranShip"), () => hasCome = true, isLanding: false);
            for (float waited = 0; !hasCome && waited < MostSeconds; waited += Time.Delta)
                yield return Wait.Frame;
            ships.SetBooter(1, FadeSeconds);
            show.Play("Send");
            yield return Wait.Seconds(show.LengthOf("Send"));
        }
        EndSendAction();
    }
}
