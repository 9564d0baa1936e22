using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A sign that turns in the place of a picture until it is loaded.</summary>
public sealed class UIBundleLoading : Component
{
    public Node obj;
    public Rect rect;
    public UIObject? objBg;

    /// <summary>The node that turns, shown while something loads.</summary>
    public Node objLoading;
    public Rect rectLoading;
    public Image imgLoading;

    public bool IsLoading() => obj.IsActive && objLoading.IsActive;

    public void StartLoading()
    {
        objLoading.SetActive(true);
        Tween.Cancel(objLoading);
        Tween.Cancel(imgLoading);
        imgLoading.Color = Color.White;
        Tween.Spin(objLoading, -Vector3.UnitZ, 360, 1).Repeat();
    }

    /// <summary>Fades out, then stops.</summary>
    public void EndLoading() => Tween.Alpha(imgLoading, 0, 0.5f, done: RealEndLoading);

    /// <summary>Stops at once.</summary>
    public void RealEndLoading()
    {
        Tween.Cancel(objLoading);
        objLoading.SetActive(false);
    }
}
