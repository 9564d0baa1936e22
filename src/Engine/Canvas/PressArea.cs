using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Takes presses on the rectangle of its node, without being seen: on the gaps of a list, or in front of what must not be
/// pressed. Graphics do the same where they are seen.
/// </summary>
public class PressArea : Component
{
    /// <summary>Whether presses end here. If not, they go through to what lies behind.</summary>
    public bool TakesPresses = true;

    /// <summary>
    /// Whether presses on the black beside the picture count as presses on its edge for this area, if nothing lies in front of
    /// it.
    /// </summary>
    public bool ReachesBeside;

    /// <summary>Whether a place in the space of its node belongs to it.</summary>
    protected internal virtual bool Contains(Vector2 local) => Rect.Area.Contains(local);
}
