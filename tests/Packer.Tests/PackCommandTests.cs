namespace Vimra.Packer.Tests;

public sealed class PackCommandTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("torn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("torn.svg")]
    [InlineData("torn.glb")]
    public void A_file_that_can_not_be_read_is_named(string name)
    {
        string path = Path.Combine(folder, name);
        File.WriteAllText(path, "<svg");
        var error = Record.Exception(() =>
        {
            if (name.EndsWith(".svg"))
                VectorSprites.Draw(path, "");
            else
                new ModelBaker(folder).Bake([], static _ => { });
        });
        Assert.Contains("torn", PackCommand.FaultOf(new AggregateException(error)));
    }

    [Fact]
    public void A_fault_of_the_packer_itself_is_not_taken_for_one_of_the_content() =>
        Assert.Null(PackCommand.FaultOf(new AggregateException(new InvalidOperationException("?"))));
}
