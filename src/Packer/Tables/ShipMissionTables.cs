namespace Vimra.Packer;

/// <summary>The missions of each ship, and their rewards.</summary>
static class ShipMissionTables
{
    // From which ship level and grade on, what, how much, and two rewards: tapes of the ship, and credits or, where there are
    // none, its next paint. The first mission of some ships teaches them a skill instead.
    static readonly (int Level, int Grade, string Code, int Count, int Tapes, int Credits, string Text)[] missions =
    [
        (Level: 1, Grade: 1, "StageClear", Count: 5, Tapes: 5, Credits: 1000, "Clear 5 stages with it"),
        (Level: 1, Grade: 1, "ShipLevelUp", Count: 10, Tapes: 10, Credits: 2000, "Bring it to level 10"),
        (Level: 5, Grade: 1, "ShipSkillUpCount", Count: 5, Tapes: 10, Credits: 3000, "Raise its skills 5 times"),
        (Level: 10, Grade: 2, "ShipPartsUpCount", Count: 10, Tapes: 15, Credits: 5000, "Raise its parts 10 times"),
        (Level: 15, Grade: 2, "StageClear", Count: 30, Tapes: 20, Credits: 0, "Clear 30 stages with it"),
        (Level: 20, Grade: 3, "ShipGradeUp", Count: 4, Tapes: 30, Credits: 0, "Bring it to grade 4"),
        (Level: 15, Grade: 2, "ShipPartsUpCount", Count: 8, Tapes: 15, Credits: 6000, "Raise its {0} 8 times"),
    ];

    /// <summary>The part that a ship of its class lives by: the last mission is about it alone.</summary>
    static (int Part, string Name) StrengthOf(int group) =>
        ShipTables.Of(group).Class switch
        {
            ShipClass.Support => (3, "emitter"),
            ShipClass.Heavy => (2, "hull"),
            _ => (1, "core"),
        };

    /// <summary>The row of RaderData for the place where a mission is worked on: the campaign, or a page of the hangar.</summary>
    static int PlaceOf(string code) =>
        code switch
        {
            "StageClear" => 101,
            "ShipGradeUp" => 133,
            "ShipSkillUpCount" => 134,
            "ShipPartsUpCount" => 135,
            _ => 106,
        };

    /// <summary>The id of a ship's first mission.</summary>
    public static int First(int group) => group * 100 + 1;

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("ShipMissionData");
        var texts = new ComputedTable("ShipMissionString", "id,Value_US");
        for (int group = 1; group <= ShipTables.Count; group++)
        for (int i = 0, paint = 4100 + group; i < missions.Length; i++)
        {
            var it = missions[i];
            int id = First(group) + i,
                tape = 2100 + group;
            var (part, name) = it.Text.Contains("{0}") ? StrengthOf(group) : default;
            var (kind, record, count) =
                i == 0 && ShipSkillTables.TaughtTo(group) is > 0 and var skill ? ("ShipSkill", skill, 1)
                : it.Credits > 0 ? ("Money", 0, it.Credits)
                : ("Item", paint += 20, 1);
            rows.Row(
                ("Id", id),
                ("UnlockMissionLevel", it.Level),
                ("UnlockMissionGrade", it.Grade),
                ("ShipGroupId", group),
                ("MissionCode", it.Code),
                ("MissionCodeValue", part),
                ("MissionCount", it.Count),
                ("RewardType1", "Item"),
                ("RecordId1", tape),
                ("Stack1", it.Tapes),
                ("RewardType2", kind),
                ("RecordId2", record),
                ("Stack2", count),
                ("RaderId", PlaceOf(it.Code)),
                ("StringId", id)
            );
            texts.Row(id, it.Text.Replace("{0}", name));
        }
        return [rows, texts];
    }
}
