using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Each kind of skill, fired in a fight by the lead and by an enemy.</summary>
public sealed class SkillKindTests : BattleRig
{
    // The kinds are spread over several flights, as one stage would be over too early.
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
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
        var foe = Foes.Make(0, 300);
        foreach (var kind in Enum.GetValues<FUNCTION>().Except(callers).Where(it => (int)it % 5 == part))
        foreach (var ship in (ShipSkill[])[Lead, foe])
        {
            string before = StateOf(ship);
            ship.SetSkill(SkillOf(kind), foe);
            Step(40);
            // Half of the skills are ended before their time.
            if ((int)kind % 10 < 5)
                ship.HideSkillFunction(true);
            Step(60);
            Assert.True(before == StateOf(ship), $"{kind} of {ship}:\n{before}\n{StateOf(ship)}");
        }
        Step(300);
        Assert.DoesNotContain(Battle.mgrObject.m_SkillObjList, static it => it.IsShown);
        Lead.HideSkillFunction(true);
        foe.HideSkillFunction(true);
        Step(60);
        // Their sounds have ids from 2001 on.
        Assert.DoesNotContain(
            SoundManager.Instance.Node.GetAllBelow<AudioObject>(),
            static it => it is { IsShown: true, m_SoundId: > 2000 and < 3000, m_AudioSource.Loops: true }
        );
    }

    [Theory]
    [InlineData(FUNCTION.HPRepair, 2020)]
    [InlineData(FUNCTION.ShieldRecovery, 2021)]
    [InlineData(FUNCTION.VimraLightning, 2003)]
    [InlineData(FUNCTION.Hushveil, 2010)]
    public void Skills_without_a_shot_of_their_own_are_heard(FUNCTION kind, int sound)
    {
        Assets.Mount(sounds);
        Begin();
        Lead.data.shield = 0;
        Lead.SetSkill(SkillOf(kind), Foes.Make(0, 300));
        UntilHeard(sound);
    }

    [Theory]
    [InlineData(FUNCTION.MissileBomb, 107)]
    [InlineData(FUNCTION.QuakeburstCharge, 107)]
    [InlineData(FUNCTION.MissileShotGun, 108)]
    public void Bombs_do_not_sound_like_missiles(FUNCTION kind, int sound)
    {
        Assets.Mount(sounds);
        Begin();
        var functions = PLAY_DATA.ins.dataSkillFnc.dic;
        Lead.SetSkill(
            PLAY_DATA.ins.dataSkill.dic.Values.First(it => functions.GetValueOrDefault(it.function_id)?.Func == kind),
            Foes.Make(0, 300)
        );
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
        Battle.m_ShipNoramlSkillsStop = true;
        var tables = PLAY_DATA.ins;
        var ofThings = tables.dataSetupObject.m_Dic.Values.Select(static it => it.setup_skill).ToHashSet();
        List<string> silent = [];
        foreach (var skill in tables.dataSkill.dic.Values)
        {
            bool isFoes = skill.id is > 8000 and < 9000;
            if (
                tables.dataSkillFnc.dic.GetValueOrDefault(skill.function_id)?.Func is not { } kind
                || ofThings.Contains(skill.id)
                || callers.Contains(kind)
                // Debuffs by shots are heard when the shots hit, and burning engines go on from the first part.
                || isFoes && kind == FUNCTION.PowerUp
                || kind == FUNCTION.EngineBooster_Part2
            )
                continue;
            foreach (var it in Battle.list_player)
                (it!.data.hp, it.data.shield) = (it.data.hpmax / 2, it.data.shieldmax / 2);
            Battle.beforplayer = Battle.list_player[1];
            var foe = Foes.Make(0, 250);
            foreach (var gun in foe.shotData)
                gun.data = null;
            ShipSkill ship = isFoes ? foe : Lead;
            ship.SetSkill(skill, isFoes ? Lead : foe);
            if (!IsHeard())
                silent.Add($"{skill.id} {kind}");
            ship.HideSkillFunction(true);
            ship.ClearBuff();
            foe.Hide(true);
            foreach (var it in Battle.mgrObject.m_SetupObjList)
                it.Hide();
            foreach (var it in Battle.mgrObject.m_SkillObjList)
                it.Hide();
            // By then the sounds of the test have ended.
            Step(70);
        }
        Assert.Empty(silent);

        static bool IsHeard()
        {
            for (int frame = 0; frame < 150; frame++, Step())
                if (
                    SoundManager
                        .Instance.Node.GetAllBelow<AudioObject>()
                        .Any(static it => it is { IsShown: true, m_SoundId: > 30 and < 3000 and not (> 130 and < 140) })
                )
                    return true;
            return false;
        }
    }

    [Theory]
    [InlineData(FUNCTION.MissileBombNet)]
    [InlineData(FUNCTION.MissileEMP)]
    public void A_missile_of_an_enemy_flies_as_far_as_its_skill_reaches(FUNCTION kind)
    {
        Begin();
        var foe = Foes.Make(0, 350);
        foe.SetSkill(SkillOf(kind), Lead);
        Bullet? missile = null;
        Until(
            () =>
                (missile = Battle.mgrBullet.tranObjects.GetAllBelow<Bullet>().FirstOrDefault(it => it.m_Func == kind))
                != null,
            "It doesn't shoot."
        );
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
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
        Foes.Make(0, 300);
        var functions = PLAY_DATA.ins.dataSkillFnc.dic;
        Lead.SetSkill(
            PLAY_DATA.ins.dataSkill.dic.Values.First(it =>
                functions.GetValueOrDefault(it.function_id)?.Func == FUNCTION.LaserBomb
            )
        );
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
        var functions = PLAY_DATA.ins.dataSkillFnc.dic;
        Lead.SetSkill(
            PLAY_DATA.ins.dataSkill.dic.Values.First(it => functions.GetValueOrDefault(it.function_id)?.Func == kind)
        );
        ShockWave? ring = null;
        Until(
            () =>
                (ring = Battle.mgrStage.tranObjects.GetAllBelow<ShockWave>().FirstOrDefault(static it => it.IsShown))
                != null,
            "It leaves nothing.",
            6
        );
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
            var caught = Battle.mgrEnemy.GetFieldSelList(new(0, 0, 300), 1000, key) ?? [];
            Assert.Equal((false, false, true), (caught.Contains(great), caught.Contains(item), caught.Contains(small)));
        }
    }

    public override void Dispose()
    {
        Assets.Unmount(sounds);
        base.Dispose();
    }

    readonly Silence sounds = new();

    /// <summary>Sounds are made when the game is packed. Here each of them is a second of silence.</summary>
    sealed class Silence : IAssetStore
    {
        public bool Has(string path) => path.StartsWith("sounds/SE_") && path.EndsWith(".wav");

        public byte[]? Read(string path) => Has(path) ? file : null;

        public IEnumerable<string> Names => [];

        static readonly byte[] file = Make();

        static byte[] Make()
        {
            using var stream = new MemoryStream();
            using var writer = new BinaryWriter(stream);
            int length = Mixer.Rate * 2;
            writer.Write("RIFF"u8);
            writer.Write(36 + length);
            writer.Write("WAVEfmt "u8);
            writer.Write(16);
            writer.Write((short)1);
            writer.Write((short)1);
            writer.Write(Mixer.Rate);
            writer.Write(length);
            writer.Write((short)2);
            writer.Write((short)16);
            writer.Write("data"u8);
            writer.Write(length);
            writer.Write(new byte[length]);
            return stream.ToArray();
        }
    }

    static void UntilHeard(int sound) =>
        Until(
            () => SoundManager.Instance.Node.GetAllBelow<AudioObject>().Any(it => it.IsShown && it.m_SoundId == sound),
            "It works in silence.",
            2
        );

    // These skills call ships from other tables.
    static readonly FUNCTION[] callers = [FUNCTION.CallAllyHelp, FUNCTION.CallVolunteer, FUNCTION.CallEnemyGroup];

    internal static SKILL_DATA SkillOf(FUNCTION kind)
    {
        int id = 900000 + (int)kind;
        PLAY_DATA.ins.dataSkillFnc.dic[id] = new()
        {
            Id = id,
            Func = kind,
            Time = 0.8f,
            LastSPTime = -1,
            is_Skill = [true, false, true],
            DistanceRatio = 1,
            AreaRatio = 1,
            Types = [.. figures.Keys],
            Values = [.. figures.Values],
        };
        return PLAY_DATA.ins.dataSkill.dic[id] = new()
        {
            id = id,
            model = "missile",
            type = 4,
            speed = 600,
            rate_power = 1,
            dis_follow = 300,
            delay = 0.2f,
            function_id = id,
        };
    }

    static readonly Dictionary<SKILLFNC_VALUE_TYPE, int> figures = new()
    {
        [SKILLFNC_VALUE_TYPE.Area] = 100,
        [SKILLFNC_VALUE_TYPE.Distance] = 200,
        [SKILLFNC_VALUE_TYPE.DotTime] = 300,
        [SKILLFNC_VALUE_TYPE.CastingTime] = 300,
        [SKILLFNC_VALUE_TYPE.FireCount] = 3,
        [SKILLFNC_VALUE_TYPE.FireCount1st] = 3,
        [SKILLFNC_VALUE_TYPE.FireGroupCount] = 2,
        [SKILLFNC_VALUE_TYPE.FireGroupIntervalTime] = 300,
        [SKILLFNC_VALUE_TYPE.FireType] = 1,
        [SKILLFNC_VALUE_TYPE.AimArea] = 100,
        [SKILLFNC_VALUE_TYPE.TargetDistance] = 800,
        [SKILLFNC_VALUE_TYPE.MaxVimraCount] = 2,
        [SKILLFNC_VALUE_TYPE.MaxPiercingCount] = 2,
        [SKILLFNC_VALUE_TYPE.BombEffect] = 157,
        [SKILLFNC_VALUE_TYPE.BombEffectGroup] = 1,
        [SKILLFNC_VALUE_TYPE.AreaTime] = 1000,
        [SKILLFNC_VALUE_TYPE.ApplyTime] = 500,
        [SKILLFNC_VALUE_TYPE.EnemyTimeScale] = 50,
        [SKILLFNC_VALUE_TYPE.PCTimeScale] = 100,
        [SKILLFNC_VALUE_TYPE.WeightlessnessTime] = 800,
        [SKILLFNC_VALUE_TYPE.Speed] = 1000,
        [SKILLFNC_VALUE_TYPE.RateSpeed] = 100,
        [SKILLFNC_VALUE_TYPE.RateDistance] = 100,
        [SKILLFNC_VALUE_TYPE.IsFollowCancel] = 1,
        [SKILLFNC_VALUE_TYPE.HitGainPer] = 50,
        [SKILLFNC_VALUE_TYPE.AimTime] = 300,
        [SKILLFNC_VALUE_TYPE.ConcentratedArea] = 1000,
        [SKILLFNC_VALUE_TYPE.StopLine] = 100,
        [SKILLFNC_VALUE_TYPE.SetupObjectID] = 16,
    };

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
