using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Shows the models below its node among the widgets: where they stand, cut by masks and fading with groups. A metre of theirs is
/// a unit of the canvas, so scale them up. Cameras of the world don't see them. A light that lets things fade in the distance
/// (<see cref="SceneLight.Edge"/>) must not reach their layer: it would hide them, because they are seen from far away.
/// </summary>
public sealed class ModelView : CameraView
{
    /// <summary>How far in front of the canvas and behind it things may reach.</summary>
    const float Depth = 2000;

    protected internal override void OnEnabled()
    {
        // The camera stands outside the canvas and is hidden: it draws only when it is told to.
        var node = new Node("model view");
        node.SetActive(false);
        Source = node.Add<Camera>();
        Source.ModelView = this;
        (Source.Clear, Source.Background) = (ClearMode.Color, Color.Clear);
        (Source.Near, Source.Far) = (1, 2 * Depth);
        (Source.Bloom, Source.Vignette) = (0, 0);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        World.Destroy(Source.OrNull()?.Node);
        Source = null;
    }

    private protected override void Aim(Camera camera, Area area)
    {
        camera.Node.LocalPosition = new Vector3(area.Middle, -Depth);
        camera.Orthographic = area.Height / 2;
    }
}
