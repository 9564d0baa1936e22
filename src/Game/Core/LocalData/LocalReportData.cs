namespace Vimra.Game;

/// <summary>The report of a battle that the server hasn't answered yet; empty if there is none.</summary>
public sealed class LocalReportData
{
    public string Packet = "";
    public string Body = "";
}
