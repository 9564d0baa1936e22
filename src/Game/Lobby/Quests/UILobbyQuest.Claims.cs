using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Collecting one thing, or all that is done: then row after row lights up and makes room, until the player presses.</summary>
public sealed partial class UILobbyQuest
{
    public void ClickGetAll()
    {
        var ready = ReadyTogether();
        if (ready.Count == 0 || !ready.TrueForAll(HasRoom))
            return;
        grid.SetPosition(0);
        NetworkManager.ins.SendQuestRewardAll(
            [.. ready.Select(static it => it.RecordID)],
            reply =>
            {
                pending = reply;
                if (IsOpen)
                    GetAllShowStart(ready);
                else
                    EndShow();
            }
        );
    }

    /// <summary>The player has seen enough.</summary>
    public void ClickGetAllSkip() => EndShow();

    const int CollectSound = 90079;
    const float RowStep = 192;

    bool isGetAllShow;
    Routine? show;

    // What has been collected, until the player is told.
    S2C_QuestReward? pending;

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
        var request = NetworkManager.ins.SendQuestReward(
            quest.RecordID,
            reply =>
            {
                pending = reply;
                Present();
            }
        );
        if (request is null)
            isCounting = false;
        else
            request.OnLost += () => isCounting = false;
    }

    void GetAllShowStart(List<UIQuestData> collected)
    {
        isGetAllShow = true;
        btnLockPlane.SetActive(true);
        show = StartRoutine(Co_GetAll(collected));
    }

    IEnumerator<Wait> Co_GetAll(List<UIQuestData> collected)
    {
        yield return Wait.Seconds(0.1f);
        foreach (var quest in collected)
        {
            int at = rows.IndexOf(quest);
            grid.BringIntoSight(at, 0.2f);
            var cell = grid.GetScrollViewCell(quest) as UILobbyQuestItem;
            cell.OrNull()?.objGetAllFX.SetActive(true);
            SoundManager.Instance.OrNull()?.UIPlaySound(CollectSound);
            yield return Wait.Seconds(0.15f);
            cell.OrNull()?.Close();
            foreach (var reward in quest.Rewards.SkipLast(IsGiven(quest) ? 0 : 1))
                lobby.uiTop.GetAllShowGoods(reward.Type, reward.Stack);
            CountOn(quest.Exp);
            yield return Wait.Seconds(0.25f);
            quest.Rewarded = true;
            rows.RemoveAt(at);
            rows.Add(quest);
            grid.ChangeItemIndex(at, rows.Count - 1);
            foreach (var below in grid.CellListData)
                if (below.Index >= at)
                    below.MoveIn(new(0, -RowStep), 0.15f);
            yield return Wait.Seconds(0.1f);
        }
        yield return Wait.Seconds(0.3f);
        EndShow();
    }

    static bool IsGiven(UIQuestData quest) => !quest.IsForMembers || Purchase.HeldOf(QuestBook.Membership!) is not null;

    /// <summary>Whatever still runs ends, and what has been collected is shown.</summary>
    void EndShow()
    {
        btnLockPlane.OrNull()?.SetActive(false);
        if (isGetAllShow)
        {
            isGetAllShow = false;
            show?.Stop();
        }
        if (pending is not null && !isCounting)
            Present();
    }

    void Present()
    {
        if (pending is not { } reply)
            return;
        pending = null;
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
