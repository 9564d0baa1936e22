namespace Vimra.Game;

// Takes the rewards of quests, of their points and levels, of attendance and of power.
public sealed partial class NetworkManager
{
    /// <summary>Paints that were the only gift for a step of power, and whether the player has seen them.</summary>
    public readonly Dictionary<string, bool> newDecal = [];

    /// <summary>Quests whose counts have just changed, for the toasts.</summary>
    public P_QuestData[] dataQuestRe = [];

    /// <param name="value">The quest's id.</param>
    /// <param name="done">Runs when the rewards are credited, to show them. The top bar then waits for
    /// <see cref="ScreenEvent.Goods"/>.</param>
    public RequestInfo? SendQuestReward(string value, Action<S2C_QuestReward> done) =>
        SendQuestRewardAll([value], done);

    public RequestInfo? SendQuestRewardAll(List<string> data, Action<S2C_QuestReward> done) =>
        Send<S2C_QuestReward>(
            new C2S_QuestReward { RecordIDList = data },
            reply =>
            {
                var all = userData.QuestGroupData;
                all.AcheivementExp = reply.AcheivementExp;
                all.AcheivementLevel = reply.AcheivementLevel;
                all.DailyQuestPoint = reply.DailyQuestPoint;
                foreach (var quest in reply.QuestList)
                    all.QuestList[quest.RecordID] = quest;
                foreach (string id in reply.RemoveQuestList)
                    all.QuestList.Remove(id);
                SetRewardData(reply.RewardedList, is_top: false);
                SetRewardData(reply.MemberShipRewardedList, is_top: false);
                done(reply);
                RefreshQeustLobby();
            }
        );

    /// <param name="level">The levels whose gifts are taken; null for daily quests.</param>
    public RequestInfo? SendQuestLevelReward(QuestType type, List<int>? level, Action done) =>
        Send<S2C_QuestLevelReward>(
            new C2S_QuestLevelReward { Type = type, AcheivementLevelList = level },
            reply =>
            {
                var all = userData.QuestGroupData;
                all.DailyQuestPoint = reply.DailyQuestPoint;
                all.DailyQuestRewarded = reply.DailyQuestRewarded;
                all.AcheivementExp = reply.AcheivementExp;
                all.AcheivementLevel = reply.AcheivementLevel;
                all.AcheivementRewardedList = reply.AcheivementRewardedList;
                SetRewardData(reply.RewardedList);
                SetRewardData(reply.MemberShipRewardedList);
                ShowRewardData(reply.RewardedList, reply.MemberShipRewardedList);
                done();
                RefreshQeustLobby();
            }
        );

    /// <summary>Takes the gift of the day, which comes by mail.</summary>
    /// <param name="recordid">The calendar's id.</param>
    public RequestInfo? SendAttend(string recordid, Action<S2C_AttendReward> done) =>
        Send<S2C_AttendReward>(
            new C2S_AttendReward { RecordID = recordid },
            reply =>
            {
                userData.AttendList = reply.AttendList;
                done(reply);
                Screens.Publish(ScreenEvent.Attendance);
            }
        );

    /// <param name="value">The step in the table of rewards for power.</param>
    /// <param name="done">Runs when the player has seen the gift.</param>
    public RequestInfo? SendAPReward(int value, Action done) =>
        Send<S2C_APReward>(
            new C2S_APReward { RecordID = $"{value}" },
            reply =>
            {
                userData.APRewardData = reply.APRewardData ?? userData.APRewardData;
                if (
                    reply.RewardedList is [{ Type: RewardType.Item } only]
                    && PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(only.RecordID), out var item)
                    && ITEM_DATA_LIST.IsDecal(item.MainType, item.SubType)
                )
                    newDecal.TryAdd(only.RecordID, false);
                SetRewardData(reply.RewardedList);
                ShowShips(
                    reply.RewardedList,
                    () =>
                    {
                        ShowRewardData(reply.RewardedList);
                        done();
                    }
                );
            }
        );

    [Renewal(RenewalType.RenewalQuestGroup)]
    void UpdateQuestGroupData(P_QuestGroupData value)
    {
        userData.QuestGroupData = value;
        RefreshQeustLobby();
    }

    [Renewal(RenewalType.RenewalQuestList)]
    void UpdateQuestData(P_QuestData[] value)
    {
        dataQuestRe = value;
        foreach (var quest in value)
            userData.QuestGroupData.QuestList[quest.RecordID] = quest;
        Screens.Publish(ScreenEvent.QuestsMoved);
        RefreshQeustLobby();
    }

    public void RefreshQeustLobby() => Screens.Publish(ScreenEvent.Quests);
}
