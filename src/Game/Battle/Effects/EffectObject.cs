using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Something to see for a while: an explosion, an aura, a wave. Moments are those of its own clock.</summary>
public sealed partial class EffectObject : FieldObject
{
    // What the file gives.
    public Node? tranBody;

    /// <summary>Parts that grow with <see cref="SetScale"/>. The first two are the ends of one that reaches from here to there.</summary>
    public Node[] trans = [];

    /// <summary>Parts that its users switch.</summary>
    public Node[] objs = [];
    public Particles[] pars = [];
    public Lines[] lines = [];
    public Node[] meshtrans = [];

    /// <summary>How large it is by itself, also as seen from above.</summary>
    public float m_EffctSize = 1;
    public float m_EffctSizeTopView;
    public ShockWave? m_ShockWave;
    public WarringLine? m_WarringLine;
    public float scaleEffect = 1;

    /// <summary>Seconds; -1 lasts as long as it hangs on something. A larger second value makes it a range.</summary>
    public float SHOW_TIME;
    public float SHOW_TIME_MAX;

    /// <summary>Percent on all its movement.</summary>
    public float MOVE_SPEED_RATE;

    /// <summary>It stays behind as the stage flows.</summary>
    public bool IsMove;

    /// <summary>It turns as its enemy is turned.</summary>
    public bool IS_ROT_RESET;

    /// <summary>It flies on with the speed of its enemy.</summary>
    public bool IS_MOVE_ING;

    // How it may drift: one of each is drawn.
    public float[] MOVE_UP_DOWN = [];
    public float[] MOVE_LEFT_RIGHT = [];

    /// <summary>The effect that follows it.</summary>
    public string END_CREATE_EFF = "";
    public bool IS_END_CREATE_EFF_SAME_PARENT;
    public EffectObject[] CHILD_EFF = [];

    /// <summary>Nothing hides it while this is set.</summary>
    [Fresh]
    public bool is_ClearEffect;

    /// <summary>When it hides; -1 for never by itself.</summary>
    [Fresh]
    public double time_hide;

    [Fresh]
    public float move_speed;

    [Fresh]
    public bool m_IsPlayer;

    [Fresh]
    public Enemy? enemy;

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void ShowEnemyEffect(Enemy value) { }

    [ToBuild]
    public void UpdateEffect() { }

    /// <param name="isShowEndEffect">Its end effect follows.</param>
    [ToBuild]
    public void Hide(bool isShowEndEffect) { }

    /// <summary>Lets it run out: nothing begins anew, and it hides after its time.</summary>
    [ToBuild]
    public void LoopCancelHide() { }

    /// <summary>Reaches from one thing to another until it hides.</summary>
    [ToBuild]
    public void SetStartEnd(Node start, Node end) { }

    [ToBuild]
    public void SetShotEffectScale(float size) { }

    /// <summary>Makes it as large as this in the field.</summary>
    [ToBuild]
    public void SetScale(float size) { }

    [ToBuild]
    public void SetApplySize(float size) { }

    [ToBuild]
    public void SetMeshScale(Vector3 size) { }

    /// <summary>Fills a radius: by its growing parts, or else with particles of this share of it.</summary>
    [ToBuild]
    public void Fill(float radius, float share) { }

    /// <summary>Shows it from its begin again.</summary>
    [ToBuild]
    public void Restart() { }

    /// <summary>Hangs it on something until its next use.</summary>
    [ToBuild]
    public void SetParent(Node? parent) { }

    [ToBuild]
    public double GetTime() => default;

    [ToBuild]
    public float GetDeltaTime() => default;

    [ToBuild]
    public float GetSmoothDeltaTime() => default;

    [ToBuild]
    public void StartTimeScale(float scale) { }

    [ToBuild]
    public void EndTimeScale() { }

    [ToBuild]
    public void HideTIme() { }
}
