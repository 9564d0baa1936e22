using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The side that is shown, and the colours that go with it.</summary>
public sealed class UILobbySideChange : Component
{
    /// <summary><see cref="SideType.Max"/> before the first <see cref="SetSide"/>.</summary>
    public SideType CURRENT_SIDE = SideType.Max;

    // Colours by the names that screens have for them. All come from the game's style.
    public Color COL_BLUE => Color.AccentNow;
    public Color COL_BLUE2 = Color.Named("soft");
    public Color COL_BTN_NORMAL1 = Color.Named("paper");
    public Color COL_BTN_DIS = Color.Named("dim");
    public Color COL_GRAY = Color.Named("dim");
    public Color COL_GRAY2 = Color.Named("soft");
    public Color COL_RED = Color.Named("danger");

    /// <summary>Fades the accent colour to that of a side. Pictures take it over when they are next shown.</summary>
    public void SetSide(SideType value)
    {
        if (value == CURRENT_SIDE)
            return;
        // The first side of a lobby needs no fade.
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
