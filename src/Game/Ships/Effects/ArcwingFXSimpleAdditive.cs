using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lets a ship flash when it is hit, in red if little of its hull and shield is left.</summary>
public sealed class ArcwingFXSimpleAdditive : Component
{
    public ArcwingFXSimpleAdditive() => Enabled = false;

    public Color color = Color.White;

    /// <summary>The seconds that a flash lasts.</summary>
    public float playTime = 0.2f;

    /// <param name="hull">All parts of the hull. Those whose name ends in "_D" never flash.</param>
    public void Init(MeshRenderer[] hull)
    {
        renderers = [.. hull.Where(static it => !it.Name.EndsWith("_D", StringComparison.Ordinal))];
        foreach (var it in renderers)
            it.Values.MakeRoom(2);
    }

    /// <summary>Starts a flash, unless one is still running.</summary>
    /// <param name="value">The share of hull and shield that is left, from 0 to 1.</param>
    public void Hit(float value)
    {
        if (secondsLeft > 0 || !IsShown)
            return;
        secondsLeft = playTime;
        Enabled = true;
        var setCol = value < RedBelow ? new Color(1, 0, 0) : color;
        foreach (var it in renderers)
        {
            it.Values.Set("_HitColor", setCol);
            it.Values.Set("_HIT", 1);
        }
    }

    // Not a tween, because other code cancels all tweens of a ship, and the flash would then stay on.
    protected override void OnUpdate()
    {
        secondsLeft -= Time.Delta;
        if (secondsLeft <= 0)
            Enabled = false;
        else
            foreach (var it in renderers)
                it.Values.Set("_HIT", secondsLeft / playTime);
    }

    protected override void OnDisabled()
    {
        secondsLeft = 0;
        foreach (var it in renderers)
        {
            it.Values.Remove("_HIT");
            it.Values.Remove("_HitColor");
        }
    }

    // The percentage of hull and shield below which the flash is red, unless the tables name another.
    const float UsualRed = 30;

    /// <summary>The same as a share, from 0 to 1.</summary>
    static float RedBelow => PLAY_DATA.ins.dataSystem.GetShare("BossPartsWarningPer_Red", UsualRed);

    MeshRenderer[] renderers = [];

    // The time that is left of the flash; 0 or less if there is none.
    float secondsLeft;
}
