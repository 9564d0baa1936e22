using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How hard a stage would be for the player's ships, in a word.</summary>
public sealed class StagePower : Component
{
    public Image img;
    public Text txtTag;

    /// <param name="recommended">The power that the stage asks for.</param>
    public void SetData(float recommended, SideType side)
    {
        // Without the power of a side there is nothing to compare.
        Node.SetActive(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.IS_TOTAL_AP) != 0);
        int own = NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, side);
        var (name, colour) = Utility.GetRecommendAPLevelName(Utility.GetLOD(recommended, own));
        txtTag.Value = name;
        img.Color = Color.Named(colour);
    }
}
