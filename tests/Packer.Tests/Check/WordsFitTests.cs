using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>Builds every screen and widget in each language and measures what their files write on them.</summary>
public sealed class WordsFitTests : IDisposable
{
    readonly ContentCheck content = new();

    public void Dispose()
    {
        World.Reset();
        content.Dispose();
    }

    [Theory]
    [InlineData("US")]
    [InlineData("KR")]
    [InlineData("JP")]
    public void Labels_have_room_for_their_words(string language)
    {
        World.Reset();
        var data = new Node("data").Add<PLAY_DATA>();
        TableText.Package = TableCheck.Content.GetValueOrDefault;
        data.LoadString(language);
        TableText.Package = null;
        Screen.Resize(720, 1280);
        var canvas = new Node("canvas").Add<Canvas>();
        string[] files = [.. Assets.NamesBelow("ui/").Where(IsScreen)];
        Assert.NotEmpty(files);
        var tooLong = new List<string>();
        foreach (string file in files)
        {
            var root = Template.Make(file, canvas.Node);
            World.Step(1 / 64f);
            foreach (var label in Labels(root))
                // Words that are a little too long are drawn a little smaller.
                if (label.PreferredWidth * 0.85f > label.Rect.Width)
                    tooLong.Add($"{file}: \"{label.Value}\" needs {label.PreferredWidth}, not {label.Rect.Width}");
            World.Destroy(root);
        }
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
    }

    /// <summary>What pilots say in battle passes by, so a line that is cut off can't be read anywhere.</summary>
    [Theory]
    [InlineData("US")]
    [InlineData("KR")]
    [InlineData("JP")]
    public void Windows_have_room_for_what_pilots_say(string language)
    {
        World.Reset();
        var data = new Node("data").Add<PLAY_DATA>();
        TableText.Package = TableCheck.Content.GetValueOrDefault;
        data.LoadString(language);
        TableText.Package = null;
        Screen.Resize(720, 1280);
        var speech = Template
            .Make("ui/battle/speech.xml", new Node("canvas").Add<Canvas>().Node)
            .Get<UIShortDialogue>()!;
        var tooLong = new List<string>();
        foreach (var row in CampaignTests.Rows(TableCheck.Content["SpeechData"]))
        {
            // Those in the middle and in the lobby have more room.
            var window =
                row["TutoType"] != "0" ? null
                : row["DirectionType"] == "1" ? speech.txtDialogueL
                : row["DirectionType"] == "2" ? speech.txtDialogueR
                : null;
            if (window is null)
                continue;
            window.Value = Utility.GetString(Utility.ToId(row["stringID"]), data.strSpeech);
            if (window.PreferredHeight > window.Rect.Height + 0.5f)
                tooLong.Add($"{row["Id"]} {row["Desc"]}: \"{window.Value}\"");
        }
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
    }

    static bool IsScreen(string file) =>
        file.EndsWith(".xml") && file.Split('/') is [_, not "gallery", _] && !file.EndsWith("clips.xml");

    /// <summary>The labels with words from the tables, in one line. Hidden ones have not been laid out yet.</summary>
    static IEnumerable<Text> Labels(Node node)
    {
        if (node.Get<Text>() is { String.Length: > 0, TooLong: not (TooLong.Wraps or TooLong.Grows) } label)
            if (label.Rect.Width > 0)
                yield return label;
        foreach (var child in node.Children)
        foreach (var below in Labels(child))
            yield return below;
    }
}
