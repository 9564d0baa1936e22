using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class QLSceneLoadManager
{
    /// <summary>Opens a test flight, by way of the scene that loads what it needs.</summary>
    public void ToolLoadingStageScene()
    {
        m_NextScene = PLAY_DATA.SCENES.PLAY;
        Scenes.Open("07_TOOL_DOWN_AND_LOAD");
    }
}
