namespace Vimra.Game;

// The collecting of rewards, one by one or all at once.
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

    /// <summary>Collects the rewards of one quest.</summary>
    void Claim(UIQuestData quest)
    {
        if (!HasRoom(quest))
            return;
        isCounting = true;
        NetworkManager.ins.SendQuestReward(quest.RecordID, Present)?.OnLost += () => isCounting = false;
    }

    /// <summary>Counts up the currencies at the top and the points by what a collected quest brings.</summary>
    void Count(UIQuestData quest)
    {
        if (quest is { IsForMembers: true, Rewards: [.. var own, var extra] })
            CountAchievement(own.FirstOrDefault(), isMSLock ? null : extra);
        else
            foreach (var reward in quest.Rewards)
                LobbyManager.ins.uiTop.GetAllShowGoods(reward.Type, reward.Stack);
        CountOn(quest.Exp);
    }

    /// <summary>
    /// Counts up a single currency for an achievement. The extra reward of members adds to it if it is the same currency, and
    /// counts alone only if the usual reward is no currency.
    /// </summary>
    /// <param name="own">The usual reward; null if there is none.</param>
    /// <param name="extra">The extra reward; null if the player isn't a member.</param>
    void CountAchievement(P_RewardData? own, P_RewardData? extra)
    {
        if (own?.Type is RewardType.Cash or RewardType.Money or RewardType.PlayToken)
            LobbyManager.ins.uiTop.GetAllShowGoods(own.Type, own.Stack + (extra?.Type == own.Type ? extra.Stack : 0));
        else if (extra is not null)
            LobbyManager.ins.uiTop.GetAllShowGoods(extra.Type, extra.Stack);
    }

    /// <summary>Shows the collected rewards, then counts up to the account's points.</summary>
    void Present(S2C_QuestReward reply)
    {
        NetworkManager.ins.ShowShips(
            [.. reply.RewardedList, .. reply.MemberShipRewardedList],
            () =>
            {
                var popup = LobbyManager.ins.uiRewardPopup;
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
