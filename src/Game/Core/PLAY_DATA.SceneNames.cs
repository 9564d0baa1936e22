namespace Vimra.Game;

public partial class PLAY_DATA
{
    public const string SCENE_LOADING = "00_LOADING";
    public const string SCENE_LOGIN = "01_LOGIN";
    public const string SCENE_LOBBY = "02_LOBBY";
    public const string SCENE_PLAY = "03_PLAY";
    public const string SCENE_TOOL_NAME = "04_TOOL";
    public const string SCENE_DOWNLOAD = "06_DOWN_AND_LOAD";

    // One hangar for each side and era, and one for each side's guilds.
    public const string ClassicLightHangar = "Classic_Light_Hangar";
    public const string ClassicDarkHangar = "Classic_Dark_Hangar";
    public const string SequaelLightHangar = "Sequel_Light_Hangar";
    public const string SequaelDarkHangar = "Sequel_Dark_Hangar";
    public const string GuildLightHangar = "Guild_Light_hangar";
    public const string GuildDarkHangar = "Guild_Dark_hangar";
}
