using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line about something that a new grade has unlocked: a mission, a skill, or higher levels of skills.</summary>
public sealed record GradeNews(string Words)
{
    public static List<GradeNews> Of(SHIP_DATA ship, P_ShipData own)
    {
        var data = PLAY_DATA.ins;
        var news = new List<GradeNews>();
        foreach (var mission in data.dataShipMission.m_ShipDic.GetValueOrDefault(ship.ShipGroupId) ?? [])
            if (mission.unlockMissionGrade == ship.Grade && mission.unlockMissionLevel <= own.Level)
                Tell(
                    PLAY_DATA.SM_ShipGradeUpNewMission,
                    Utility.GetString(Utility.ToId(mission.stringId), data.strShipMission)
                );
        var skills = data.dataShipSkill.m_DicGroup.GetValueOrDefault(ship.ShipGroupId) ?? [];
        bool isHigher = false;
        foreach (var (_, levels) in data.dataShipSkillLevel.m_Dic.GetValueOrDefault(ship.ShipGroupId) ?? [])
        foreach (var level in levels.Where(IsOpened))
            if (level.Level > 1)
                isHigher = true;
            else if (skills.FindLast(it => it.SkillType == level.SkillType) is { } skill)
                Tell(
                    PLAY_DATA.SM_ShipGradeUpNewSkill,
                    Utility.GetString(skill.StingId, data.strShipSkill, isName: true)
                );
        if (isHigher)
            news.Add(new(Text.Strings(PLAY_DATA.SM_ShipGradeUpSkillUnlock)));
        return news;

        void Tell(string key, string name) =>
            news.Add(new(Utility.Fill(Text.Strings(key), $"<color=accent>{name}</color>")));

        bool IsOpened(SHIP_SKILL_LEVEL_DATA level) => level.Condition_Grade == ship.Grade && level.IsOpenFor(ship, own);
    }
}

/// <summary>A line of the list below the new grade.</summary>
public sealed class UILobbyShipRankUpItem : UIReuseScrollViewCell<GradeNews>
{
    public Text txtContents;

    public override void ResetData() => txtContents.Value = m_Data.Words;
}
