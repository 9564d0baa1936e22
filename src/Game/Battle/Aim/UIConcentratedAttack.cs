using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The crosshair of an enemy that takes aim at the lead, then fires into a square that follows the lead. It gives the player time
/// to leave, and decides about no hit.
/// </summary>
public sealed partial class UIConcentratedAttack : Component
{
    /// <summary>The colour of the middle ring while the enemy takes aim, before it turns red.</summary>
    public Color colCenterAim = Color.White;

    /// <summary>The colour of the outer ring, the arrow and the dots in that time.</summary>
    public Color colOutAim = Color.White;
    public Node obj;
    public Rect rect;

    // Taking aim: rings that close, and an arrow that runs down a row of dots.
    public Rect rectAimming;
    public Image rectOutAim;
    public Image rectOutAimArrow;
    public Image rectOutAimImg;
    public Image rectCenterAim;
    public Node rectArrowGroup;

    public void Init()
    {
        if (arrowGroups.Count == 0)
        {
            rectArrowGroup.GetAllBelow(arrowGroups);
            crosshairSize = objCrosshairAimAni.rect.Size;
        }
        foreach (var it in (ReadOnlySpan<Node>)[obj, rectAimming.Node, rectShoot.Node])
            it.SetActive(false);
        StopAll();
    }

    /// <summary>Shows how the enemy takes aim: the rings follow the lead and close.</summary>
    /// <param name="aimmingTime">Milliseconds.</param>
    /// <param name="ammingSpeed">How fast the crosshair follows the lead: at 1000, half of the way in 1/60 s.</param>
    /// <param name="warningColorChangeTimePercent">The percentage of the aiming time after which the crosshair turns red.</param>
    public IEnumerator<Wait> Aimming(float aimmingTime, float ammingSpeed, float warningColorChangeTimePercent)
    {
        float length = aimmingTime / 1000;
        float follow = ammingSpeed > FastestFollow ? 1 : MathF.Max(ammingSpeed, 1) / (2 * FastestFollow);
        double start = Time.Now;
        bool isRed = false;
        Paint(colOutAim, colCenterAim);
        SetArrow(0);
        rectAimming.Node.SetActive(true);
        LayTrail();
        m_AimSound = SoundManager.PlayAt(AimSound, Camera);
        while (Time.Now - start < length)
        {
            float share = (float)(Time.Now - start) / length;
            Follow(follow);
            SetArrow(share);
            if (!isRed && share > warningColorChangeTimePercent / 100)
            {
                isRed = true;
                Paint(Red, Red);
            }
            yield return Wait.EndOfFrame;
        }
        m_AimSound.OrNull()?.Hide();
        SoundManager.PlayAt(AimedSound, Camera);
        rectAimming.Node.SetActive(false);
    }

    /// <summary>Ends the attack: the square closes, then everything is hidden.</summary>
    public void EndConcentrateAttack()
    {
        StopAll();
        if (obj.IsShown)
            StartRoutine(SetCenterAni(isStart: false));
    }

    public void SoundPause() => m_AimSound.OrNull()?.m_AudioSource.Pause();

    public void SoundUnPause() => m_AimSound.OrNull()?.m_AudioSource.Resume();

    const int AimedSound = 90005;
    const int AimSound = 90006;

    // Above this speed the crosshair stays right on the lead.
    const float FastestFollow = 1000;

    // The arrow runs from below towards the middle.
    const float ArrowStart = -225;
    const float ArrowWay = 200;

    // The width of the outer ring when the enemy begins to aim, and when it fires.
    const float WidestRing = 415;
    const float NarrowestRing = 115;

    // From one dot before the arrow to the next.
    const int DotStep = 15;

    // The angles to which the rings turn when they move aside, in degrees.
    const float LeanRight = 270;
    const float LeanLeft = 90;

    // The share of the way that the rings turn in 1/60 s.
    const float LeanShare = 1 / 18f;

    static readonly Color Red = new(1, 0, 0);

    readonly List<Image> arrowGroups = [];
    SoundHandle m_AimSound;

    static Vector3 Camera => PlayManager.ins.mgrCam.camStage.Node.Position;

    // The place of the lead on the screen.
    static Vector3 Target
    {
        get
        {
            var place = BattleSides.PlaceOfLead;
            PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
            return place;
        }
    }

    void StopAll()
    {
        StopRoutines();
        m_AimSound.OrNull()?.Hide();
        m_AimSound = default;
        pulses.Clear();
        isPulsing = false;
        Tween.Cancel(rectCrosshair);
    }

    void Paint(Color rings, Color middle)
    {
        rectCenterAim.Color = middle;
        rectOutAim.Color = rectOutAimImg.Color = rectOutAimArrow.Color = rings;
        foreach (var it in arrowGroups)
            it.Color = rings * new Color(1, 1, 1, it.Color.A);
    }

    /// <summary>Moves the rings after the lead. They lean towards where they have to go.</summary>
    /// <param name="share">The share of the way that they go in 1/60 s.</param>
    void Follow(float share)
    {
        var way = Target - rectAimming.Node.LocalPosition;
        rectAimming.Node.LocalPosition += way * Time.ShareOfFrame(share);
        if (MathF.Abs(way.X * (1 - share)) <= 1)
            return;
        float goal = way.X > 0 ? LeanRight : LeanLeft;
        float lean = Time.ShareOfFrame(LeanShare);
        foreach (var it in (ReadOnlySpan<Image>)[rectCenterAim, rectOutAim])
        {
            var turn = it.Node.LocalEuler;
            it.Node.LocalEuler = turn with { Z = turn.Z + (goal - turn.Z) * lean };
        }
    }

    /// <summary>Moves the arrow, closes the outer ring, and takes away the dots that the arrow has passed.</summary>
    /// <param name="share">The share of the time that has passed.</param>
    void SetArrow(float share)
    {
        rectOutAimArrow.Rect.Anchored = new(0, MathF.Min(ArrowStart + ArrowWay * share, 0));
        rectOutAimImg.Rect.Size = new(float.Lerp(WidestRing, NarrowestRing, share));
        float arrow = rectOutAimArrow.Rect.Anchored.Y;
        foreach (var it in arrowGroups)
            if (it.Node.IsActive && it.Node.LocalPosition.Y <= arrow)
                it.SetActive(false);
    }

    // Lays the dots from the arrow to the middle, paler and paler.
    void LayTrail()
    {
        float arrow = rectOutAimArrow.Rect.Anchored.Y;
        // A little less than there is room for, so that the middle stays free.
        int count = (int)MathF.Abs(arrow) / (DotStep + 1);
        for (int i = 0; i < arrowGroups.Count; i++)
        {
            var dot = arrowGroups[i];
            dot.SetActive(i < count);
            dot.Node.LocalPosition = new(0, arrow + DotStep * (i + 1), 0);
            dot.Color = colOutAim * new Color(1, 1, 1, count > 1 ? MathF.Max(0, (count - 1f - i) / (count - 1)) : 1);
        }
    }
}
