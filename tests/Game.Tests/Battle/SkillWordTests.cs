using System.Text.RegularExpressions;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Compares the texts of the special and change skills of the game's own ships with what these do in a fight.</summary>
public sealed partial class SkillWordTests : BattleRig
{
    public static TheoryData<int> Ships => [.. Enumerable.Range(1, 16)];

    [Theory]
    [MemberData(nameof(Ships))]
    public void A_skill_does_what_its_text_says(int group)
    {
        var row = ins.dataShip.dicGroup[group];
        var skills = ins.dataShipSkill.m_DicGroup[group].Where(static it => it.SkillKind is Special or Change).ToList();
        ins.PLAY_SHIP[0] = row.id;
        foreach (var skill in skills)
            NetworkManager.ins.userData.ShipList[$"{row.id}"].SkillList[$"{skill.SkillId}"] = Level;
        Begin();
        for (int i = -1; i <= 1; i++)
            Foes.Make(40 * i, 300);
        foreach (var skill in skills)
        {
            string text = ins.strShipSkill.dic[skill.StingId].Code;
            float said = float.Parse(Utility.GetDefualtSkillStr("{0}", skill, Level));
            float done = Do(ins.dataSkill.dic[row.GetSkillId(skill.SkillKind)], text);
            Assert.True(MathF.Abs(said - done) < 0.05f, $"{text} {said}, but does {done}");
        }
    }

    /// <summary>Measures the shots of all three guns, at the first level and after some training.</summary>
    [Theory]
    [MemberData(nameof(Ships))]
    public void A_gun_hits_as_hard_as_its_text_says(int group)
    {
        var row = ins.dataShip.dicGroup[group];
        var guns = ins.dataShipSkill.m_DicGroup[group].Where(static it => it.SkillKind is >= 3 and <= 5).ToList();
        ins.PLAY_SHIP[0] = row.id;
        // Passive skills and leaders would make some guns stronger.
        ins.dataLeaderBuffCondition.dic.Clear();
        var own = NetworkManager.ins.userData.ShipList[$"{row.id}"].SkillList;
        foreach (int level in (int[])[1, Level])
        {
            own.Clear();
            foreach (var gun in guns)
                own[$"{gun.SkillId}"] = level;
            Begin();
            Foes.Make(0, 250);
            foreach (var gun in guns)
            {
                var shot = Lead.shotData[gun.SkillKind - 3];
                Bullet? Fired() =>
                    Battle.Node.Root.GetAllBelow<Bullet>().FirstOrDefault(it => it.IsShown && it.shotData == shot);

                Until(() => Fired() is not null, $"{gun.SkillId} never fires.", 40);
                float said = float.Parse(Utility.GetDefualtSkillStr("{0}", gun, level));
                Assert.Equal(said, Fired()!.m_Damage.orgPower / Lead.data.power * 100, 0.05f);
            }
        }
    }

    /// <summary>The percents that stand in the texts themselves, beside the value that grows with the level.</summary>
    [Theory]
    [MemberData(nameof(Ships))]
    public void The_percents_of_a_skill_are_those_of_its_text(int group)
    {
        var row = ins.dataShip.dicGroup[group];
        ins.PLAY_SHIP[0] = row.id;
        Begin();
        for (int i = -1; i <= 1; i++)
            Foes.Make(40 * i, 300);
        foreach (int kind in (int[])[Special, Change])
        {
            var skill = ins.dataShipSkill.m_DicGroup[group].Single(it => it.SkillKind == kind);
            string text = ins.strShipSkill.dic[skill.StingId].Code;
            var told = Percents().Matches(text);
            if (told.Count == 0)
                continue;
            var most = told.ToDictionary(static it => it.Groups[2].Value, static _ => 0f);
            Lead.SetSkill(ins.dataSkill.dic[row.GetSkillId(kind)]);
            for (int frame = 0; frame < 180; frame++, Step())
                foreach (string word in most.Keys)
                    most[word] = MathF.Max(most[word], percents[word]());
            Assert.All(told, it => Assert.Equal(float.Parse(it.Groups[1].Value), most[it.Groups[2].Value], 0.1f));
            Pass(10);
        }
    }

    [GeneratedRegex(@"(\d+)% (\w+)")]
    private static partial Regex Percents();

    static readonly Dictionary<string, Func<float>> percents = new()
    {
        ["harder"] = static () => Lead.data.add_rate_power * 100,
        ["faster"] = static () => Lead.data.add_move_speed / Lead.data.move_speed * 100,
        ["sooner"] = static () => -Lead.data.add_normal_delay2 / Lead.shotData[0].GetSkillDelay2() * 100,
        ["less"] = static () => MathF.Max(-Lead.data.HitDamagePer, Lead.data.m_InShieldDamageDownPer) * 100,
    };

    const int Special = 1,
        Change = 2,
        Level = 7;

    static readonly Dictionary<string, int> missiles = new()
    {
        ["One bomb"] = 1,
        ["A bomb"] = 1,
        ["A charge"] = 1,
        ["Eight missiles"] = 8,
        ["Three volleys of five"] = 15,
    };

    /// <summary>Fires a skill, and measures what its text counts: percents or seconds.</summary>
    static float Do(SKILL_DATA skill, string text)
    {
        var fnc = ins.dataSkillFnc.dic[skill.function_id];
        var relieved = Battle.beforplayer = Battle.list_player[1]!;
        FieldShip[] all = [.. Battle.list_player!, .. Battle.list_squad!];
        foreach (var it in all)
            (it.data.hp, it.data.shield) = (it.data.hpmax * 0.1f, it.data.shieldmax * 0.1f);
        var special = Battle.m_PlayerSpecialSkill;
        special.m_Vimra = 0;
        Lead.SetSkill(skill);
        return fnc.Func switch
        {
            FUNCTION.HPRepair => all.Min(static it => it.data.hp / it.data.hpmax * 100 - 10),
            FUNCTION.ShieldRecovery => all.Min(static it => it.data.shield / it.data.shieldmax * 100 - 10),
            FUNCTION.TagAllyHPRepair => relieved.data.hp / relieved.data.hpmax * 100 - 10,
            FUNCTION.TagAllyShieldRecovery => relieved.data.shield / relieved.data.shieldmax * 100 - 10,
            FUNCTION.TagAllySPGain => special.m_Vimra / special.m_VimraMax * 100,
            FUNCTION.Invincible => Seconds(() =>
                Lead.is_front_shield && (!text.Contains("30%") || Lead.data.add_rate_power > 0.29f)
            ),
            FUNCTION.LaserPiercing => Seconds(static () => Lead.data.m_LaserMaxPiercingCount == 3),
            FUNCTION.LaserBomb => Seconds(static () => Lead.m_LaserBombData is not null),
            FUNCTION.EnemySlowMotion => Seconds(static () => SkillObject.m_TimeScaleCount > 0),
            FUNCTION.AllBulletEraseArea => Seconds(static () => Lead.data.HitDamagePer < -0.29f),
            FUNCTION.AllSkillMoveSpeedUp => Seconds(static () =>
                Lead.data.add_normal_delay < 0 && Lead.data.add_move_speed > 0.29f * Lead.data.move_speed
            ),
            FUNCTION.DamageWave => Seconds(static () => Lead.data.add_move_speed > 0.29f * Lead.data.move_speed),
            FUNCTION.SupportBombing => Seconds(() => !Lead.CanStartSkill(skill)) - SkillObject.BombsArrive,
            FUNCTION.VimraStasis => Seconds(static () => Lead.data.add_rate_power > 0.49f),
            FUNCTION.MissileEMP => Seconds(static () => Battle.mgrEnemy.list.Exists(static it => it.m_IsEMP)),
            FUNCTION.PowerUp when text.Contains("burning") => Burns(skill),
            FUNCTION.PowerUp or FUNCTION.MissileGField => Seconds(static () => Lead.data.add_rate_power > 0.29f),
            FUNCTION.NormalSkillSpeedUp => Seconds(static () => Lead.data.add_normal_delay < 0),
            FUNCTION.ChargeBeam => fnc.GetValue(SKILLFNC_VALUE_TYPE.CastingTime) * 0.001f
                + Seconds(() => Shots(skill).Any()),
            FUNCTION.VimraLightning => Seconds(static () =>
                Battle
                    .Node.Root.GetAllBelow<EffectObject>()
                    .Any(static it => it is { IsShown: true, Name: "EffectLightning" })
            ),
            FUNCTION.Telekinetic => Seconds(static () =>
                Battle.mgrObject.m_SkillObjList.Exists(static it => it.IsShown)
            ),
            FUNCTION.SetupObject => Seconds(static () =>
                Battle.mgrObject.m_SetupObjList.Exists(static it =>
                    it is { IsShown: true, m_ObjectStep: SetupObject.ObjectStep.Battle }
                )
            ),
            FUNCTION.MultiGuidedMissile => PowerOf(skill, Battle.mgrEnemy.list.Count(Battle.mgrEnemy.CheckEnemy)),
            _ when missiles.Keys.FirstOrDefault(text.StartsWith) is { } some => PowerOf(skill, missiles[some]),
            _ => throw new NotSupportedException($"Nobody has said here how {fnc.Func} is measured: {text}"),
        };
    }

    /// <summary>The seconds for which the skill's shots burn the enemies that they hit.</summary>
    static float Burns(SKILL_DATA skill)
    {
        bool hasBurnt = false;
        float time = Seconds(() =>
        {
            hasBurnt |= Battle.mgrEnemy.list.Exists(static it => it.m_DeBuffList.Count > 0);
            return !Lead.CanStartSkill(skill);
        });
        Assert.True(hasBurnt, "Nobody burns.");
        return time;
    }

    /// <summary>The share of the ship's firepower that each missile has, in percent.</summary>
    static float PowerOf(SKILL_DATA skill, int count)
    {
        int fired = 0;
        float power = 0;
        HashSet<Bullet> flying = [];
        for (int frame = 0; frame < 240; frame++, Step())
        {
            var now = Shots(skill).ToHashSet();
            fired += now.Count(it => !flying.Contains(it));
            power = now.FirstOrDefault()?.m_Damage.orgPower ?? power;
            flying = now;
        }
        Assert.Equal(count, fired);
        return power / Lead.data.power * 100;
    }

    static IEnumerable<Bullet> Shots(SKILL_DATA skill) =>
        Battle.Node.Root.GetAllBelow<Bullet>().Where(it => it.IsShown && it.shotData?.data == skill);
}
