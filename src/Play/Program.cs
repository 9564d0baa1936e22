using System.Runtime.InteropServices;
using Vimra.Engine;
using Vimra.Play;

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
    return 2;
}
try
{
    return new Session(options).Run();
}
catch (Exception error) when (error is PlatformNotSupportedException or DirectoryNotFoundException)
{
    Console.Error.WriteLine(error.Message);
    // After a double click there is no terminal that would show the message. On Windows this must work without libraries, which are
    // missing when the game is started from within a packed folder.
    if (args is [] && OperatingSystem.IsWindows())
        MessageBoxW(0, error.Message, "Vimra", kind: 0x10);
    else if (args is [] && error is PlatformNotSupportedException)
        Device.Tell("Vimra", error.Message);
    return 3;
}

[DllImport("user32", CharSet = CharSet.Unicode)]
static extern int MessageBoxW(nint window, string text, string title, uint kind);
