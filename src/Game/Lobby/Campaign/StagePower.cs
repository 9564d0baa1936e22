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
        int own = NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, side);
        var (name, colour) = Utility.GetRecommendAPLevelName(Utility.GetRecommendLevel(recommended, own));
        txtTag.Value = name;
        img.Color = Color.Named(colour);
    }
}
