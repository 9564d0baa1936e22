using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What the account knows after the server has changed ships, cards, quests or the people around the player.</summary>
public sealed class ReplyTests : NetTest
{
    public ReplyTests()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,type_side
            11,1,1
            12,1,1
            21,2,1
            """;
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade
            5,1,1
            6,1,2
            """;
        PLAY_DATA.ins.LoadTables();
        Hub.userData.ShipList = new() { ["11"] = Ship("11"), ["21"] = Ship("21") };
        foreach (string id in (string[])["a", "b"])
            Hub.userData.BoostCardList[id] = new()
            {
                ItemID = id,
                RecordID = "5",
                ShipRecordID = id == "a" ? "11" : "21",
            };
        Hub.userData.ShipList["21"].BoostCard = ["b", ""];
    }

    static P_ShipData Ship(string id) => new() { RecordID = id, GroupID = id[0] - '0' };

    void Agree(object reply)
    {
        Server.Agree(reply);
        Step();
    }

    [Fact]
    public void A_ship_of_a_new_grade_takes_the_place_and_the_cards_of_the_old_one()
    {
        P_ShipData? told = null;
        Hub.SendUserShipUpgrade(1, 30, it => told = it);
        var asked = Json.Read<C2S_ShipGradeUp>(Server.Last.Body!);
        Assert.Equal(1, asked.GroupID);
        Assert.Equal(30, asked.TapeDriveItemCount);
        Agree(
            new S2C_ShipGradeUp
            {
                PrevShipRecordID = "11",
                ShipData = Ship("12"),
                FlagShip = "12",
            }
        );
        Assert.Equal(["12", "21"], Hub.userData.ShipList.Keys);
        Assert.Equal(["12", "21"], Hub.userData.BoostCardList.Values.Select(static it => it.ShipRecordID));
        Assert.Equal("12", Hub.userData.FlagShip);
        Assert.Equal("12", told?.RecordID);
    }

    [Fact]
    public void A_card_that_was_used_up_or_sold_is_on_no_ship_any_more()
    {
        Hub.SendUserShipBoostCardUpgrade("a", "b");
        var asked = Json.Read<C2S_UpgradeBoostCard>(Server.Last.Body!);
        Assert.Equal("a", asked.ItemID);
        Assert.Equal("b", asked.RemoveItemID);
        Agree(
            new S2C_UpgradeBoostCard
            {
                RemoveItemID = "b",
                BoostCardData = new() { ItemID = "a", RecordID = "6" },
            }
        );
        Assert.Equal([("a", "6")], Hub.userData.BoostCardList.Values.Select(static it => (it.ItemID, it.RecordID)));
        Assert.Equal(["", ""], Hub.userData.ShipList["21"].BoostCard);
        Assert.Contains("6", Hub.userData.BoostCardHistory);
        Hub.SendUserShipBoostCardSell(["a"]);
        Agree(new S2C_SellBoostCard { SellList = ["a"] });
        Assert.Empty(Hub.userData.BoostCardList);
    }

    [Fact]
    public void A_rewarded_quest_goes_or_comes_back_as_the_next_one()
    {
        var quests = Hub.userData.QuestGroupData;
        foreach (string id in (string[])["1", "2", "3"])
            quests.QuestList[id] = new() { RecordID = id };
        int shown = 0;
        Hub.SendQuestRewardAll(["1", "2"], _ => shown++);
        Agree(
            new S2C_QuestReward
            {
                QuestList = [new() { RecordID = "1", Rewarded = true }, new() { RecordID = "4" }],
                RemoveQuestList = ["2"],
                DailyQuestPoint = 20,
                AcheivementExp = 5,
                AcheivementLevel = 3,
                RewardedList = [new() { Type = RewardType.Money, Object = "70" }],
                MemberShipRewardedList = [new() { Type = RewardType.Cash, Object = "9" }],
            }
        );
        Assert.Equal(["1", "3", "4"], quests.QuestList.Keys);
        Assert.True(quests.QuestList["1"].Rewarded);
        Assert.Equal(20, quests.DailyQuestPoint);
        Assert.Equal(5, quests.AcheivementExp);
        Assert.Equal(3, quests.AcheivementLevel);
        Assert.Equal(70, Hub.userData.Money);
        Assert.Equal(9, Hub.userData.Cash);
        Assert.Equal(1, shown);
    }

    [Fact]
    public void A_squad_is_saved_for_its_kind_of_stages()
    {
        string key = P_UserData.GetPlayingShipKey(1, SideType.DarkSide, 2);
        int[] squads = [2, 0, 1];
        Hub.SendPresetSetting(key, 1, squads);
        var asked = Json.Read<C2S_ShipPreset>(Server.Last.Body!);
        Assert.Equal(1, asked.Contents);
        Assert.Equal(SideType.DarkSide, asked.Side);
        Assert.Equal(2, asked.Era);
        Assert.Equal(1, asked.Index);
        Agree(
            new S2C_ShipPreset
            {
                PresetKey = key,
                Index = 1,
                Preset = squads,
            }
        );
        Assert.Equal([null, squads], [Hub.ExtraData.GetShipPreset(key, 0), Hub.ExtraData.GetShipPreset(key, 1)]);
    }

    [Fact]
    public void Each_gift_is_credited_shown_and_taken_only_once()
    {
        var account = Hub.userData;
        var day = new DateTime(2030, 5, 5);
        var shown = new Node("rewards").Add<ShownRewards>();
        (Action Ask, Func<List<P_RewardedData>, object> Reply, Func<bool> IsTaken)[] gifts =
        [
            (
                () => Hub.SendPlayTimeReward([1]),
                static it => new S2C_PlayTimeReward { RewardList = it, PlayTimeReward = [1] },
                () => account.DailyData.PlayTimeReward.Contains(1)
            ),
            (
                () => Hub.SendLoginTimeEventReward(),
                it => new S2C_LoginTimeEventReward { RewardedList = it, LoginTimeEventDate = day },
                () => account.LoginTimeEventDate == day
            ),
            (
                () => Hub.SendAPReward(3, static () => { }),
                static it => new S2C_APReward
                {
                    RewardedList = it,
                    APRewardData = new() { Dark = "3" },
                },
                () => account.APRewardData.GetLastReward(SideType.DarkSide) == "3"
            ),
            (
                () => Hub.SendCrystalGageReward(4),
                static it => new S2C_CrystalReward { RewardedList = it, CrystalRewardList = ["4"] },
                () => account.ShopData.CrystalRewardList.Contains("4")
            ),
            (
                () => Hub.SendRewardCollectionShipGroup(6, 1),
                static it => new S2C_CollectionGroupReward
                {
                    RewardedList = it,
                    CollectionGroupList = new() { ["6"] = [1] },
                },
                () => account.CollectionGroupList.ContainsKey("6")
            ),
            (
                () => Hub.SendBoostCollectionGroupReward(7, 1),
                static it => new S2C_BoostCollectionGroupReward
                {
                    RewardedList = it,
                    BoostCollectionGroupList = new() { ["7"] = [1] },
                },
                () => account.CollectionBoostGroupList.ContainsKey("7")
            ),
            (
                () => Hub.SendCollectionMission("8"),
                static it => new S2C_CollectionMissionReward
                {
                    RewardedList = it,
                    CollectionMissionList = new() { ["8"] = [1] },
                },
                () => account.CollectionMissionList.ContainsKey("8")
            ),
            (
                () => Hub.SendInviteReward(9),
                static it => new S2C_InviteReward { Rewarded = it, InviteReward = [9] },
                static () => PLAY_DATA.ins.dataFriend.CompleteInviteReward(9)
            ),
            (
                () => Hub.SendAlwaysEventReward("5"),
                static it => new S2C_AlwaysEventReward { RewardedList = it, AlwaysEventHistory = ["5"] },
                () => Hub.ExtraData.AlwaysEventHistory.Contains("5")
            ),
        ];
        for (int i = 0; i < gifts.Length; i++)
        {
            gifts[i].Ask();
            Step();
            var reply = gifts[i].Reply([new() { Type = RewardType.Money, Object = $"{i + 1}" }]);
            Agree(reply);
            Assert.Equal(
                // The last one, the present of an event, has been in sight before.
                (reply.GetType().Name, true, i + 1L, Math.Min(i + 1, gifts.Length - 1)),
                (reply.GetType().Name, gifts[i].IsTaken(), account.Money, shown.Count)
            );
        }
    }

    // The rewards of a tab: what had no room stays in the mail box.
    [Theory]
    [InlineData(true, true, PLAY_DATA.SM_MailCurrencyBoostMax)]
    [InlineData(true, false, PLAY_DATA.SM_MailCurrencyMax)]
    [InlineData(false, true, PLAY_DATA.SM_MailBoostMax)]
    [InlineData(false, false, "")]
    public void A_gift_without_room_tells_which_limit_is_reached(bool isRich, bool hasAllCards, string told)
    {
        Hub.SendRewardAllMail(1);
        Agree(
            new S2C_RewardAllMail
            {
                CoinMax = isRich,
                BoostCardMax = hasAllCards,
                MailList = [new()],
            }
        );
        Assert.Equal(told, Box.Text);
        Assert.Single(Hub.MailList);
    }

    sealed class ShownRewards : Component, IRewardPopup
    {
        public int Count;

        public void SetItems(List<P_RewardedData> list, List<P_RewardedData>? listMS) => Count++;

        public void SetRestInMail() { }
    }
}
