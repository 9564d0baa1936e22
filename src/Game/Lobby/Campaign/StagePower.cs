using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The difficulty of a stage for the player's ships of a side, in the same words as in the choice of ships.</summary>
public sealed class StagePower : Component
{
    public Image img;
    public Text txtTag;

    /// <param name="recommended">The power that the stage asks for.</param>
    public void SetData(float recommended, SideType side)
    {
        Node.SetActive(PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP));
        float own = NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, side);
        var (name, colour) = Utility.GetRecommendAPLevelName(Utility.GetLOD(recommended, own));
        txtTag.Value = name;
        img.Color = Color.Named(colour);
    }
}
