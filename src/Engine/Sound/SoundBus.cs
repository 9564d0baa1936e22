namespace Vimra.Engine;

/// <summary>Groups of sounds with a volume of their own.</summary>
public enum SoundBus
{
    Music,
    Battle,
    Interface,
}
