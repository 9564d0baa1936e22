/*
 * Puts a text file into a folder, mounts the folder as a store and checks how Assets finds, loads
 * and answers. Reading runs in the background and answers arrive with the next Step, so tests wait
 * for the jobs first and step afterwards. Two further tests ask a store of their own directly,
 * without Assets.
 */
using System.Text;

namespace Vimra.Engine.Tests;

/// <summary>Files of the game's content.</summary>
public sealed class AssetsTests : FolderTest
{
    readonly FolderStore store;

    public AssetsTests()
    {
        File.WriteAllText(Path.Combine(folder, "Hello.txt"), "hello");
        store = new FolderStore(folder);
        Assets.Mount(store);
        Assets.SetReader(new TextReader());
    }

    public override void Dispose()
    {
        // Assets is static and outlives the test, so a store left mounted would be seen by the
        // tests that follow.
        Assets.Unmount(store);
        base.Dispose();
    }

    /// <summary>Loads files at once, and returns the answers in the order in which they come.</summary>
    static List<string?> Load(params string[] files)
    {
        var answers = new List<string?>();
        foreach (string file in files)
            Assets.Load<string>(file, answers.Add);
        // All reading is finished here, so the empty list below shows that answers wait for the
        // frame and not for the files.
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        // Answers come at the start of a frame.
        Assert.Empty(answers);
        Step();
        return answers;
    }

    [Theory]
    [InlineData("Hello.txt")]
    [InlineData("hello.TXT")]
    public void Assets_are_found_in_any_case(string name) => Assert.Equal(["hello"], Load(name));

    [Fact]
    public void Missing_assets_and_those_outside_the_folder_are_answered_with_nothing()
    {
        ExpectedErrors = 2;
        // The second path leaves the folder and comes back to the file that does exist, so only
        // the step outside can be the reason for the null.
        Assert.Equal([null, null], Load("missing.txt", $"../{Path.GetFileName(folder)}/hello.txt"));
    }

    [Fact]
    public void Answers_come_in_the_order_of_the_questions_whichever_file_is_read_first()
    {
        ExpectedErrors = 1;
        Assert.Equal([null, "hello"], Load("missing.txt", "hello.txt"));
    }

    [Fact]
    public void A_dropped_ticket_brings_no_answer_but_the_asset_is_loaded()
    {
        var answers = new List<string?>();
        Assets.Load<string>("hello.txt", answers.Add).Drop();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Step();
        Assert.Empty(answers);
        // The result is there without another Step, because the dropped request has already loaded
        // the text.
        Assert.Equal("hello", Assets.Load<string>("hello.txt").Result);
    }

    [Fact]
    public void An_asset_that_is_needed_while_it_is_loaded_is_the_same_for_all()
    {
        var ticket = Assets.Load<string>("hello.txt");
        // Asks at once while the ticket may still be under way. Decoding makes a new string each
        // time, so the same reference on both sides means that one result is shared.
        string? now = Assets.LoadNow<string>("hello.txt");
        while (!ticket.IsDone)
            Step();
        Assert.Same(now, ticket.Result);
    }

    [Fact]
    public void A_file_that_was_deleted_since_is_missing_instead_of_an_error()
    {
        string gone = Path.Combine(folder, "gone");
        Directory.CreateDirectory(gone);
        File.WriteAllText(Path.Combine(gone, "deleted.txt"), "");
        // The store is made while the file still exists, and the file goes only afterwards.
        var files = new FolderStore(folder);
        Directory.Delete(gone, recursive: true);
        Assert.Null(files.Read("gone/deleted.txt"));
    }

    /// <summary>The system refuses to read a folder like a file without rights.</summary>
    [Fact]
    public void A_file_that_cannot_be_read_is_missing_instead_of_an_error()
    {
        string refused = Path.Combine(folder, "refused.txt");
        File.WriteAllText(refused, "");
        var files = new FolderStore(folder);
        File.Delete(refused);
        // A folder now bears the name that the store has met as a file, so reading it fails.
        Directory.CreateDirectory(refused);
        Assert.Null(files.Read("refused.txt"));
    }

    /// <summary>
    /// Decode does the work on the bytes, and Finish merely casts its result.
    /// </summary>
    sealed class TextReader : IAssetReader<string>
    {
        public object Decode(string path, byte[] content) => Encoding.UTF8.GetString(content);

        public string Finish(string path, object decoded) => (string)decoded;
    }
}
