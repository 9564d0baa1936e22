namespace Vimra.Game;

// Ships that join a battle which already runs.
public sealed partial class StageManager
{
    [ToBuild]
    public void SetSquadShip(int wingid, int wingpos, bool isLeft) { }

    /// <summary>The player's own helper, for so many seconds.</summary>
    [ToBuild]
    public void SetPlayerSummon(float showtime) { }

    /// <summary>The one that the friend calls.</summary>
    [ToBuild]
    public void SetFriendSummon(float showtime) { }
}
