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
        ShowParty(chosen: null);
        SoundManager.Instance.UIPlaySound(LeaveSound);
    }

    void InitParty()
    {
        partner.Init(OnClickFriendBtn, OnClickFriendCancel);
        NetworkConnector.Answers.Subscribe(nameof(Result.SE_InvalidGuildMember), partner, RefreshSupport);
    }

    /// <summary>
    /// Removes a companion who isn't in the player's guild any more, and requests its members again.
    /// </summary>
    void RefreshSupport()
    {
        NetworkManager.ins.SendGuildMemberData();
        ForgetParty();
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(nameof(Result.SE_InvalidGuildMember)));
    }

    void ForgetParty() => ShowParty(chosen: null);

    internal void ShowParty(FriendSelectListData? chosen)
    {
        m_SelectListParty = chosen;
        partner.Show(Sortie.Companion, chosen);
        choice.RefreshParty();
        LobbyManager.ins.uiShipSelectFullMode.Refresh();
    }

    void ShowFriendList(P_RecommendData? passerby)
    {
        var page = LobbyManager.ins.partySelect;
        // The player may have left the screen before the answer comes.
        if (!IsOpen || page.IsOpen || Sortie.Companion != CompanionAccess.Open)
            return;
        string selected = m_SelectListParty?.m_UserSimpleData._id ?? "";
        var query = new CompanionQuery(RecommendType.Stage, sideType, Sortie.Era, passerby?.UserData, selected);
        choice.ShowParty(() => page.Show(query, FriendCallback));
    }

    void FriendCallback(FriendSelectListData chosen)
    {
        ShowParty(chosen);
        SoundManager.Instance.UIPlaySound(TakeSound);
    }
}
