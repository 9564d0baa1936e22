namespace Vimra.Game.Tests;

/// <summary>
/// Robots that fly beside a lead, or help it unseen. No ship of the game has one, so the tests update them as a battle would.
/// </summary>
public sealed class RobotTests : BattleRig
{
    public RobotTests()
    {
        Begin();
        ProtectSquad();
    }

    [Fact]
    public void A_robot_shoots()
    {
        var robot = CallRobot(number: 1);
        Until(
            () =>
            {
                robot.UpdateBattleTekko();
                return ShotsInSight.Any(it => it.fieldAgent == robot.ship);
            },
            "It doesn't shoot.",
            seconds: 10
        );
    }

    [Fact]
    public void A_robot_flies_beside_its_lead()
    {
        const float Distance = 20;
        var robot = CallRobot(number: 1);
        Lead.dirPosition.X = 30;
        Until(
            () =>
            {
                robot.UpdateBattleTekko();
                return MathF.Abs(Lead.dirPosition.X - Distance - robot.ship!.tran.LocalPosition.X) < 1;
            },
            "It doesn't follow.",
            seconds: 10
        );
    }

    [Fact]
    public void A_robot_leaves_in_the_end()
    {
        var robot = CallRobot(number: 1);
        Step();
        Assert.True(robot.ship!.IsShown);
        robot.FinishMotion();
        Until(() => !robot.ship.IsShown, "It stays for ever.", seconds: 2);
    }

    [Fact]
    public void Without_a_number_no_robot_comes() => Assert.Null(CallRobot(number: 0).ship);

    static BattleTekko CallRobot(int number)
    {
        PLAY_DATA.ins.dataBattleTekko.Init();
        var robot = new BattleTekko();
        robot.Init(number, valuePos: 0, valueLeft: true);
        robot.IntroMotion();
        return robot;
    }

    [Fact]
    public void A_robot_strengthens_its_lead()
    {
        AddRobot(skill: 0);
        var robot = new Tekko();
        robot.Init(1);
        Lead.data.hp = Lead.data.hpmax = 1000;
        robot.AddData(Lead.data);
        Assert.Equal(1000 + 500 + 300, Lead.data.hp);
        Assert.Equal(1000 + 500 + 300, Lead.data.hpmax);
    }

    [Fact]
    public void A_robot_fires_a_skill_for_its_lead_after_a_second()
    {
        int skill = Lead.data_ship.vimra_skill;
        AddRobot(skill);
        var robot = new Tekko();
        robot.Init(1);
        robot.UpdateTekko();
        Assert.True(Lead.CanStartSkill(skill));
        Step(70);
        robot.UpdateTekko();
        // The skill can't be fired again while it lasts.
        Assert.False(Lead.CanStartSkill(skill));
    }

    /// <summary>Replaces the table of robots by one that adds to the hull in two ways, and fires a skill each second.</summary>
    static void AddRobot(int skill) =>
        PLAY_DATA.ins.dataTekko.list = [
            new()
            {
                StatCode = [TEKKO_DATA_LIST.CODE.Add_HP, TEKKO_DATA_LIST.CODE.Add_Hp],
                StatVar = [500, 300],
                skill = skill,
                SkillCoolTime = 1,
            },
        ];
}
