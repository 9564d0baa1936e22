using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Whole battles, from their opening on.</summary>
public sealed class OpeningTests : BattleRig
{
    [Fact]
    public void A_battle_opens_and_closes_without_a_window()
    {
        Open();
        Step(60);
        Assert.NotNull(Battle.mgrStage.bgSpace);
    }

    [Fact]
    public void The_autopilot_flies_the_first_stage_from_the_intro_to_the_result()
    {
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
        Assert.Equal(Flame(Battle.list_player[1]!), Flame(Lead));
        Battle.mgrUI.change.idx_auto = 2;
        Until(static () => Battle.mgrUI.uiresult.obj.IsShown, "The stage never ends.", seconds: 180);
        Assert.True(Battle.is_clear);
        Assert.True(Battle.m_DestroyTotalCount > 10);

        static (float, float) Flame(Player ship)
        {
            var flame = ship.shipModel!.throttles[0];
            return (flame.StartSize, flame.Strength);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Over_open_ground_the_squad_takes_off_from_it(bool isSkipped)
    {
        SampleBattle.Choose(221002);
        Open();
        var place = Battle.mgrStage.bgSpace!;
        var (ground, flowing) = (place.IntroGround!, place.tranGround!);
        Until(() => ground.IsShown && !Battle.mgrIntro.m_IsLock, "The squad doesn't stand on the ground.");
        Assert.Equal((false, true), (flowing.IsShown, Lead.shipModel!.objLanding!.IsShown));
        if (isSkipped)
            Battle.mgrIntro.ClickSkip();
        Until(static () => Battle.is_play, "The fight doesn't begin.");
        Assert.Equal((true, false), (flowing.IsShown, ground.IsShown));
        Assert.Equal((flowing, false), (place.tranGround, Lead.shipModel.objLanding.IsShown));
        Pass(2);
        Assert.Equal(StageManager.ShipZ, Lead.tran.Position.Z, 1f);
    }

    [Fact]
    public void Guests_can_fly_through_any_place()
    {
        PLAY_DATA.ins.IS_GUEST = true;
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { TestSpace = "Cinder" };
        Open();
        Until(static () => Battle.is_play, "The fight doesn't begin.");
        Pass(3);
        Assert.Equal("Cinder", Battle.mgrStage.bgSpace!.Name);
    }

    [Fact]
    public void The_first_flight_of_all_is_the_same_for_everybody_and_ends_with_its_film()
    {
        Tables["Wave_Tutorial"] = """
            id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,enemy_dir_x,enemy_dir_y,enemy_dir_z,move_index,intro_index
            0,First,EnemyData01.csv
            1,,,0,0
            2,,,,,EnemyCall,111,,0,0,0,0,0,1
            3,,,,,TutorialWingManCall,21,,1
            4,,,1,0
            5,,,,,EnemyCall,111,,0,0,0,0,0,1
            6,,,2,0
            7,,,,,CutScenePlay,1,,1
            """;
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAY_DATA.PLAYMODE.FIRST_TUTORIAL });
        bool isOver = false;
        CutSceneManager.Instance.m_TutorialCallBack = () => isOver = true;
        Open();
        Assert.Equal([11, 0, 0], Battle.list_player.Select(static it => it?.data_ship.id ?? 0));
        Assert.Equal(100, Lead.data.hp);
        Until(static () => Battle.list_squad[0]?.IsShown == true, "Nobody joins.");
        Battle.mgrUI.change.idx_auto = 2;
        Until(() => isOver, "The flight has no end.", 120);
    }

    [Fact]
    public void A_squad_without_any_ship_comes_home_at_once()
    {
        PLAY_DATA.ins.PLAY_SHIP = [987654, -1, -1];
        Open();
        Until(static () => LobbyManager.ins.OrNull() is { uiLobby: not null }, "The lobby doesn't come.");
    }
}
