namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The player's guild as the server last told it; none without one.</summary>
    public S2C_GuildData? pGuildData;

    /// <summary>Its members; none until the server has been asked for them.</summary>
    public List<P_GdMemberData>? pGuildMember;

    public void SetGuildData(S2C_GuildData? data)
    {
        pGuildData = data;
        pGuildMember = null;
    }
}
