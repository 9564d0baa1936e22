using Vimra.Packer;

switch (args)
{
    case []:
    case ["pack"]:
        return PackCommand.Run();
    case ["models"]:
        return ModelsCommand.Run();
    default:
        Console.Error.WriteLine("packer pack      converts the content that has changed");
        Console.Error.WriteLine("packer models    bakes the models whose recipes have changed");
        return 1;
}
