/*
 * Puts ship groups 1 to 16 in the lead, one per test case, and checks that the guns fire and that
 * the special and change skills alter something that can be measured. LeadWith swaps the data of
 * the lead and returns the new row, and FlyUntil runs the battle with the enemy pinned ahead until
 * a condition holds. To judge a skill, State turns the watched figures into one string, which is
 * taken before the skill and compared at each later check.
 */
namespace Vimra.Game.Tests;

/// <summary>Each ship of the game with all its shots and skills.</summary>
public sealed class ShipArmsTests : EnemyRig
{
    // The distance of the enemy, beyond all things that ships set up.
    const float Ahead = 330;

    readonly Enemy foe;

    public ShipArmsTests()
    {
        foe = Foes.Make(0, Ahead);
        ProtectSquad();
    }

    public static TheoryData<int> Groups => [.. Enumerable.Range(1, 16)];

    [Theory]
    [MemberData(nameof(Groups))]
    public void A_ship_fires_all_its_guns(int group)
    {
        var row = LeadWith(group);
        Battle.m_ShipNoramlSkillsStop = false;
        Lead.InitShot();
        int[] guns = [row.normal_skill, row.skill1, row.skill2];
        HashSet<int> fired = [];
        FlyUntil(
            () =>
            {
                // Ids pile up over the checks, since guns with different delays need not have
                // shots in sight at the same moment. Shots of wingmen and of the enemy are left
                // out.
                fired.UnionWith(
                    ShotsInSight.Where(static it => it.fieldAgent == Lead).Select(static it => it.shotData.data!.id)
                );
                return fired.IsSupersetOf(guns);
            },
            $"{row.model} doesn't fire all its guns."
        );
    }

    [Theory]
    [MemberData(nameof(Groups))]
    public void The_special_skill_of_a_ship_does_something(int group) => AssertWorks(LeadWith(group).vimra_skill);

    [Theory]
    [MemberData(nameof(Groups))]
    public void The_skill_of_a_ship_that_takes_over_does_something(int group) =>
        AssertWorks(LeadWith(group).change_skill);

    void AssertWorks(int skill)
    {
        // The ships are damaged, so that skills can repair them.
        Battle.beforplayer = Battle.list_player[1];
        foreach (var ship in Battle.list_player)
            (ship!.data.hp, ship.data.shield) = (ship.data.hpmax / 2, ship.data.shieldmax / 2);
        // Taken after the damage above and before the skill. Otherwise the halving itself, say
        // from 1000 to 500, would pass for an effect.
        string before = State();
        Assert.True(Lead.SetSkill(skill), $"The skill {skill} can't be fired.");
        FlyUntil(() => State() != before, $"The skill {skill} does nothing.");
    }

    static SHIP_DATA LeadWith(int group)
    {
        Lead.SetData(PLAY_DATA.ins.dataShip.dicGroup[group], false);
        return Lead.data_ship;
    }

    /// <summary>Flies on until a condition holds, while the enemy stays where it is.</summary>
    void FlyUntil(Func<bool> condition, string failure) =>
        Until(
            () =>
            {
                // Put back at each check, so that neither its own flight nor a push changes the
                // distance.
                foe.tran.Position = new(0, 0, Ahead);
                return condition();
            },
            failure,
            12
        );

    /// <summary>All values that skills can change.</summary>
    string State() =>
        string.Join(
            ' ',
            [
                foe.data.hp,
                foe.is_hide_delay,
                foe.m_IsEMP,
                foe.GetCustomtime()?.m_TimeScale,
                .. Battle.list_player.Select(static it => it!.data.hp + it.data.shield),
                Battle.m_PlayerSpecialSkill.m_Vimra,
                Lead.is_front_shield,
                Lead.data.m_LaserMaxPiercingCount,
                Lead.m_BuffList.Count,
                Lead.m_BulletDeBuffList.Count,
                Lead.data.add_rate_power,
                Lead.data.add_normal_delay,
            ]
        );
}
