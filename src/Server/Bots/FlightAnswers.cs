using Vimra.Game;

namespace Vimra.Server;

/// <summary>The flights of the game's own pilots, who progress with each visit.</summary>
static class FlightAnswers
{
    public static void Live(RequestContext context, Random dice)
    {
        for (int days = Bots.DaysOf(context); days > 0; days--)
            Fly(context, dice);
    }

    // The share of their first level that pilots gain in time. With more, nobody would be left for new players and the first
    // leagues.
    const double Growth = 0.2;

    // Each of these happens on one of so many days.
    const int ShipTraining = 3;
    const int NextStage = 8;
    const int NextLevel = 12;
    const int NextGrade = 30;
    const int NextAchievement = 40;

    const int FlightsPerDay = 3;

    // On one day a pilot gains one of so many parts of the experience that is missing for the next level.
    const int DaysOfLevel = 20;

    /// <summary>Lets a pilot fly for a day.</summary>
    static void Fly(RequestContext context, Random dice)
    {
        foreach (var ship in context.Data.ShipList.Values)
            if (dice.Next(ShipTraining) == 0)
                Shipyard.Train(ship, context.Data.Level * dice.Next(20, 60));
        Log(context, FlightsPerDay);
        if (dice.Next(NextGrade) == 0)
            ImproveShip(context);
        if (dice.Next(NextAchievement) == 0)
            Achieve(context);
        // The campaign ends some day, and then all pilots would have the same stars.
        if (
            dice.Next(NextStage) == 0
            && context.Data.StageGroupStateList.Values.Sum(static it => it.TotalClear) < context.Data.Level
        )
            FlyOn(context, dice, count: 1);
        if (
            dice.Next(NextLevel) == 0
            && context.Data.Level < context.Account.Pilot?.Level * (1 + Growth)
            && !Tables.lvAccount.IsTop(context.Data.Level)
        )
        {
            context.Data.Level++;
            context.Data.Exp = 0;
        }
        // Pilots rise by chance. Until then their experience comes ever closer to the next level.
        else
            context.Data.Exp +=
                Math.Max(0, Tables.lvAccount.NeedOf(context.Data.Level) - context.Data.Exp) / DaysOfLevel;
    }

    /// <summary>Raises the pilot's lowest ship by a grade, as far as the level of the pilot allows.</summary>
    static void ImproveShip(RequestContext context)
    {
        if (context.Data.ShipList.Values.MinBy(static it => Shipyard.RowOf(it).Grade) is { } ship)
            ShipAnswers.RaiseTo(
                context,
                ship,
                Math.Min(Shipyard.RowOf(ship).Grade + 1, Bots.HighestGrade(context.Data.Level))
            );
    }

    static void Achieve(RequestContext context)
    {
        var achieved = context.Data.QuestGroupData;
        if (Tables.lvQuest.dic.ContainsKey(achieved.AcheivementLevel + 1))
            achieved.AcheivementLevel++;
    }

    /// <summary>Adds flights to the records on a pilot's profile. Some pilots are better than others.</summary>
    public static void Log(RequestContext context, int flights)
    {
        int skill = context.Account.PilotID % 30;
        context.Note(GameRecord.Scouts, (flights + 3) / 4);
        context.Note(GameRecord.Destroyed, flights * (50 + skill));
        context.Note(GameRecord.Seconds, flights * (180 - skill));
        context.Note(GameRecord.Fuel, flights * 8);
        context.Note(GameRecord.Crystals, flights / 3 * 10);
        context.Note(GameRecord.Credits, flights * (900 + 10 * skill));
    }

    /// <summary>Clears the pilot's next stages of the campaign, each with one to three stars.</summary>
    public static void FlyOn(RequestContext context, Random dice, int count)
    {
        var states = context.Data.StageGroupStateList;
        var ahead = Tables
            .dataStageGroup.m_GroupDic.Values.Where(static it => it.LevelType == Difficulty.Normal)
            .SelectMany(static it => Tables.dataStage.dicGroup.GetValueOrDefault(it.StageGroupID) ?? [])
            .Where(it => Utility.ToId(states.GetValueOrDefault($"{it.StageGroupID}")?.LastStageRecordID) < it.Id);
        foreach (var stage in ahead.Take(count).ToArray())
            CampaignAnswers.ClearStage(context, stage, dice.Next(1, 4));
    }
}
