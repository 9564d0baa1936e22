/*
 * Plays battles of the records on their stage page, with the test itself in the part of the
 * server. OpenRecords puts the state of the battle into the account before the page shows, and
 * BuyRecordEntries builds on a page opened that way. A press on a button leads to a request, which
 * Asked hands over for checking, and Agree answers it; the texts on the page are compared after
 * that. The last test leaves the state out, so that two screens have to wait for it.
 */
namespace Vimra.Game.Tests;

/// <summary>The battles of the records: their difficulties, and their entries, which are used up and bought back.</summary>
public sealed class BattleRecordPageTests : LobbyRig
{
    // A battle of the records, its group in the account, and its stage at the first difficulty.
    const int RecordTab = 11;
    const string RecordGroup = "111";
    const string EasyStage = "21101";

    /// <summary>
    /// Opens a battle whose three entries of today are used. Its first two difficulties are open, and the first has all stars.
    /// </summary>
    static UILobbyBattleRecordStage OpenRecords()
    {
        Clear(111010, 113002);
        // No reset can fall due during a test, as the next one lies at the end of time. The second
        // difficulty has no entry in StageList, so it counts as open but without stars.
        Data.m_BattleRecordData[RecordTab] = new()
        {
            NextResetTime = DateTime.MaxValue,
            GroupList = new() { [RecordGroup] = new() { DailyPlayCount = 3 } },
            StageList = new()
            {
                [EasyStage] = new() { Clear = true, MissionList = [true, true, true] },
            },
        };
        var page = Enter<UILobbyBattleRecordStage>();
        page.Show(Data.dataBattleRecordTab.m_Dic[RecordTab]);
        return page;
    }

    /// <summary>Buys the used entries back.</summary>
    void BuyRecordEntries(UILobbyBattleRecordStage page)
    {
        // With three of three entries used, the start button brings up the offer instead of a
        // flight.
        page.ClickBattleStart();
        AcceptOffer();
        // The request names the group, not a stage, which is why one purchase serves the other
        // difficulties too.
        Assert.Equal(RecordGroup, Asked<C2S_ChargeBattleRecord>()?.GroupID);
        // DailyPlayCount is left at 0 in this reply, so three entries are free again afterwards.
        Agree(
            new S2C_ChargeBattleRecord
            {
                GroupID = RecordGroup,
                GroupData = new() { DailyCharge = 1 },
            }
        );
    }

    [Fact]
    public void A_battle_of_the_records_is_flown_at_an_open_difficulty()
    {
        var page = OpenRecords();
        page.ClickLevelList(2);
        Assert.Equal("1,500", page.txtCredit.txt!.Value);
        Assert.Equal("", Told);
        // The third difficulty is closed: the price stays that of the second, and the message
        // names the second.
        page.ClickLevelList(3);
        Assert.Equal("1,500", page.txtCredit.txt.Value);
        Assert.Contains(Utility.GetLodName(2), Told);
    }

    [Fact]
    public void Entries_of_a_battle_are_bought_for_all_its_difficulties()
    {
        var page = OpenRecords();
        page.ClickLevelList(2);
        BuyRecordEntries(page);
        Assert.Equal(FlightsLeft(3), page.txtPlayCount.Value);
        page.ClickLevelList(1);
        Assert.Equal(FlightsLeft(3), page.txtPlayCount.Value);
    }

    [Fact]
    public void A_difficulty_that_lacks_a_star_is_not_flown_without_the_player()
    {
        var page = OpenRecords();
        page.ClickLevelList(2);
        // Entries are bought first, so that a lack of them can't be what keeps the popup closed.
        BuyRecordEntries(page);
        page.ClickQuickBattle();
        Assert.False(page.uiBattleSkipUsePopup.IsOpen);
    }

    [Fact]
    public void Battles_without_the_player_use_up_entries()
    {
        var page = OpenRecords();
        BuyRecordEntries(page);
        page.ClickLevelList(1);
        page.ClickQuickBattle();
        page.uiBattleSkipUsePopup.count.Count = 2;
        page.uiBattleSkipUsePopup.ClickOk();
        var asked = Asked<C2S_BattleRecordSkip>()!;
        Assert.Equal(EasyStage, asked.RecordID);
        Assert.Equal(2, asked.Count);
        // The count of 2 stands in place of the 0 from the purchase, which leaves 3 - 2 = 1.
        // RewardedList has one list for each of the two flights.
        Agree(
            new S2C_BattleRecordSkip
            {
                GroupData = new() { DailyPlayCount = 2 },
                RewardedList =
                [
                    [],
                    [],
                ],
            }
        );
        Assert.Equal(FlightsLeft(1), page.txtPlayCount.Value);
    }

    [Fact]
    public void A_battle_chosen_in_the_list_before_its_state_has_come_is_shown()
    {
        Clear(111010, 113002);
        var tab = Data.dataBattleRecordTab.m_Dic[RecordTab];
        var list = Enter<UILobbyBattleRecordGroup>();
        var page = Lobby.Find<UILobbyBattleRecordStage>()!;
        list.Show(tab);
        page.Show(tab);
        for (int i = 0; i < 3; i++)
            Agree(new S2C_BattleRecordTabData { BattleRecordTabData = new() { NextResetTime = DateTime.MaxValue } });
        Assert.True(page.m_HideParent.IsActive);
    }
}
