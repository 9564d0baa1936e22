using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The side that is shown, and the colours that go with it.</summary>
public sealed class UILobbySideChange : Component
{
    /// <summary><see cref="SideType.Max"/> until there is one.</summary>
    public SideType CURRENT_SIDE = SideType.Max;

    public Color COL_BLACK_ALPHA = Color.Black.WithAlpha(0.5f);
    public Color COL_BLACK_ALPHA2 = Color.Black.WithAlpha(0.7f);
    public Color COL_WHITE_ALPHA = Color.White.WithAlpha(0.1f);
    public Color COL_WHITE_ALPHA2 = Color.White.WithAlpha(0.5f);

    // From the style, where all colours stand.
    public Color COL_ACTIVE => Color.AccentNow;
    public Color COL_ACTIVE2 => Color.AccentNow.WithAlpha(0.6f);
    public Color COL_BLUE => Color.AccentNow;
    public Color COL_BLUE2 = Color.Named("soft");
    public Color COL_BTN_ORANGE = Color.Named("warn");
    public Color COL_BTN_NORMAL1 = Color.Named("paper");
    public Color COL_BTN_NORMAL2 = Color.Named("soft");
    public Color COL_BTN_DIS = Color.Named("dim");
    public Color COL_BTN_FREE_BG = Color.Named("good");
    public Color COL_BTN_FREE_TXT = Color.Named("night");
    public Color COL_GRAY = Color.Named("dim");
    public Color COL_GRAY2 = Color.Named("soft");
    public Color COL_RED = Color.Named("danger");
    public Color COL_ORANGE = Color.Named("warn");

    /// <summary>The accent passes over to that of the side. Pictures follow when they are next shown.</summary>
    public void SetSide(SideType value)
    {
        if (value == CURRENT_SIDE)
            return;
        // The first side of a lobby is there at once.
        float seconds = CURRENT_SIDE == SideType.Max ? 0 : FadeTime;
        CURRENT_SIDE = value;
        Vector4 from = Color.AccentNow.ToVector(),
            to = Color.Named(value == SideType.DarkSide ? "vigil" : "solace").ToVector();
        Tween.Cancel(Node);
        Tween.Value(Node, 0, 1, seconds, share => Color.AccentNow = Of(Vector4.Lerp(from, to, share)));
    }

    const float FadeTime = 0.35f;

    static Color Of(Vector4 it) => new(it.X, it.Y, it.Z, it.W);
}
