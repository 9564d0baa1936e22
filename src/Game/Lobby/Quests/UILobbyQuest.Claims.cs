namespace Vimra.Game;

/// <summary>Collecting one thing, or all that is done: then row after row lights up and makes room, until the player presses.</summary>
public sealed partial class UILobbyQuest
{
    public void ClickGetAll()
    {
        var ready = ReadyTogether();
        if (ready.Count > 0 && ready.TrueForAll(HasRoom))
            NetworkManager.ins.SendQuestRewardAll(
                [.. ready.Select(static it => it.RecordID)],
                reply =>
                {
                    if (IsOpen)
                        show.Start(rows, ready, Count, () => Present(reply));
                    else
                        Present(reply);
                }
            );
    }

    /// <summary>The player has seen enough.</summary>
    public void ClickGetAllSkip() => show.End();

    QuestShow show;

    /// <summary>What is done, but for boxes that are opened by themselves.</summary>
    List<UIQuestData> ReadyTogether() =>
        rows.FindAll(static it => it.State == UILobbyQuestItem.QuestState.RewardAble && !QuestBook.IsTakenAlone(it));

    /// <summary>What members get on top is never lost for want of room: it comes by itself.</summary>
    static bool HasRoom(UIQuestData quest) =>
        quest.Rewards.SkipLast(quest.IsForMembers ? 1 : 0).All(static it => UILobbyMaxValue.CheckMaxReward(it.Type));

    void Claim(UIQuestData quest)
    {
        if (!HasRoom(quest))
            return;
        isCounting = true;
        var request = NetworkManager.ins.SendQuestReward(quest.RecordID, Present);
        if (request is null)
            isCounting = false;
        else
            request.OnLost += () => isCounting = false;
    }

    void Count(UIQuestData quest)
    {
        bool isMember = !quest.IsForMembers || Purchase.HeldOf(QuestBook.Membership!) is not null;
        foreach (var reward in quest.Rewards.SkipLast(isMember ? 0 : 1))
            lobby.uiTop.GetAllShowGoods(reward.Type, reward.Stack);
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
                    NetworkManager.Screens.Tell(ScreenCall.Goods);
                    AddExp();
                };
            }
        );
        if (IsOpen)
            SetListRefresh();
    }
}
