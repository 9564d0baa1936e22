namespace Vimra.Game;

// Asks for companions.
public sealed partial class NetworkManager
{
    /// <summary>Asks for a stranger who can fly along.</summary>
    /// <param name="era">0 for any.</param>
    /// <param name="done">Gets the stranger; null if there is none.</param>
    public void SendPasserby(RecommendType type, SideType side, int era, Action<P_RecommendData?> done) =>
        Send(
            new C2S_RecommendData
            {
                Type = type,
                Side = side,
                Era = era,
            },
            (S2C_RecommendData reply) =>
            {
                if (reply.RecommendData is { } came)
                    PLAY_DATA.ins.AddPasserby(came);
                done(reply.RecommendData);
            }
        );
}
