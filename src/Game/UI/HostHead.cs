using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Whose hangar or page this is. It stands where the player's money is elsewhere.</summary>
public sealed class HostHead : Component
{
    public PilotFace hostFace;
    public Text txtHostName;
    public Text txtHostGuild;

    public void Show(P_UserBase host)
    {
        hostFace.Show(host.Thumbnail, host.Level);
        txtHostName.Value = host.Name;
        txtHostGuild.Value = Utility.GetGuildName(host.GuildName);
    }
}
