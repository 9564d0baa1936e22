/*
 * Adds a companion to the chosen flight, opens the battle and calls the companion by raising the
 * click event of its button. The constructor has to change the flight in PLAY_DATA before Begin,
 * because Begin opens the battle that is described there. Each test then lets frames pass and
 * checks the companion, the button or its bar.
 */
namespace Vimra.Game.Tests;

/// <summary>The button that calls the companion, and the companion's bar on the display.</summary>
public sealed class BattleCompanionTests : BattleRig
{
    public BattleCompanionTests()
    {
        var data = PLAY_DATA.ins;
        // The same ship id is needed twice: as a number for the flight and as text for the
        // RecordID of the flagship.
        int ship = data.PLAY_SHIP[1];
        data.Flight = data.Flight with
        {
            CompanionShip = ship,
            Companion = new()
            {
                UserData = new()
                {
                    Name = "Bo",
                    FlagShip = new() { RecordID = $"{ship}", Level = 3 },
                },
            },
        };
        Begin();
    }

    static SummonPlayer Companion => Battle.playerFriend!;

    static UIBtnSummonPlayer Button => Battle.mgrUI.status.btnFriendSummon;

    static void Call() => Button.btnObject.btn.Click.Emit();

    [Fact]
    public void A_companion_that_leaves_while_it_arrives_can_be_called_again()
    {
        Call();
        Pass(1);
        Assert.True(Companion.is_intro);
        // One second after the call it is still arriving, so its leaving begins in the middle of
        // its arrival.
        Companion.OuttroMotion();
        Until(static () => !Companion.IsShown, "It stays.");
        Pass(1);
        Call();
        Assert.True(Companion.IsShown);
    }

    [Fact]
    public void The_button_shows_how_long_the_companion_still_stays()
    {
        Call();
        // The lower bound shuts out an empty line: only one that has run down below half, but not
        // to 0, ends the wait.
        Until(static () => Button.imgSummonLine.Fill is > 0 and < 0.5f, "Its time doesn't pass.");
    }

    [Fact]
    public void The_display_shows_the_state_of_a_companion_in_the_field()
    {
        Call();
        Pass(5);
        var bar = Battle.mgrUI.m_UISummonInfo.m_FriendShipInfo!.m_SummonSliderFill;
        Assert.True(bar.Node.IsShown);
        Assert.Equal(1, bar.Color.A);
    }

    [Theory]
    [InlineData("The old Burr")]
    [InlineData("Emperor")]
    public void Some_bosses_turn_to_a_companion_that_comes_to_help(string name)
    {
        var boss = Foes.Make(0, 400, it => it.name == name);
        Call();
        // Five seconds are 300 frames, in place of the usual 30 seconds.
        Until(() => boss.m_Target == Companion, "It still aims at the lead.", 5);
    }

    [Fact]
    public void A_short_pause_leaves_the_button_where_it_is()
    {
        Call();
        // The pause comes in slow motion, and is over before it has hidden the display.
        Battle.mgrUI.status.ShowPause();
        // Counts frames, not seconds of the game: 5 frames of 1/60 are about 0.08 seconds, however
        // slow the motion is.
        Step(5);
        Battle.mgrUI.status.HidePause();
        Pass(1);
        Assert.True(Button.obj.IsActive);
    }

    [Fact]
    public void A_companion_that_is_lost_cannot_be_called_any_more()
    {
        Call();
        // Hull and shield are both emptied before DamagePrint, so it finds a lost ship without any
        // shot. The click that follows must not bring it back.
        Companion.data.hp = 0;
        Companion.data.shield = 0;
        Companion.DamagePrint();
        Call();
        Pass(1);
        Assert.False(Companion.IsShown);
        Assert.False(Button.obj.IsActive);
        // Nor does the button come back with the rest of the display.
        Battle.mgrUI.status.HidePause();
        Assert.False(Button.obj.IsActive);
    }
}
