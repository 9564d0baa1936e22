using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The opening and the ending of a battle, from the first picture to the result.</summary>
public sealed class ShowTests : BattleRig
{
    [Fact]
    public void The_squad_arrives_and_the_fight_begins()
    {
        Open();
        var intro = Battle.mgrIntro;
        Assert.Equal((true, IntroManager.INTROY_TYPE.INTRO), (intro.is_intro, intro.introType));
        Assert.Equal(intro.introAni!.tranShip, Lead.tran.Parent);
        Until(static () => Battle.is_play, "The player never gets the ship.");
        Assert.False(intro.is_intro);
        Assert.Equal(Battle.mgrStage.tran, Lead.tran.Parent);
        Assert.False(intro.obj.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_ended_battle_shows_its_result(bool isWon)
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        Begin();
        if (isWon)
            Battle.mgrWave.GameClear();
        else
            Battle.mgrWave.GameFail();
        var result = Battle.mgrUI.uiresult;
        Until(() => result.is_show, "The result doesn't come.");
        Assert.Equal((isWon, true), (result.is_clear, result.obj.IsActive));
        Until(
            () => isWon ? result.btnReuslt.Node.IsShown : result.btnRewardOk[0].Node.IsShown,
            "There is no way on from the result."
        );
        Assert.Equal(Vector3.Zero, Lead.tran.LocalPosition); // the camera of the show looks there
    }

    /// <summary>No model has explosions of its own, so it has the usual ones.</summary>
    [Fact]
    public void A_lost_ship_stops_its_engines_and_explodes()
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        Begin();
        Lead.data.hp = 0;
        Battle.mgrWave.GameFail();
        int bursts = 0;
        for (int i = 0; i < 2; i++)
        {
            Until(() => Bursts() > bursts, "It doesn't burst.", 10);
            bursts = Bursts();
        }
        Assert.All(Lead.shipModel!.throttles, static it => Assert.Equal(0, it.Strength));

        static int Bursts() =>
            Lead.tranBody.GetAllBelow<EffectObject>().Count(static it => it.Node.Name.StartsWith("EffectExplosion"));
    }

    [Theory]
    [InlineData(211008)]
    [InlineData(221002)]
    public void A_squad_that_wins_over_open_ground_has_landed_on_it_at_the_end(int stage)
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        SampleBattle.Choose(stage);
        Begin();
        var flowed = Battle.mgrStage.bgSpace!.tranGround!;
        Battle.mgrWave.GameClear();
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.");
        Assert.Equal((true, false), (Battle.mgrStage.bgSpace!.IntroGround!.IsShown, flowed.IsShown));
        foreach (var ship in Battle.mgrIntro.endAni.players[..3])
        {
            var (model, feet) = (ship!.shipModel!.tranModel, ship.shipModel.LobbyPosition.LocalPosition);
            Assert.True(ship.shipModel.objLanding!.IsShown);
            Assert.Equal(0, Vector3.Transform(-feet, model.Matrix).Y, 0.1f);
        }
    }

    [Fact]
    public void All_open_grounds_have_a_place_to_land_and_nothing_else_has()
    {
        foreach (string map in PLAY_DATA.ins.dataMap.dic.Values.Select(static it => it.Map).Distinct())
            if (Template.Exists($"maps/{map}"))
            {
                var place = Template.Make<BackgroundSpace>($"maps/{map}");
                bool isOpen = place.Kind is BackgroundSpace.MAP_TYPE.GROUND or BackgroundSpace.MAP_TYPE.TILE;
                Assert.True(isOpen == place.IntroGround is not null, map);
            }
    }

    [Fact]
    public void The_lead_can_leave_alone_at_full_speed()
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        Begin();
        Battle.is_play = false;
        Battle.mgrIntro.introType = IntroManager.INTROY_TYPE.OUTRO_SUCCESS;
        Battle.mgrIntro.PlayHyperSpaceSuccess();
        Until(static () => Battle.mgrUI.uiresult.is_show, "The result doesn't come.", 5);
        Assert.True(Battle.mgrUI.uiresult.is_clear && Lead.tran.Position.Z > 4000);
        // The frame doesn't open on the battle once more.
        Assert.True(Battle.mgrIntro.objPlane.IsActive);
        Until(static () => Battle.mgrUI.uiresult.objBlure.IsActive, "Nothing covers the battle.", 5);
        Assert.False(Battle.mgrIntro.objPlane.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_squad_gathers_and_flies_to_its_goal_or_far_away(bool hasGoal)
    {
        Begin();
        Pass(2);
        Battle.mgrEnemy.AllHide(false);
        var goal = Foes.Make(20, 400);
        Battle.mgrIntro.m_MissionData = hasGoal ? new() { Value = $"{goal.data.id}" } : null;
        Battle.mgrIntro.ShowClearMissionAni();
        Pass(1);
        Assert.Equal(3, Battle.mgrIntro.objClearAnis.Count);
        Assert.All(Battle.mgrIntro.objClearAnis, static it => Assert.True(it.IsShown));
        // The battle would pull the ships back.
        Battle.is_play = false;
        Pass(5.5);
        Assert.Equal(hasGoal ? goal.tran.Position.Z : 10000, Lead.tran.Position.Z, 1f);
    }

    [Fact]
    public void Time_stands_still_in_the_pause_and_goes_on_after_it()
    {
        Begin();
        var pause = Battle.mgrUI.pause;
        pause.Show();
        Step(60);
        double now = Battle.mgrTime.GetTime();
        Step(30);
        Assert.Equal((true, 0f, now), (Battle.is_Pause, Time.Scale, Battle.mgrTime.GetTime()));
        pause.OnClickContinue();
        Step(30);
        Assert.False(Battle.is_Pause);
        Assert.True(Battle.mgrTime.GetTime() > now);
    }

    [Fact]
    public void Sides_that_are_swapped_in_a_battle_can_be_swapped_back()
    {
        Begin();
        var friend = Battle.mgrUI.status.btnFriendSummon.obj;
        float usual = friend.Position.X;
        foreach (var (isSwapped, place) in new[] { (1, -usual), (0, usual) })
        {
            PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.IS_INGAME_BUTTON_SIWTCH] = isSwapped;
            Battle.RefreshStage();
            Pass(0.5f);
            Assert.Equal(place, friend.Position.X, 0.1f);
        }
    }

    [Theory]
    [InlineData(false, "Start Start_2 Start_Late")]
    [InlineData(true, "Start Start_2")]
    public void One_of_several_clips_is_drawn_and_of_intros_only_numbered_ones(bool areNumbered, string drawn)
    {
        string[] names = ["Start", "Start_2", "Start_Late", "Other_1"];
        var rig = new Node("rig").Add<Animator>();
        rig.Clips = new ClipSet(names.Select(static it => new Clip { Name = it }));
        var groups = new ClipGroups(rig, areNumbered);
        Assert.Equal(drawn.Split(' '), Enumerable.Range(0, 99).Select(_ => groups.Draw("Start")!).Distinct().Order());
    }

    [Theory]
    [InlineData("500 900 900", "1 2 3", 1)]
    [InlineData("0 0 0", "-1 7 9", 1)]
    [InlineData("0 0 0", "-1 -1 -1", 0)]
    [InlineData("1 0 0", "1 2 3", 0)]
    public void The_ace_is_the_ship_with_the_most_damage(string damage, string ships, int ace) =>
        Assert.Equal(
            ace,
            UIGameResult.AceOf([.. damage.Split(' ').Select(ulong.Parse)], [.. ships.Split(' ').Select(int.Parse)])
        );
}
