using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using THING = Vimra.Game.SETUP_OBJECT_DATA_LIST.FUNCTION;

namespace Vimra.Game.Tests;

/// <summary>Compares what the third grade adds to a ship's change skill, or to its special skill, with its text.</summary>
public sealed class ThirdGradeTests : BattleRig
{
    public static TheoryData<int> Ships => [.. Enumerable.Range(1, 16)];

    [Theory]
    [MemberData(nameof(Ships))]
    public void The_third_grade_brings_what_its_text_says(int group)
    {
        var row = PLAY_DATA.ins.dataShip.dicGroupShipList[group][2];
        string text = BeginWith(row);
        if (counted.Contains(Counting))
            AssertCounts(text);
        else
            AssertBrings(row.bonus_skill, text);
    }

    /// <summary>Begins a fight against three enemies, and returns the text of what the third grade of a ship adds.</summary>
    static string BeginWith(SHIP_DATA row)
    {
        var tables = PLAY_DATA.ins;
        tables.PLAY_SHIP[0] = row.id;
        Begin();
        Foes.MakeThree();
        HoldFireOfLead();
        return tables
            .dataShipSkill.m_DicGroup[row.ShipGroupId]
            .Select(it => tables.strShipSkill.dic[it.StingId].arr[0])
            .Single(static it => it.Length > 0);
    }

    /// <summary>The third grade adds a skill that is fired with the special skill.</summary>
    static void AssertBrings(int skill, string text)
    {
        var (said, measure) = brought[Kind(skill)];
        Assert.Contains(said, text);
        Lead.SetSkill(skill);
        Assert.Equal(NumberIn(said), measure(), 0.1f);
    }

    /// <summary>The third grade makes a skill stronger with each thing that it counts, up to a limit.</summary>
    static void AssertCounts(string text)
    {
        string said = Counting switch
        {
            FUNCTION.TagStack => "5% more for each",
            FUNCTION.DebrisStack => "2% more for each",
            _ => "3% more for each",
        };
        Assert.Contains(said, text);
        Assert.Equal(NumberIn(said), GainedWithEach(), 0.1f);
        Assert.Contains($"up to {MathF.Round(GainedAtMost())}%", text);
    }

    static bool IsOfSpecial => Lead.data.m_VimraSkill != FUNCTION.None;

    /// <summary>What the skill counts; another function if it counts nothing.</summary>
    static FUNCTION Counting => IsOfSpecial ? Lead.data.m_VimraSkill : Lead.data.m_ChangeSkill;

    static readonly FUNCTION[] counted =
    [
        FUNCTION.KillCount,
        FUNCTION.IsHitCount,
        FUNCTION.DebrisCount,
        FUNCTION.DebrisStack,
        FUNCTION.TagStack,
    ];

    // By their values. "All" is measured as a share, which is 1 then.
    static readonly string[] numbers = ["no", "all", "two", "three", "four", "five", "six"];

    static float NumberIn(string text) =>
        text.Split(' ', '%')
            .Select(it => float.TryParse(it, out float number) ? number : Array.IndexOf(numbers, it))
            .First(it => it > 0);

    /// <summary>The function of a skill, and the kind of thing that it sets up.</summary>
    static (FUNCTION Function, THING SetsUp) Kind(int skill)
    {
        var row = FunctionOf(skill);
        // The things have the numbers of their kinds.
        return (row.Func, (THING)row.GetValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.SetupObjectID));
    }

    static SKILLFUNCTION_DATA FunctionOf(int skill) => TestSkills.FunctionOf(PLAY_DATA.ins.dataSkill.dic[skill]);

    /// <summary>The percents that the skill gains with each thing that it counts.</summary>
    static float GainedWithEach()
    {
        float none = UseCounting();
        Assert.True(Battle.mgrUI.status.m_UIStacks[IsOfSpecial ? 1 : 0].m_Obj.IsActive, "Nobody sees the count.");
        Pass(10);
        // Enemies may have hit the ship meanwhile, and the ship may have found something.
        Lead.data.m_ChangeSkillCount = Lead.data.m_VimraSkillStack = 0;
        Count(2);
        return (UseCounting() - none) / 2;
    }

    /// <summary>The percents that the skill gives after a long count.</summary>
    static float GainedAtMost()
    {
        Pass(10);
        Count(20);
        return UseCounting();
    }

    /// <summary>Lets each thing happen that some skill counts.</summary>
    static void Count(int times)
    {
        for (int i = 0; i < times; i++)
        {
            Lead.CheckKillCount();
            Lead.CheckHitCount();
            Lead.CheckDebrisCount();
            Lead.CheckDebrisStack();
            Lead.CheckTagSkack();
        }
    }

    /// <summary>Uses the skill that counts, and measures the percents that it gives.</summary>
    static float UseCounting()
    {
        Lead.SetSkill(IsOfSpecial ? Lead.data_ship.vimra_skill : Lead.data_ship.change_skill);
        Step(3);
        return Counting == FUNCTION.TagStack
            ? -Lead.data.add_skill1_delay / Lead.shotData[1].GetSkillDelay() * 100
            : (
                Lead.data.add_rate_power
                - (Lead.m_BuffList.Exists(static it => it.m_BuffData.id == Firepower) ? 0.3f : 0)
            ) * 100;
    }

    // The buff that Adze's change skill gives besides.
    const int Firepower = 2001;

    // The words of each text, and the measured value that they promise.
    static readonly Dictionary<(FUNCTION, THING), (string Said, Func<float> Measure)> brought = new()
    {
        [(FUNCTION.EngineBooster_Part1, THING.None)] = (
            "for 4 seconds",
            static () => SkillLasts(static () => Lead.normal_type_edit == 1)
        ),
        [(FUNCTION.PowerUp, THING.None)] = ("for 8 seconds", SecondsMended),
        [(FUNCTION.SetupObject, THING.ShieldGenerator)] = ("for 12 seconds", Stands),
        [(FUNCTION.AllVimraGainUp, THING.None)] = (
            "for 8 seconds",
            static () => SkillLasts(static () => Lead.data.m_KillGainPer == 1)
        ),
        [(FUNCTION.SetupObject, THING.HitAbsorbGFieldObject)] = (
            "After 20 hits",
            static () => HitsUntil(Enemy.CrowdControlState.GravityField)
        ),
        [(FUNCTION.IonCannonTurret, THING.None)] = (
            "for 8 seconds",
            static () => SkillLasts(static () => !Lead.CanStartSkill(Lead.data_ship.bonus_skill))
        ),
        [(FUNCTION.SetupObject, THING.ShieldRecoveryObject)] = ("for 10 seconds", Stands),
        [(FUNCTION.SetupObject, THING.MissileTarget)] = (
            "three missiles",
            static () =>
            {
                Until(() => Missiles() > 0, "It never fires.");
                int most = 0;
                for (int i = 0; i < 30; i++, Step())
                    most = Math.Max(most, Missiles());
                return most;
                static int Missiles() => ShotsInSight.Count(static it => it.fieldAgent is SetupObject);
            }
        ),
        [(FUNCTION.Hushveil, THING.None)] = (
            "two nearest",
            static () => Battle.mgrEnemy.list.Count(static it => it.IsShown && it.m_HushveilState)
        ),
        [(FUNCTION.SetupObject, THING.HitAbsorbEMPObject)] = ("After 20 hits", static () => HitsUntil(null)),
        [(FUNCTION.VimraWave, THING.None)] = (
            "all enemies",
            static () =>
            {
                Pass(0.5);
                // Those of the test are the strongest.
                var all = Battle.mgrEnemy.list.FindAll(static it => it.data.hp > 9e5f);
                return all.Count(static it => it.m_CrowdControlState == Enemy.CrowdControlState.VimraWave)
                    / (float)all.Count;
            }
        ),
    };

    static SetupObject? Thing =>
        Battle.mgrObject.m_SetupObjList.Find(static it =>
            it is { IsShown: true, m_ObjectStep: SetupObject.ObjectStep.Battle, m_IsDestroy: false }
        );

    static float Stands() => SkillLasts(static () => Thing is not null);

    /// <summary>Hits the thing that was set up until it bursts, and returns the number of hits.</summary>
    /// <param name="state">What the burst does to enemies; null if it stuns them.</param>
    static float HitsUntil(Enemy.CrowdControlState? state)
    {
        Until(static () => Thing is not null, "It never stands.");
        int hits = 0;
        for (; Thing is { } thing && hits < 40; Step())
        {
            thing.Damage(1, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
            hits++;
        }
        Until(
            () => Battle.mgrEnemy.list.Exists(it => state is null ? it.m_IsEMP : it.m_CrowdControlState == state),
            "Nothing happens to them."
        );
        return hits;
    }

    /// <summary>How often the hull gains the percent that comes each second.</summary>
    static float SecondsMended()
    {
        Lead.data.hp = Lead.data.hpmax * 0.5f;
        int times = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            float before = Lead.data.hp;
            Step();
            // What the ship always mends by itself is less.
            if (Lead.data.hp - before > Lead.data.hpmax * 0.009f)
                times++;
        }
        return times;
    }

    /// <summary>The seconds for which the added skill works. It comes with the special skill.</summary>
    static float SkillLasts(Func<bool> condition) => SecondsWhile(condition, within: 4);
}
