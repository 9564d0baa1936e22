/*
 * Fires skills in a running fight and checks what they leave behind on the ships, which sounds
 * they start, and how far their bombs and missiles reach. A test mounts the sounds if it listens
 * for them, calls Begin, places enemies with Foes, hands a skill to a ship with SetSkill and then
 * steps frames until a condition holds. The fight, the tables and the SoundManager are reached
 * through static members, so in the sweeps one skill has to be over before the next is judged.
 */
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game.Tests;

/// <summary>Each kind of skill, fired in a fight by the lead and by an enemy.</summary>
public sealed class SkillKindTests : BattleRig
{
    /// <param name="part">The kinds are spread over five flights, as one stage would be over too early.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Ships_are_as_before_when_a_skill_ends(int part)
    {
        Assets.Mount(sounds);
        Begin();
        // Without damage, nothing but the skills changes the ships.
        ProtectSquad();
        var foe = Foes.Make(0, 300);
        // Except drops the callers and duplicate values, and the remainder deals out the rest:
        // kind 12 runs in part 2, as 12 % 5 is 2. Each kind is fired by the lead first and then by
        // the enemy.
        foreach (var kind in Enum.GetValues<FUNCTION>().Except(callers).Where(it => (int)it % 5 == part))
        foreach (var ship in (ShipSkill[])[Lead, foe])
        {
            // Read anew for each firing, so a failure names the skill that changed something and
            // not a later one. For an enemy, the entry of StateOf about working guns is true
            // whatever the guns do.
            string before = StateOf(ship);
            ship.SetSkill(TestSkills.Make(kind), foe);
            // Forty frames let the skill take hold. The last digit then decides how it ends, and
            // each part gets both cases: in part 2, kind 12 is cut short here, while kind 17 must
            // leave the ship as it was within 100 frames of its start.
            Step(40);
            // Half of the skills are ended before their time.
            if ((int)kind % 10 < 5)
                ship.HideSkillFunction(true);
            Step(60);
            Assert.True(before == StateOf(ship), $"{kind} of {ship}:\n{before}\n{StateOf(ship)}");
        }
        Step(300);
        Assert.DoesNotContain(Battle.mgrObject.m_SkillObjList, static it => it.IsShown);
        // Comes only after the check of the skill objects, so an object that lingers fails the
        // test instead of being cleared away here.
        Lead.HideSkillFunction(true);
        foe.HideSkillFunction(true);
        Step(60);
        // Their sounds have ids from 2001 on.
        Assert.DoesNotContain(
            SoundManager.Instance.Node.GetAllBelow<AudioObject>(),
            static it => it is { IsShown: true, m_SoundId: > 2000 and < 3000, m_AudioSource.Loops: true }
        );
    }

    // Sounds of skills
    const int Repair = 2020;
    const int ShieldRecovers = 2021;
    const int Sparks = 2003;
    const int FieldOpens = 2010;
    const int BombLaunch = 107;
    const int ScatteredShot = 108;

    [Theory]
    [InlineData(FUNCTION.HPRepair, Repair)]
    [InlineData(FUNCTION.ShieldRecovery, ShieldRecovers)]
    [InlineData(FUNCTION.VimraLightning, Sparks)]
    [InlineData(FUNCTION.Hushveil, FieldOpens)]
    public void Skills_without_a_shot_of_their_own_are_heard(FUNCTION kind, int sound)
    {
        Assets.Mount(sounds);
        Begin();
        Lead.data.shield = 0;
        Lead.SetSkill(TestSkills.Make(kind), Foes.Make(0, 300));
        UntilHeard(sound);
    }

    [Theory]
    [InlineData(FUNCTION.MissileBomb, BombLaunch)]
    [InlineData(FUNCTION.QuakeburstCharge, BombLaunch)]
    [InlineData(FUNCTION.MissileShotGun, ScatteredShot)]
    public void Bombs_do_not_sound_like_missiles(FUNCTION kind, int sound)
    {
        Assets.Mount(sounds);
        Begin();
        Lead.SetSkill(TestSkills.FromTables(kind), Foes.Make(0, 300));
        UntilHeard(sound);
    }

    /// <summary>The skills of the tables, each fired alone in a quiet field.</summary>
    [Fact]
    public void Every_skill_is_heard()
    {
        Assets.Mount(sounds);
        Begin();
        // No wave comes.
        Battle.mgrWave.cur = WaveManager.Over;
        HoldFire();
        List<string> silent = [];
        foreach (var skill in PLAY_DATA.ins.dataSkill.dic.Values.Where(SoundsByItself))
        {
            DamageSquad();
            var foe = Foes.Make(0, 250);
            // Takes the skills out of the enemy's guns, so that no shot of theirs is taken for the
            // sound of the skill on trial.
            foreach (var gun in foe.shotData)
                gun.data = null;
            ShipSkill ship = IsOfEnemies(skill) ? foe : Lead;
            ship.SetSkill(skill, ship == foe ? Lead : foe);
            if (!IsSkillHeard())
                silent.Add($"{skill.id} {TestSkills.FunctionOf(skill).Func}");
            // The skill is ended before the enemy is hidden, as the enemy may be the one that
            // fired it. A sound left over from this round would let a silent skill pass in the
            // next.
            EndAll(ship);
            foe.Hide(true);
            // By then the sounds of the test have ended.
            Step(70);
        }
        Assert.Empty(silent);
    }

    /// <summary>
    /// Both bounds are exclusive: 8001 to 8999 count, 8000 and 9000 don't. The answer decides which
    /// side fires a skill, and keeps the enemies' PowerUp out of the sweep.
    /// </summary>
    static bool IsOfEnemies(SKILL_DATA skill) => skill.id is > 8000 and < 9000;

    /// <summary>Whether a skill does more than shoot, and is heard when it is fired.</summary>
    static bool SoundsByItself(SKILL_DATA skill)
    {
        // A function_id without a row gives null, and the skill then counts as one that merely
        // shoots. Past this check kind holds a value, which the switch at the end needs.
        var tables = PLAY_DATA.ins;
        if (
            tables.dataSkillFnc.dic.GetValueOrDefault(skill.function_id)?.Func is not { } kind
            || callers.Contains(kind)
        )
            return false;
        // Things in the field have sounds of their own.
        if (tables.dataSetupObject.m_Dic.Values.Any(it => it.setup_skill == skill.id))
            return false;
        return kind switch
        {
            // Debuffs by shots are heard when the shots hit.
            FUNCTION.PowerUp => !IsOfEnemies(skill),
            // The sound of burning engines goes on from the first part.
            FUNCTION.EngineBooster_Part2 => false,
            _ => true,
        };
    }

    /// <summary>Damages the squad, so that skills can repair it.</summary>
    static void DamageSquad()
    {
        // Half of each maximum leaves room to mend: a hull of 200 becomes 100. This is repeated
        // before each skill, since an earlier one may have mended the ships.
        foreach (var it in Battle.list_player)
            (it!.data.hp, it.data.shield) = (it.data.hpmax / 2, it.data.shieldmax / 2);
        Battle.beforplayer = Battle.list_player[1];
    }

    static bool IsSkillHeard()
    {
        // Looks before it steps, so a sound that starts within SetSkill counts at once. A silent
        // skill costs the full 150 frames, which is 2.5 seconds at 60 frames a second.
        for (int frame = 0; frame < 150; frame++, Step())
            if (
                SoundManager
                    .Instance.Node.GetAllBelow<AudioObject>()
                    .Any(static it => it.IsShown && IsOfSkill(it.m_SoundId))
            )
                return true;
        return false;
    }

    /// <summary>Whether a sound isn't one of wings, touches, engines or the display.</summary>
    static bool IsOfSkill(int sound)
    {
        // The ids 131 to 139 are cut out of 31 to 2999: 107 counts as a skill's sound and 135
        // doesn't.
        bool isEngine = sound is > 130 and < 140;
        return sound is > 30 and < 3000 && !isEngine;
    }

    /// <summary>Ends all that a skill has begun.</summary>
    static void EndAll(ShipSkill ship)
    {
        ship.HideSkillFunction(true);
        ship.ClearBuff();
        foreach (var it in Battle.mgrObject.m_SetupObjList)
            it.Hide();
        foreach (var it in Battle.mgrObject.m_SkillObjList)
            it.Hide();
    }

    [Theory]
    [InlineData(FUNCTION.MissileBombNet)]
    [InlineData(FUNCTION.MissileEMP)]
    public void A_missile_of_an_enemy_flies_as_far_as_its_skill_reaches(FUNCTION kind)
    {
        Begin();
        var foe = Foes.Make(0, 350);
        foe.SetSkill(TestSkills.Make(kind), Lead);
        Bullet? missile = null;
        Until(
            () =>
                (missile = Battle.mgrBullet.tranObjects.GetAllBelow<Bullet>().FirstOrDefault(it => it.m_Func == kind))
                != null,
            "It doesn't shoot."
        );
        // The flight is measured from where the missile was first seen. Its last place is taken
        // only while it is shown, so a move after it is hidden doesn't change the distance.
        var (start, last) = (missile!.tran.Position, missile.tran.Position);
        Until(
            () =>
            {
                if (missile.IsShown)
                    last = missile.tran.Position;
                return !missile.IsShown;
            },
            "It flies on for ever."
        );
        Assert.InRange(System.Numerics.Vector3.Distance(start, last), 170, 230);
    }

    [Fact]
    public void Shots_that_burst_are_seen_bursting()
    {
        Begin();
        ProtectSquad();
        Foes.Make(0, 300);
        Lead.SetSkill(TestSkills.FromTables(FUNCTION.LaserBomb));
        string burst = Lead.m_LaserBombData!.Value.m_Explosion;
        Assert.NotEmpty(burst);
        Until(
            () =>
                Battle.mgrEffect.tranParent.GetAllBelow<EffectObject>().Any(it => it.IsShown && it.Node.Name == burst),
            "None bursts.",
            6
        );
    }

    [Theory]
    [InlineData(FUNCTION.MissileBombNet)]
    [InlineData(FUNCTION.QuakeburstCharge)]
    public void The_field_that_a_bomb_leaves_hurts_as_far_as_its_ring_reaches(FUNCTION kind)
    {
        Begin();
        Lead.SetSkill(TestSkills.FromTables(kind));
        ShockWave? ring = null;
        Until(
            () =>
                (ring = Battle.mgrStage.tranObjects.GetAllBelow<ShockWave>().FirstOrDefault(static it => it.IsShown))
                != null,
            "It leaves nothing.",
            6
        );
        // Single demands exactly one shown skill object, so the radius can't come from another
        // field. The ring's reach is its own radius times its scale: 2 at a scale of 30 reaches
        // 60, and may differ from m_BombRadius by 1.
        float radius = Battle.mgrObject.m_SkillObjList.Single(static it => it.IsShown).m_BombRadius;
        Assert.Equal(radius, ring!.radius * ring.Node.Scale.X, 1f);
    }

    [Fact]
    public void No_skill_draws_or_throws_a_boss_or_an_item()
    {
        Begin();
        var great = Foes.Make(-30, 300, static it => it.Grade >= 5);
        var small = Foes.Make(30, 300);
        var drop = PLAY_DATA.ins.dataItemDrop.dic.Values.First(static it => it.Effect > 0);
        var item = Battle.mgrWave.CreateItem(drop.ShardEnemyId, small, drop)!;
        string[] keys =
        [
            EnemyManager.GRIVITY,
            EnemyManager.VIMRAWAVE,
            EnemyManager.EMP,
            EnemyManager.VIMRASTASIS,
            EnemyManager.HUSHVEIL,
        ];
        foreach (string key in keys)
        {
            // A null result is read as an empty list. The last check gives the first two their
            // worth, because an empty list would satisfy them too.
            var caught = Battle.mgrEnemy.GetFieldSelList(new(0, 0, 300), 1000, key) ?? [];
            Assert.DoesNotContain(great, caught);
            Assert.DoesNotContain(item, caught);
            Assert.Contains(small, caught);
        }
    }

    public override void Dispose()
    {
        // Runs after each test, also after those that never mount the sounds, so Unmount has to
        // accept that.
        Assets.Unmount(sounds);
        base.Dispose();
    }

    readonly SilentSounds sounds = new();

    static void UntilHeard(int sound) =>
        Until(
            () => SoundManager.Instance.Node.GetAllBelow<AudioObject>().Any(it => it.IsShown && it.m_SoundId == sound),
            "It works in silence.",
            2
        );

    // These skills call ships from other tables.
    static readonly FUNCTION[] callers = [FUNCTION.CallAllyHelp, FUNCTION.CallVolunteer, FUNCTION.CallEnemyGroup];

    /// <summary>All values that skills may hold while they run.</summary>
    static string StateOf(ShipSkill ship) =>
        string.Join(
            ' ',
            [
                ship.m_IsInvincible,
                ship.m_MoveStop,
                ship.is_front_shield,
                ship.normal_type_edit,
                ship.m_IsPlaySkillAni,
                ship.m_LaserBombData is null,
                ship.data.m_IsFollowCancel,
                ship.data.m_LaserMaxPiercingCount,
                ship.data.m_HitGainPer,
                ship is Enemy || ship.shotData.TrueForAll(static it => it.is_do),
                SkillObject.m_TimeScaleCount,
                Battle.mgrTime.m_MainCustomTime.m_SetScale,
            ]
        );
}
