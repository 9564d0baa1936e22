namespace Vimra.Engine;

/// <summary>What is made louder and softer together.</summary>
public enum SoundBus
{
    Music,
    Battle,
    Interface,
}
