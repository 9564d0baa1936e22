using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The difficulty of a stage for the squad that would fly it, in the same words as in the choice of ships.</summary>
public sealed class StagePower : Component
{
    public Image img;
    public Text txtTag;

    public void SetData(Sortie sortie)
    {
        var (own, era) = Squads.For(sortie).PowerOf(0, sortie.StageEra);
        // Hidden without a squad, because there is nothing to compare.
        Node.SetActive(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.IS_TOTAL_AP) != 0 && own > 0);
        var (name, colour) = Utility.GetRecommendAPLevelName(Utility.GetLOD(sortie.recommendAP, own + era));
        txtTag.Value = name;
        img.Color = Color.Named(colour);
    }
}
