using Vimra.Packer;
using Vimra.Packer.Sounds;

switch (args)
{
    case []:
    case ["pack"]:
        return PackCommand.Run();
    case ["models"]:
        return ModelsCommand.Run();
    case ["sounds", .. var rest]:
        return SoundsCommand.Run(rest);
    default:
        Console.Error.WriteLine("packer pack            converts the content that has changed");
        Console.Error.WriteLine("packer models          bakes the models whose recipes have changed");
        Console.Error.WriteLine(
            "packer sounds FOLDER   writes the sounds as .wav files, with --check also what they measure"
        );
        return 1;
}
