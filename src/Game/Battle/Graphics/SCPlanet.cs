using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A planet that stands in the scene, a metre in radius before it is scaled: ground, clouds, and air at its rim.
/// </summary>
public sealed class SCPlanet : Component
{
    /// <summary>The angles of the light's direction, in degrees.</summary>
    public Vector3 lightVector = new(30, -60, 0);
    public Color lightColor = Color.White;
    public float lightColorIntensity = 1;
    public Color ambientColor = Color.Black;

    /// <summary>Turns of the clouds in a second.</summary>
    public float cloudSpeed = 0.004f;

    /// <summary>The colours of the air from the ground up to space.</summary>
    public Gradient ramp = Gradient.Parse("0:#5aa8ff 1:black");

    /// <summary>The thickness of the air in hundredths of the radius.</summary>
    public float atmosphereSize = 4;

    /// <summary>The colours of the air where day turns into night; null for the same all round.</summary>
    public Gradient? rampShade;

    public Color sea = Color.Parse("#0b2f4a");
    public Color land = Color.Parse("#5a4630");

    /// <summary>Each value gives the planet other lands.</summary>
    public float seed;

    /// <summary>The ring about the planet; null for none.</summary>
    public MeshRenderer? planetRing;

    /// <summary>The ball of the planet. It is there from the first <see cref="PlanetUpdate"/> on.</summary>
    public MeshRenderer GetPlanetRenderer() => planet!;

    /// <summary>Sends all values to the shaders, after some have changed.</summary>
    public void PlanetUpdate()
    {
        planet = planet.OrNull() ?? Cover(Node, surface);
        air = air.OrNull() ?? Cover(new Node("air", Node) { Layer = Node.Layer }, atmosphere);
        air.Node.LocalScale = new Vector3(1 + atmosphereSize * 0.01f);
        air.Values.Set("_RampTex", ramp.ToTexture());
        air.Values.Set("_RampShadeTex", (rampShade ?? ramp).ToTexture());
        Light(air);
        Light(planet);
        Ground(planet);
        planet.Values.Set("_CloudFlowSpeed", cloudSpeed);
        planet.Values.Set("_Sea", sea);
        if (planetRing == null)
            return;
        planetRing.Mesh = Mesh.Square;
        planetRing.Material = dust;
        planetRing.Node.Layer = Node.Layer;
        Light(planetRing);
        Ground(planetRing);
    }

    protected override void OnStarted() => PlanetUpdate();

    /// <summary>Puts the planet's shadow on the ring, wherever the planet goes.</summary>
    protected override void OnLateUpdate()
    {
        if (planetRing != null)
            planetRing.Values.Set("_PlanetPlace", new Vector4(Node.Position, Node.Scale.X));
    }

    static readonly Material surface = new() { Fragment = "planet-ball.frag" };
    static readonly Material atmosphere = new() { Fragment = "planet-air.frag", Adds = true };
    static readonly Material dust = new()
    {
        Fragment = "planet-ring.frag",
        Adds = true,
        HasTwoSides = true,
    };

    MeshRenderer? planet;
    MeshRenderer? air;

    /// <summary>Sets the light of a part.</summary>
    void Light(MeshRenderer it)
    {
        var light = lightColor.Real;
        it.Values.Set("_PlanetLightColor", new Vector4(light.R, light.G, light.B, light.A) * lightColorIntensity);
        it.Values.Set("_PlanetAmbientColor", ambientColor);
        it.Values.Set(
            "_PlanetLightVector",
            new Vector4(Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(lightVector)), 0)
        );
    }

    /// <summary>Sets the colours of the ground. The ring gets them too, because it is made of the same.</summary>
    void Ground(MeshRenderer it)
    {
        it.Values.Set("_Land", land);
        it.Values.Set("_Seed", seed);
    }

    /// <summary>Gives a node a ball of this material.</summary>
    static MeshRenderer Cover(Node node, Material material)
    {
        var it = node.Add<MeshRenderer>();
        it.Mesh = Mesh.Ball;
        it.Material = material;
        return it;
    }
}
