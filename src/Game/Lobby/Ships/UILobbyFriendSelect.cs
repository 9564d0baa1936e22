using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A popup to choose a companion, which closes with the choice. Used for errands, and where the screen behind it must stay.
/// </summary>
[SceneSingleton]
public sealed class UILobbyFriendSelect : UIPopupBase
{
    public CompanionList list;

    /// <summary>Opens the rewards that the player's friends have brought from errands.</summary>
    public ButtonObject btnScoutReward;

    /// <summary>Called when btnScoutReward is pressed.</summary>
    public Action? m_FriendRewardCallBack;

    /// <inheritdoc cref="CompanionList.Show"/>
    public void Show(CompanionQuery query, Action<FriendSelectListData> done)
    {
        Show();
        btnScoutReward.SetActive(query.What == RecommendType.Scout && m_FriendRewardCallBack is not null);
        list.Show(query, SelectFriend);

        void SelectFriend(FriendSelectListData chosen)
        {
            Hide();
            done(chosen);
        }
    }

    public void ClickScoutReward() => m_FriendRewardCallBack?.Invoke();

    protected override void CreateList() =>
        list.Init(static why => LobbyManager.ins.uiTooltip.Refuse(why), UILobbyMaxValue.CheckMaxFriendPlay);
}
