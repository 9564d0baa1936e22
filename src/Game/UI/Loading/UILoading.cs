using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The waiting sign over the whole screen. <see cref="Show"/> makes it visible only if the wait takes a moment, and then keeps it
/// for one, so that it doesn't flicker from request to request.
/// </summary>
public sealed class UILoading : Component, IWaitingSign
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
    public Color col_base = Color.Black;
    public Color col = Color.Black.WithAlpha(0);

    // Seconds before the sign appears, in which it fades in, and in which it stays after the last request.
    const float Patience = 0.3f;
    const float Coming = 0.2f;
    const float Staying = 0.4f;
    const float PlaneAlpha = 0.3f;

    bool isLoading;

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

    public bool IsLoading() => isLoading;

    public void Show()
    {
        if (IsLoading())
            return;
        bool isSeen = objBody.IsActive && group.Alpha > 0;
        Begin();
        if (!isSeen)
        {
            group.Alpha = 0;
            imgBg.Color = col_base.WithAlpha(0);
        }
        Tween.Alpha(group, 1, Coming, delay: isSeen ? 0 : Patience);
        Tween.Alpha(rectPlane.Node, PlaneAlpha, Coming, delay: isSeen ? 0 : Patience);
    }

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
        isLoading = imgBg.TakesPresses = false;
        CancelFades();
        if (group.Alpha > 0 && imgBg.Alpha == 0)
            After(Staying, TakeAway);
        else
            TakeAway();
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
        CancelCall(TakeAway);
        isLoading = imgBg.TakesPresses = true;
        objBody.SetActive(true);
        objBlack.SetActive(false);
        CancelFades();
    }

    void TakeAway()
    {
        objBody.SetActive(false);
        group.Alpha = 0;
    }

    void CancelFades()
    {
        Tween.Cancel(objBody);
        Tween.Cancel(objGroup);
        Tween.Cancel(objPlane);
    }
}
