namespace Vimra.Game;

public partial class PLAY_DATA
{
    // Things that aren't announced again: they have been announced, or were done before the player came.
    public readonly HashSet<string> toastScoutCheck = [];
    public readonly Dictionary<TOAST_TYPE, HashSet<int>> toastMissionCheck = new()
    {
        [TOAST_TYPE.ShipMission] = [],
        [TOAST_TYPE.Quest] = [],
    };
}
