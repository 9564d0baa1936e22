/*
 * Drives UIRewardPopup through its whole life: SetItems chooses between a ship card, one icon and
 * a list, Hide closes it and runs the follow-ups, and a later SetItems must wipe what the earlier
 * one left. The constructor writes small tables, loads them and builds one popup that the helpers
 * and tests share. Tests then move time on with Pass, in seconds, or Step, in frames, and look at
 * the widgets. The last tests follow the same reward icon into the scouts' popup and through reuse
 * with other data.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The popup that shows what the player has got.</summary>
public sealed class RewardPopupTests : PopupTest
{
    const int Tern = 1;
    const int Plating = 50;
    const int TernTapes = 60;
    const int Unknown = 99;

    // Frames after which a ship that the player had already has turned into its tapes.
    const int Turn = 100;

    readonly UIRewardPopup popup;
    /// <summary>
    /// Follow-ups write here as they run, so one comparison checks their order as well as their
    /// number.
    /// </summary>
    readonly List<string> told = [];

    public RewardPopupTests()
    {
        // Name and tapes hang together by numbers: StringId 1 leads to "Tern", StringId 60 to
        // "Tern tapes", and the Value 7 of the tapes equals Tern's ShipGroupId.
        Tables["ShipData"] = $"id,ShipGroupId,Grade,StringId\n{Tern},7,4,1";
        Tables["ShipString"] = "id,Name_US\n1,Tern";
        Tables["ItemData"] = $"""
            Id,MainType,SubType,Value,Grade,StringId
            {Plating},3,1,0,3,0
            {TernTapes},2,1,7,0,60
            """;
        Tables["ItemString"] = "id,Name_US\n60,Tern tapes";
        Tables["SystemValueData"] = "Id,Code,Value\n1,MaxCurrency_Item,4";
        PLAY_DATA.ins.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        popup = Make<UIRewardPopup>("popup/reward");
    }

    static P_RewardedData Won(RewardType type, int id, int count = 1) =>
        new()
        {
            Type = type,
            RecordID = $"{id}",
            Stack = count,
        };

    /// <summary>
    /// Each read makes a new object, so a list of forty holds forty separate rewards rather than
    /// one reward forty times.
    /// </summary>
    static P_RewardedData Crystals => Won(RewardType.Cash, 0, 5);

    /// <summary>The tapes that a ship has turned into because the player had it already.</summary>
    static P_RewardedData TapesForTern
    {
        get
        {
            var tapes = Won(RewardType.Item, TernTapes, 20);
            // Orig is what was won at first; Type and RecordID already name the tapes. The popup
            // can therefore show the ship first and the 20 tapes after it.
            tapes.Orig = Won(RewardType.Ship, Tern);
            return tapes;
        }
    }

    [Fact]
    public void Each_follow_up_runs_once_when_the_popup_closes()
    {
        popup.SetItems([Crystals]);
        popup.fncOK = () => told.Add("ok");
        popup.fncRewardOK = rewards => told.Add($"{rewards.Count} reward");
        popup.fncRewardMSOK = (rewards, ofMembers) => told.Add($"{rewards.Count} and {ofMembers.Count} of members");
        Assert.Empty(told);
        popup.Hide();
        // The second Hide must find nothing left to run, or the list below would hold six entries
        // instead of three.
        popup.Hide();
        Assert.Equal(["ok", "1 reward", "1 and 0 of members"], told);
    }

    [Fact]
    public void A_follow_up_can_open_the_popup_again_with_other_rewards()
    {
        popup.SetItems([Crystals]);
        popup.fncOK = () =>
        {
            popup.SetItems([Crystals, Won(RewardType.Item, Plating)]);
            // Set while the first Hide is still running its follow-ups. It belongs to the new
            // rewards, so that Hide must not run it; only the next one may, and it then gets both
            // rewards.
            popup.fncRewardOK = rewards => told.Add($"{rewards.Count} rewards");
        };
        popup.Hide();
        Assert.True(popup.IsOpen);
        Assert.True(popup.objItemList.IsActive);
        // Two rewards need the list, where the first opening needed only the single icon. The
        // cells must be visible although the list was filled in the middle of closing.
        Assert.All(popup.grid.CellListData.Take(2), static it => Assert.True(it.IsShown));
        Assert.Empty(told);
        popup.Hide();
        Assert.Equal(["2 rewards"], told);
    }

    [Theory]
    [InlineData(1200, 0, "1,200")]
    [InlineData(0, 5, "5")]
    [InlineData(1200, 5, "1,200   5")]
    public void Rewards_of_the_guild_stand_below(int experience, int contribution, string amounts)
    {
        // With "{0}" as the pattern only the formatted numbers are left to compare. An amount of 0
        // is left out together with its gap, so 1200 and 0 give "1,200", while two amounts are
        // joined by three spaces.
        Text.Strings = static key => key == "SM_Amount" ? "{0}" : key;
        popup.SetItems([Crystals]);
        popup.SetGuildInfo(experience, contribution);
        Assert.Equal(amounts, popup.txtGuild.Value);
    }

    [Fact]
    public void Rewards_of_the_guild_go_with_the_next_rewards()
    {
        popup.SetItems([Crystals]);
        popup.SetGuildInfo(1200, 5);
        popup.Hide();
        popup.SetItems([Crystals]);
        // SetGuildInfo comes after SetItems for this reason: SetItems clears the line, so amounts
        // set before it would be lost.
        Assert.Equal("", popup.txtGuild.Value);
    }

    /// <summary>Shows a long list anew while it is still coming in, and expects that it scrolls once all has come.</summary>
    /// <param name="meanwhile">What happens to the popup in between.</param>
    void CheckListScrollsAfter(Action meanwhile)
    {
        List<P_RewardedData> many = [.. Enumerable.Range(0, 40).Select(static _ => Crystals)];
        popup.SetItems(many);
        // A tenth of a second is far too short for forty rewards, so the first run is broken off
        // by what follows.
        Pass(0.1f);
        meanwhile();
        popup.SetItems(many);
        var view = popup.grid.GetAbove<ScrollView>()!;
        // The view is locked while cells come in. The lock must be lifted by the second run even
        // though the first one never reached its end, or the player could not scroll the list.
        Assert.False(view.Enabled);
        Pass(2);
        Assert.True(view.Enabled);
        Assert.True(popup.grid.Get<Group>()!.TakesPresses);
        // A cell that the broken run left half faded would show here with an alpha below 1.
        Assert.All(Cells<UIRewardPopupItem>(popup.grid), static it => Assert.Equal(1, it.Get<Group>()!.Alpha));
    }

    [Fact]
    public void Several_rewards_come_one_by_one()
    {
        popup.SetItems([.. Enumerable.Range(0, 12).Select(static _ => Crystals)]);
        // Rewards start one after another: at 0.55 seconds the cells 0, 1 and 2 have begun to
        // appear, while the other nine are still at alpha 0.
        Pass(0.55f);
        Assert.Equal(
            [0, 1, 2],
            Cells<UIRewardPopupItem>(popup.grid)
                .Where(static it => it.Get<Group>()!.Alpha > 0)
                .Select(static it => it.Index)
        );
    }

    [Fact]
    public void A_list_that_is_filled_again_while_it_comes_in_scrolls_afterwards() =>
        CheckListScrollsAfter(static () => { });

    [Fact]
    public void A_list_that_is_closed_while_it_comes_in_scrolls_the_next_time() => CheckListScrollsAfter(popup.Hide);

    [Fact]
    public void A_list_that_gives_way_to_a_single_reward_while_it_comes_in_scrolls_the_next_time() =>
        CheckListScrollsAfter(() => popup.SetItems([Crystals]));

    [Fact]
    public void A_single_ship_comes_as_its_card()
    {
        popup.SetItems([Won(RewardType.Ship, Tern)]);
        Assert.True(popup.ship.Node.IsShown);
        Assert.False(popup.uiOneItem.Node.IsShown);
    }

    [Fact]
    public void An_unknown_boost_card_comes_as_an_icon()
    {
        // No table has a boost card 99, so there is nothing to draw a card from and the popup
        // falls back to the plain icon.
        popup.SetItems([Won(RewardType.BoostCard, Unknown)]);
        Assert.True(popup.uiOneItem.Node.IsShown);
        Assert.False(popup.boostCard.Node.IsShown);
    }

    [Fact]
    public void What_members_get_on_top_stands_beside_a_single_reward_and_says_so()
    {
        // The second list holds what members get on top. With one reward in each list both get an
        // icon of their own, 500 on the main one and 5 on the other.
        popup.SetItems([Won(RewardType.Money, 0, 500)], [Crystals]);
        Assert.Equal(500, popup.uiOneItem.Reward.Stack);
        Assert.Equal(5, popup.uiOneItem_MS.Reward.Stack);
        Assert.True(popup.uiOneItem_MS.Node.IsShown);
        Assert.True(popup.objMSFrame.IsShown);
        // Leaving out the second list must also hide its icon and frame, since the popup object is
        // used again.
        popup.SetItems([Crystals]);
        Assert.False(popup.uiOneItem_MS.Node.IsShown);
        Assert.False(popup.objMSFrame.IsShown);
    }

    [Fact]
    public void Only_among_several_is_the_number_of_a_reward_shortened()
    {
        var credits = Won(RewardType.Money, 0, 12500);
        popup.SetItems([credits], [credits]);
        Assert.Equal("12,500", popup.uiOneItem.txtCount.Value);
        Assert.Equal("12,500", popup.uiOneItem_MS.txtCount.Value);
        popup.SetItems([credits, Crystals]);
        // The cell is looked up by the reward object itself, so the same instance must be in the
        // list. Here 12,500 becomes "12.5K", while both single icons above write it out.
        Assert.Equal("12.5K", ((UIRewardPopupItem)popup.grid.GetScrollViewCell(credits)!).icon.txtCount.Value);
    }

    [Fact]
    public void Time_that_a_planet_saves_is_told_in_words_alone()
    {
        Text.Strings = static key => key == "SM_Planet_MissionReward" ? "{0} saved" : key;
        popup.SetItems([Won(RewardType.PlanetSupportTime, 0, 3600)]);
        // Strings answers with the key itself for the inner time text, which is then put in place
        // of {0}. The 3600 must not show up as a count beside the icon as well.
        Assert.Equal("SM_Time_HourMin_S saved", popup.txtName.Value);
        Assert.Equal("", popup.uiOneItem.txtCount.Value);
    }

    [Fact]
    public void Rewards_that_stay_in_the_mail_are_told_until_the_next_rewards()
    {
        Text.Strings = static key => key;
        popup.SetItems([Crystals]);
        popup.SetRestInMail();
        Assert.Equal("SM_GachaItemNotGet", popup.m_Desc.Value);
        popup.SetItems([Crystals]);
        Assert.Equal("SM_RewardPopupDesc", popup.m_Desc.Value);
    }

    [Fact]
    public void Credits_that_a_bonus_has_raised_are_no_ship_that_was_there_already()
    {
        Text.Strings = static key => key;
        var raised = Won(RewardType.Money, 0, 150);
        // Orig is set here too, but it holds money. The popup has to look at the type of Orig, not
        // merely whether there is one, before it speaks of a ship that was there already.
        raised.Orig = Won(RewardType.Money, 0, 100);
        popup.SetItems([raised, Won(RewardType.Money, 0, 50)]);
        Assert.Equal("SM_RewardPopupDesc", popup.m_Desc.Value);
        // Cells in use have an index of 0 or more. Both must remain, so two rewards of the same
        // type are not added up into one.
        Assert.Equal(2, popup.grid.CellListData.Count(static it => it.Index >= 0));
    }

    [Fact]
    public void With_nothing_to_show_what_follows_runs_all_the_same()
    {
        popup.SetItems([Won(RewardType.Ship, Unknown)]);
        Assert.False(popup.IsOpen);
        // Callers may set the follow-up only after SetItems has returned. With nothing to show
        // there is no Hide to wait for, so the popup has to run it in a later frame and not inside
        // SetItems.
        popup.fncOK = () => told.Add("on");
        Step(2);
        Assert.Equal(["on"], told);
    }

    [Fact]
    public void What_follows_may_be_set_before_the_rewards()
    {
        popup.fncOK = () => told.Add("on");
        popup.SetItems([Crystals]);
        // The same two frames that run the follow-up of an empty popup must leave it alone here,
        // as the popup is open and waits for Hide.
        Step(2);
        Assert.Empty(told);
        popup.Hide();
        Assert.Equal(["on"], told);
    }

    [Fact]
    public void A_ship_that_was_there_already_turns_into_its_tapes()
    {
        popup.SetItems([TapesForTern]);
        Assert.True(popup.ship.Node.IsShown);
        Assert.Equal("Tern", popup.txtName.Value);
        // By now card, name and count must all have changed over: the ship card gives way to the
        // icon, "Tern" to "Tern tapes", and the 20 appears.
        Step(Turn);
        Assert.False(popup.ship.Node.IsShown);
        Assert.True(popup.uiOneItem.Node.IsShown);
        Assert.Equal("Tern tapes", popup.txtName.Value);
        Assert.Equal("20", popup.uiOneItem.txtCount.Value);
    }

    [Fact]
    public void Among_several_a_ship_turns_into_its_tapes_once()
    {
        var tapes = TapesForTern;
        popup.SetItems([tapes, Crystals]);
        string Count() => ((UIRewardPopupItem)popup.grid.GetScrollViewCell(tapes)!).icon.txtCount.Value;
        // No number as long as the cell stands for the ship; the 20 counts tapes and comes with
        // them.
        Assert.Equal("", Count());
        Step(Turn);
        Assert.Equal("20", Count());
        // Drawing the cells again, as scrolling may do, must not bring the ship back and start the
        // turn anew.
        popup.grid.VisibleCellAllUpdate();
        Assert.Equal("20", Count());
    }

    [Theory]
    [InlineData(EPartyType.Friend, true)]
    [InlineData(EPartyType.Recomm, false)]
    public void A_ship_that_a_companion_has_found_turns_once_and_keeps_the_sign_for_friends(
        EPartyType from,
        bool isFriends
    )
    {
        var scouts = Make<UIScoutClearPopup>("scouts/clear");
        scouts.Show(
            new SCOUT_DATA(),
            new S2C_ScoutReward
            {
                PartyRewardedList = [TapesForTern],
                PartyUserData = new P_PartyUserData { PartyType = from },
            }
        );
        // The icon is kept across the turn and the redraw below, so the checks also cover what the
        // same widget holds on to.
        var icon = ((UIScoutClearItem)scouts.gridScoutRewardItem.CellListData[0]).item;
        Assert.Equal("", icon.txtCount.Value);
        Assert.Equal(isFriends, icon.m_FriendReward!.IsActive);
        Step(Turn);
        Assert.Equal("20", icon.txtCount.Value);
        // Turning draws the icon with other data, which must not switch the friends' sign on or
        // off.
        Assert.Equal(isFriends, icon.m_FriendReward.IsActive);
        scouts.gridScoutRewardItem.VisibleCellAllUpdate();
        Assert.Equal("20", icon.txtCount.Value);
    }

    [Fact]
    public void An_icon_keeps_nothing_of_what_it_showed_before()
    {
        var icon = popup.uiOneItem;
        // Gives the icon a material, a selection and item data, so that the next SetData has
        // something of each to clear.
        icon.SetData(new P_ItemData { RecordID = $"{TernTapes}", Stack = 3 }, isDPChange: true);
        icon.BatchSaleSelected(true);
        Assert.NotNull(icon.picture.Material);
        icon.SetData(RewardType.Exp, "", 12);
        Assert.Equal("12", icon.txtCount.Value);
        Assert.False(icon.isSelected);
        Assert.Null(icon.data);
        Assert.Null(icon.picture.Material);
        // A thumbnail shows no number even when it is given a count of 12, so the "12" from the
        // experience before must go too.
        icon.SetData(RewardType.Thumbnail, "5", 12);
        Assert.Equal("", icon.txtCount.Value);
    }
}
