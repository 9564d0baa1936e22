/*
 * Takes the numbers that the skill texts promise and measures in a fight whether they hold. A test
 * writes the ship, and where needed the levels of its skills, into the player's data before Begin;
 * then it fires and measures. Do chooses the measure by the skill's function and the words of its
 * text, with isAtWork and missiles as its tables, while percents maps single words to live values
 * of the lead. A function or word that is missing there fails the test, so a new skill may need a
 * new entry.
 */
using System.Text.RegularExpressions;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Compares the texts of the special and change skills of the game's own ships with what these do in a fight.</summary>
public sealed partial class SkillWordTests : BattleRig
{
    /// <summary>
    /// Groups 1 to 16, as Range takes a start and a count. A ship of a further group is tested only
    /// once it is added here.
    /// </summary>
    public static TheoryData<int> Ships => [.. Enumerable.Range(1, 16)];

    [Theory]
    [MemberData(nameof(Ships))]
    public void A_skill_does_what_its_text_says(int group)
    {
        var row = ins.dataShip.dicGroup[group];
        var skills = ins
            .dataShipSkill.m_DicGroup[group]
            .Where(static it => it.SkillKind is SHIP_SKILL_DATA.Special or SHIP_SKILL_DATA.Change)
            .ToList();
        ins.PLAY_SHIP[0] = row.id;
        foreach (var skill in skills)
            NetworkManager.ins.userData.ShipList[$"{row.id}"].SkillList[$"{skill.SkillId}"] = Level;
        Begin();
        Foes.MakeThree();
        foreach (var skill in skills)
        {
            string text = ins.strShipSkill.dic[skill.StingId].Code;
            // With the bare placeholder as its text, the call gives just the number for this
            // level, which can then be parsed.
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
        var guns = ins
            .dataShipSkill.m_DicGroup[group]
            .Where(static it => it.SkillKind is >= SHIP_SKILL_DATA.Guns and <= SHIP_SKILL_DATA.Skill2)
            .ToList();
        ins.PLAY_SHIP[0] = row.id;
        // Passive skills and leaders would make some guns stronger.
        ins.dataLeaderBuffCondition.dic.Clear();
        var own = NetworkManager.ins.userData.ShipList[$"{row.id}"].SkillList;
        foreach (int level in (int[])[1, Level])
        {
            // Emptied in each round, so that the guns alone have a level, and filled before Begin
            // starts the fight anew.
            own.Clear();
            foreach (var gun in guns)
                own[$"{gun.SkillId}"] = level;
            Begin();
            Foes.Make(0, 250);
            foreach (var gun in guns)
            {
                // The guns stand in shotData in the order of their kinds, so the first kind has
                // index 0. A shot is matched by the very object of the gun that fired it, which
                // tells the guns apart.
                var shot = Lead.shotData[gun.SkillKind - SHIP_SKILL_DATA.Guns];
                Bullet? Fired() => ShotsInSight.FirstOrDefault(it => it.shotData == shot);

                Until(() => Fired() is not null, $"{gun.SkillId} never fires.", 40);
                float said = float.Parse(Utility.GetDefualtSkillStr("{0}", gun, level));
                // Power is told as a share of the ship's own: a shot of 300 from a ship with 200
                // is 150 percent.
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
        Foes.MakeThree();
        foreach (int kind in (int[])[SHIP_SKILL_DATA.Special, SHIP_SKILL_DATA.Change])
        {
            var skill = ins.dataShipSkill.m_DicGroup[group].Single(it => it.SkillKind == kind);
            string text = ins.strShipSkill.dic[skill.StingId].Code;
            var told = Percents().Matches(text);
            if (told.Count == 0)
                continue;
            // The most that each of the words has meant while the skill worked.
            var most = told.ToDictionary(static it => it.Groups["word"].Value, static _ => 0f);
            Lead.SetSkill(ins.dataSkill.dic[row.GetSkillId(kind)]);
            // Takes the highest value over three seconds, so a bonus that builds up or ends early
            // still counts in full.
            for (int frame = 0; frame < 180; frame++, Step())
                foreach (string word in most.Keys)
                    most[word] = MathF.Max(most[word], percents[word]());
            Assert.All(
                told,
                it => Assert.Equal(float.Parse(it.Groups["percent"].Value), most[it.Groups["word"].Value], 0.1f)
            );
            // Ten seconds let the bonuses of the first skill run out, or they would count towards
            // the second.
            Pass(10);
        }
    }

    /// <summary>
    /// Reads "30% harder" as percent 30 and word harder. A text may use each word only once, as the
    /// words become the keys of a dictionary.
    /// </summary>
    [GeneratedRegex(@"(?<percent>\d+)% (?<word>\w+)")]
    private static partial Regex Percents();

    /// <summary>
    /// Each entry turns a live value into the positive percent of the text. A pause of 2 seconds
    /// changed by -0.5 is 25 percent sooner, and a HitDamagePer of -0.3 is 30 percent less.
    /// </summary>
    static readonly Dictionary<string, Func<float>> percents = new()
    {
        ["harder"] = static () => Lead.data.add_rate_power * 100,
        ["faster"] = static () => Lead.data.add_move_speed / Lead.data.move_speed * 100,
        ["sooner"] = static () => -Lead.data.add_normal_delay2 / Lead.shotData[0].GetSkillDelay2() * 100,
        ["less"] = static () => MathF.Max(-Lead.data.HitDamagePer, Lead.data.m_InShieldDamageDownPer) * 100,
    };

    /// <summary>Bellows takes the lead, and hands it over to a third ship.</summary>
    /// <param name="late">Seconds after the time that the text gives.</param>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void Who_leaves_the_lead_in_time_is_back_sooner(float late, bool isSooner)
    {
        const int Bellows = 7;
        var skill = ins.dataShipSkill.m_DicGroup[Bellows].Single(static it => it.SkillKind == SHIP_SKILL_DATA.Change);
        var told = Return().Match(ins.strShipSkill.dic[skill.StingId].Code);
        ins.PLAY_SHIP[1] = ins.dataShip.dicGroup[Bellows].id;
        Begin();
        ProtectSquad();
        var change = Battle.mgrUI.change;
        Until(() => change.ClickChange(1), "It doesn't take over.");
        // A promise of 10 seconds would be tried after 9 and after 11, and only the first may
        // shorten the wait.
        Pass(float.Parse(told.Groups["time"].Value) + late);
        Assert.True(change.ClickChange(2));
        float sooner = isSooner ? float.Parse(told.Groups["sooner"].Value) : 0;
        // What remains of the wait is its end in coolTimeNext minus the present time. With a wait
        // of 20 and a text that says 5 sooner, 15 must remain, or the full 20 after leaving too
        // late.
        Assert.Equal(change.coolTimeWingmanTwo - sooner, change.coolTimeNext[1] - Time.Now, 0.1);
    }

    [GeneratedRegex(@"within (?<time>\d+) seconds is back (?<sooner>\d+)")]
    private static partial Regex Return();

    // The level that the skills have learnt.
    const int Level = 7;

    // Texts that count missiles begin so.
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
        var fnc = TestSkills.FunctionOf(skill);
        var relieved = Battle.beforplayer = Battle.list_player[1]!;
        FieldShip[] all = [.. Battle.list_player!, .. Battle.list_squad!];
        // Leaves a tenth of hull and shield, so that mending doesn't run into the maximum. This
        // and the emptied m_Vimra come before SetSkill, as a skill may act at once.
        foreach (var it in all)
            (it.data.hp, it.data.shield) = (it.data.hpmax * LeftAtFirst, it.data.shieldmax * LeftAtFirst);
        var special = Battle.m_PlayerSpecialSkill;
        special.m_Vimra = 0;
        Lead.SetSkill(skill);
        // The arms are tried from top to bottom, so those that ask for words of the text stand
        // before the general tables: Invincible with 30% must also make the lead stronger, while
        // without it the shield alone counts. Min takes the ship that was mended least, so one
        // left out shows. CastingTime is in thousandths of a second, hence the factor.
        return fnc.Func switch
        {
            FUNCTION.HPRepair => all.Min(MendedHull),
            FUNCTION.ShieldRecovery => all.Min(MendedShield),
            FUNCTION.TagAllyHPRepair => MendedHull(relieved),
            FUNCTION.TagAllyShieldRecovery => MendedShield(relieved),
            FUNCTION.TagAllySPGain => special.m_Vimra / special.m_VimraMax * 100,
            FUNCTION.Invincible when text.Contains("30%") => SecondsWhile(static () =>
                Lead.is_front_shield && Lead.data.add_rate_power > Thirty
            ),
            FUNCTION.SupportBombing => SecondsWhile(() => !Lead.CanStartSkill(skill)) - SkillObject.BombsArrive,
            FUNCTION.PowerUp when text.Contains("burning") => Burns(skill),
            FUNCTION.ChargeBeam => fnc.GetValue(SKILLFNC_VALUE_TYPE.CastingTime) * 0.001f
                + SecondsWhile(() => Shots(skill).Any()),
            FUNCTION.MultiGuidedMissile => PowerOf(skill, Battle.mgrEnemy.list.Count(Battle.mgrEnemy.CheckEnemy)),
            _ when isAtWork.TryGetValue(fnc.Func, out var condition) => SecondsWhile(condition),
            _ when missiles.Keys.FirstOrDefault(text.StartsWith) is { } some => PowerOf(skill, missiles[some]),
            _ => throw new NotSupportedException($"Nobody has said here how {fnc.Func} is measured: {text}"),
        };
    }

    // The share of their hulls and shields that ships have before a skill mends them.
    const float LeftAtFirst = 0.1f;

    /// <summary>
    /// A hull of 60 out of 200 is 0.3; less the tenth left at first, that makes 20 percent.
    /// </summary>
    static float MendedHull(FieldShip it) => (it.data.hp / it.data.hpmax - LeftAtFirst) * 100;

    static float MendedShield(FieldShip it) => (it.data.shield / it.data.shieldmax - LeftAtFirst) * 100;

    // Shares that skills give, a little smaller because of rounding.
    const float Thirty = 0.29f;
    const float Fifty = 0.49f;

    /// <summary>
    /// add_move_speed is an amount, not a share like add_rate_power, so it is weighed against the
    /// ship's own speed: 30 more at a speed of 100 passes, as it is above 29.
    /// </summary>
    static bool IsFaster => Lead.data.add_move_speed > Thirty * Lead.data.move_speed;

    static bool IsStronger => Lead.data.add_rate_power > Thirty;

    // Skills whose texts give a time, and what is so meanwhile.
    static readonly Dictionary<FUNCTION, Func<bool>> isAtWork = new()
    {
        [FUNCTION.Invincible] = static () => Lead.is_front_shield,
        [FUNCTION.LaserPiercing] = static () => Lead.data.m_LaserMaxPiercingCount == 3,
        [FUNCTION.LaserBomb] = static () => Lead.m_LaserBombData is not null,
        [FUNCTION.EnemySlowMotion] = static () => SkillObject.m_TimeScaleCount > 0,
        [FUNCTION.AllBulletEraseArea] = static () => Lead.data.HitDamagePer < -Thirty,
        [FUNCTION.AllSkillMoveSpeedUp] = static () => Lead.data.add_normal_delay < 0 && IsFaster,
        [FUNCTION.DamageWave] = static () => IsFaster,
        [FUNCTION.VimraStasis] = static () => Lead.data.add_rate_power > Fifty,
        [FUNCTION.MissileEMP] = static () => Battle.mgrEnemy.list.Exists(static it => it.m_IsEMP),
        [FUNCTION.PowerUp] = static () => IsStronger,
        [FUNCTION.MissileGField] = static () => IsStronger,
        [FUNCTION.NormalSkillSpeedUp] = static () => Lead.data.add_normal_delay < 0,
        [FUNCTION.VimraLightning] = static () =>
            Battle
                .Node.Root.GetAllBelow<EffectObject>()
                .Any(static it => it is { IsShown: true, Name: "EffectLightning" }),
        [FUNCTION.Telekinetic] = static () => Battle.mgrObject.m_SkillObjList.Exists(static it => it.IsShown),
        [FUNCTION.SetupObject] = static () =>
            Battle.mgrObject.m_SetupObjList.Exists(static it =>
                it is { IsShown: true, m_ObjectStep: SetupObject.ObjectStep.Battle }
            ),
    };

    /// <summary>The seconds for which the skill's shots burn the enemies that they hit.</summary>
    static float Burns(SKILL_DATA skill)
    {
        // The time returned is that in which the skill can't be started again, which alone doesn't
        // show that anyone burnt. So the condition also notes burns in passing, for the check
        // afterwards.
        bool hasBurnt = false;
        float time = SecondsWhile(() =>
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
        // Compares each frame with the one before and counts the shots that are new: three volleys
        // of five make 15 over the 240 frames. The last power seen is kept, as the missiles may be
        // gone by the end.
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

    /// <summary>
    /// Matches shots by the identical SKILL_DATA object. The query runs anew with each use, so
    /// PowerOf copies it into a set to hold on to one frame's shots.
    /// </summary>
    static IEnumerable<Bullet> Shots(SKILL_DATA skill) => ShotsInSight.Where(it => it.shotData?.data == skill);
}
