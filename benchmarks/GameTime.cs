using Vimra.Engine;

namespace Vimra.Benchmarks;

/// <summary>Steps the game by frames of sixty a second, as fast as they go.</summary>
static class GameTime
{
    /// <summary>The seconds of a frame.</summary>
    public const float Frame = 1 / 60f;

    public static void Step() => World.Step(Frame);

    public static void Step(int count)
    {
        for (int i = 0; i < count; i++)
            Step();
    }
}
