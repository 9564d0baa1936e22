using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The loading indicator over the whole screen. <see cref="Show"/> makes it visible only if the wait takes a moment.
/// </summary>
public sealed class UILoading : Component, ILoadingIndicator
{
    public Node obj;

    /// <summary>Active while something is under way, even while the sign isn't visible yet.</summary>
    public Node objBody;
    public Rect rectPlane;
    public Rect rectImg;
    public Rect rectTxt;
    public Image img;
    public Image imgBg;
    public Text txt;
    public Node objPlane;
    public Node objImg;
    public Node objTxt;

    /// <summary>A second sign, for the ship that the login shows.</summary>
    public Node gachaLoading;
    public ButtonObject btnGachaLoaing;

    public Node objBlack;
    public Image imgBlack;
    public Group group;
    public Node objGroup;

    /// <summary>The colour of the ground behind the sign.</summary>
    public Color col_base = Color.Black;

    /// <summary>The colour of the black layer.</summary>
    public Color col = Color.Black.WithAlpha(0);

    // Seconds before the sign appears, and in which it fades in.
    const float DelaySeconds = 1;
    const float FadeSeconds = 1;

    // The opacity of the ground under the sign.
    const float PlaneAlpha = 0.3f;

    /// <summary>Called once, by the root of the scene.</summary>
    public void Init()
    {
        obj.SetActive(true);
        objBody.SetActive(false);
        group.Alpha = 0;
        col_base = Color.Black.WithAlpha(0);
        objBlack.SetActive(false);
        gachaLoading.SetActive(false);
        Tween.Spin(objImg, -Vector3.UnitZ, 360, 2).Repeat();
    }

    public bool IsLoading() => objBody.IsActive;

    /// <summary>Begins to wait. The sign fades in after a moment.</summary>
    public void Show()
    {
        if (IsLoading())
            return;
        Begin();
        group.Alpha = 0;
        imgBg.Color = col_base.WithAlpha(0);
        Tween.Alpha(group, 1, FadeSeconds, Ease.InQuart, delay: DelaySeconds);
        Tween.Alpha(rectPlane.Node, PlaneAlpha, FadeSeconds, Ease.InQuart, delay: DelaySeconds);
    }

    /// <summary>Shows the sign at once.</summary>
    /// <param name="value">The darkness of the ground, 0 to 1.</param>
    public void ShowNow(float value)
    {
        if (IsLoading())
            return;
        Begin();
        txt.Color = img.Color = Color.White;
        imgBg.Color = col_base = Color.Black.WithAlpha(value);
        group.Alpha = 1;
    }

    public void Hide()
    {
        if (!IsLoading())
            return;
        CancelFades();
        objBody.SetActive(false);
        group.Alpha = 0;
    }

    /// <summary>Sets how dark the black layer is, if it is shown. Below 0.01 it is hidden.</summary>
    public void UpdateBlack(float value)
    {
        imgBlack.Color = col = col.WithAlpha(value);
        if (value < 0.01f)
            objBlack.SetActive(false);
    }

    void Begin()
    {
        objBody.SetActive(true);
        objBlack.SetActive(false);
        CancelFades();
    }

    void CancelFades()
    {
        Tween.Cancel(objBody);
        Tween.Cancel(objGroup);
        Tween.Cancel(objPlane);
    }
}
