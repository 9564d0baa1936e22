/*
 * Runs the command that the command line names and ends with its exit code. The arguments are
 * matched as a whole, by their words and their number, and the first case that fits is taken. If
 * none fits, the list of commands goes to the error stream and the code is 1. A command can fail
 * in two ways: by the code it returns, or by an exception, which the catch around the switch may
 * turn into a single error line.
 */
using Vimra.Packer;

// Some commands silence the game's messages, but not this program's.
var errors = Console.Error;
// Only exceptions for which FaultOf finds a text are caught below. For others it gives null, the
// filter doesn't hold, and they end the program unhandled.
try
{
    switch (args)
    {
        // No arguments at all mean the same as "pack".
        case []:
        case ["pack"]:
            return PackCommand.Run();
        case ["publish", var game, var build, var packages]:
            return PublishCommand.Run(game, build, packages);
        // Drafts count only if "--drafts" is the one word that follows.
        case ["check", .. var rest]:
            return CheckCommand.Run(withDrafts: rest is ["--drafts"]);
        case ["words"]:
            return TranslationList.Run();
        case ["unused"]:
            return UnusedCommand.Run();
        case ["stages"]:
            return BorrowedScripts.Run();
        case ["fly", .. var rest]:
            return FlyCommand.Run(rest);
        case ["career", var chapters]:
            return CareerCommand.Run(chapters, seed: 1);
        // A word that is no whole number fails the condition, so "career 111 x" falls through to
        // the list of commands.
        case ["career", var chapters, var word] when int.TryParse(word, out int seed):
            return CareerCommand.Run(chapters, seed);
        // This word and "photographer" are not in the list printed below.
        case ["pilot"]:
            return FlightWorkers.Serve();
        case ["photographer"]:
            return SceneWorkers.Serve();
        case ["models"]:
            return ModelsCommand.Run();
        case ["model", var name, var path, .. var rest]:
            return ModelCommand.Run(name, path, draft: rest is ["--draft"]);
        case ["picture", var file, var path]:
            // Take returns no code: unless it throws, the studio is disposed and the command ends
            // with 0.
            using (var studio = new SceneStudio())
                studio.Take(file, path);
            return 0;
        case ["strip", var target, .. var pictures]:
            return StripCommand.Run(target, pictures);
        case ["sounds", .. var rest]:
            return SoundsCommand.Run(rest);
        case ["music", .. var names]:
            return MusicCommand.Run(names);
        // Also reached by a known command with too few or too many words, such as "pack now".
        default:
            Console.Error.WriteLine(
                """
                packer pack                    converts the content that has changed
                packer publish GAME BUILD PACKAGES puts content and licences beside a published game
                packer check                   tells what is wrong in the content (--drafts: and what is still open there)
                packer unused                  tells what the game can do and no player meets
                packer words                   brings content/csv/Translations.csv up to date with the texts of all tables
                packer stages                  gives stages that fly over a script of the campaign its power and score
                packer fly [STAGES [SHARE [SEED]]]   flies the stages whose ids begin so, with a share of the recommended power
                                               (--cores N: on so many; --ways N: each in so many ways;
                                               --rate N: with so many pictures a second;
                                               --bots: as four kinds of players would;
                                               --ships Tern+Petrel: led by these; --ships each: by each in turn)
                packer career CHAPTERS [SEED]  flies chapters as a new player (111+121), and tells where one try doesn't do
                packer models                  bakes the models whose recipes have changed
                packer model NAME picture.png  shows a model from six sides (--draft: sooner, with a coarse skin);
                                               with a name that ends in .glb it writes the model for 3D programs
                packer picture FILE.xml picture.png   takes the picture of a scene in content/pictures
                packer strip FILE.jpg PICTURES...     puts pictures of the game side by side
                packer sounds FOLDER           writes the sounds as .wav files, with --check also what they measure
                packer music [NAMES]           plays the music anew from its scores (needs sox)
                """
            );
            return 1;
    }
}
catch (Exception error) when (PackCommand.FaultOf(error) is { } fault)
{
    // Console.Error may still be silenced by the command that failed, so the message goes to the
    // writer kept at the start.
    PackedFolder.ShowProgress("");
    // Builds show lines that begin like this one.
    errors.WriteLine($"error: {fault}");
    return 1;
}
