using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A backdrop that fills a camera's view, in the colours of a side. Its light flickers.</summary>
public sealed class VantorCameraPlane : Component
{
    public enum Side
    {
        Light,
        Dark,
    }

    public Camera cam;

    /// <summary>Below the camera.</summary>
    public Node quad;
    public MeshRenderer quadRenderer;
    public Material? lightBackgroundMaterial;
    public Material? darkBackgroundMaterial;
    public Side side;

    /// <summary>In front of the camera.</summary>
    public float distance = 10;

    // Between these its light glides, each time for a while between those seconds.
    public float dimLight = 0.5f;
    public float brightLight = 3;
    public float lightMinimumTime = 0.1f;
    public float lightMaximumTime = 0.5f;
}
