using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The name, picture and guild of another player who is visited, above the row of that player's ships.</summary>
public sealed class HostHall : Component
{
    public PilotFace hostFace;
    public Text txtHostName;
    public Text txtHostGuild;

    /// <summary>The place for the row of ships.</summary>
    public Rect rectShips;

    public void Show(P_UserBase host)
    {
        hostFace.Show(host.Thumbnail, host.Level);
        txtHostName.Value = host.Name.Length > 0 ? host.Name : host._id;
        txtHostGuild.Value = Utility.GetGuildName(host.GuildName);
    }
}
