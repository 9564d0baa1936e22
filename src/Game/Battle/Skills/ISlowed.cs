namespace Vimra.Game;

/// <summary>Something that a skill can slow down while the rest of the battle goes on as usual.</summary>
interface ISlowed
{
    /// <summary>Slows the object down gently. If it is slow already, its speed stays as it is.</summary>
    /// <param name="scale">The speed; 1 is the usual one.</param>
    void StartTimeScale(float scale);

    /// <summary>Lets the object return to its usual speed.</summary>
    void EndTimeScale();
}
