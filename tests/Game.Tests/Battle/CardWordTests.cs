/*
 * Holds the texts of cards and debuffs against what happens in a fight. Bring equips the lead with
 * one card, starts a battle with a damaged ship and returns the card's text. A test then triggers
 * the card and compares the number in the text with a measured one. The table answers pairs the
 * words of each card with the way to measure them, and debuffs does the same for the names of what
 * enemies leave on the ship. A new card or name needs an entry there as well as a case.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;

namespace Vimra.Game.Tests;

/// <summary>
/// Compares the texts of boost cards that answer an event, and of the effects that enemies leave on ships, with what these do.
/// </summary>
public sealed partial class CardWordTests : BattleRig
{
    /// <summary>
    /// This is a property so that it reads answers only when asked. A static field with this
    /// initializer would be set before answers, which is declared further down, and would find
    /// null.
    /// </summary>
    public static TheoryData<string> Cards => [.. answers.Keys];

    // What is left of the hull and the shield when a card acts, in percent.
    const float HullLeft = 30;
    /// <summary>
    /// Both values leave room below the maximum, so a refill can be measured in full: 10 plus 12
    /// percent makes 22.
    /// </summary>
    const float ShieldLeft = 10;

    /// <summary>The seconds for which the answer of a card lasts. Cards answer at once.</summary>
    static float AnswerLasts(Func<bool> condition) => SecondsWhile(condition, within: 2);

    [Theory]
    [MemberData(nameof(Cards))]
    public void A_card_does_what_its_text_says(string name)
    {
        var (said, measure) = answers[name];
        // The words must occur in the real text of the card. The number expected below is taken
        // from the same words, so it can't differ from what the player reads.
        Assert.Contains(said, Bring(name, out var card));
        // A card can't answer before its first wait is over. Despite its name, the value is used
        // as seconds here.
        Pass(card.data.CoolTimeMS + 0.1f);
        if (card.data.CallEventCode == CODE_EVENT.B_Event_Time)
            Until(() => card.m_UseCnt > 0, "It never does it.");
        else
            for (int i = 1; i <= card.data.CallEventValue; i++)
            {
                // The card must not act before the full count of events. With a value of 3, this
                // is checked before each of the three events, and the third one sets it off.
                Assert.Equal(0, card.m_UseCnt);
                Lead.boost!.UpdateEventValue(card.data.CallEventCode, 0);
            }
        Assert.Equal(1, card.m_UseCnt);
        // The first number in the words is the promise, such as 12 in "fills by 12%". Measuring
        // starts right after the card has acted, because durations are counted from here.
        Assert.Equal(float.Parse(Number().Match(said).Value, CultureInfo.InvariantCulture), measure(), 0.05f);
    }

    [Theory]
    [InlineData("Regular post")]
    [InlineData("All at once")]
    [InlineData("Scarecrow")]
    public void A_card_works_as_often_as_its_text_says(string name)
    {
        string text = Bring(name, out var card);
        Until(() => card.m_UseCnt == 1, "It never does it.");
        double first = Lead.GetTime();
        Until(() => card.m_UseCnt == 2, "It does it only once.");
        // The time runs from the first use to the second, so whatever delays the first one doesn't
        // count.
        Assert.Equal(float.Parse(Number().Match(text).Value), Lead.GetTime() - first, 0.2);
    }

    /// <summary>Begins a fight with a card in its last grade, which always works, and returns its text.</summary>
    static string Bring(string name, out BOOSTCARD_SET_DATA card)
    {
        // Single throws if no card has this name or more than one does.
        var (id, texts) = PLAY_DATA.ins.strBoostCard.dic.Single(it => it.Value.name == name);
        var account = NetworkManager.ins.userData;
        // The last digit of the record is the grade: a card with id 12 in grade 5 is 125. The
        // account must be changed before the battle begins.
        account.BoostCardList["card"] = new() { RecordID = $"{id * 10 + 5}" };
        account.ShipList[$"{PLAY_DATA.ins.PLAY_SHIP[0]}"].BoostCard = ["card"];
        // Chooses the ship that a card calls.
        _ = new BattlePreload(PLAY_DATA.ins);
        Begin();
        Foes.MakeThree();
        // Hits of the guns would count, too.
        HoldFireOfLead();
        Lead.data.hp = Lead.data.hpmax * HullLeft / 100;
        Lead.data.shield = Lead.data.shieldmax * ShieldLeft / 100;
        card = Lead.boost!.listData.Single();
        return texts.arr2[0];
    }

    [GeneratedRegex(@"[\d.]+")]
    private static partial Regex Number();

    // The words of each card's text, and the measured value that they promise.
    static readonly Dictionary<string, (string Said, Func<float> Measure)> answers = new()
    {
        ["Magpie"] = ("fills by 12%", static () => Lead.data.shield / Lead.data.shieldmax * 100 - ShieldLeft),
        ["Good riddance"] = (
            "by 4%",
            static () =>
            {
                // The hull fills over time and not at once, so the sum is taken only after 9
                // seconds.
                Pass(9);
                return Lead.data.hp / Lead.data.hpmax * 100 - HullLeft;
            }
        ),
        ["Thick skull"] = ("for 2 seconds", static () => AnswerLasts(static () => Lead.is_front_shield)),
        ["Encore"] = ("for 6 seconds", static () => AnswerLasts(static () => Lead.data.add_normal_delay < 0)),
        ["Wrong address"] = ("for 5 seconds", static () => AnswerLasts(static () => Lead.data.m_IsFollowCancel)),
        ["All at once"] = ("for 2 seconds", static () => AnswerLasts(static () => Lead.normal_type_edit == 1)),
        ["Smoked glass"] = (
            "40% less",
            static () =>
            {
                Step(2);
                return Lead.data.m_LaserDamageDownPer * 100;
            }
        ),
        ["Curtain call"] = ("for 8 seconds", static () => AnswerLasts(static () => Lead.m_KillScorePer > 0.29f)),
        ["Plus one"] = (
            "for 10 seconds",
            static () => AnswerLasts(static () => Battle.playerSummon is { IsShown: true, m_IsOut: false })
        ),
    };

    [Theory]
    [InlineData(8791, "Slowed")]
    [InlineData(8792, "Slow guns")]
    [InlineData(8793, "Weak guns")]
    [InlineData(8794, "Dazzled")]
    [InlineData(8795, "Cracked hull")]
    [InlineData(8796, "On fire")]
    [InlineData(8797, "Brittle")]
    [InlineData(8798, "Slow missiles")]
    public void The_name_of_a_debuff_tells_what_it_does(int skill, string said)
    {
        Begin();
        var foe = Foes.Make(0, 200, "Burr");
        foe.is_attack_doing = true;
        foe.SetSkill(skill);
        Until(static () => Lead.m_DeBuffList.Count > 0, "Nothing stays on the ship.");
        // The row of the debuff leads to its name, its icon and its light, and all of them are
        // checked.
        var mark = Lead.m_DeBuffList[0].m_BuffData;
        Assert.Equal(said, PLAY_DATA.ins.strBuffSKill.dic[mark.stringID].name);
        Assert.True(mark.Time is >= 3 and <= 5 && mark.IconID > 0 && mark.effectID > 0);
        foe.is_attack_doing = false;
        // The debuff must still be on the ship now. "On fire" takes 2 seconds to measure, which
        // fits into the 3 that a debuff lasts at least.
        Assert.True(debuffs[said](), $"Nothing makes the ship \"{said}\".");
    }

    // Whether the lead ship suffers from what a debuff's name says.
    static readonly Dictionary<string, Func<bool>> debuffs = new()
    {
        ["Slowed"] = static () => Lead.data.add_move_speed < 0,
        ["Slow guns"] = static () => Lead.data.add_normal_delay > 0,
        ["Weak guns"] = static () => Lead.data.add_rate_power < 0,
        ["Dazzled"] = static () => Lead.data.add_aim_length < 0,
        ["Cracked hull"] = static () => Lead.data.HitDamagePer > 0,
        ["Brittle"] = static () => Lead.data.m_CrashDamagePer > 0,
        ["Slow missiles"] = static () => Lead.data is { add_skill1_delay: > 0, add_skill2_delay: > 0 },
        ["On fire"] = static () =>
        {
            // Damage may come off the shield or the hull, so only their sum tells.
            float before = Lead.data.hp + Lead.data.shield;
            Pass(2);
            return Lead.data.hp + Lead.data.shield < before;
        },
    };
}
