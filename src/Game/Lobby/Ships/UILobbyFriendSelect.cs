using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Chooses a companion on a sheet, which closes with the choice: for errands, and wherever the screen behind has to stay.</summary>
[One]
public sealed class UILobbyFriendSelect : UIPopupBase
{
    public CompanionList list;

    /// <summary>What friends have brought from errands.</summary>
    public ButtonObject btnScoutReward;

    /// <summary>A press on that.</summary>
    public Action? m_FriendRewardCallBack;

    /// <inheritdoc cref="CompanionList.Show"/>
    public void Show(
        RecommendType what,
        SideType side,
        int era,
        P_UserSimpleData? passerby,
        string selected,
        Action<FriendSelectListData> told
    )
    {
        Show();
        btnScoutReward.SetActive(what == RecommendType.Scout && m_FriendRewardCallBack is not null);
        list.Show(what, side, era, passerby, selected, SelectFriend);

        void SelectFriend(FriendSelectListData chosen)
        {
            Hide();
            told(chosen);
        }
    }

    public void ClickScoutReward() => m_FriendRewardCallBack?.Invoke();

    protected override void CreateList() =>
        list.Init(static why => LobbyManager.ins.uiTooltip.Refuse(why), UILobbyMaxValue.CheckMaxFriendPlay);
}
