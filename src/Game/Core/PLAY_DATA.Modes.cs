namespace Vimra.Game;

public partial class PLAY_DATA
{
    public enum SCENES
    {
        LOADING,
        FIRST_TUTORIAL,
        DOWN_AND_LOAD,
        LOGIN,
        LOBBY,
        PLAY,
        TOOL,
    }

    /// <summary>
    /// The kind of battle that is prepared or played; <see cref="MAX"/> for none. Accounts store these numbers.
    /// </summary>
    public enum PLAYMODE
    {
        FIRST_TUTORIAL,
        CAMPAIGN,
        CHALLENGE,
        EPIC,
        BATTLE_RECORD,
        DAILY_BATTLE,
        EVENT_STAGE,
        LICENSE_STAGE,
        PLANET_SUPPORT,
        ASYNC_PVP,
        MAX,
    }

    /// <summary>The result of a jump to another window.</summary>
    public enum RaderMoveReturn
    {
        DontMove,
        Move,

        /// <summary>The jump leads nowhere, but the window closes. No jump has this result at present.</summary>
        DontMoveClose,
    }
}
