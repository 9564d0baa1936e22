using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>What a feature's button on the main menu tells of it.</summary>
public sealed record MenuSign
{
    /// <summary>A mark: something is new there or can be taken.</summary>
    public bool HasNews { get; init; }

    /// <summary>How it stands, such as "2 open".</summary>
    public string Text { get; init; } = "";

    /// <summary>The text calls the player there.</summary>
    public bool IsCall { get; init; }

    /// <summary>Instead of a text, a clock runs down to this moment.</summary>
    public DateTime? End { get; init; }

    /// <summary>What colour the button's ground and its text take, if not their own.</summary>
    public Color? Tint { get; init; }

    /// <summary>Its own picture instead of the button's.</summary>
    public string Icon { get; init; } = "";

    /// <summary>It is not on at present: there is no button.</summary>
    public bool IsOver { get; init; }

    /// <summary>When any of this changes just because time passes.</summary>
    public DateTime Until { get; init; } = DateTime.MaxValue;

    /// <summary>What can be told of a window by the account alone. Its screen may know better.</summary>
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
            WindowsName.Lobby_Scout => Scouting(Hub.GetCurrentTime()),
            WindowsName.Lobby_Challenge => League(Hub.GetCurrentTime()),
            WindowsName.Lobby_EventStageGroup => EventStage(Hub.GetCurrentTime()),
            _ => none,
        };

    static readonly MenuSign none = new();
    static readonly MenuSign news = new() { HasNews = true };
    static readonly MenuSign over = new() { IsOver = true };

    static PLAY_DATA Data => PLAY_DATA.ins;
    static NetworkManager Hub => NetworkManager.ins;

    static MenuSign Mark(bool hasNews) => hasNews ? news : none;

    /// <summary>One that is back counts more than all that are still out.</summary>
    static MenuSign Scouting(DateTime now)
    {
        var scouts = Hub.userData.ScoutGroupData.ScoutList.Values;
        if (scouts.Count == 0)
            return new() { Text = Strings("SM_Lobby_NoScout") };
        var first = scouts.Min(static it => it.EndDate);
        return Math.Round((first - now).TotalSeconds) <= 0
            ? new() { Text = Strings("SM_Lobby_Receive"), IsCall = true }
            : new() { Text = Strings("SM_Lobby_Scouting"), Until = first };
    }

    /// <summary>Counts the seconds of the league's season. Before it begins there is nothing to tell.</summary>
    static MenuSign League(DateTime now)
    {
        var season = Hub.ChallengeSystemData;
        return season.SeasonEndDate == default ? none
            : now < season.SeasonBeginDate ? new() { Until = season.SeasonBeginDate }
            : now <= season.SeasonEndDate
                ? new()
                {
                    End = season.SeasonEndDate,
                    Tint = LobbyManager.ins.uiSideChange.COL_GRAY2,
                    Until = season.SeasonEndDate.AddTicks(1),
                }
            : new()
            {
                Text = Utility.RemainTimeString(TimeSpan.Zero),
                Tint = LobbyManager.ins.uiSideChange.COL_BTN_DIS,
            };
    }

    /// <summary>The event is there from its first day until its rewards can be taken no more.</summary>
    static MenuSign EventStage(DateTime now)
    {
        if (Hub.dataEventStageRe is not { EventID.Length: > 0 } running)
            return over;
        if (now < running.BeginDate)
            return over with { Until = running.BeginDate };
        var end = now < running.EndDate ? running.EndDate : PLAY_DATA.EndOfRewards(running);
        return end <= now
            ? over
            : Remaining(end - now, now) with
            {
                HasNews = Data.IsHaveEventStageReward(),
                Icon = EventStageBoard.Now()?.Group.LobbyIcon ?? "",
            };
    }

    static MenuSign Remaining(TimeSpan left, DateTime now) =>
        new() { Text = Utility.RemainShortString(left), Until = now + Utility.RemainShortSame(left) };

    static string Strings(string key) => Engine.Text.Strings(key);
}
