namespace Vimra.Game.Tests;

public sealed class HelperTests : BattleRig
{
    public HelperTests()
    {
        var data = PLAY_DATA.ins;
        data.PLAY_FRIEND_SHIP = data.PLAY_SHIP[1];
        data.m_SkillSummonShipData = data.m_SkillFriendSummonData = data.dataShip.dic[data.PLAY_SHIP[2]];
        Begin();
        data.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
    }

    static SummonPlayer Friend => Battle.playerFriend!;

    [Fact]
    public void A_friend_comes_when_called_fires_its_special_skill_and_leaves()
    {
        Assert.False(Friend.IsShown);
        var button = Battle.mgrUI.status.btnFriendSummon;
        Assert.True(button.obj.IsActive);
        button.btnObject.btn.Click.Tell();
        Assert.True(Friend is { IsShown: true, is_intro: true });
        Until(static () => !Friend.is_intro, "It doesn't arrive.", 5);
        Assert.InRange(Friend.tran.LocalPosition.Z, 100, 200);
        Until(static () => !Friend.IsShown, "It stays for ever.", 60);
        Step(70);
        button.btnObject.btn.Click.Tell();
        Assert.True(Friend is { IsShown: true, m_IsOut: false });
    }

    [Fact]
    public void A_summoned_ship_stays_for_its_time_and_comes_anew_when_called_again()
    {
        Battle.mgrStage.SetPlayerSummon(6);
        var ship = Battle.playerSummon!;
        Step(300);
        Assert.True(ship is { IsShown: true, m_IsOut: false });
        // On its way out it hears the next call.
        Battle.mgrStage.SetPlayerSummon(6);
        Assert.True(ship.m_IsOut);
        Step(300);
        Assert.True(ship is { IsShown: true, m_IsOut: false });
        Until(() => !ship.IsShown, "It stays for ever.", 10);
        Step(200);
        Assert.False(ship.IsShown);
    }

    [Fact]
    public void What_a_friend_has_called_leaves_with_the_friend()
    {
        Battle.mgrStage.SetFriendSummon(60);
        Assert.Null(Friend.m_SummonShip);
        Friend.SetActive(true);
        Friend.IntroMotion(false);
        Battle.mgrStage.SetFriendSummon(60);
        Step(120);
        Assert.True(Friend.m_SummonShip!.IsShown);
        Friend.OuttroMotion();
        Step(150);
        Assert.False(Friend.IsShown || Friend.m_SummonShip.IsShown);
    }
}
