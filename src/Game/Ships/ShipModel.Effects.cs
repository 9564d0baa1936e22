using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The part of a ship's model that holds its effects.</summary>
[Needs(
    typeof(FighterBodyEffect),
    typeof(ArcwingFXFlow),
    typeof(ArcwingFXFlow2),
    typeof(ArcwingFXFresnel),
    typeof(ArcwingFXGrid),
    typeof(ArcwingFXSimpleAdditive)
)]
public partial class ShipModel
{
    /// <summary>All parts of the hull.</summary>
    public MeshRenderer[] renderers = [];

    /// <summary>The glow of the engines.</summary>
    public Jet[] particles = [];

    /// <summary>The flames of the engines.</summary>
    public Jet[] throttles = [];

    [NotCopied]
    public SphereCollider? col_sphere;

    [NotCopied]
    public SphereCollider? col_TopView_sphere;

    /// <summary>The shield around the ship, hidden until a battle or the lobby shows it.</summary>
    public ArcwingFXShieldBase? EffectShield;

    public FighterBodyEffect EffectBody => Get<FighterBodyEffect>()!;
    public ArcwingFXFlow EffectPowerUp => Get<ArcwingFXFlow>()!;
    public ArcwingFXFlow2 EffectLevelUp => Get<ArcwingFXFlow2>()!;
    public ArcwingFXFresnel m_ArcwingFXFresnel => Get<ArcwingFXFresnel>()!;

    /// <summary>The mesh on which effects of the whole ship are drawn.</summary>
    public Mesh? m_ShipEffectMesh => renderers.Length > 0 ? renderers[0].Mesh : null;

    /// <summary>Sets the engines to their usual strength.</summary>
    public void InitParticle()
    {
        SetParticleSize(1);
        SetThrotSize(1);
    }

    public void SetParticleSize(float value) => SetParticleSize(value, value);

    public void SetParticleSize(float value, float valueSpeed) => Scale(particles, value, valueSpeed);

    /// <summary>Sets the size of the engines' flames; 1 is full thrust.</summary>
    public void SetThrotSize(float value) => SetThrotSize(value, value);

    public void SetThrotSize(float value, float valueSpeed) => Scale(throttles, value, valueSpeed);

    /// <summary>Sets the strength of the engines' flames.</summary>
    public void SetThrotValue(float value)
    {
        foreach (var it in throttles)
            it.Strength = value;
    }

    void TakeEffects(ILookup<string, Node> places)
    {
        renderers = [.. tranModel.GetAllBelow<MeshRenderer>().Where(static it => !it.IsFar)];
        Get<ArcwingFXSimpleAdditive>()!.Init(renderers);
        particles = [.. places["particles"].Select(static it => it.Add<Jet>())];
        throttles = [.. places["throttles"].Select(static it => it.Add<Jet>())];
        foreach (var it in particles)
            it.IsGlow = true;
        col_sphere = BallOn(tranColSphere);
        col_TopView_sphere = BallOn(tranTopViewColSphere);
        var shield = new Node("EffectShield", tranModel);
        shield.SetActive(false);
        EffectShield = shield.Add<ArcwingFXShieldBase>();
    }

    static SphereCollider? BallOn(Node? node)
    {
        if (node == null)
            return null;
        var ball = node.Add<SphereCollider>();
        ball.Radius = 1;
        return ball;
    }

    static void Scale(Jet[] engines, float value, float valueSpeed)
    {
        foreach (var it in engines)
            (it.StartSize, it.StartSpeed) = (value, valueSpeed);
    }
}
