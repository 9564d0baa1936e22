using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The crosshair.
public sealed partial class UIAim
{
    /// <summary>The side along which the frames of the crosshair grow.</summary>
    public enum LOCK_DIR
    {
        NONE,
        WIDTH,
        HEIGHT,
    }

    public Node obj;
    public Node tran;

    [AllowNull]
    public Group group;

    public UIObject uiTarget;

    [AllowNull]
    public Rect rectTarget2;

    public UIObject uiBeam;

    /// <summary>The place that the last shot went to.</summary>
    public UIObject uiTarget2;

    /// <summary>The ring of a hit.</summary>
    [AllowNull]
    public UIObject uiDamage;

    /// <summary>The way from the middle to the last shot, on the canvas.</summary>
    public Vector3 vecTargetPos;

    // The values of a style. Sizes are those of the canvas.

    /// <summary>The seconds in which the outer frame closes on a new target.</summary>
    public float AnimationTime = 0.2f;

    /// <summary>The scale on the farthest targets.</summary>
    public float SizeMin = 0.5f;

    /// <summary>The scale on a target at depth 0.</summary>
    public float SizeRate = 1;
    public LOCK_DIR lockDir;

    /// <summary>The size of the outer frame when it begins to close.</summary>
    public int MoveStart = 125;

    /// <summary>The size of the outer frame once it has closed.</summary>
    public int MoveEnd = 96;

    /// <summary>How fast the crosshair follows the target; 0 jumps onto it.</summary>
    public float MoveSpeed;

    /// <summary>The size of a hit's ring when it comes up.</summary>
    public int MoveDamageStartSize;

    /// <summary>The size to which the ring of a hit changes.</summary>
    public int MoveDamageSize;

    /// <summary>The seconds for which the ring of a hit is seen.</summary>
    public float MoveDamageTime = 0.2f;

    /// <summary>Whether hits are shown.</summary>
    public bool IS_DAMAGE_VISIBLE;

    /// <summary>Whether the rings of hits fade, so that several are seen at once.</summary>
    public bool IS_DAMAGE_VISIBLE_ALPHA;

    /// <summary>Whether the outer frame fades in on a new target.</summary>
    public bool IS_ALPHA_MOTION;

    /// <summary>Whether the inner frame closes on a new target, too.</summary>
    public bool IS_TARGET_MOTION;

    /// <summary>Prepares a style. Called once for each.</summary>
    public void InitValue()
    {
        if (uiDamage == null)
            IS_DAMAGE_VISIBLE = false;
        if (!IS_DAMAGE_VISIBLE)
            return;
        listDamage = new UIObject[IS_DAMAGE_VISIBLE_ALPHA ? FadingRings : 1];
        for (int i = 0; i < listDamage.Length; i++)
        {
            listDamage[i] = i == 0 ? uiDamage! : Node.Copy<UIObject>(uiDamage!, uiDamage!.Node.Parent);
            listDamage[i].SetActive(false);
        }
    }

    /// <summary>Shows a hit on the target.</summary>
    public void AnimationDamage()
    {
        if (is_aim_motion || !IsShown)
            return;
        is_aim_motion = true;
        After(IS_DAMAGE_VISIBLE_ALPHA ? MoveDamageTime * NextRing : MoveDamageTime, this, returnAim);
        foreach (var ring in listDamage)
            if (!ring.Node.IsActive)
            {
                Pulse(ring);
                return;
            }
    }

    public void ReturnAim() => is_aim_motion = false;

    // The depth at which a target is marked with the smallest frame.
    const float FarthestSeen = 2000;

    // Values of the option VIEW_CROSSHAIR_TYPE. With all others the crosshair is fully seen.
    internal const int HiddenCrosshair = 0;
    const int FaintCrosshair = 1;
    const float FaintAlpha = 0.3f;

    // The number of rings that can be seen at once while hits fade, and the share of its time after which a ring lets the next
    // come.
    const int FadingRings = 3;
    const float NextRing = 0.3f;

    // The inner frame closes from one size to the other, in seconds.
    const float InnerStart = 60;
    const float InnerEnd = 50;
    const float InnerTime = 0.5f;

    // The share of its way that the mark of the last shot goes in 1/60 s.
    const float ShotMarkShare = 0.15f;

    static readonly Action<UIAim> returnAim = static it => it.ReturnAim();

    /// <summary>The rings of hits. Hidden ones are free.</summary>
    UIObject[] listDamage = [];

    /// <summary>Whether the crosshair closes on a new target, or shows a hit.</summary>
    bool is_aim_motion;

    /// <summary>The size of the crosshair on a target at some depth: the nearer the target, the larger.</summary>
    internal float SizeAt(float depth) => MathF.Max(SizeMin, SizeRate * (1 - depth / FarthestSeen));

    void ShowTarget()
    {
        is_aim = targetEnemy != null;
        int type = ToCount(Option(OP_KEY.VIEW_CROSSHAIR_TYPE));
        obj.SetActive(is_aim && type != HiddenCrosshair && !Battle.is_hideUI);
        group.OrNull()?.Alpha = type == FaintCrosshair ? FaintAlpha : 1;
        if (targetEnemy != null)
            Follow(targetEnemy.GetTargetPos());
        var marks = Battle.mgrUI.aimArea;
        if (!marks.objAimArea.IsShown)
            return;
        marks.objMissile.SetActive(targetEnemy2 != null);
        if (targetEnemy2 != null)
            marks.objMissile.tran.Position = targetEnemy2.tran.Position;
    }

    void Follow(Vector3 target)
    {
        float size = SizeAt(target.Z);
        Battle.mgrCon.ConvertVecScreen(ref target);
        tran.LocalPosition =
            MoveSpeed == 0
                ? target
                : Vector3.Lerp(tran.LocalPosition, target, MathF.Min(1, MoveSpeed * Time.SmoothDelta));
        uiTarget.Node.LocalScale = new(size, size, 1);
        rectTarget2.OrNull()?.Node.LocalScale = new(size, size, 1);
        uiTarget2.Node.LocalPosition +=
            (vecTargetPos - uiTarget2.Node.LocalPosition) * Time.ShareOfFrame(ShotMarkShare);
        if (beforeEnemy != targetEnemy)
            CloseIn();
    }

    /// <summary>Closes the frames on a new target.</summary>
    void CloseIn()
    {
        Tween.Cancel(uiBeam);
        Tween.Cancel(uiTarget);
        if (IS_TARGET_MOTION)
            Tween.Value(uiTarget, InnerStart, InnerEnd, InnerTime, this, SizeTarget, Ease.OutCirc);
        uiTarget2.Node.LocalPosition = vecTargetPos = Vector3.Zero;
        foreach (var ring in listDamage)
        {
            Tween.Cancel(ring);
            ring.SetActive(false);
        }
        is_aim_motion = true;
        Tween.Value(uiBeam, MoveStart, MoveEnd, AnimationTime, this, SizeBeam, Ease.OutCirc);
        uiBeam.Node.LocalEuler = new Vector3(0, 0, 90);
        Tween.Rotate(uiBeam, Vector3.Zero, AnimationTime, Ease.OutQuart);
        if (IS_ALPHA_MOTION && uiBeam.img != null)
        {
            uiBeam.img.Alpha = 0;
            Tween.Alpha(uiBeam.img, 1, AnimationTime, Ease.InCirc);
        }
        RestartCall(AnimationTime, this, returnAim);
    }

    static void SizeTarget(UIAim it, float size) => it.SetSize(it.uiTarget, size, it.uiTarget.rect.Size);

    static void SizeBeam(UIAim it, float size) => it.SetSize(it.uiBeam, size, it.uiTarget.rect.Size);

    /// <summary>Sets the size of a frame, which may grow along one side only.</summary>
    /// <param name="fixedSize">Gives the side along which the frame doesn't grow.</param>
    void SetSize(UIObject it, float size, Vector2 fixedSize) =>
        it.rect.Size = lockDir switch
        {
            LOCK_DIR.WIDTH => new Vector2(size, fixedSize.Y),
            LOCK_DIR.HEIGHT => new Vector2(fixedSize.X, size),
            _ => new Vector2(size),
        };

    void Pulse(UIObject ring)
    {
        ring.SetActive(true);
        ring.Node.ToFront();
        ring.Node.LocalPosition = Vector3.Zero;
        ring.rect.Size = new Vector2(MoveDamageStartSize);
        ring.img.Alpha = 1;
        if (IS_DAMAGE_VISIBLE_ALPHA)
            Tween.Alpha(ring.img, 0, MoveDamageTime);
        Tween.Size(ring, new Vector2(MoveDamageSize), MoveDamageTime).Then(ring, static it => it.SetActive(false));
    }
}
