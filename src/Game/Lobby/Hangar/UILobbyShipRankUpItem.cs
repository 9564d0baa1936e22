using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line about something that a new grade has unlocked: a mission, a skill, or higher levels of skills.</summary>
public sealed record GradeUnlock(string Words)
{
    /// <summary>The lines for a ship that has just reached its grade: missions, new skills, higher levels of skills.</summary>
    public static List<GradeUnlock> Of(SHIP_DATA ship, P_ShipData own)
    {
        var data = PLAY_DATA.ins;
        var lines = new List<GradeUnlock>();
        foreach (var mission in data.dataShipMission.m_ShipDic.GetValueOrDefault(ship.ShipGroupId) ?? [])
            if (mission.unlockMissionGrade == ship.Grade && mission.unlockMissionLevel <= own.Level)
                Add(
                    PLAY_DATA.SM_ShipGradeUpNewMission,
                    Utility.GetString(Utility.ToId(mission.stringId), data.strShipMission)
                );
        var opened = (data.dataShipSkillLevel.m_Dic.GetValueOrDefault(ship.ShipGroupId) ?? [])
            .Values.SelectMany(static levels => levels)
            .Where(level => level.Condition_Grade == ship.Grade && level.IsOpenFor(ship, own))
            .ToList();
        var skills = data.dataShipSkill.SkillsOf(ship.ShipGroupId);
        foreach (var first in opened.Where(static level => level.Level == 1))
            if (skills.FindLast(it => it.SkillType == first.SkillType) is { } skill)
                Add(
                    PLAY_DATA.SM_ShipGradeUpNewSkill,
                    Utility.GetString(skill.StingId, data.strShipSkill, isName: true)
                );
        if (opened.Exists(static level => level.Level > 1))
            lines.Add(new(Text.Strings(PLAY_DATA.SM_ShipGradeUpSkillUnlock)));
        return lines;

        void Add(string key, string name) =>
            lines.Add(new(Utility.Fill(Text.Strings(key), $"<color=accent>{name}</color>")));
    }
}

/// <summary>A line of the list below the new grade.</summary>
public sealed class UILobbyShipRankUpItem : UIReuseScrollViewCell<GradeUnlock>
{
    public Text txtContents;

    public override void ResetData() => txtContents.Value = m_Data.Words;
}
