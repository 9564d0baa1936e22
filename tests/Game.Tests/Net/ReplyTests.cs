/*
 * Checks how the account changes when the server agrees to an upgrade, a sale, a collected reward
 * or a saved squad. The constructor gives the player two ships of different groups and a card for
 * each. A test sends a request through the hub, often looks at what was asked, and lets Agree
 * deliver the reply. What it compares afterwards is the account itself, so it proves that the
 * reply was worked into it and not just passed on.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The account after the server has changed ships, cards, quests or mails.</summary>
public sealed class ReplyTests : NetTest
{
    public ReplyTests()
    {
        // Ships 11 and 12 share a group, which makes 12 another grade of 11. Ship 21 belongs to a
        // second group and must stay untouched when the first changes.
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
        Hub.userData.BoostCardList["a"] = Card("a", ship: "11");
        Hub.userData.BoostCardList["b"] = Card("b", ship: "21");
        // The link runs both ways: the card names its ship, and the ship has the card in a slot.
        // Removing the card has to clear this side too.
        Hub.userData.ShipList["21"].BoostCard = ["b", ""];
    }

    /// <summary>
    /// The id tells one card from another, while the record is the row in BoostCardData. Each card
    /// starts as row 5, the lower grade.
    /// </summary>
    static P_BoostCardData Card(string id, string ship) =>
        new()
        {
            ItemID = id,
            RecordID = "5",
            ShipRecordID = ship,
        };

    /// <summary>
    /// The first digit of the id is the group, as in the table: "21" gives '2' - '0', which is 2.
    /// </summary>
    static P_ShipData Ship(string id) => new() { RecordID = id, GroupID = id[0] - '0' };

    /// <summary>
    /// The reply only takes effect in the step that follows, so tests look at the account after
    /// this call.
    /// </summary>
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
        // Read before the reply, while the upgrade is still the last request the server got.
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
        // Ship 12 stands where 11 stood, ahead of 21, and 11 is gone.
        Assert.Equal(["12", "21"], Hub.userData.ShipList.Keys);
        // Card a has moved from 11 to 12 though the reply does not mention it; card b stays on 21.
        Assert.Equal(["12", "21"], Hub.userData.BoostCardList.Values.Select(static it => it.ShipRecordID));
        Assert.Equal("12", Hub.userData.FlagShip);
        Assert.Equal("12", told?.RecordID);
    }

    [Fact]
    public void A_card_that_was_used_up_for_another_is_on_no_ship_any_more()
    {
        Hub.SendUserShipBoostCardUpgrade("a", "b");
        var asked = Server.Asked<C2S_UpgradeBoostCard>()!;
        Assert.Equal("a", asked.ItemID);
        Assert.Equal("b", asked.RemoveItemID);
        Agree(
            new S2C_UpgradeBoostCard
            {
                RemoveItemID = "b",
                BoostCardData = new() { ItemID = "a", RecordID = "6" },
            }
        );
        // One card is left, and it is a in its new grade. Card b was the material.
        Assert.Equal("6", Assert.Single(Hub.userData.BoostCardList.Values).RecordID);
        // The slot is emptied, but the ship keeps both slots.
        Assert.Equal(["", ""], Hub.userData.ShipList["21"].BoostCard);
        Assert.Contains("6", Hub.userData.BoostCardHistory);
    }

    [Fact]
    public void A_sold_card_is_gone()
    {
        Hub.SendUserShipBoostCardSell(["a"]);
        // The reply lists what was sold, and those ids leave the account.
        Agree(new S2C_SellBoostCard { SellList = ["a"] });
        Assert.Equal(["b"], Hub.userData.BoostCardList.Keys);
    }

    /// <summary>Collects the rewards of two of three quests. One goes, the other stays rewarded, and a new one comes.</summary>
    P_QuestGroupData CollectQuests(Action<List<P_RewardedData>>? shown = null)
    {
        // Fetched before the reply and read by the tests after it, so the reply must change this
        // very object.
        var quests = Hub.userData.QuestGroupData;
        foreach (string id in (string[])["1", "2", "3"])
            quests.QuestList[id] = new() { RecordID = id };
        // The receiver gets the whole reply; only the normal rewards are passed on to the caller.
        Hub.SendQuestRewardAll(["1", "2"], it => shown?.Invoke(it.RewardedList));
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
        return quests;
    }

    [Fact]
    public void A_rewarded_quest_goes_or_comes_back_as_the_next_one()
    {
        var quests = CollectQuests();
        // Quest 1 came back in the reply, 2 was removed, 3 was not mentioned and stays, and 4 is
        // new.
        Assert.Equal(["1", "3", "4"], quests.QuestList.Keys);
        Assert.True(quests.QuestList["1"].Rewarded);
    }

    [Fact]
    public void Rewarded_quests_bring_points_and_experience()
    {
        var quests = CollectQuests();
        Assert.Equal(20, quests.DailyQuestPoint);
        Assert.Equal(5, quests.AcheivementExp);
        Assert.Equal(3, quests.AcheivementLevel);
    }

    [Fact]
    public void Rewards_of_quests_are_credited_with_those_of_members_and_shown_once()
    {
        int shown = 0;
        CollectQuests(_ => shown++);
        // The money comes from the normal rewards and the cash from those of members. Two lists
        // are credited, yet the receiver runs once.
        Assert.Equal(70, Hub.userData.Money);
        Assert.Equal(9, Hub.userData.Cash);
        Assert.Equal(1, shown);
    }

    [Fact]
    public void A_squad_is_saved_for_its_kind_of_stages()
    {
        // The key packs contents, side and era into one text. The request has to take it apart
        // again into the same 1, DarkSide and 2.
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
        // Only the place named by the index is filled; the one before it stays without a squad.
        Assert.Null(Hub.ExtraData.GetShipPreset(key, 0));
        Assert.Equal(squads, Hub.ExtraData.GetShipPreset(key, 1));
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
        // Each limit has a text of its own and both together have a third. With neither reached
        // the box has no text.
        Assert.Equal(told, Box.Text);
        // The letter in the reply is what remains in the mail box, whichever limit was reached.
        Assert.Single(Hub.MailList);
    }
}
