using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What several screens show of a guild: the sign of its side, its notice and its experience.</summary>
public static class GuildDisplay
{
    /// <summary>The colour of a ring around a member, or of a line, that isn't lit.</summary>
    public static readonly Color Unlit = Color.White.WithAlpha(0.2f);

    /// <summary>The colour of the ring around a skill or a gift that hasn't been reached.</summary>
    public static readonly Color Unreached = Color.White.WithAlpha(0.26f);

    /// <summary>The sign of a side in the guild's screens, in the colour of that side.</summary>
    public static Sprite? SignOf(SideType side) =>
        Sprite.Find(side == SideType.DarkSide ? "icon_side_dark" : "icon_side_light");

    /// <summary>The guild's notice. Some servers send "null" for an empty one.</summary>
    public static string NoticeOf(P_GuildData guild) => guild.Notice is null or "null" ? "" : guild.Notice;

    /// <summary>Shows the guild's experience within its current level.</summary>
    public static void ShowExperience(P_GuildData guild, Slider slider, Text text)
    {
        var (points, needed) = Progress(
            PLAY_DATA.ins.dataGuildLevel.m_Dic.Values.Select(static it => it.GuildExp),
            guild.Exp
        );
        slider.SetRange(0, Math.Max(1, needed), points);
        text.Value = needed > 0 ? $"{points:#,0} / {needed:#,0}" : "";
    }

    /// <summary>Shows how many points the guild has and needs for the next gift of its quests, or neither after the last one.</summary>
    /// <param name="heading">Stands beside the points.</param>
    public static void ShowNextGift(int points, Text progress, Text heading)
    {
        var next = PLAY_DATA.ins.dataGuildQuestRewardData.TargetOf(points);
        progress.SetActive(next is not null);
        heading.SetActive(next is not null);
        progress.Value = $"{points}/{next?.Point}";
    }

    /// <summary>
    /// The points gained within the current level, and the points that the level needs. At the highest level both are equal.
    /// </summary>
    public static (int Points, int Needed) Progress(IEnumerable<int> levels, int points)
    {
        int last = 0;
        foreach (int level in levels)
        {
            if (points < level)
                return (points, level);
            points -= level;
            last = level;
        }
        return (last, last);
    }
}
