using Vimra.Packer;

switch (args)
{
    case ["models"]:
        return ModelsCommand.Run();
    default:
        Console.Error.WriteLine("packer models    bakes the models whose recipes have changed");
        return 1;
}
