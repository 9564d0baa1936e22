/*
 * Checks Data.RaderMove, which takes the player from one screen to another, and the way back
 * through Lobby.uiTop. A test registers under Lobby.Places what a code opens, shows a starting
 * screen, follows the shortcut and compares Seen, the names of the open screens. The same few
 * noted screens serve for any place, so the quest screen may stand for a story. Whether a way is
 * open depends on the level or on the lists in Hub.userData, which therefore have to be set before
 * the move.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Shortcuts: whether they open their place, and where back leads from there.</summary>
public sealed class ShortcutRuleTests : SmallLobbyTest
{
    // The level at which quests open.
    const int QuestLevel = 5;

    /// <summary>Takes a shortcut from the inventory.</summary>
    bool FollowFromItems(RaderCode way, string to = "0")
    {
        // Only QuestMove gets a place here, so any other code finds nothing to open. The place
        // also turns the lobby to the dark side, which gives the way back a side to restore.
        Lobby.Places[RaderCode.QuestMove] = new()
        {
            Open = _ =>
            {
                Quest.Show();
                Lobby.uiSideChange.SetSide(SideType.DarkSide);
            },
        };
        Item.Show();
        Lobby.uiSideChange.SetSide(SideType.LightSide);
        // The result tells whether the shortcut arrived. Lobby_Item names the window from which it
        // was taken.
        return Data.RaderMove(new(way, to, "", WindowsName.Lobby_Item));
    }

    /// <summary>
    /// Level 9 is enough for quests, so the first case fails for want of a place and not for the
    /// level. The second is one level short of the 5 in UnlockContentsData.
    /// </summary>
    [Theory]
    [InlineData(RaderCode.ScoutMove, 9)] // has no screen yet
    [InlineData(RaderCode.QuestMove, QuestLevel - 1)]
    public void A_shortcut_that_cannot_arrive_closes_nothing(RaderCode way, int level)
    {
        Hub.userData.Level = level;
        Assert.False(FollowFromItems(way));
        Assert.Equal("item", Seen);
    }

    [Fact]
    public void Back_leads_from_a_shortcut_to_the_screen_and_the_side_before()
    {
        Hub.userData.Level = QuestLevel;
        Assert.True(FollowFromItems(RaderCode.QuestMove));
        Assert.Equal("quest", Seen);
        Lobby.uiTop.ClickBack();
        Assert.Equal("item", Seen);
        // The place had switched to the dark side, so back has to restore the side as well as the
        // screen.
        Assert.Equal(SideType.LightSide, Lobby.uiSideChange.CURRENT_SIDE);
    }

    [Theory]
    [InlineData("1", "shop")]
    [InlineData("2", "item")] // its kind has no screen yet
    [InlineData("3", "item")] // no such event
    public void A_shortcut_to_an_event_leads_to_the_screen_of_its_kind(string id, string seen)
    {
        Data.dataEvent.dic[1] = new() { Id = 1, type = EVENT_DATA_LIST.EVENT_TYPE.PickUPType };
        Data.dataEvent.dic[2] = new() { Id = 2, type = EVENT_DATA_LIST.EVENT_TYPE.ConsumeType };
        // The id picks the event, and the type of the event picks the place. Event 1 therefore
        // ends in the shop, while the type of event 2 has no entry and id 3 has no event.
        Lobby.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.PickUPType] = new() { Open = _ => Shop.Show() };
        Assert.Equal(seen != "item", FollowFromItems(RaderCode.EventMove, id));
        Assert.Equal(seen, Seen);
    }

    [Theory]
    [InlineData(QuestLevel - 1, "menu")]
    [InlineData(QuestLevel, "quest")]
    public void A_shortcut_taken_at_the_end_of_a_battle_opens_with_the_lobby(int level, string seen)
    {
        Hub.userData.Level = level;
        Lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        // The battle leaves its shortcut in RaderMovePrm, and showing the lobby uses it up. It
        // becomes null even at level 4, where the way is closed, so it can't open at a later
        // visit.
        Data.RaderMovePrm = new(RaderCode.QuestMove, "0", "", WindowsName.None);
        Lobby.uiLobby.Show();
        Assert.Equal(seen, Seen);
        Assert.Null(Data.RaderMovePrm);
        Lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    /// <summary>Opens the list of the places where something is found. It has only the quests.</summary>
    UIRaderPopup OpenPlaces()
    {
        const int Places = 201;
        Lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        // The texts of the places are found by the name of their code.
        Data.strRaderType.strdic["QuestMove"] = new() { Value = "Quests" };
        Data.dataRader.m_Dic[Places] = new RADER_DATA
        {
            RaderType = RADER_DATA.ShowsPlaces,
            RaderCode = [RaderCode.QuestMove],
            RaderValue = ["0"],
        };
        // Rows are made from the node named cell, whose button calls OnClick. The popup stays
        // hidden until Show, as obj starts inactive.
        var popup = Make<UIRaderPopup>(
            """
            <UIRaderPopup><Node name="obj" active="false"><Node name="sheet" size="600,600">
              <Text name="m_TxtTitle"/>
              <ScrollView size="560,400"><UIReuseGrid name="m_RaderGrid" anchor="topFill" height="100">
                <UIRaderListItem name="cell" size="560,72"><ButtonObject name="m_BgBtn ground" with="Image" click="OnClick" anchor="fill">
                  <Text name="txt"/><Node name="m_BtnMove"/><Node name="m_Lock"/>
                </ButtonObject></UIRaderListItem>
              </UIReuseGrid></ScrollView>
            </Node></Node></UIRaderPopup>
            """
        );
        popup.Show(Places, "Where logs come from");
        return popup;
    }

    [Fact]
    public void A_place_in_a_list_leads_there_and_back()
    {
        ExpectMissingHall();
        Step();
        Hub.userData.Level = QuestLevel;
        Shop.Show();
        var popup = OpenPlaces();
        Tap(popup.m_RaderGrid.CellListData[0].Node);
        // Seen names screens but no popups, so the popup has to be checked by itself.
        Assert.False(popup.IsOpen);
        Assert.Equal("quest", Seen);
        Lobby.uiTop.ClickBack();
        Assert.Equal("shop", Seen);
    }

    [Fact]
    public void A_place_in_a_list_that_is_still_closed_leads_nowhere()
    {
        ExpectMissingHall();
        Step();
        Hub.userData.Level = QuestLevel - 1;
        Shop.Show();
        var popup = OpenPlaces();
        Tap(popup.m_RaderGrid.CellListData[0].Node);
        Assert.True(popup.IsOpen);
        Assert.Equal("shop", Seen);
    }

    [Fact]
    public void A_shortcut_from_a_popup_closes_it_and_back_opens_both_again()
    {
        var popup = Lobby.raderPopup;
        Lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        Hub.userData.Level = 5;
        Shop.Show();
        popup.Show();
        // Over is what back calls after it has opened the shop again, so that the popup lies on
        // top of it once more.
        Data.RaderMove(new(RaderCode.QuestMove, "0", "", WindowsName.Lobby_Shop, Over: popup.Show));
        Assert.Equal("quest", Seen);
        Assert.False(popup.IsOpen);
        Lobby.uiTop.ClickBack();
        Assert.Equal("shop", Seen);
        Assert.True(popup.IsOpen);
    }

    [Fact]
    public void A_jump_whose_caller_closes_its_own_window_takes_no_step_back()
    {
        Lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        Hub.userData.Level = 5;
        Shop.Owner = Item;
        Shop.Show();
        int overlays = 0;
        // This step would count if the jump, or the later way back, went through the steps that
        // are already noted.
        Lobby.uiTop.AddBack(() => overlays++);
        // With the second argument the caller clears its own window away. It has to note the shop
        // before hiding it, or back would have nowhere to return to.
        Data.RaderMove(
            new(RaderCode.QuestMove, "0", "", WindowsName.Lobby_Shop),
            (_, _) =>
            {
                Shop.BackAddBeforeWindow();
                Shop.Hide();
            }
        );
        Assert.Equal("quest", Seen);
        Lobby.uiTop.ClickBack();
        Assert.Equal("shop", Seen);
        Assert.Equal(0, overlays);
    }

    [Theory]
    [InlineData("7", true)]
    [InlineData("8", false)]
    public void A_story_that_is_not_open_counts_as_closed_whatever_the_screen_says(string story, bool isOpen)
    {
        // Only story 7 is open to the player, whatever the place registered below could show.
        Hub.userData.EpicStageGroupList["7"] = new();
        Lobby.Places[RaderCode.EpicStageGroupMove] = new() { Open = _ => Quest.Show() };
        Item.Show();
        var row = new RADER_DATA { RaderType = RADER_DATA.Jumps };
        row.RaderCode[0] = RaderCode.EpicStageGroupMove;
        row.RaderValue[0] = story;
        // The flag islock says the opposite of the truth in both cases: story 7 is passed as
        // locked and opens, story 8 as unlocked and stays closed. The player's own list decides.
        Assert.Equal(isOpen, Data.RaderMove(row, "", WindowsName.None, islock: isOpen));
        Assert.Equal(isOpen ? "quest" : "item", Seen);
    }
}
