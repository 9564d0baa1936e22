using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Texts that pop up, rise and fade, and are used again.</summary>
public class HUDTextManager : Component
{
    /// <summary>Rising ones; those in <see cref="reverselistHud"/> have curves of their own.</summary>
    public readonly List<HUDTextObject> listHud = [];
    public readonly List<HUDTextObject> reverselistHud = [];

    // By a text's age in seconds.
    public Curve alphaCurve = new(new(1, 1), new(3, 0));
    public Curve offsetCurve = new(new(0, 0), new(3, 40));
    public Curve scaleCurve = new(new(0, 0), new(0.25f, 1));
    public Curve reverseAlphaCurve = new(new(1, 1), new(3, 0));
    public Curve reverseOffsetCurve = new(new(0, 0), new(3, 40));
    public Curve reverseScaleCurve = new(new(0, 0), new(0.25f, 1));

    [ToBuild]
    public void AddList(HUDTextObject? hud) { }

    [ToBuild]
    public void AddReverseList(HUDTextObject? hud) { }

    /// <summary>In each frame.</summary>
    [ToBuild]
    public virtual void UpdateHUD() { }
}

/// <summary>A text that floats up. It is free while it is hidden.</summary>
public class HUDTextObject : Component
{
    public Node obj;
    public Text text;
    public Node aniObj;
    public Group aniCanvasGroup;

    /// <summary>What rises and grows.</summary>
    public Node aniTran;

    /// <summary>In the engine's time.</summary>
    public double createTime;

    [ToBuild]
    public virtual void Init() { }

    [ToBuild]
    public virtual void DisableObject() { }
}
