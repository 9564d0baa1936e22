using Vimra.Engine;

namespace Vimra.Game;

// Somebody else's flagship may fly along.
public sealed partial class UILobbyShipSelect
{
    public UILobbyShipPartner partner;

    /// <summary>Who flies along; none for nobody.</summary>
    public FriendSelectListData? m_SelectListParty { get; private set; }

    /// <summary>Lets the player choose. A stranger who passes by is asked for first, unless there is one.</summary>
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
        // Whom the server refuses isn't asked again by the next press.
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

    /// <summary>Who was to fly along can't. The guild may have changed meanwhile.</summary>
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
        // The answer may come when the player has gone on.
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
