using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>Waits for what the game loads in the background.</summary>
static class Loading
{
    /// <param name="what">The thing whose parts are loaded, for the error.</param>
    /// <exception cref="TimeoutException">Something has not been loaded for a minute.</exception>
    public static void Finish(string what)
    {
        if (!BackgroundJobs.Wait(TimeSpan.FromMinutes(1)))
            throw new TimeoutException($"What {what} needs has not been loaded for a minute.");
    }
}
