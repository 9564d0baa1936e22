using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The round picture of a stage's place, open or with a lock.</summary>
public sealed class StageWorld : Component
{
    public Image objImgSelect;
    public Image objImgSelectLock;
    public PolygonGraphic edge;

    /// <param name="icon">The name of the picture in the tables. If it is missing, a common one is shown.</param>
    public void SetData(string icon, bool isOpen)
    {
        Show(objImgSelect, isOpen, 1);
        Show(objImgSelectLock, !isOpen, ClosedAlpha);
        objImgSelect.Sprite = objImgSelectLock.Sprite = UIModelThumbs.Current?.GetStageIcon(icon, "Mark_Sarrik_Planet");
        edge.Color = Color.White.WithAlpha(isOpen ? OpenEdgeAlpha : ClosedEdgeAlpha);
    }

    /// <summary>Fades from the lock to the open picture.</summary>
    public void UnLockTween()
    {
        objImgSelectLock.SetActive(true);
        objImgSelect.Alpha = 0;
        Tween.Alpha(objImgSelect, 1, OpenSeconds);
        Tween.Alpha(objImgSelectLock, 0, LockSeconds, Ease.InQuart, done: () => objImgSelectLock.SetActive(false));
    }

    /// <summary>Shows the flash of an unlocking, which fades.</summary>
    /// <param name="flash">The picture of the flash. A list of stages has one, which lies in front of all of them.</param>
    /// <param name="position">The position of the stage in the world.</param>
    public static void Flash(Image flash, Vector3 position)
    {
        flash.Node.Position = position;
        flash.SetActive(true);
        flash.Alpha = 1;
        Tween.Alpha(flash, 0, FlashSeconds, Ease.OutQuart);
    }

    const float ClosedAlpha = 0.28f;
    const float OpenEdgeAlpha = 0.34f;
    const float ClosedEdgeAlpha = 0.16f;
    const float OpenSeconds = 0.3f;
    const float LockSeconds = 0.9f;
    const float FlashSeconds = 1;

    static void Show(Image picture, bool isShown, float alpha)
    {
        Tween.Cancel(picture.Node);
        picture.SetActive(isShown);
        picture.Alpha = alpha;
    }
}
