using Vimra.Packer;

switch (args)
{
    case ["models"]:
        return ModelsCommand.Run();
    case ["model", var name, var path, .. var more]:
        return ModelCommand.Run(name, path, draft: more is ["--draft"]);
    default:
        Console.Error.WriteLine(
            """
            packer models                           bakes the models whose recipes have changed
            packer model NAME picture.png [--draft] shows one model from six sides; writes it as .glb if asked for that
            """
        );
        return 1;
}
