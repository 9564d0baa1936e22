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

    // The values of a style: seconds, sizes, speeds.
    public float AnimationTime = 0.2f;
    public float SizeMin = 0.5f;
    public float SizeRate = 1;
    public LOCK_DIR lockDir;
    public int MoveStart = 125;
    public int MoveEnd = 96;

    /// <summary>How fast the crosshair follows the target; 0 jumps onto it.</summary>
    public float MoveSpeed;
    public int MoveDamageStartSize;
    public int MoveDamageSize;
    public float MoveDamageTime = 0.2f;
    public bool IS_DAMAGE_VISIBLE;

    /// <summary>Whether hits fade in three rings.</summary>
    public bool IS_DAMAGE_VISIBLE_ALPHA;
    public bool IS_ALPHA_MOTION;
    public bool IS_TARGET_MOTION;

    public UIAim()
    {
        returnAim = ReturnAim;
        sizeTarget = SizeTarget;
        sizeBeam = SizeBeam;
    }

    /// <summary>Prepares a style. Called once for each.</summary>
    public void InitValue()
    {
        if (uiDamage == null)
            IS_DAMAGE_VISIBLE = false;
        if (!IS_DAMAGE_VISIBLE)
            return;
        listDamage = new UIObject[IS_DAMAGE_VISIBLE_ALPHA ? 3 : 1];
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
        After(IS_DAMAGE_VISIBLE_ALPHA ? MoveDamageTime * 0.3f : MoveDamageTime, returnAim);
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

    UIObject[] listDamage = [];

    // Kept as delegates, because targets change all the time, and each name of a method would be a new object.
    readonly Action returnAim;
    readonly Action<float> sizeTarget;
    readonly Action<float> sizeBeam;

    /// <summary>Whether the crosshair closes on a new target, or shows a hit.</summary>
    bool is_aim_motion;

    /// <summary>The size of the crosshair on a target at some depth: the nearer the target, the larger.</summary>
    internal float SizeAt(float depth) => MathF.Max(SizeMin, SizeRate * (1 - depth / FarthestSeen));

    void ShowTarget()
    {
        is_aim = targetEnemy != null;
        int type = ToCount(Option(OP_KEY.VIEW_CROSSHAIR_TYPE));
        obj.SetActive(is_aim && type != HiddenCrosshair && !Play.is_hideUI);
        group.OrNull()?.Alpha = type == FaintCrosshair ? FaintAlpha : 1;
        if (targetEnemy != null)
            Follow(targetEnemy.GetTargetPos());
        var marks = Play.mgrUI.aimArea;
        if (!marks.objAimArea.IsShown)
            return;
        marks.objMissile.SetActive(targetEnemy2 != null);
        if (targetEnemy2 != null)
            marks.objMissile.tran.Position = targetEnemy2.tran.Position;
    }

    void Follow(Vector3 target)
    {
        float size = SizeAt(target.Z);
        Play.mgrCon.ConvertVecScreen(ref target);
        tran.LocalPosition =
            MoveSpeed == 0
                ? target
                : Vector3.Lerp(tran.LocalPosition, target, MathF.Min(1, MoveSpeed * Time.SmoothDelta));
        uiTarget.Node.LocalScale = new(size, size, 1);
        rectTarget2.OrNull()?.Node.LocalScale = new(size, size, 1);
        uiTarget2.Node.LocalPosition += (vecTargetPos - uiTarget2.Node.LocalPosition) * Time.ShareOfFrame(0.15f);
        if (beforeEnemy != targetEnemy)
            CloseIn();
    }

    /// <summary>Closes the frames on a new target.</summary>
    void CloseIn()
    {
        CancelCall(returnAim);
        Tween.Cancel(uiBeam);
        Tween.Cancel(uiTarget);
        if (IS_TARGET_MOTION)
            Tween.Value(uiTarget, 60, 50, 0.5f, sizeTarget, Ease.OutCirc);
        uiTarget2.Node.LocalPosition = vecTargetPos = Vector3.Zero;
        foreach (var ring in listDamage)
        {
            Tween.Cancel(ring);
            ring.SetActive(false);
        }
        is_aim_motion = true;
        Tween.Value(uiBeam, MoveStart, MoveEnd, AnimationTime, sizeBeam, Ease.OutCirc);
        uiBeam.Node.LocalEuler = new Vector3(0, 0, 90);
        Tween.Rotate(uiBeam, Vector3.Zero, AnimationTime, Ease.OutQuart);
        if (IS_ALPHA_MOTION && uiBeam.img != null)
        {
            uiBeam.img.Alpha = 0;
            Tween.Alpha(uiBeam.img, 1, AnimationTime, Ease.InCirc);
        }
        After(AnimationTime, returnAim);
    }

    void SizeTarget(float size) => SetSize(uiTarget, size, uiTarget.rect.Size);

    void SizeBeam(float size) => SetSize(uiBeam, size, uiTarget.rect.Size);

    void SetSize(UIObject it, float size, Vector2 other) =>
        it.rect.Size = lockDir switch
        {
            LOCK_DIR.WIDTH => new Vector2(size, other.Y),
            LOCK_DIR.HEIGHT => new Vector2(other.X, size),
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
