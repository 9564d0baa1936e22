using System.Text.Json;

namespace Vimra.Game;

// Sends the reports of battles. A report stays on this device until the server has answered, and is sent again with the next
// lobby, or before the next flight: neither a lost connection nor a new login costs the player the rewards.
public sealed partial class NetworkManager
{
    /// <summary>Stores the report of a battle on this device, and sends it.</summary>
    /// <param name="lost">Runs if the request fails.</param>
    internal void SendReport(PlayMode mode, P_StageEnd report, Action? lost)
    {
        KeepReport(report);
        isLateReport = false;
        mode.Deliver(report)?.OnLost = lost;
    }

    /// <summary>Stores the report of a battle on this device.</summary>
    internal static void KeepReport(P_StageEnd report)
    {
        if (KeptReport is not { } kept)
            return;
        kept.Packet = report.GetType().Name;
        kept.Body = Json.Write<object>(report);
        PLAY_DATA.ins.m_LocalData.Save();
    }

    /// <summary>Sends the report that was left without an answer, if there is one.</summary>
    internal void SendKeptReport()
    {
        if (KeptReport is not { Packet.Length: > 0 } kept || NetworkConnector.ins.IsReporting)
            return;
        if (
            PlayMode.All.FirstOrDefault(it => it.Reports.Any(IsKept)) is not { } mode
            || ReadReport(kept.Body, mode.Reports.First(IsKept)) is not { } report
        )
        {
            ForgetReport();
            return;
        }
        isLateReport = true;
        var sent = mode.Deliver(report);
        // The server refuses the report if it had arrived, and only the answer was lost.
        sent?.IsQuiet = true;
        sent?.OnLost = ForgetReport;

        bool IsKept(Type report) => report.Name == kept.Packet;
    }

    // Whether the report is sent from the lobby, where no result screen shows its rewards.
    bool isLateReport;

    /// <summary>The place on this device for a report without an answer. Its packet is empty if there is none.</summary>
    static LocalReportData? KeptReport => PLAY_DATA.ins.m_LocalData.m_ReportData;

    static P_StageEnd? ReadReport(string body, Type type)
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

    /// <summary>Sends a report, and removes it from this device with the reply.</summary>
    internal RequestInfo? Deliver<TReply>(P_StageEnd report, Action<TReply> receiver) =>
        Send<TReply>(
            report,
            reply =>
            {
                ForgetReport();
                receiver(reply);
            }
        );

    static void ForgetReport()
    {
        if (KeptReport is not { Packet.Length: > 0 } kept)
            return;
        kept.Packet = kept.Body = "";
        PLAY_DATA.ins.m_LocalData.Save();
    }

    /// <summary>Shows the rewards of a report that was sent from the lobby.</summary>
    internal void ShowLate(List<P_RewardedData> rewards)
    {
        if (!isLateReport)
            return;
        isLateReport = false;
        // Only a result screen can show experience: it has neither a picture nor a name.
        var things = rewards.FindAll(static it => it.Type is not (RewardType.Exp or RewardType.ShipExp));
        NetworkConnector.ins.popup?.Show(
            Engine.Text.Strings("SM_ReportArrived"),
            () => ShowShips(things, () => ShowRewardData(things))
        );
    }
}
