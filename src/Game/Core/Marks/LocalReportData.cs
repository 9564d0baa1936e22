namespace Vimra.Game;

/// <summary>The report of a battle to which the server hasn't answered yet; empty without one.</summary>
public sealed class LocalReportData
{
    public string Packet = "";
    public string Body = "";
}
