/*
 * Checks how the companion and summoned ships arrive, fight, leave and come again. The constructor
 * picks the ships from the player's own before Begin starts the battle, and the companion then
 * waits unseen until it is called. A call while a summoned ship is still there sends it away first
 * and brings it back afterwards. The tests follow this through the flags for being shown, for the
 * intro and for being on the way out, mostly by stepping the battle until a flag changes.
 */
namespace Vimra.Game.Tests;

/// <summary>Ships that fly along for a while: companions and called ships.</summary>
public sealed class HelperTests : BattleRig
{
    public HelperTests()
    {
        var data = PLAY_DATA.ins;
        // Flight is replaced by a changed copy, and this must come before Begin so that the battle
        // starts with this companion.
        data.Flight = data.Flight with { CompanionShip = data.PLAY_SHIP[1] };
        data.m_SkillSummonShipData = data.m_SkillFriendSummonData = data.dataShip.dic[data.PLAY_SHIP[2]];
        Begin();
        ProtectSquad();
    }

    static SummonPlayer Friend => Battle.playerFriend!;

    [Fact]
    public void A_companion_comes_when_called_leaves_after_a_while_and_can_be_called_again()
    {
        Assert.False(Friend.IsShown);
        var button = Battle.mgrUI.status.btnFriendSummon;
        button.btnObject.btn.Click.Emit();
        Assert.True(Friend is { IsShown: true, is_intro: true });
        Until(static () => !Friend.is_intro, "It doesn't arrive.", 5);
        // The arrival is over only when the ship has its place ahead, not merely when it has
        // become visible.
        Assert.InRange(Friend.tran.LocalPosition.Z, 100, 200);
        Until(static () => !Friend.IsShown, "It stays for ever.", 60);
        Step(70);
        button.btnObject.btn.Click.Emit();
        Assert.True(Friend is { IsShown: true, m_IsOut: false });
    }

    [Fact]
    public void The_bar_of_a_companion_looks_like_those_of_the_own_ships()
    {
        Friend.SetActive(true);
        Friend.IntroMotion(false);
        Until(static () => !Friend.is_intro, "It doesn't arrive.", 5);
        Step();
        var display = Battle.mgrUI;
        Assert.Equal(display.col_shield, display.m_UISummonInfo.m_FriendShipInfo!.m_SummonSliderFill.Color);
        // Without a shield the bar takes another colour, which must still be opaque.
        Friend.data.shield = 0;
        Step();
        Assert.Equal(1, display.m_UISummonInfo.m_FriendShipInfo.m_SummonSliderFill.Color.A);
    }

    /// <summary>On a flight past a boss, enemies come from far away, and the squad shoots at them from the beginning.</summary>
    [Fact]
    public void While_there_is_a_boss_a_companion_shoots_as_far_as_it_aims()
    {
        HoldScript();
        Battle.mgrEnemy.AllHide(true);
        Battle.mgrBoss.emgBoss = Foes.Make(0, 0);
        // The enemy is at three times the distance at which the companion aims otherwise, so only
        // the boss set above can explain a target there.
        var far = Foes.Make(0, 3 * Friend.data.TargetDistanceMax);
        Friend.Join();
        Until(() => Friend.m_Target == far, "It doesn't aim.", 5);
        // Aiming isn't enough: a shot that belongs to the companion must be in sight too.
        Until(static () => ShotsInSight.Any(static it => it.fieldAgent == Friend), "It holds its fire.", 5);
    }

    [Fact]
    public void A_summoned_ship_stays_for_its_time_and_comes_anew_when_called_again()
    {
        Battle.mgrStage.SetPlayerSummon(showtime: 6);
        var ship = Battle.playerSummon!;
        Pass(seconds: 5);
        Assert.True(ship is { IsShown: true, m_IsOut: false });
        // On its way out the helper hears the next call.
        Battle.mgrStage.SetPlayerSummon(showtime: 6);
        // The second call doesn't lengthen the stay. The ship turns to leave, and the wait below
        // sees it return for a new stay.
        Assert.True(ship.m_IsOut);
        Until(() => ship is { IsShown: true, m_IsOut: false }, "It doesn't come anew.", 5);
        Until(() => !ship.IsShown, "It stays for ever.", 10);
        // A call that is still kept would bring the ship back during this wait, so each call must
        // be used up by one visit.
        Pass(seconds: 3);
        Assert.False(ship.IsShown);
    }

    [Fact]
    public void A_summoned_ship_that_is_lost_on_its_way_out_comes_back_whole()
    {
        Battle.mgrStage.SetPlayerSummon(showtime: 6);
        var ship = Battle.playerSummon!;
        Pass(seconds: 3);
        Battle.mgrStage.SetPlayerSummon(showtime: 6);
        // The damage is far more than any hull holds, so the ship is lost while the second call is
        // still open. That call must bring it back with its hull full.
        ship.DotDamage(1e9f, DAMAGE_ARMOR_TYPE.None);
        Assert.False(ship.IsShown);
        Until(() => ship.IsShown, "It doesn't come back.", 4);
        Assert.Equal(ship.data.hpmax, ship.data.hp);
    }

    [Fact]
    public void A_ship_that_a_companion_has_called_leaves_with_it()
    {
        Battle.mgrStage.SetFriendSummon(60);
        // The companion isn't flying yet, so its call brings no ship. The same call works below,
        // once it is shown.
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
