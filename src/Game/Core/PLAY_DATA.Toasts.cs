namespace Vimra.Game;

public partial class PLAY_DATA
{
    // What has been announced, or was done before the player came: it is not announced again.
    public readonly HashSet<string> toastScoutCheck = [];
    public readonly Dictionary<TOAST_TYPE, HashSet<int>> toastMissionCheck = new()
    {
        [TOAST_TYPE.ShipMission] = [],
        [TOAST_TYPE.Colltection] = [],
        [TOAST_TYPE.Quest] = [],
    };
}
