using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A band of light that runs along the hull once when the shield recovers. Then the component switches itself off.
/// </summary>
public sealed class FighterBodyEffect : Component
{
    public FighterBodyEffect() => Enabled = false;

    /// <summary>The speed of the band in metres a second.</summary>
    public float floatSpeed = 10;

    /// <summary>
    /// The place at which the band ends, in metres from the middle of the ship. No time, whatever the name says.
    /// </summary>
    public float endTime;

    /// <summary>The parts of the hull; if none are set, those of the ship on the same node.</summary>
    public MeshRenderer[] fighterObjects = [];

    protected override void OnEnabled()
    {
        if (fighterObjects.Length == 0)
            fighterObjects = Get<ShipModel>()?.renderers ?? [];
        tempStart = 0;
        foreach (var it in fighterObjects)
            it.Values.SetKeyword("BODYFX", true);
    }

    protected override void OnUpdate()
    {
        if (endTime < tempStart)
        {
            Enabled = false;
            return;
        }
        // Wings have an origin of their own. The band crosses them beside the hull.
        foreach (var it in fighterObjects)
            it.Values.Set("_BodyFXCoord", tempStart - it.Node.LocalPosition.Z);
        tempStart += floatSpeed * Time.Delta;
    }

    protected override void OnDisabled()
    {
        foreach (var it in fighterObjects)
        {
            it.Values.SetKeyword("BODYFX", false);
            it.Values.Remove("_BodyFXCoord");
        }
    }

    float tempStart;
}

/// <summary>Lets the hull shine while the component is on.</summary>
public sealed class FighterPowerUpEffect : Component
{
    public MeshRenderer[] fighterObjects = [];

    protected override void OnEnabled() => Shine(true);

    protected override void OnDisabled() => Shine(false);

    void Shine(bool isOn)
    {
        foreach (var it in fighterObjects)
            it.Values.SetKeyword("POWERUP", isOn);
    }
}
