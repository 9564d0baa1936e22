using System.Text;

namespace Vimra.Engine.Tests;

/// <summary>Files of the game's content.</summary>
public sealed class AssetsTests : FolderTest
{
    [Fact]
    public void Assets_are_found_in_any_case_and_always_answer()
    {
        File.WriteAllText(Path.Combine(folder, "Hello.txt"), "hello");
        var store = new FolderStore(folder);
        Assets.Mount(store);
        Assets.SetReader(new TextReader());
        ExpectedErrors = 2;
        var answers = new List<string?>();
        Assets.Load<string>("hello.TXT", answers.Add);
        Assets.Load<string>("missing.txt", answers.Add);
        Assets.Load<string>("../" + Path.GetFileName(folder) + "/hello.txt", answers.Add);
        Assets.Load<string>("hello.txt", answers.Add).Drop();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        // Answers come at the start of a frame, in the order of the questions, whichever file was read first.
        Assert.Empty(answers);
        Step();
        Assert.Equal(["hello", null, null], answers);
        Assert.Equal("hello", Assets.Load<string>("Hello.txt").Result);
        Assets.Forget<string>("hello.txt");
        var ticket = Assets.Load<string>("hello.txt");
        string? now = Assets.LoadNow<string>("hello.txt");
        while (!ticket.IsDone)
            Step();
        Assert.Same(now, ticket.Result);
        Assets.Unmount(store);
    }

    [Fact]
    public void A_file_that_cannot_be_read_any_more_is_missing_instead_of_an_error()
    {
        string gone = Path.Combine(folder, "gone");
        Directory.CreateDirectory(gone);
        File.WriteAllText(Path.Combine(gone, "deleted.txt"), "");
        File.WriteAllText(Path.Combine(folder, "refused.txt"), "");
        var store = new FolderStore(folder);
        Directory.Delete(gone, recursive: true);
        // The system refuses to read a folder like a file without rights.
        File.Delete(Path.Combine(folder, "refused.txt"));
        Directory.CreateDirectory(Path.Combine(folder, "refused.txt"));
        Assert.Null(store.Read("gone/deleted.txt"));
        Assert.Null(store.Read("refused.txt"));
    }

    sealed class TextReader : IAssetReader<string>
    {
        public object Decode(string path, byte[] content) => Encoding.UTF8.GetString(content);

        public string Finish(string path, object decoded) => (string)decoded;
    }
}
