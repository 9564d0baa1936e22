/*
 * Checks what lamps do for the player's ships and gauge. A test writes its figures into the shared
 * game tables with Give, then sets the lamp up with Place and lets the battle run with Work. The
 * figures come first, so the lamp stands with them from its start. The last test needs no placed
 * lamp and calls the methods of the ship directly.
 */
using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;
using VALUE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Lamps in the field, which help the ships of their side.</summary>
public sealed class LampTests : SetupObjectTest
{
    // Whom a lamp reaches.
    const int Owner = 0;
    /// <summary>
    /// This reaches the lead as well as its wingman: the case expects 250 for both, and 100 for the
    /// ship outside the squad.
    /// </summary>
    const int Wingmen = 1;
    const int AllShips = 2;

    /// <summary>The cases give the hulls afterwards. Each was 100 of 1000, and the lamp gives 5 percent three times.</summary>
    [Theory]
    [InlineData(Owner, 250, 100, 100)]
    [InlineData(Wingmen, 250, 250, 100)]
    [InlineData(AllShips, 250, 250, 250)]
    public void A_lamp_mends_a_share_of_each_ship_that_it_reaches(int to, int lead, int wingman, int other)
    {
        // A thousand stands for one percent here, so 5000 of a hull of 1000 gives 50. Within 2.5
        // seconds that comes at 0, 1 and 2 seconds: 100 + 3 * 50 = 250.
        Give(FUNCTION.HPRepairObject, (VALUE.ApplyTo, to), (VALUE.HPRepairPer, 5000), (VALUE.DotTime, 1000));
        Player[] ships = [Lead, Battle.list_squad[0]!, Battle.list_player[1]!];
        foreach (var it in ships)
            (it.data.hp, it.data.hpmax) = (100, 1000);
        Place(FUNCTION.HPRepairObject);
        // The lamp repairs at once, and again with each second.
        Work(2.5f);
        Assert.Equal([lead, wingman, other], ships.Select(static it => (int)MathF.Round(it.data.hp)));
    }

    [Fact]
    public void A_lamp_fills_the_gauge_of_the_special_skill()
    {
        Give(FUNCTION.SPGainObject, (VALUE.SPGainPer, 2000), (VALUE.DotTime, 1000));
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = 0;
        Place(FUNCTION.SPGainObject);
        // Two percent at once, and again with each second
        Work(2.5f);
        Assert.Equal(3 * 0.02f, gauge.m_Vimra / gauge.m_VimraMax, 0.001f);
    }

    [Fact]
    public void A_lamp_makes_the_lead_stronger()
    {
        // This figure counts whole percents, unlike the repair: 20 becomes a rate of 0.2.
        Give(FUNCTION.PowerUpObject, (VALUE.PowerUpPer, 20));
        Place(FUNCTION.PowerUpObject);
        Work(0.2f);
        Assert.Equal(0.2f, Lead.data.add_rate_power, 0.001f);
    }

    [Fact]
    public void A_lamp_makes_the_guns_of_the_lead_quicker()
    {
        Give(FUNCTION.NormalSpeedUpObject, (VALUE.SpeedUpDelayPer, 30), (VALUE.SpeedUpDelay2Per, 40));
        float pause = Lead.shotData[0].GetSkillDelay2();
        Place(FUNCTION.NormalSpeedUpObject);
        Work(0.2f);
        // The lamp lends a negative time, which shortens the pause: a pause of 2 seconds would get
        // -0.8.
        Assert.Equal(-0.4f * pause, Lead.data.add_normal_delay2, 0.001f);
    }

    [Fact]
    public void A_ship_whose_gun_was_changed_under_a_lamp_gives_back_what_it_was_lent()
    {
        var lamp = new Node("lamp").Add<SetupObject>();
        Lead.shotData[0].data = new() { delay = 1, delay2 = 2 };
        Lead.SetObjectNormalSpeedUp(lamp, speed: 0.3f, speed2: 0.4f);
        Assert.True(Lead.data.add_normal_delay < 0);
        // With the new gun the same shares would be 1.5 and 2 instead of 0.3 and 0.8. Giving those
        // back would leave 1.2 in both sums, so the ship has to return what it got under the old
        // gun.
        Lead.shotData[0].data = new() { delay = 5, delay2 = 5 };
        Lead.RemoveObjectNormalSpeedUp(lamp, speed: 0.3f, speed2: 0.4f);
        Assert.Equal(0, Lead.data.add_normal_delay, 0.001f);
        Assert.Equal(0, Lead.data.add_normal_delay2, 0.001f);
    }

    /// <summary>Gives a kind of things other figures.</summary>
    static void Give(FUNCTION kind, params (VALUE Type, int Value)[] values)
    {
        var data = PLAY_DATA.ins;
        // The way leads from the first object of this kind over its skill to the function of that
        // skill. First throws if the tables have no such object.
        int skill = data.dataSetupObject.m_Dic.Values.First(it => it.Func == kind).setup_skill;
        var work = data.dataSkillFnc.dic[data.dataSkill.dic[skill].function_id];
        // Types and values belong together by their index, so both lists are replaced as a whole.
        work.Types = [.. values.Select(it => it.Type)];
        work.Values = [.. values.Select(it => it.Value)];
    }
}
