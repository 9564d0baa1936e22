namespace Vimra.Engine;

/// <summary>The ear in the world. The one shown last counts; without any, all sounds are heard flat.</summary>
public sealed class AudioListener : Component
{
    internal static AudioListener? Current => shown.Count > 0 ? shown[^1] : null;

    protected internal override void OnEnabled() => shown.Add(this);

    protected internal override void OnDisabled() => shown.Remove(this);

    static readonly List<AudioListener> shown = [];
}
