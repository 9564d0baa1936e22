namespace Vimra.Game;

public partial class PLAY_DATA
{
    public const string SCENE_LOADING = "00_LOADING";
    public const string SCENE_LOGIN = "01_LOGIN";
    public const string SCENE_PLAY = "03_PLAY";
    public const string SCENE_TOOL_NAME = "04_TOOL";
}
