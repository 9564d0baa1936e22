using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What runs for a while: bonuses, the event with its stages and the league's season, each with the time that it has left.</summary>
public sealed partial class UILobby
{
    public UILobbyButton btnHotTimeEvent = null!;
    public UILobbyButton btnEventStage = null!;
    public UILobbyButton btnChallenge = null!;
    public UILobbyButton btnScout = null!;

    public UIHotTimeEventAllViewPopup uiHotTimeEvent = null!;

    /// <summary>Tells what the bonuses are.</summary>
    public void ClickHotTimeEvent() => uiHotTimeEvent.SetData();

    // Seconds.
    const double BetweenLooks = 20;

    /// <summary>Writes all times anew: now and then, and just when something begins or ends.</summary>
    void RefreshTimes()
    {
        CancelCall(RefreshTimes);
        if (!obj.IsActive)
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        next = now.AddSeconds(BetweenLooks);
        ShowBonus(now);
        SetEventStage(now);
        SetChallengeTime(now);
        SetScoutStatus(now);
        ShowEvents();
        After((float)(next - now).TotalSeconds, RefreshTimes);
    }

    void ShowBonus(DateTime now)
    {
        var running = PLAY_DATA.ins.hotTimeEvent.GetEventData().FindAll(static it => it.isStartEvent);
        btnHotTimeEvent.obj.SetActive(running.Count > 0);
        if (running.Count > 0)
            btnHotTimeEvent.txt!.Value = Utility.RemainShortString(running.Min(static it => it.endTime) - now);
    }

    /// <summary>The event shows from its first day until its rewards can be taken no more; then it is forgotten.</summary>
    void SetEventStage(DateTime now)
    {
        btnEventStage.Refresh();
        var running = PLAY_DATA.ins.IsEventStageGroupData() ? NetworkManager.ins.dataEventStageRe : null;
        var end = running is null ? now : EndOfRewards(running);
        if (running is null || end <= now || now < running.BeginDate)
            btnEventStage.obj.SetActive(false);
        if (running is null)
            return;
        if (end <= now)
        {
            PLAY_DATA.ins.EndEventStage();
            return;
        }
        btnEventStage.txt!.Value = Utility.RemainShortString((now < running.EndDate ? running.EndDate : end) - now);
        LookAgain(now, running.BeginDate, running.EndDate, end);
    }

    /// <summary>An event without days of its own for its rewards gives a few more.</summary>
    static DateTime EndOfRewards(P_StageEventData it) =>
        it.EndDate < it.EndRewardDate
            ? it.EndRewardDate
            : it.EndDate.AddDays(Math.Max(0, PLAY_DATA.ins.dataSystem.GetValue("EventDelayTime", 0)));

    /// <summary>How long the league's season still goes. Before it begins there is nothing to tell.</summary>
    void SetChallengeTime(DateTime now)
    {
        var season = NetworkManager.ins.ChallengeSystemData;
        LookAgain(now, season.SeasonBeginDate, season.SeasonEndDate);
        if (!btnChallenge.IsUnlocked || now < season.SeasonBeginDate || season.SeasonEndDate == default)
            return;
        var colors = LobbyManager.ins.uiSideChange;
        if (now < season.SeasonEndDate)
            btnChallenge.ShowState(Utility.RemainShortString(season.SeasonEndDate - now), colors.COL_GRAY2);
        else
            btnChallenge.ShowState(Text.Strings("SM_Lobby_SeasonOver"), colors.COL_GRAY);
    }

    /// <summary>Scouts come home by themselves.</summary>
    void SetScoutStatus(DateTime now)
    {
        btnScout.Refresh();
        foreach (var scout in NetworkManager.ins.userData.ScoutGroupData.ScoutList.Values)
            LookAgain(now, scout.EndDate);
    }

    void LookAgain(DateTime now, params ReadOnlySpan<DateTime> turns)
    {
        foreach (var turn in turns)
            if (now < turn && turn < next)
                next = turn;
    }

    // When the times are written again.
    DateTime next;
}
