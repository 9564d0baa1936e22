using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup that sells a membership. It shows the rewards at once, each day, and from quests.</summary>
public sealed class UIMemberShipPopup : UIShopPopup
{
    public UILabel objSaleMark;
    public UIItemRow rectReward;
    public UIItemRow rectDailyRewards;

    /// <summary>Tells for how many days there are daily rewards.</summary>
    public Text txtDays;
    public UIItemRow rectQuestRewards;

    /// <summary>The part about quests. It is hidden if they have no extra rewards, or if the player has collected them all.</summary>
    public Node objQuests;

    /// <summary>The rewards of each day.</summary>
    public static IEnumerable<P_RewardData> RewardsOf(MEMBER_SHIP_PACK_DATA pack) =>
        pack.DailyRewardDatas.Select(static it => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack));

    protected override void Refresh(bool isFirst)
    {
        btnPurchase.SetPrice(GoodsPrice.Of(shopData));
        ShowLabel(objSaleMark, shopData.Sale > 0, $"{shopData.Sale}");
        if (!isFirst)
            return;
        var pack = PLAY_DATA.ins.dataMemberShipPack.dic[shopData.RecordId];
        txtDesc.Value = Utility.GetString(pack.String, PLAY_DATA.ins.strMemberShipPack);
        rectReward.SetItems([P_RewardData.Of(pack.RewardType, pack.RecordId, pack.Stack)]);
        rectDailyRewards.SetItems(RewardsOf(pack));
        txtDays.Value = Utility.Fill(
            Text.Strings("SM_Shop_EachDayDesc"),
            PLAY_DATA.ins.dataSystem.GetInt("MemberShipDays", 30)
        );
        P_RewardData[] quests = pack.Is_QuestReward ? [.. RewardsOfQuests()] : [];
        objQuests.SetActive(quests.Length > 0);
        rectQuestRewards.SetItems(quests);
    }

    /// <summary>
    /// The sum of the extra rewards that quests and their levels give to members, by kind. Those that the player has collected
    /// already bring nothing more.
    /// </summary>
    static IEnumerable<P_RewardData> RewardsOfQuests()
    {
        var data = PLAY_DATA.ins;
        var takenLevels = NetworkManager.ins.userData.QuestGroupData.AcheivementRewardedList;
        var takenQuests = QuestBook
            .List(QuestType.Achievement)
            .Where(static it => it.Rewarded)
            .Select(static it => it.RecordID)
            .ToHashSet();
        var ofQuests = data
            .dataQuest.dicType.GetValueOrDefault((int)QuestType.Achievement, [])
            .Where(it => !takenQuests.Contains($"{it.Id}"))
            .Select(static it => (Type: it.MS_RewardType, Record: it.MS_RecordId, Stack: it.MS_Stack));
        var ofLevels = data
            .lvQuest.dic.Values.Where(it => !takenLevels.Contains(it.Level))
            .Select(static it => (Type: it.MS_RewardType, Record: it.MS_RecordId, Stack: it.MS_Stack));
        return ofQuests
            .Concat(ofLevels)
            .Where(static it => it.Type != RewardType.None)
            .GroupBy(static it => (it.Type, it.Record), static it => it.Stack)
            .Select(static it => P_RewardData.Of(it.Key.Type, it.Key.Record, it.Sum()));
    }
}
