namespace Vimra.Game.Tests;

/// <summary>Calls of the companion, and its way home.</summary>
public sealed class BattleCompanionTests : BattleRig
{
    [Fact]
    public void A_companion_that_leaves_while_it_arrives_can_be_called_again()
    {
        BringFriend();
        Begin();
        var (friend, button) = (Battle.playerFriend!, Battle.mgrUI.status.btnFriendSummon);
        button.btnObject.btn.Click.Emit();
        Pass(1);
        Assert.True(friend.is_intro);
        friend.OuttroMotion();
        Until(() => !friend.IsShown, "It stays.");
        Pass(1);
        button.btnObject.btn.Click.Emit();
        Assert.True(friend.IsShown);
    }

    [Fact]
    public void A_companion_comes_when_called_stays_a_while_and_can_be_called_again()
    {
        BringFriend();
        Begin();
        var (friend, button) = (Battle.playerFriend!, Battle.mgrUI.status.btnFriendSummon);
        button.btnObject.btn.Click.Emit();
        Assert.True(friend.IsShown);
        Until(() => button.imgSummonLine.Fill is > 0 and < 0.5f, "Its time doesn't pass.");
        var bar = Battle.mgrUI.m_UISummonInfo.m_FriendShipInfo!.m_SummonSliderFill;
        Assert.True(bar is { Node.IsShown: true, Color.A: 1 }, "Nobody sees how it is.");
        Until(() => !friend.IsShown, "It stays for ever.");
        button.btnObject.btn.Click.Emit();
        Assert.True(friend.IsShown);

        // A pause in slow motion is over before the button has gone.
        Battle.mgrUI.status.ShowPause();
        Step(5);
        Battle.mgrUI.status.HidePause();
        Pass(1);
        Assert.True(button.obj.IsActive);

        // A companion that is lost can't be called any more.
        friend.data.hp = 0;
        friend.data.shield = 0;
        friend.DamagePrint();
        button.btnObject.btn.Click.Emit();
        Pass(1);
        Battle.mgrUI.status.HidePause();
        Assert.Equal((false, false), (friend.IsShown, button.obj.IsActive));
    }

    static void BringFriend()
    {
        var data = PLAY_DATA.ins;
        data.Flight = data.Flight with
        {
            CompanionShip = data.PLAY_SHIP[1],
            Companion = new()
            {
                UserData = new()
                {
                    Name = "Bo",
                    FlagShip = new() { RecordID = $"{data.PLAY_SHIP[1]}", Level = 3 },
                },
            },
        };
    }
}
