using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A text that floats up. It is free while it is hidden.</summary>
public class HUDTextObject : Component
{
    public Node obj;
    public Text text;
    public Node aniObj;
    public Group aniCanvasGroup;

    /// <summary>The part that rises and grows.</summary>
    public Node aniTran;

    /// <summary>The time at which the text came up, by the engine's clock.</summary>
    public double createTime;

    /// <summary>The texts that move like this one.</summary>
    internal List<HUDTextObject>? texts;

    public virtual void Init() => createTime = Time.Now;

    public virtual void DisableObject()
    {
        obj.SetActive(false);
        aniTran.LocalPosition = Vector3.Zero;
        aniCanvasGroup.Alpha = 1;
    }

    /// <summary>Puts the text over a point of the battle.</summary>
    protected void PlaceOver(Vector3 point)
    {
        PlayManager.ins.mgrCon.ConvertVecScreen(ref point);
        Node.LocalPosition = point with { Z = 0 };
    }

    /// <summary>The size of a text without a look of its own: the nearer its ship, the larger.</summary>
    protected static int SizeFor(int size, Node? ship)
    {
        if (ship == null)
            return size + GrowthWithoutShip;
        float away = Vector3.Distance(PlayManager.ins.mgrCam.tranCamStage.Position, ship.Position);
        return size + GrowthStep * (StepDistance / Math.Max(1, (int)away));
    }

    protected static bool IsTopViewShot => PlayManager.ins.mgrCam.IsTopViewShot;

    // A text grows by one step if its ship is this far from the camera, by two steps at half the distance, and so on.
    const int StepDistance = 1000;
    const int GrowthStep = 10;
    const int GrowthWithoutShip = 30;
}
