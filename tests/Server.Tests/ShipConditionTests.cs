using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>How far a ship must have come before it can be improved.</summary>
public sealed class ShipConditionTests : ServerTest
{
    const int Group = 1;

    /// <summary>Logs in a player who has all that improvements cost, and a ship at some grade and level.</summary>
    /// <param name="fit">Brings the ship as far as the improvement asks for.</param>
    /// <returns>The ship's id.</returns>
    string LogInWithShip(int grade, int level, Action<P_ShipData> fit)
    {
        string id = "";
        Prepare(context =>
        {
            context.Data.Money = 10_000_000;
            foreach (var item in Tables.dataItem.dic.Values.Where(static it => it.Is_View != 0))
                context.Give(RewardType.Item, item.id, 5000);
            var ship = context.Data.ShipList["11"];
            if (grade > 1)
                ShipAnswers.Rename(context, ship, Tables.dataShip.GetGrupGradeData(Group, grade)!);
            ship.Level = level;
            fit(ship);
            id = ship.RecordID;
        });
        LogIn();
        return id;
    }

    /// <summary>Logs in a player with a ship that is ready for a better part, and returns the request for it.</summary>
    /// <param name="levelsShort">The levels that the ship lacks.</param>
    /// <param name="gradesShort">The grades that the ship lacks.</param>
    C2S_ShipPartsUp PrepareForPart(int levelsShort = 0, int gradesShort = 0)
    {
        var parts = Tables.dataShipParts.m_Dic[Group][0];
        int part = parts.FindIndex(static it => it is { LimitShipLevel: > 1, LimitGradeLevel: > 1 });
        string ship = LogInWithShip(
            parts[part].LimitGradeLevel - gradesShort,
            parts[part].LimitShipLevel - levelsShort,
            it => it.Parts[0] = part
        );
        return new()
        {
            RecordID = ship,
            TabID = 1,
            CurPartsLevel = part,
        };
    }

    [Fact]
    public void A_ship_that_has_come_far_enough_gets_a_better_part() => AssertAccepted(PrepareForPart());

    [Fact]
    public void A_better_part_needs_a_level_of_the_ship() =>
        AssertRefused(PrepareForPart(levelsShort: 1), Result.SE_ShortShipLevel);

    [Fact]
    public void A_better_part_needs_a_grade_of_the_ship() =>
        AssertRefused(PrepareForPart(gradesShort: 1), Result.SE_ShortShipGrade);

    /// <summary>Logs in a player with a ship that is ready for a better skill, and returns the request for it.</summary>
    /// <param name="levelsShort">The levels that the ship lacks.</param>
    /// <param name="gradesShort">The grades that the ship lacks.</param>
    C2S_ShipSkillUp PrepareForSkill(int levelsShort = 0, int gradesShort = 0)
    {
        string skill = $"{Tables.dataShipSkill.m_DicGroup[Group][0].SkillId}";
        var steps = Shipyard.SkillLevels(Group, skill);
        int step = steps.FindIndex(static it => it is { Condition_ShipLevel: > 1, Condition_Grade: > 1 });
        string ship = LogInWithShip(
            steps[step].Condition_Grade - gradesShort,
            steps[step].Condition_ShipLevel - levelsShort,
            // The first step leads from level 1 to 2.
            it => it.SkillList[skill] = step + 1
        );
        return new() { RecordID = ship, SkillRecordID = skill };
    }

    [Fact]
    public void A_ship_that_has_come_far_enough_gets_a_better_skill() => AssertAccepted(PrepareForSkill());

    [Fact]
    public void A_better_skill_needs_a_level_of_the_ship() =>
        AssertRefused(PrepareForSkill(levelsShort: 1), Result.SE_ShortShipLevel);

    [Fact]
    public void A_better_skill_needs_a_grade_of_the_ship() =>
        AssertRefused(PrepareForSkill(gradesShort: 1), Result.SE_ShortShipGrade);

    [Fact]
    public void A_ship_comes_to_its_next_grade_at_a_level()
    {
        int level = Tables.dataShip.GetGrupGradeData(Group, 2)!.Condition_ShipLevel;
        LogInWithShip(grade: 1, level, static _ => { });
        AssertAccepted(new C2S_ShipGradeUp { GroupID = Group });
    }

    [Fact]
    public void A_ship_does_not_come_to_its_next_grade_below_that_level()
    {
        int level = Tables.dataShip.GetGrupGradeData(Group, 2)!.Condition_ShipLevel;
        LogInWithShip(grade: 1, level - 1, static _ => { });
        AssertRefused(new C2S_ShipGradeUp { GroupID = Group }, Result.SE_ShortShipLevel);
    }
}
