namespace Vimra.Game.Tests;

/// <summary>Tables as the editor changes and saves them.</summary>
public sealed class TableSheetTests
{
    [Theory]
    [InlineData("id,Cost,Extra\r\n1,5,x,beyond\r\n2\r\n")]
    [InlineData("id\n1\n\n,,\n3")]
    [InlineData(WaveTableTests.Script)]
    public void A_sheet_goes_back_into_its_file_unchanged(string text) =>
        Assert.Equal(text, new TableSheet("\uFEFF" + text).ToString());
}
