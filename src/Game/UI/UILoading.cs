using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Tells over the whole screen that something is under way. The soft form is seen only when that takes longer than a second.
/// </summary>
public sealed class UILoading : Component, IWaitingSign
{
    public Node obj;

    /// <summary>Shown while something is under way, be it seen or not.</summary>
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

    /// <summary>A second one, for the ship that the login shows.</summary>
    public Node gachaLoading;
    public ButtonObject btnGachaLoaing;

    public Node objBlack;
    public Image imgBlack;
    public Group group;
    public Node objGroup;
    public Color col_base = Color.Black;
    public Color col = Color.Black.WithAlpha(0);

    const float Patience = 1;
    const float PlaneAlpha = 0.3f;

    /// <summary>Once, by the root of the scene.</summary>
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

    public void Show()
    {
        if (IsLoading())
            return;
        Begin();
        group.Alpha = 0;
        imgBg.Color = col_base.WithAlpha(0);
        Tween.Alpha(group, 1, 1, Ease.InQuart, Patience);
        Tween.Alpha(rectPlane.Node, PlaneAlpha, 1, Ease.InQuart, Patience);
    }

    /// <param name="value">How dark the ground is.</param>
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

    /// <summary>Darkens the whole screen, if it is dark already, or lets it be seen again.</summary>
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
