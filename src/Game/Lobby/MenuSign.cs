using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>The state of a feature that its button on the main menu shows.</summary>
public sealed record MenuSign
{
    /// <summary>Whether the button has a mark, because something is new or can be taken.</summary>
    public bool HasNews { get; init; }

    /// <summary>A short text on the state, such as "2 open".</summary>
    public string Text { get; init; } = "";

    /// <summary>Whether the text is bright, because it asks the player to come.</summary>
    public bool IsCall { get; init; }

    /// <summary>The moment to which a clock counts down instead of the text; null for no clock.</summary>
    public DateTime? End { get; init; }

    /// <summary>The colour of the button's background and text; null for its own.</summary>
    public Color? Tint { get; init; }

    /// <summary>The picture that replaces the button's own; empty for none.</summary>
    public string Icon { get; init; } = "";

    /// <summary>Whether the feature is closed at present, so that its button is hidden.</summary>
    public bool IsOver { get; init; }

    /// <summary>The moment at which this changes only because time passes.</summary>
    public DateTime Until { get; init; } = DateTime.MaxValue;

    /// <summary>The state of a window's feature as far as the account tells it. The screen itself may know more.</summary>
    public static MenuSign Of(WindowsName window) =>
        window switch
        {
            WindowsName.Lobby_BattleRecord_List => Mark(Data.m_LocalData.m_BattleRecordData?.IsNew() == true),
            WindowsName.Lobby_Collection => Mark(
                Data.alram.IsShipGroupAlarm()
                    || Data.alram.IsBoostGroupAlarm()
                    || Data.alram.m_IsGetCollectionMisson
                    || Hub.newBoostCard.Count > 0
            ),
            WindowsName.Lobby_Shop => Mark(SHOP_UNLOCK_DATA_LIST.CheckRedDot()),
            WindowsName.Lobby_Scout => Scouting(),
            WindowsName.Lobby_Challenge => League(Hub.GetCurrentTime()),
            WindowsName.Lobby_EventStageGroup => EventStage(Hub.GetCurrentTime()),
            _ => none,
        };

    /// <summary>The moment at which a text that tells the time left in full minutes changes.</summary>
    public static DateTime NextMinute(DateTime now, TimeSpan left) =>
        now.AddTicks(left.Ticks % TimeSpan.TicksPerMinute + 1);

    static readonly MenuSign none = new();
    static readonly MenuSign news = new() { HasNews = true };
    static readonly MenuSign over = new() { IsOver = true };

    static PLAY_DATA Data => PLAY_DATA.ins;
    static NetworkManager Hub => NetworkManager.ins;

    static MenuSign Mark(bool hasNews) => hasNews ? news : none;

    /// <summary>The state of the errands. One that has returned counts more than those under way.</summary>
    static MenuSign Scouting()
    {
        var scouts = Hub.userData.ScoutGroupData.ScoutList.Values;
        if (scouts.Count == 0)
            return new() { Text = Strings("SM_Lobby_NoScout") };
        var first = scouts.Min(static it => it.EndDate);
        return ScoutErrand.IsOver(first)
            ? new() { Text = Strings("SM_Lobby_Receive"), IsCall = true }
            : new() { Text = Strings("SM_Lobby_Scouting"), Until = first };
    }

    /// <summary>
    /// The state of the league, with a clock to the end of the season. Before the season there is nothing to show.
    /// </summary>
    static MenuSign League(DateTime now)
    {
        var season = Hub.ChallengeSystemData;
        if (season.SeasonEndDate == default)
            return none;
        if (now < season.SeasonBeginDate)
            return new() { Until = season.SeasonBeginDate };
        var colours = LobbyManager.ins.uiSideChange;
        if (now > season.SeasonEndDate)
            return new() { Text = Utility.RemainTimeString(TimeSpan.Zero), Tint = colours.COL_BTN_DIS };
        return new()
        {
            End = season.SeasonEndDate,
            Tint = colours.COL_GRAY2,
            Until = season.SeasonEndDate.AddTicks(1),
        };
    }

    /// <summary>
    /// The state of the stage event, which is open from its beginning until its rewards can't be taken any more. It tells the
    /// time left for flights.
    /// </summary>
    static MenuSign EventStage(DateTime now)
    {
        if (Hub.dataEventStageRe is not { EventID.Length: > 0 } running)
            return over;
        if (now < running.BeginDate)
            return over with { Until = running.BeginDate };
        var end = PLAY_DATA.EndOfRewards(running);
        if (end <= now)
            return over;
        var left = running.EndDate - now;
        bool runs = left > TimeSpan.Zero;
        return new()
        {
            HasNews = Data.IsHaveEventStageReward(),
            Icon = EventStageBoard.Running?.Group.LobbyIcon ?? "",
            Text = runs ? Utility.TimeLeft(Utility.RemainDateTimeString(left)) : "",
            Until = runs ? NextMinute(now, left) : end,
        };
    }

    static string Strings(string key) => Engine.Text.Strings(key);
}
