using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What a ship looks like, and the points on it that battles and the lobby work with. It stands on the top node of a ship's
/// template; the model's own points fill its fields.
/// </summary>
[Needs(
    typeof(FighterBodyEffect),
    typeof(ArcwingFXFlow),
    typeof(ArcwingFXFlow2),
    typeof(ArcwingFXFresnel),
    typeof(ArcwingFXGrid),
    typeof(ArcwingFXSimpleAdditive)
)]
public partial class ShipModel : ShipModelInterface
{
    public float BaseEmission = 1;

    /// <summary>How far from the middle hits are shown.</summary>
    public float HP_HIT_EFFECT_DISTANCE;
    public float SHIELD_HIT_EFFECT_DISTANCE;

    public float LobbyCameraDistance;
    public float LobbyCameraFOV;

    /// <summary>How an enemy's wreck goes: at once when the first is 0, else after the second, where 0 means 2 seconds.</summary>
    public float DESTROY_DELAY;
    public float DESTROY_DELAY2;

    // Explosions, and how often each is chosen; one of each pair of lists is shown.
    public string[] DESTROY_EFFECT = [];
    public int[] DESTROY_RATE = [];
    public string[] DESTROY_EFFECT2 = [];
    public int[] DESTROY_RATE2 = [];

    /// <summary>From here it is shown in the lobby.</summary>
    public Node? tranLobbyPosition;

    /// <summary>What rolls and tilts.</summary>
    public Node tranModel;

    /// <summary>What an enemy turns towards its target.</summary>
    public Node? tranHead;
    public string str_name = "";

    /// <summary>All of the hull.</summary>
    public MeshRenderer[] renderers = [];

    public Node? tranBroken;
    public Node? objFrontShield;

    /// <summary>Landing gear: only shown where the ship stands.</summary>
    public Node? objLanding;

    /// <summary>Where others hang on a carrier.</summary>
    public Node[] tranWeapon = [];

    /// <summary>The glow of the engines, and their flames.</summary>
    public Jet[] particles = [];
    public Jet[] throttles = [];

    /// <summary>Smoke comes out at one of them.</summary>
    public Node[] tranDamageEffect = [];

    [Fresh]
    public Animator? aniBody;

    [Fresh]
    public FighterBodyEffect EffectBody = null!;

    [Fresh]
    public ArcwingFXFlow? EffectPowerUp;

    [Fresh]
    public ArcwingFXFlow2 EffectLevelUp = null!;

    [Fresh]
    public ArcwingFXFresnel m_ArcwingFXFresnel = null!;

    public ArcwingFXShieldBase? EffectShield;

    [Fresh]
    public SphereCollider col_sphere = null!;

    [Fresh]
    public SphereCollider? col_TopView_sphere;

    /// <summary>The form on which effects of the whole ship are drawn.</summary>
    public Mesh? m_ShipEffectMesh => renderers.Length > 0 ? renderers[0].Mesh : null;

    /// <summary>Puts engines back to their usual strength.</summary>
    public void InitParticle(bool isLobby)
    {
        SetParticleSize(1);
        SetThrotSize(1);
    }

    public void SetParticleSize(float value) => SetParticleSize(value, value);

    public void SetParticleSize(float value, float valueSpeed) => Scale(particles, value, valueSpeed);

    public void SetThrotSize(float value) => SetThrotSize(value, value);

    public void SetThrotSize(float value, float valueSpeed) => Scale(throttles, value, valueSpeed);

    /// <summary>How strongly the flames burn.</summary>
    public void SetThrotValue(float value)
    {
        foreach (var it in throttles)
            it.Strength = value;
    }

    /// <summary>The strength of all lamps, on every ship that wears the same paint.</summary>
    public void SetEmission(float value)
    {
        emission = value;
        foreach (var it in renderers)
            it.Material.Values.Set("_EmissionIntensity", BaseEmission * value);
    }

    public void RefreshEmission() => SetEmission(emission);

    /// <summary>Shows it in full at any distance.</summary>
    public void SetLODOne()
    {
        if (GetBelow<ModelLook>() is { } look)
            look.IsFull = true;
    }

    /// <summary>Whether its body has a movement of this name.</summary>
    public bool CheckAniBody(string value) => aniBody != null && aniBody.Clips.Find(value) is not null;

    protected override void OnCreated()
    {
        aniBody = Get<Animator>();
        EffectBody = Get<FighterBodyEffect>()!;
        EffectPowerUp = Get<ArcwingFXFlow>();
        EffectLevelUp = Get<ArcwingFXFlow2>()!;
        m_ArcwingFXFresnel = Get<ArcwingFXFresnel>()!;
        col_sphere = BallOn(tranColSphere);
        if (tranTopViewColSphere != null)
            col_TopView_sphere = BallOn(tranTopViewColSphere);
        if (renderers.Length == 0)
            renderers = [.. Node.GetAllBelow<MeshRenderer>().Where(static it => !it.IsFar)];
        foreach (var it in particles)
            it.IsGlow = true;
        if (str_name.Length == 0)
            str_name = Name;
    }

    float emission = 1;

    static SphereCollider BallOn(Node node)
    {
        if (node.Get<SphereCollider>() is { } known)
            return known;
        var ball = node.Add<SphereCollider>();
        // The node's scale is the radius.
        ball.Radius = 1;
        return ball;
    }

    static void Scale(Jet[] engines, float value, float valueSpeed)
    {
        foreach (var it in engines)
            (it.StartSize, it.StartSpeed) = (value, valueSpeed);
    }
}
