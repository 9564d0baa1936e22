namespace Vimra.Packer.Tests;

/// <summary>The flights of the campaign, as they are written.</summary>
public sealed class CampaignTests
{
    [Fact]
    public void Pilots_get_to_say_all_their_lines()
    {
        var texts = TableCheck.Content;
        string scripts = string.Concat(texts.Where(it => it.Key.StartsWith("Wave_")).Select(it => it.Value));
        // Those of lessons are called by their table.
        string lessons = texts["TutorialInGame_EventData"];
        var unsaid = CampaignTables.Lines.Where(it =>
            !scripts.Contains($"SpeechCall,,{it.Id},") && !lessons.Contains($",{it.Id},")
        );
        Assert.Empty(unsaid.Select(it => $"{it.Flight}: {it.Text}"));
    }
}
