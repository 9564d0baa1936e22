using Vimra.Packer;

switch (args)
{
    case []:
    case ["pack"]:
        return PackCommand.Run();
    case ["models"]:
        return ModelsCommand.Run();
    case ["sounds", .. var rest]:
        return SoundsCommand.Run(rest);
    case ["music", .. var names]:
        return MusicCommand.Run(names);
    default:
        Console.Error.WriteLine("packer pack            converts the content that has changed");
        Console.Error.WriteLine("packer models          bakes the models whose recipes have changed");
        Console.Error.WriteLine(
            "packer sounds FOLDER   writes the sounds as .wav files, with --check also what they measure"
        );
        Console.Error.WriteLine("packer music [NAMES]   plays the music anew from its scores (needs sox)");
        return 1;
}
