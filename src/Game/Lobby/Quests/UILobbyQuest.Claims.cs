namespace Vimra.Game;

/// <summary>The part of the screen that collects rewards, one by one or all at once.</summary>
public sealed partial class UILobbyQuest
{
    public void ClickGetAll()
    {
        var ready = ReadyTogether();
        if (ready.Count > 0 && ready.TrueForAll(HasRoom))
            NetworkManager.ins.SendQuestRewardAll(
                [.. ready.Select(static it => it.RecordID)],
                reply => show.Start(rows, ready, Count, () => Present(reply))
            );
    }

    /// <summary>Ends the show of collected rewards.</summary>
    public void ClickGetAllSkip() => show.End();

    QuestShow show;

    /// <summary>The quests whose rewards can be collected together.</summary>
    List<UIQuestData> ReadyTogether() =>
        rows.FindAll(static it => it.State == UILobbyQuestItem.QuestState.RewardAble && !QuestBook.IsTakenAlone(it));

    /// <summary>
    /// Whether the account has room for a quest's rewards. The extra reward of members isn't checked, because it never gets lost.
    /// </summary>
    static bool HasRoom(UIQuestData quest) =>
        quest.Rewards.SkipLast(quest.IsForMembers ? 1 : 0).All(static it => UILobbyMaxValue.CheckMaxReward(it.Type));

    void Claim(UIQuestData quest)
    {
        if (!HasRoom(quest))
            return;
        isCounting = true;
        NetworkManager.ins.SendQuestReward(quest.RecordID, Present)?.OnLost += () => isCounting = false;
    }

    void Count(UIQuestData quest)
    {
        bool isMember = !quest.IsForMembers || Purchase.HeldOf(QuestBook.Membership!) is not null;
        var gains = quest.Rewards.SkipLast(isMember ? 0 : 1).Select(static it => (it.Type, it.Stack)).ToList();
        // An achievement has one mark at the top. The extra reward of members adds to it if it is the same currency.
        if (
            quest.IsForMembers
            && gains is [(RewardType.Cash or RewardType.Money or RewardType.PlayToken, _) own, var extra]
        )
            gains = [(own.Type, own.Stack + (extra.Type == own.Type ? extra.Stack : 0))];
        foreach (var (type, stack) in gains)
            lobby.uiTop.GetAllShowGoods(type, stack);
        CountOn(quest.Exp);
    }

    void Present(S2C_QuestReward reply)
    {
        NetworkManager.ins.ShowShips(
            [.. reply.RewardedList, .. reply.MemberShipRewardedList],
            () =>
            {
                var popup = lobby.uiRewardPopup;
                popup.SetItems(reply.RewardedList, reply.MemberShipRewardedList);
                popup.SetGuildInfo(reply.GuildExp, reply.GuildContrib);
                popup.fncOK = () =>
                {
                    NetworkManager.Screens.Publish(ScreenEvent.Goods);
                    AddExp();
                };
            }
        );
        if (!IsOpen)
            return;
        SetListRefresh();
        // What else can be collected stands at the top.
        grid.SetPosition(0);
    }
}
