using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The sign of a currency on a ground of its own. Prices use <see cref="PriceTag"/> instead.</summary>
[Holder]
public class UIGoodsIconBg : Component
{
    public Node obj;

    [AllowNull]
    public Node objIcon;

    [AllowNull]
    public Image imgBg;

    [AllowNull]
    public Image imgIcon;

    public void SetBgColor(Color col) => imgBg.OrNull()?.Color = col;

    /// <summary>Shows the sign of a currency, or none for <see cref="RewardType.None"/>.</summary>
    public void SetIcon(RewardType type) =>
        SetIcon(type == RewardType.None ? null : UIModelThumbs.Current?.GetGoodsSquareSrite(type));

    public void SetIcon(Sprite? spr)
    {
        imgIcon.SetActive(spr is not null);
        imgIcon.Sprite = spr;
    }
}

/// <summary>The sign of a currency, on a ground that reaches behind the text beside it.</summary>
public sealed class UIGoodsIconBgRect : UIGoodsIconBg
{
    public Rect rect;

    /// <summary>Makes the ground as wide as the text and the gap, but no narrower than in the screen's file.</summary>
    /// <param name="x">The width of the text.</param>
    /// <param name="max">The width that the ground doesn't exceed.</param>
    /// <param name="gap">The width of the sign and the edges.</param>
    public void SetRectSizeX(float x, float max, float gap) =>
        rect.Width = x + gap < defualt_width ? defualt_width : MathF.Min(x + gap, max);

    protected override void OnCreated()
    {
        // The original of a copy may have been stretched.
        if (defualt_width == 0)
            defualt_width = rect.Width;
    }

    /// <summary>The width in the screen's file; 0 until it is known.</summary>
    [Copied]
    float defualt_width;
}
