using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows one ship in a small picture of its own, wherever it flies.</summary>
public sealed class SubCamera : Component
{
    public Node obj;
    public Node tran;

    /// <summary>The camera, which looks at the ship from aside and above. The display takes its picture.</summary>
    public Camera cam;
    public Node tranCam;

    [NotCopied]
    public FieldShip? target;

    public void Init()
    {
        obj.SetActive(false);
        cam.Mask = 1 << Layer;
        Frame.view.Source = cam;
    }

    /// <summary>Shows a ship from some distance.</summary>
    public void Show(FieldShip? value, float valueZ)
    {
        if (value == null || value.shipModel.OrNull() is not { } model)
            return;
        Hide();
        target = value;
        tranCam.LocalPosition = tranCam.LocalPosition with { Z = -valueZ };
        foreach (var part in (Component[])[.. model.renderers, .. model.particles])
        {
            moved.Add((part.Node, part.Node.Layer));
            part.Node.Layer = Layer;
        }
        Follow();
        obj.SetActive(true);
        Frame.obj.SetActive(true);
    }

    public void Hide()
    {
        foreach (var (part, layer) in moved)
            part.OrNull()?.Layer = layer;
        moved.Clear();
        target = null;
        obj.SetActive(false);
        Frame.obj.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (target == null || !target.objBody.IsShown)
            Hide();
        else
            Follow();
    }

    // The parts of the ship are on a layer of their own meanwhile.
    static readonly int Layer = Layers.Number("POINT_ROT");

    readonly List<(Node Part, int Layer)> moved = [];

    static UIGameSubCamera Frame => PlayManager.ins.mgrUI.status.subCamera;

    void Follow() => tran.Position = target!.GetTargetPos();
}
