/*
 * Follows an errand from the press on its row to the request for the reward, which is the same
 * message whether ships come early or in time. CallBack and ReceiveShips both write the errand
 * into the account, show the page, answer with a friend list and then press the row. Only the time
 * that is left decides whether that press opens the offer to pay or asks for the reward at once.
 * The last test opens the popup of a finished errand directly.
 */
namespace Vimra.Game.Tests;

/// <summary>The return from an errand: early for crystals, or in time with the rewards.</summary>
public sealed class ScoutReturnTests : ScoutPageTest
{
    /// <summary>Calls ships back early. Each ten minutes that have begun cost ten crystals, and the player has thirty.</summary>
    void CallBack(int minutes)
    {
        Send(ErrandForTwoShips, minutes);
        ErrandPage.Show(SideType.LightSide);
        Answer(new S2C_FriendList());
        Row(ErrandForTwoShips).ClickAction();
        Assert.True(ErrandPage.uiScoutFastClearConfirmPopup.IsOpen);
        ErrandPage.uiScoutFastClearConfirmPopup.ClickAWCCPConfirm();
    }

    [Fact]
    public void Ships_are_called_back_for_the_price_of_the_time_that_is_left()
    {
        // Thirty minutes are three times ten, so the price is 30, exactly what the player has.
        // Having just enough must do.
        CallBack(minutes: 30);
        Assert.Equal(30, AllSent<C2S_ScoutReward>().Single().Cost);
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void Players_with_too_few_crystals_cannot_call_ships_back()
    {
        // The thirty-first minute begins a fourth ten, so the price is 40 and the player has 30.
        // Nothing may be sent then.
        CallBack(minutes: 31);
        Assert.Empty(AllSent<C2S_ScoutReward>());
        Assert.True(Box.IsOpen);
    }

    [Theory]
    [InlineData(ErrandForTwoShips, false)]
    [InlineData(ErrandOfGuide, true)] // the guide waits for the answer
    public void The_offer_to_call_ships_back_ends_when_they_are_back(int errand, bool isOpen)
    {
        Send(errand, minutes: 1);
        var offer = ErrandPage.uiScoutFastClearConfirmPopup;
        offer.Show(new(Data.dataScout.dic[errand]));
        // This replaces the record while the offer is open, with an end that lies a minute in the
        // past. The offer has to read the account again to notice it.
        Send(errand, AreBack);
        // The offer looks once a second.
        Step(70);
        Assert.Equal(isOpen, offer.IsOpen);
    }

    void ReceiveShips()
    {
        Send(ErrandForTwoShips, AreBack);
        ErrandPage.Show(SideType.LightSide);
        Answer(new S2C_FriendList());
        Row(ErrandForTwoShips).ClickAction();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // what finds no room there isn't held back
    public void Ships_that_are_back_bring_their_rewards(bool hasFullPurse)
    {
        if (hasFullPurse)
            (Hub.userData.Money, Hub.userData.Cash) = (Currency.Of(RewardType.Money)!.Most, 1_000_000_000);
        ReceiveShips();
        Assert.Single(AllSent<C2S_ScoutReward>());
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void Ships_that_are_back_wait_for_room_in_the_inventory()
    {
        // With no slots at all, the rewards of the errand can't fit.
        Hub.userData.InventorySlot = 0;
        ReceiveShips();
        Assert.Empty(AllSent<C2S_ScoutReward>());
        // More room is offered instead.
        Assert.True(Box.IsOpen);
        // The errand stays complete, so the rewards aren't lost while the player makes room.
        Assert.Equal(UILobbyScout.SCOUT_STATE.Complete, Row(ErrandForTwoShips).m_Data.State);
    }

    [Theory]
    [InlineData(EPartyType.Friend, "ann", 0, true)]
    [InlineData(EPartyType.Recomm, "ann", 0, true)]
    [InlineData(EPartyType.Recomm, "NPC_1", 0, false)]
    [InlineData(EPartyType.Recomm, "NPC", 0, false)]
    [InlineData(EPartyType.Recomm, "ann", 1, false)] // there is no room for another friend
    public void A_companion_can_become_a_friend_after_the_errand(EPartyType type, string id, int friends, bool isMet)
    {
        // The limit is one friend, so the case with one friend in the list has reached it, and the
        // others have room for one more.
        Data.lvAccount.dic[5].Friend_Max = 1;
        Data.dataFriend.SetFriendList(
            FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS,
            Enumerable.Repeat(new P_UserSimpleData { _id = "bea" }, friends)
        );
        var popup = ErrandPage.uiScoutClearPopup;
        popup.Show(
            Data.dataScout.dic[ErrandForTwoShips],
            new()
            {
                PartyUserData = new()
                {
                    PartyType = type,
                    UserData = new()
                    {
                        _id = id,
                        FlagShip = new() { RecordID = "8" },
                    },
                },
            }
        );
        // Confirming closes this popup in each case. The offer of friendship follows only for a
        // companion whose id doesn't begin with NPC, and only below the limit.
        popup.ClickSCPConfirm();
        Assert.False(popup.IsOpen);
        Assert.Equal(isMet, popup.uiFriendAccompanyResult.IsOpen);
    }
}
