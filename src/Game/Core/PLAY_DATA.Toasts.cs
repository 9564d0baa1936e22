namespace Vimra.Game;

public partial class PLAY_DATA
{
    // Things that aren't announced again: they have been announced, or were done before the player came.

    /// <summary>The ids of errands that have returned.</summary>
    public readonly HashSet<string> toastScoutCheck = [];

    /// <summary>The ids of finished quests and ship missions.</summary>
    public readonly Dictionary<TOAST_TYPE, HashSet<int>> toastMissionCheck = new()
    {
        [TOAST_TYPE.ShipMission] = [],
        [TOAST_TYPE.Quest] = [],
    };
}
