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

    [Fact]
    public void Lessons_about_parts_name_enemies_as_strong_as_those_that_come()
    {
        var texts = TableCheck.Content;
        string scripts = string.Concat(texts.Where(it => it.Key.StartsWith("Wave_")).Select(it => it.Value));
        const string act = "Event_UIGuide_BossParts_";
        var taught = texts["TutorialInGame_EventData"]
            .Split('\n')
            .Where(static it => it.Contains(act))
            .Select(static it => it[(it.IndexOf(act) + act.Length)..].Trim());
        Assert.DoesNotContain(taught, it => !scripts.Contains($",{it},"));
    }
}
