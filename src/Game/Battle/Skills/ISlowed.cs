namespace Vimra.Game;

/// <summary>Something in a battle that can be slowed down by itself.</summary>
interface ISlowed
{
    void StartTimeScale(float scale);
    void EndTimeScale();
}
