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
catch (PlatformNotSupportedException error)
{
    Console.Error.WriteLine(error.Message);
    return 3;
}
