namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The player's guild as the server last told it; none without one.</summary>
    public S2C_GuildData? pGuildData;

    public void SetGuildData(S2C_GuildData? data) => pGuildData = data;
}
