using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the hangar shows of somebody who is visited: who they are, and their ships to choose from.</summary>
public sealed class HostHall : Component
{
    public PilotFace hostFace;
    public Text txtHostName;
    public Text txtHostGuild;

    /// <summary>Where the row of ships lies.</summary>
    public Rect rectShips;

    public void Show(P_UserBase host)
    {
        hostFace.Show(host.Thumbnail, host.Level);
        txtHostName.Value = host.Name.Length > 0 ? host.Name : host._id;
        txtHostGuild.Value = Utility.GetGuildName(host.GuildName);
    }
}
