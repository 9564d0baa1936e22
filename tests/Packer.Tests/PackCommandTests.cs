/*
 * Checks the messages that PackCommand.FaultOf makes of exceptions. The tests write broken
 * drawings and models into a temporary folder, catch what the packer throws and look for the
 * file's name in the message, while a fault of the packer's own must give none.
 */
namespace Vimra.Packer.Tests;

/// <summary>What the packer tells of files that it can't read.</summary>
public sealed class PackCommandTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("torn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Writes a file that ends in its midst, and returns its path.</summary>
    string WriteTorn(string name)
    {
        string path = Path.Combine(folder, name);
        // The tag is never closed, so this is neither XML nor a model.
        File.WriteAllText(path, "<svg");
        return path;
    }

    /// <summary>
    /// The exception is wrapped, so FaultOf has to look inside. If pack throws nothing,
    /// AggregateException refuses the null, and the test fails as well.
    /// </summary>
    static void AssertNamed(Action pack) =>
        Assert.Contains("torn", PackCommand.FaultOf(new AggregateException(Record.Exception(pack))));

    [Fact]
    public void A_drawing_that_cannot_be_read_is_named()
    {
        string path = WriteTorn("torn.svg");
        AssertNamed(() => VectorSprites.Draw(path, ""));
    }

    /// <summary>
    /// A slice takes four numbers: here are three, five, and four of which one is no number.
    /// </summary>
    [Theory]
    [InlineData("8 8 8")]
    [InlineData("8 8 8 8 8")]
    [InlineData("8 8 8 x")]
    public void A_drawing_with_a_wrong_slice_is_named(string slice)
    {
        string path = Path.Combine(folder, "button.svg");
        File.WriteAllText(
            path,
            $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="32" height="32" data-slice="{slice}">
              <rect width="32" height="32"/>
            </svg>
            """
        );
        // This exception is passed on without a wrapper, which FaultOf must also understand.
        var error = Record.Exception(() => VectorSprites.Draw(path, "button"));
        Assert.StartsWith($"{path}: data-slice", PackCommand.FaultOf(error));
    }

    [Fact]
    public void A_model_that_cannot_be_read_is_named()
    {
        WriteTorn("torn.glb");
        AssertNamed(() => new ModelBaker(folder).Bake([], static _ => { }));
    }

    [Fact]
    public void A_fault_of_the_packer_itself_is_not_taken_for_one_of_the_content() =>
        Assert.Null(PackCommand.FaultOf(new AggregateException(new InvalidOperationException("?"))));
}
