namespace Vimra.Game.Tests;

/// <summary>Reads what stands on the lobby's own widgets.</summary>
static class LobbyReading
{
    /// <summary>What the message box or the tooltip says; empty if neither is open.</summary>
    public static string Told(this LobbyManager lobby) =>
        lobby.popup.IsOpen ? lobby.popup.txt.Value
        : lobby.uiTooltip.m_TextBgTran.Node.IsActive ? lobby.uiTooltip.m_Text.Value
        : "";
}
