using Vimra.Engine;

namespace Vimra.Game;

// The companion: another player's flagship that flies along.
public sealed partial class UILobbyShipSelect
{
    public UILobbyShipPartner partner;

    /// <summary>The companion; null for none.</summary>
    public FriendSelectListData? m_SelectListParty { get; private set; }

    /// <summary>Opens the choice of a companion. If no stranger is known yet, the server is asked for one first.</summary>
    public void OnClickFriendBtn()
    {
        if (PLAY_DATA.ins.GetPasserby(sideType, Sortie.Era) is { } known)
            ShowFriendList(known);
        else
            NetworkManager.ins.SendPasserby(RecommendType.Stage, sideType, Math.Max(0, Sortie.Era), ShowFriendList);
    }

    public void OnClickFriendCancel()
    {
        ShowParty(null);
        SoundManager.Instance.OrNull()?.UIPlaySound(LeaveSound);
    }

    void InitParty()
    {
        partner.Init(OnClickFriendBtn, OnClickFriendCancel);
        // If the server refuses the companion, the next press must not send the same one again.
        foreach (
            string why in (string[])
                [
                    nameof(Result.SE_InvalidGuildMember),
                    nameof(Result.SE_NotAllowedParty),
                    nameof(Result.SE_MismatchPartyCoolTime),
                ]
        )
            NetworkConnector.Answers.Join(why, partner, () => RefreshSupport(why));
    }

    /// <summary>
    /// Removes a companion whom the server has refused. Its guild may have changed, so the members are requested again.
    /// </summary>
    void RefreshSupport(string why)
    {
        if (m_SelectListParty?.m_PartyType == EPartyType.Guild)
            NetworkManager.ins.SendGuildMemberData();
        ForgetParty();
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(why), null);
    }

    void ForgetParty() => ShowParty(null);

    void ShowParty(FriendSelectListData? chosen)
    {
        m_SelectListParty = chosen;
        partner.Show(Sortie.Companion, chosen);
        LobbyManager.ins.uiShipSelectFullMode.Refresh();
    }

    void ShowFriendList(P_RecommendData? passerby)
    {
        // The player may have left the screen before the answer comes.
        if (IsOpen && Sortie.Companion == Door.Open)
            LobbyManager.ins.partySelect.Show(
                RecommendType.Stage,
                sideType,
                Sortie.Era,
                passerby?.UserData,
                m_SelectListParty?.m_UserSimpleData._id ?? "",
                FriendCallback
            );
    }

    void FriendCallback(FriendSelectListData chosen)
    {
        ShowParty(chosen);
        SoundManager.Instance.OrNull()?.UIPlaySound(TakeSound);
    }
}
