using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge that leads to the gifts of a chapter or a collection, at most three.</summary>
public sealed class StageReward : Component
{
    public Slider[] sliderGauge = [];
    public Image[] imgStar = [];

    /// <summary>The effects on gifts that can be collected.</summary>
    public Node[] objStar_P_FX = [];

    /// <returns>True if a gift can be collected.</returns>
    public bool SetData(GiftProgress progress)
    {
        // A stretch leads to each gift; some collections have only two gifts.
        for (int i = 0; i < sliderGauge.Length; i++)
            sliderGauge[i].Node.Parent!.SetActive(i < progress.Steps.Length);
        for (int i = 0; i < sliderGauge.Length && i < progress.Steps.Length; i++)
        {
            int before = i == 0 ? 0 : progress.Steps[i - 1],
                length = progress.Steps[i] - before;
            sliderGauge[i].Value = length > 0 ? Math.Clamp((float)(progress.Count - before) / length, 0, 1) : 1;
            var state = progress.StateOf(i);
            imgStar[i].SpriteName = GiftProgress.PictureOf(state);
            objStar_P_FX[i].SetActive(state == GiftProgress.Gift.Ready);
        }
        return progress.HasGift;
    }
}
