using System.Text.Json;

namespace Vimra.Game;

/// <summary>
/// How a battle has gone can be told only once. Its report stays on this device until the server has answered, and goes out again with
/// the next lobby: neither a lost server nor a new login costs the player what was won.
/// </summary>
public sealed partial class NetworkManager
{
    /// <param name="lost">Runs when nothing came of it.</param>
    internal void SendReport(PlayMode mode, P_StageEnd report, Action? lost)
    {
        if (Kept is { } kept)
        {
            (kept.Packet, kept.Body) = (report.GetType().Name, Json.Write<object>(report));
            PLAY_DATA.ins.m_LocalData.Save();
        }
        lateReport = false;
        reportUnderWay = mode.Deliver(report);
        reportUnderWay?.OnLost = lost;
    }

    /// <summary>Sends the report that was left without an answer, if there is one.</summary>
    void SendKeptReport()
    {
        if (Kept is not { Packet.Length: > 0 } kept || NetworkConnector.ins.IsWaiting(reportUnderWay))
            return;
        if (
            PlayMode.All.FirstOrDefault(it => it.Report?.Name == kept.Packet) is not { Report: { } type } mode
            || Read(kept.Body, type) is not { } report
        )
        {
            Forget();
            return;
        }
        lateReport = true;
        reportUnderWay = mode.Deliver(report);
        // It is refused when the first one had arrived, and only its answer had not.
        reportUnderWay?.IsQuiet = true;
        reportUnderWay?.OnLost = Forget;
    }

    RequestInfo? reportUnderWay;

    // The report comes from the lobby: what it brings has no result screen.
    bool lateReport;

    static LocalReportData? Kept => PLAY_DATA.ins.m_LocalData.m_ReportData;

    static P_StageEnd? Read(string body, Type type)
    {
        try
        {
            return (P_StageEnd?)JsonSerializer.Deserialize(body, type, Json.Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    internal RequestInfo? Deliver<TReply>(P_StageEnd report, Action<TReply> receiver) =>
        Send<TReply>(
            report,
            reply =>
            {
                Forget();
                // It knows the battle's result screen.
                reportUnderWay = null;
                receiver(reply);
            }
        );

    static void Forget()
    {
        if (Kept is not { Packet.Length: > 0 } kept)
            return;
        kept.Packet = kept.Body = "";
        PLAY_DATA.ins.m_LocalData.Save();
    }

    /// <summary>What a battle has brought after all.</summary>
    internal void ShowLate(List<P_RewardedData> rewards)
    {
        if (!lateReport)
            return;
        lateReport = false;
        NetworkConnector.ins.popup?.Show(
            Engine.Text.Strings("SM_ReportArrived"),
            () => ShowShips(rewards, () => ShowRewardData(rewards))
        );
    }
}
