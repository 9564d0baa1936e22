using System.Runtime.InteropServices;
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
    // Nobody sees that after a double click on Windows.
    if (OperatingSystem.IsWindows() && args is [])
        MessageBoxW(0, error.Message, "Vimra", kind: 0x10);
    return 3;
}

[DllImport("user32", CharSet = CharSet.Unicode)]
static extern int MessageBoxW(nint window, string text, string title, uint kind);
