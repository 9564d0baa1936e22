namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>
    /// Notices that wait to be shown. Lost flights and runs in the league show none, so these are left for the lobby.
    /// </summary>
    public readonly Queue<(int Id, TOAST_TYPE Type)> toasts = [];

    // Things that aren't announced again: they have been announced, or were done before the player came.
    public readonly HashSet<string> toastScoutCheck = [];
    public readonly Dictionary<TOAST_TYPE, HashSet<int>> toastMissionCheck = new()
    {
        [TOAST_TYPE.ShipMission] = [],
        [TOAST_TYPE.Colltection] = [],
        [TOAST_TYPE.Quest] = [],
    };
}
