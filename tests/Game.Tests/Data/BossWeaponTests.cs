namespace Vimra.Game.Tests;

/// <summary>The weapons of a boss, which go by phases.</summary>
public sealed class BossWeaponTests : TableTest
{
    // Enemies by their ids: one flies along with the boss, the other isn't there.
    const int EscortId = 77;
    const int MissingId = 78;

    // Phases
    const int Fight = 1;
    const int WaitsForMissing = 2;
    const int LeavesLoop = 3;
    const int OfEscort = 4;
    const int Unknown = 99;

    // Skills of the first phase: one that is fired at once, and one that waits for a shot of the escort.
    const int Shot = 501;
    const int ShotAfterEscort = 502;

    // Their delays in milliseconds, and that of the escort's shot.
    const int Delay = 500;
    const int DelayAfterEscort = 2000;
    const int EscortsDelay = 10000;

    // The seconds of battle time at which the phases begin.
    const double Now = 10;

    readonly BOSS_WEAPON_DATA_LIST weapons;
    readonly Boss escort = new();
    readonly Boss boss;

    public BossWeaponTests()
    {
        Tables["BossWeaponData"] = $"""
            PhaseIndex,SubIndex,Skill,FireCondition,Type1,Value1,Type2,Value2,Type3,Value3,Delay
            {Fight},1,{Shot},None,,,,,,,{Delay}
            {Fight},2,{ShotAfterEscort},FireCheck,EnemyID,{EscortId},PhaseIndex,{OfEscort},SubIndex,1,{DelayAfterEscort}
            {Fight},0,,LoopPointSet,PointStart,3,PointEnd,6
            {WaitsForMissing},1,503,FireCheck,EnemyID,{MissingId},PhaseIndex,{OfEscort},SubIndex,1,0
            {LeavesLoop},0,,LoopPointDelete
            {OfEscort},1,504,None,,,,,,,{EscortsDelay}
            """;
        weapons = Load<BOSS_WEAPON_DATA_LIST>();
        weapons.AddBossWeapon(escort, OfEscort);
        boss = new() { Escort = escort };
        weapons.AddBossWeapon(boss, Fight);
    }

    double TimeOf(int skill) => boss.dicBossWeapon[Fight].Single(it => it.skill == skill).time;

    [Fact]
    public void A_weapon_fires_after_its_delay() => Assert.Equal(Now + Delay / 1000.0, TimeOf(Shot));

    [Fact]
    public void A_weapon_can_wait_for_one_of_another_enemy() =>
        Assert.Equal(Now + (EscortsDelay + DelayAfterEscort) / 1000.0, TimeOf(ShotAfterEscort));

    [Fact]
    public void A_phase_is_armed_only_once()
    {
        weapons.AddBossWeapon(boss, Fight);
        Assert.Equal([Shot, ShotAfterEscort], boss.dicBossWeapon[Fight].Select(static it => it.skill));
    }

    [Theory]
    [InlineData(WaitsForMissing)]
    [InlineData(LeavesLoop)]
    [InlineData(Unknown)]
    public void A_phase_without_a_shot_is_over_at_once(int phase)
    {
        weapons.AddBossWeapon(boss, phase);
        Assert.Equal([Fight], boss.dicBossWeapon.Keys);
    }

    [Fact]
    public void A_phase_can_let_the_boss_fly_to_and_fro()
    {
        // The table counts points from 1.
        Assert.Equal(2, boss.loop_point_start);
        Assert.Equal(5, boss.loop_point_end);
    }

    [Fact]
    public void A_later_phase_lets_it_fly_on_behind_the_loop()
    {
        weapons.AddBossWeapon(boss, LeavesLoop);
        Assert.Equal(6, boss.Point);
        Assert.Equal(-1, boss.loop_point_end);
    }

    sealed class Boss : IBossWeaponOwner
    {
        public Dictionary<int, List<EnemyAIBossWeapon>> dicBossWeapon { get; } = [];
        public int loop_point_start { get; set; } = -1;
        public int loop_point_end { get; set; } = -1;
        public Boss? Escort;
        public int Point;

        public double GetTime() => Now;

        public bool ChangePoint(int value)
        {
            Point = value;
            return true;
        }

        public IBossWeaponOwner? FindInBattle(int id) => id == EscortId ? Escort : null;
    }
}
