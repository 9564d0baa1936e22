namespace Vimra.Game;

/// <summary>Limits and rules that the game and its server share.</summary>
public static class CDefine
{
    /// <summary>The fewest letters in the name of a player or a guild.</summary>
    public const int MinName = 2;

    /// <summary>The most letters in the name of a player or a guild.</summary>
    public const int MaxName = 12;

    /// <summary>The most letters in a message.</summary>
    public const int MaxMessage = 128;

    /// <summary>The highest grade of ships, items and boost cards.</summary>
    public const int MaxGrade = 5;

    /// <summary>Parts of a ship.</summary>
    public const int MaxShipParts = 3;

    /// <summary>Boost cards on a ship.</summary>
    public const int MaxBoostCard = 2;

    /// <summary>The most friends at levels for which <see cref="PLAY_DATA.lvAccount"/> has no row.</summary>
    public const int MaxFriend = 50;

    /// <summary>Squads that fly in a stage.</summary>
    public const int MaxSquadron = 3;

    /// <summary>Ships of a squad: the lead and its wingmen.</summary>
    public const int MaxStageShip = 3;

    /// <summary>Wingmen of each lead.</summary>
    public const int WingmenPerSquad = MaxStageShip - 1;

    /// <summary>Squads that can be stored for one kind of stage.</summary>
    public const int ShipPresetCount = 3;

    /// <summary>The missions that a planet offers at a time.</summary>
    public const int PlanetSupportMissionCount = 2;

    /// <summary>The ships that can help a planet.</summary>
    public const int PlanetSupportShipCount = 5;

    /// <summary>
    /// Whether the reward of a daily time window, such as 22 to 2 o'clock, can be taken now. It can be taken once in each window.
    /// </summary>
    public static bool CheckLoginTimeEvent(DateTime now, int beginHour, int endHour, DateTime lastDate)
    {
        bool isOverMidnight = endHour < beginHour;
        bool isInside = isOverMidnight
            ? now.Hour >= beginHour || now.Hour < endHour
            : now.Hour >= beginHour && now.Hour < endHour;
        if (!isInside)
            return false;
        DateTime start = now.Date.AddHours(beginHour),
            end = now.Date.AddHours(endHour);
        if (isOverMidnight && now.Hour < beginHour)
            start = start.AddDays(-1);
        else if (isOverMidnight)
            end = end.AddDays(1);
        return lastDate < start || lastDate >= end;
    }
}
