using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Firing: a square with its edges, the time that is left, and a crosshair that jumps to each shot.
public sealed partial class UIConcentratedAttack
{
    /// <summary>The zone that is fired at, with all that is in it.</summary>
    public Rect rectShoot;

    /// <summary>The frame that pulses around the square.</summary>
    public Rect rectCenterImgAim;
    public Rect rectLeft;
    public Rect rectRight;

    /// <summary>The edge that closes while time passes.</summary>
    public PolygonGraphic polygonEdge;

    /// <summary>The filled square.</summary>
    public PolygonGraphic polygonFiled;

    // The time that is left, at three sides of the square. At its foot it closes from both ends.
    public Image imgLeftTimer;
    public Image imgRightTimer;
    public Image[] imgCenterTimer = [];
    public Node rectCrosshair;
    public Image objCrosshairAni;
    public UIAlphaObject objCrosshairAimAni;
    public Node objCenterAni;

    /// <summary>How much larger the crosshair is when its pulse begins.</summary>
    public Vector2 vecSize;

    /// <summary>Shows the square while the enemy fires into it. It stays until the attack ends.</summary>
    /// <param name="shootingTime">Seconds.</param>
    /// <param name="shootingRange">The area of the skill: five times the width of the square on the canvas.</param>
    public IEnumerator<Wait> ShootStart(float shootingTime, float shootingRange)
    {
        float half = shootingRange * HalfPerRange;
        float size = half * 2 - EdgeGap;
        var widest = new Vector2(size + PulseReach);
        rectShoot.Node.SetActive(true);
        ShowTime(1);
        rectLeft.Anchored = new(-half, 0);
        rectRight.Anchored = new(half, 0);
        polygonFiled.Rect.Size = new(size - FillGap);
        rectCenterImgAim.Size = polygonEdge.Rect.Size = widest;
        rectShoot.Anchored = Target.AsVector2();
        double end = Time.Now + shootingTime - OpenTime;
        yield return Wait.For(StartRoutine(SetCenterAni(isStart: true)));
        FadeIn(polygonEdge, shootingTime);
        Tween.Size(polygonEdge.Node, Vector2.Zero, shootingTime);
        Tween.Cancel(rectCenterImgAim.Node);
        rectCenterImgAim.Size = widest;
        Tween.Size(rectCenterImgAim.Node, new(size - PulseReach), PulseTime).Repeat();
        while (Time.Now < end)
        {
            ShowTime((float)(end - Time.Now) / shootingTime);
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>Opens the square, or closes it and hides everything.</summary>
    public IEnumerator<Wait> SetCenterAni(bool isStart)
    {
        Tween.Cancel(rectCenterImgAim.Node);
        float seconds = isStart ? OpenTime : CloseTime;
        var full = rectCenterImgAim.Size;
        for (float passed = 0; passed < seconds; passed += Time.Delta)
        {
            Open(isStart ? passed / seconds : 1 - passed / seconds);
            yield return Wait.EndOfFrame;
        }
        Open(isStart ? 1 : 0);
        if (isStart)
            yield break;
        rectShoot.Node.SetActive(false);
        obj.SetActive(false);

        void Open(float share)
        {
            objCenterAni.LocalScale = new(share);
            rectCenterImgAim.Size = Vector2.Lerp(new(SmallestFrame), full, share);
        }
    }

    /// <summary>Lets the crosshair jump to the next shot.</summary>
    /// <param name="position">The place in the battle.</param>
    public void CrosshairMove(Vector3 position)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref position);
        Tween.Cancel(rectCrosshair);
        // The crosshair lies inside the zone.
        Tween.Move(rectCrosshair, position - new Vector3(rectShoot.Anchored, 0), CrosshairTime, Ease.OutCirc);
    }

    /// <summary>Lets the crosshair pulse until the next shot arrives, in some seconds.</summary>
    public void CrosshairObjectAni(float time)
    {
        pulses.Enqueue(time);
        if (!isPulsing)
            StartRoutine(UpdateAnim());
    }

    /// <summary>Shows the pulses that are due, one after the other.</summary>
    public IEnumerator<Wait> UpdateAnim()
    {
        isPulsing = true;
        while (pulses.TryDequeue(out float time))
        {
            FadeIn(objCrosshairAni, time);
            FadeIn(objCrosshairAimAni.img, time);
            objCrosshairAimAni.rect.Size = crosshairSize + vecSize;
            Tween.Size(objCrosshairAimAni.Node, crosshairSize, time);
            yield return Wait.Seconds(time);
        }
        isPulsing = false;
    }

    // Half the square's width on the canvas for each unit of the skill's area.
    const float HalfPerRange = 0.1f;

    // How much smaller the square is than the distance of its edges, and its filling than the square.
    const float EdgeGap = 4;
    const float FillGap = 6;

    // The frame pulses from so much beyond the square to as much within, in seconds.
    const float PulseReach = 20;
    const float PulseTime = 0.3f;
    const float SmallestFrame = 5;

    // Seconds.
    const float OpenTime = 0.1f;
    const float CloseTime = 0.2f;
    const float CrosshairTime = 0.15f;

    // The alpha at which parts begin to fade in.
    const float Faint = 0.2f;

    /// <summary>The seconds of the pulses that are still to come.</summary>
    readonly Queue<float> pulses = [];
    bool isPulsing;
    Vector2 crosshairSize;

    void ShowTime(float share)
    {
        imgLeftTimer.Fill = imgRightTimer.Fill = share;
        foreach (var it in imgCenterTimer)
            it.Fill = share;
    }

    static void FadeIn(Graphic picture, float seconds)
    {
        Tween.Cancel(picture.Node);
        picture.Color = picture.Color with { A = Faint };
        Tween.Alpha(picture, 1, seconds);
    }
}
