using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A zone of a level that lights ships in its own colour while they fly through it.</summary>
public sealed class ObjShaderTriger : Component
{
    public Color color;
}
