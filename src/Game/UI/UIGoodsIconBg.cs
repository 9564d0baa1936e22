using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The sign of a currency on a ground of its own. For what the player has to pay there is <see cref="PriceTag"/>.</summary>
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

    /// <summary>Without a currency there is no sign.</summary>
    public void SetIcon(RewardType type) =>
        SetIcon(type == RewardType.None ? null : UIModelThumbs.Current?.GetGoodsSquareSrite(type));

    public void SetIcon(Sprite? spr)
    {
        imgIcon.SetActive(spr is not null);
        imgIcon.Sprite = spr;
    }
}

/// <summary>Its ground reaches behind the text beside the sign.</summary>
public sealed class UIGoodsIconBgRect : UIGoodsIconBg
{
    public Rect rect;

    /// <summary>Makes the ground as wide as the text, but no narrower than it was made.</summary>
    /// <param name="x">The width of the text.</param>
    /// <param name="gap">What the sign and the edges take.</param>
    public void SetRectSizeX(float x, float max, float gap) =>
        rect.Width = x + gap < defualt_width ? defualt_width : MathF.Min(x + gap, max);

    protected override void OnCreated()
    {
        // A copy may come from one that has been stretched.
        if (defualt_width == 0)
            defualt_width = rect.Width;
    }

    [Copied]
    float defualt_width;
}
