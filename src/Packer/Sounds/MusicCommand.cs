using System.ComponentModel;
using System.Diagnostics;

namespace Vimra.Packer;

/// <summary>
/// `music [NAMES]`: plays the named pieces, or all, from their scores and puts them into the content as .ogg files. These are
/// kept there, as playing all takes a minute and packing them needs the program sox.
/// </summary>
public static class MusicCommand
{
    public static int Run(string[] names)
    {
        if (SoundLibrary.HasOther(names, SoundLibrary.Music.Select(static it => it.Name)))
            return 1;
        foreach (var piece in SoundLibrary.Music.Where(it => names.Length == 0 || names.Contains(it.Name)))
        {
            string file = Path.Combine(ProjectFolder.Content, "sounds", piece.Name + ".ogg");
            if (!TryPack(Mastering.Master(piece, piece.Write()), file))
                return 1;
            Console.WriteLine($"Played {piece.Name}");
        }
        return 0;
    }

    static bool TryPack(Stereo sound, string file)
    {
        string wav = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".wav");
        try
        {
            WavFile.Save(wav, sound.Left, sound.Right);
            // The program sox keeps the length to the sample, so that the music loops.
            using var sox = Process.Start("sox", [wav, "-C", "6", file]);
            sox.WaitForExit();
            return sox.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            Console.Error.WriteLine("The program sox is not installed; it packs the music.");
            return false;
        }
        finally
        {
            File.Delete(wav);
        }
    }
}
