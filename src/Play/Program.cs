using System.Runtime.InteropServices;
using Vimra.Engine;
using Vimra.Play;

// The exit code is 0 when all went well, 1 when a driven run has failed, and one of these when the game hasn't begun.
const int WrongOptions = 2;
const int MissesSomething = 3;

// The number that Windows has for it.
const uint ErrorIcon = 0x10;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Options.Usage);
    return 0;
}

Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException error)
{
    Console.Error.WriteLine(error.Message);
    Console.Error.WriteLine(Options.Usage);
    return WrongOptions;
}
try
{
    return new Session(options).Run();
}
catch (Exception error) when (MissingRequirement.Of(error) is { } reason && Write(reason))
{
    // After a double click there is no terminal that would show the message. On Windows this must work without libraries, which
    // are missing when the game is started from within a packed folder.
    if (args is [] && OperatingSystem.IsWindows())
        MessageBoxW(0, reason, "Vimra", ErrorIcon);
    else if (args is [])
        Device.Tell("Vimra", reason);
    return MissesSomething;
}

// The log file is closed when the error is caught. While it is looked at, the file is still open.
static bool Write(string reason)
{
    Log.Error(reason);
    return true;
}

[DllImport("user32", CharSet = CharSet.Unicode)]
static extern int MessageBoxW(nint window, string text, string title, uint kind);
