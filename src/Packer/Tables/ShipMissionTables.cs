using Vimra.Game;
using static Vimra.Game.QUEST_DATA_LIST;

namespace Vimra.Packer;

/// <summary>The missions of each ship, and their rewards.</summary>
static class ShipMissionTables
{
    /// <param name="Level">The ship's level from which on the mission is there.</param>
    /// <param name="Grade">The ship's grade from which on it is there.</param>
    /// <param name="Code">What has to be done, so many times.</param>
    /// <param name="Tapes">The first reward: tapes of the ship. Either credits or a further paint come with them.</param>
    /// <param name="Paint">The number of the paint, as in <see cref="ItemIds.Paint"/>; 0 for credits.</param>
    /// <param name="Text">{0} is the part of <see cref="StrengthOf"/>, if the mission is about that one alone.</param>
    sealed record Mission(
        int Level,
        int Grade,
        CODE Code,
        int Count,
        string Text,
        int Tapes,
        int Credits = 0,
        int Paint = 0
    );

    // The first mission of some ships teaches them a skill, instead of the credits.
    static readonly Mission[] missions =
    [
        new(Level: 1, Grade: 1, CODE.StageClear, 5, "Clear 5 stages with it", Tapes: 5, Credits: 1000),
        new(Level: 1, Grade: 1, CODE.ShipLevelUp, 10, "Bring it to level 10", Tapes: 10, Credits: 2000),
        new(Level: 5, Grade: 1, CODE.ShipSkillUpCount, 5, "Raise its skills 5 times", Tapes: 10, Credits: 3000),
        new(Level: 10, Grade: 2, CODE.ShipPartsUpCount, 10, "Raise its parts 10 times", Tapes: 15, Credits: 5000),
        new(Level: 15, Grade: 2, CODE.StageClear, 30, "Clear 30 stages with it", Tapes: 20, Paint: 2),
        new(Level: 20, Grade: 3, CODE.ShipGradeUp, 4, "Bring it to grade 4", Tapes: 30, Paint: 3),
        new(Level: 15, Grade: 2, CODE.ShipPartsUpCount, 8, "Raise its {0} 8 times", Tapes: 15, Credits: 6000),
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
    static int PlaceOf(CODE code) =>
        code switch
        {
            CODE.StageClear => 101,
            CODE.ShipGradeUp => 133,
            CODE.ShipSkillUpCount => 134,
            CODE.ShipPartsUpCount => 135,
            _ => 106,
        };

    /// <summary>The id of a ship's first mission.</summary>
    public static int First(int group) => group * 100 + 1;

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("ShipMissionData");
        var texts = new ComputedTable("ShipMissionString", "id,Value_US");
        for (int group = 1; group <= ShipTables.Count; group++)
            foreach (var (i, it) in missions.Index())
            {
                int id = First(group) + i;
                // Part 0 stands for all of them.
                var (part, name) = it.Text.Contains("{0}") ? StrengthOf(group) : default;
                int taught = i == 0 ? ShipSkillTables.TaughtTo(group) : 0;
                (RewardType Type, int Record, int Count) second =
                    taught > 0 ? (RewardType.ShipSkill, taught, 1)
                    : it.Credits > 0 ? (RewardType.Money, 0, it.Credits)
                    : (RewardType.Item, ItemIds.Paint(group, it.Paint), 1);
                rows.Row(
                    ("Id", id),
                    ("UnlockMissionLevel", it.Level),
                    ("UnlockMissionGrade", it.Grade),
                    ("ShipGroupId", group),
                    ("MissionCode", it.Code),
                    ("MissionCodeValue", part),
                    ("MissionCount", it.Count),
                    ("RewardType1", "Item"),
                    ("RecordId1", ItemIds.Tape(group)),
                    ("Stack1", it.Tapes),
                    ("RewardType2", second.Type),
                    ("RecordId2", second.Record),
                    ("Stack2", second.Count),
                    ("RaderId", PlaceOf(it.Code)),
                    ("StringId", id)
                );
                texts.Row(id, it.Text.Replace("{0}", name));
            }
        return [rows, texts];
    }
}
