/*
 * Checks CopyToAirData, which starts a battle by filling the ship's values from a row. One test
 * looks at chosen fields. The other two walk the public fields by reflection, one to find floats
 * left from before and one to find values of the row that were not copied, so new fields are
 * covered without a change here.
 */
namespace Vimra.Game.Tests;

/// <summary>The values of a ship in battle, which begin as those of its row.</summary>
public sealed class BattleValueTests : GameTest
{
    // Skills set these two, which no row has.
    static readonly string[] setBySkills = ["add_aim_length", "add_aim_length_skill1"];

    readonly FIELD_SHIP_AIR_DATA ship = new();

    [Fact]
    public void A_new_battle_takes_the_values_of_the_row_and_keeps_the_charges_of_the_change_skill()
    {
        ship.m_ChangeSkillMax = 3;
        ship.CopyToAirData(new ENEMY_DATA { id = 4, hpmax = 20 });
        Assert.Equal(4, ship.id);
        Assert.Equal(20, ship.hpmax);
        Assert.Equal(AIR_DATA.PLAYER_TYPE.Enemy, ship.type);
        Assert.Equal(3, ship.m_ChangeSkillMax);
    }

    [Fact]
    public void Nothing_of_the_last_battle_is_left()
    {
        // The marker must differ from what the copy writes, here 4, 20 and the defaults, or a
        // field that was written would look like one left over.
        const float Before = 5;
        var numbers = typeof(FIELD_SHIP_AIR_DATA)
            .GetFields()
            .Where(static it => it.FieldType == typeof(float))
            .ToArray();
        foreach (var field in numbers)
            field.SetValue(ship, Before);
        ship.CopyToAirData(new ENEMY_DATA { id = 4, hpmax = 20 });
        var left = numbers.Where(it => Equals(it.GetValue(ship), Before)).Select(static it => it.Name);
        // The order counts in this comparison, so setBySkills must list its names in the order in
        // which reflection returns the fields.
        Assert.Equal(setBySkills, left);
    }

    [Fact]
    public void A_new_battle_takes_every_value_of_the_row()
    {
        var row = new AIR_DATA();
        // Each field gets a 1 in its own type, which differs from the default, so a field that
        // isn't copied shows up. Enums need Enum.ToObject because Convert.ChangeType can't turn a
        // number into one. A field of a type that 1 can't be converted to would make this loop
        // throw.
        foreach (var field in typeof(AIR_DATA).GetFields())
            field.SetValue(
                row,
                field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, 1) : Convert.ChangeType(1, field.FieldType)
            );
        ship.CopyToAirData(row);
        var others = typeof(AIR_DATA).GetFields().Where(it => !Equals(it.GetValue(row), it.GetValue(ship)));
        Assert.Equal(setBySkills, others.Select(static it => it.Name));
    }
}
