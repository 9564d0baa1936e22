using System.Text.RegularExpressions;

namespace Vimra.Play;

/// <summary>Tells players in a sentence what this machine lacks for the game.</summary>
static partial class MissingRequirement
{
    /// <summary>The sentence for an error that has ended the game; null if the machine isn't to blame.</summary>
    public static string? Of(Exception error) =>
        error switch
        {
            PlatformNotSupportedException or DirectoryNotFoundException or UnauthorizedAccessException => error.Message,
            DllNotFoundException => OfLibrary(error.Message),
            TypeInitializationException { InnerException: { } inner } => Of(inner),
            _ => null,
        };

    /// <param name="said">What the system's loader says, a line for each place where it has looked.</param>
    static string OfLibrary(string said) =>
        TooOld.IsMatch(said)
            ? "This system is too old for the game. It needs one from 2022 or later, such as Debian 12 or Ubuntu 22.04."
        : Missing.Match(said) is { Success: true } missing
            ? $"The game needs {missing.Value}, which this system lacks. Please install it and start the game again."
        : "A part of the game is missing or damaged. Please unpack or copy its whole folder anew.";

    [GeneratedRegex("version `GLIBC[^']*' not found")]
    private static partial Regex TooOld { get; }

    // Libraries of the system have a number at the end, those of the game have none.
    [GeneratedRegex(@"^[^\s/]+\.so\.\d+(?=: cannot open)", RegexOptions.Multiline)]
    private static partial Regex Missing { get; }
}
