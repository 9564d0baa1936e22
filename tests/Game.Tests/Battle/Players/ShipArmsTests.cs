namespace Vimra.Game.Tests;

/// <summary>Each ship of the game with all its shots and skills.</summary>
public sealed class ShipArmsTests : EnemyRig
{
    // The distance of the enemy, beyond all things that ships set up.
    const float Ahead = 330;

    readonly Enemy foe;

    public ShipArmsTests() => foe = Foes.Make(0, Ahead);

    public static TheoryData<int> Groups => [.. Enumerable.Range(1, 16)];

    [Theory]
    [MemberData(nameof(Groups))]
    public void A_ship_fires_all_its_guns_and_both_its_skills_do_something(int group)
    {
        Lead.SetData(PLAY_DATA.ins.dataShip.dicGroup[group], false);
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
        var row = Lead.data_ship;
        Battle.m_ShipNoramlSkillsStop = false;
        Lead.InitShot();
        HashSet<int> fired = [];
        int[] guns = [row.normal_skill, row.skill1, row.skill2];
        Fly(
            () =>
            {
                foreach (var it in Battle.mgrBullet.tranObjects.GetAllBelow<Bullet>())
                    if (it.IsShown && it.fieldAgent == Lead)
                        fired.Add(it.shotData.data!.id);
                return fired.IsSupersetOf(guns);
            },
            $"{row.model} doesn't fire all its guns: {string.Join(' ', fired)}"
        );
        Battle.m_ShipNoramlSkillsStop = true;
        Battle.mgrBullet.AllHide();
        // The ships are damaged, so that skills can repair them.
        Battle.beforplayer = Battle.list_player[1];
        foreach (var ship in Battle.list_player)
            (ship!.data.hp, ship.data.shield) = (ship.data.hpmax / 2, ship.data.shieldmax / 2);
        foreach (int skill in (int[])[row.vimra_skill, row.change_skill])
        {
            string before = State();
            Assert.True(Lead.SetSkill(skill), $"{row.model}'s skill {skill} can't be fired.");
            Fly(() => State() != before, $"{row.model}'s skill {skill} does nothing.");
            Lead.HideSkillFunction(true);
            Lead.ClearBuff();
            Battle.mgrBullet.AllHide();
            Battle.mgrObject.SetAllObjectHide();
        }
    }

    void Fly(Func<bool> isSo, string whyNot) =>
        Until(
            () =>
            {
                foe.tran.Position = new(0, 0, Ahead);
                return isSo();
            },
            whyNot,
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
