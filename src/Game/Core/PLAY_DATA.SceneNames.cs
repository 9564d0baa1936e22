namespace Vimra.Game;

public partial class PLAY_DATA
{
    public const string SCENE_LOADING = "00_LOADING";
    public const string SCENE_LOGIN = "01_LOGIN";
    public const string SCENE_LOBBY = "02_LOBBY";
    public const string SCENE_PLAY = "03_PLAY";
    public const string SCENE_TOOL_NAME = "04_TOOL";

    /// <summary>Replaces the lobby in the game without a server.</summary>
    public const string SCENE_TEST_FLIGHT = "02_TEST_FLIGHT";

    /// <summary>Shows a picture between two parts of the game.</summary>
    public const string SCENE_CHANGE = "05_LOADING";
    public const string SCENE_DOWNLOAD = "06_DOWN_AND_LOAD";
    public const string SCENE_FIRST_TUTORIAL = "08_FIRST_TUTORIAL";

    // The hangars: one for each side and era, and one for the guilds of each side.
    public const string ClassicLightHangar = "Classic_Light_Hangar";
    public const string ClassicDarkHangar = "Classic_Dark_Hangar";
    public const string SequaelLightHangar = "Sequel_Light_Hangar";
    public const string SequaelDarkHangar = "Sequel_Dark_Hangar";
    public const string GuildLightHangar = "Guild_Light_hangar";
    public const string GuildDarkHangar = "Guild_Dark_hangar";
}
