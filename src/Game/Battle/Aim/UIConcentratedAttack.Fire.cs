using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Firing: a square with its edges, the time that is left, and a crosshair that jumps to each shot.
public sealed partial class UIConcentratedAttack
{
    /// <summary>The square.</summary>
    public Rect rectShoot;
    public Rect rectCenterImgAim;
    public Rect rectLeft;
    public Rect rectRight;

    /// <summary>The edge that closes while time passes.</summary>
    public PolygonGraphic polygonEdge;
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

    /// <param name="shootingTime">Seconds.</param>
    /// <param name="shootingRange">The width of the square.</param>
    public IEnumerator<Wait> ShootStart(float shootingTime, float shootingRange)
    {
        float half = shootingRange * 0.1f;
        float size = half * 2 - 4;
        rectShoot.Node.SetActive(true);
        ShowTime(1);
        rectLeft.Anchored = new(-half, 0);
        rectRight.Anchored = new(half, 0);
        polygonFiled.Rect.Size = new(size - 6);
        rectCenterImgAim.Size = polygonEdge.Rect.Size = new(size + 20);
        rectShoot.Anchored = Target.AsVector2();
        double end = Time.Now + shootingTime - 0.1;
        yield return Wait.For(StartRoutine(SetCenterAni(true)));
        Restart(polygonEdge, 0.2f, shootingTime);
        Tween.Size(polygonEdge.Node, Vector2.Zero, shootingTime);
        Tween.Cancel(rectCenterImgAim.Node);
        rectCenterImgAim.Size = new(size + 20);
        Tween.Size(rectCenterImgAim.Node, new(size - 20), 0.3f).Repeat();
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
        float seconds = isStart ? 0.1f : 0.2f;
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
            rectCenterImgAim.Size = Vector2.Lerp(new(5), full, share);
        }
    }

    /// <param name="position">The place in the battle.</param>
    public void CrosshairMove(Vector3 position)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref position);
        Tween.Cancel(rectCrosshair);
        Tween.Move(rectCrosshair, position - new Vector3(rectShoot.Anchored, 0), 0.15f, Ease.OutCirc);
    }

    /// <summary>Lets the crosshair pulse until the next shot arrives, in some seconds.</summary>
    public void CrosshairObjectAni(float time)
    {
        pulses.Enqueue(time);
        if (!isPulsing)
            StartRoutine(UpdateAnim());
    }

    public IEnumerator<Wait> UpdateAnim()
    {
        isPulsing = true;
        while (pulses.TryDequeue(out float time))
        {
            Restart(objCrosshairAni, 0.2f, time);
            Restart(objCrosshairAimAni.img, 0.2f, time);
            objCrosshairAimAni.rect.Size = crosshairSize + vecSize;
            Tween.Size(objCrosshairAimAni.Node, crosshairSize, time);
            yield return Wait.Seconds(time);
        }
        isPulsing = false;
    }

    readonly Queue<float> pulses = [];
    bool isPulsing;
    Vector2 crosshairSize;

    void ShowTime(float share)
    {
        imgLeftTimer.Fill = imgRightTimer.Fill = share;
        foreach (var it in imgCenterTimer)
            it.Fill = share;
    }

    static void Restart(Graphic picture, float alpha, float seconds)
    {
        Tween.Cancel(picture.Node);
        picture.Color = picture.Color with { A = alpha };
        Tween.Alpha(picture, 1, seconds);
    }
}
