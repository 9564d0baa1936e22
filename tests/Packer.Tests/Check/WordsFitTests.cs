/*
 * Puts texts into the labels of the real screens and collects those that don't fit, so that one
 * run reports them all. One test measures the words in the files themselves, others fill labels
 * with table texts, with the widest names or with the lines of pilots. Speak comes first in each
 * test, since it empties the world, loads the texts of one language and sets the screen size that
 * the layout depends on. Each template is then built below a canvas, measured and, where a test
 * goes through many, destroyed before the next.
 */
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>Builds every screen and widget in each language and measures what their files write on them.</summary>
public sealed class WordsFitTests : ContentTestBase
{
    /// <summary>
    /// Only the texts that stand in the files are measured here. Labels that are filled from tables
    /// are the concern of the next test and its list.
    /// </summary>
    [Theory]
    [InlineData("US")]
    [InlineData("KR")]
    [InlineData("JP")]
    public void Labels_have_room_for_their_words(string language)
    {
        Speak(language);
        var canvas = new Node("canvas").Add<Canvas>();
        string[] files = [.. Assets.NamesBelow("ui/").Where(IsScreen)];
        Assert.NotEmpty(files);
        var tooLong = new List<string>();
        foreach (string file in files)
        {
            var root = Template.Make(file, canvas.Node);
            // One frame lets the screen be laid out, since the widths of the labels are read right
            // after it.
            World.Step(1 / 64f);
            // A label 100 wide may thus hold words that need 117, as 117 * 0.85 is 99.45, but not
            // 118, which gives 100.3.
            foreach (var label in Labels(root))
                // Words that are a little too long are drawn a little smaller.
                if (label.PreferredWidth * 0.85f > label.Rect.Width)
                    tooLong.Add($"{file}: \"{label.Value}\" needs {label.PreferredWidth}, not {label.Rect.Width}");
            World.Destroy(root);
        }
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
    }

    /// <summary>
    /// Labels that show a text of a table, with all texts that can stand there. A new one is worth a line where texts come close
    /// to the edge.
    /// </summary>
    static readonly (string File, string Label, Func<PLAY_DATA, IEnumerable<string>> Texts)[] places =
    [
        ("hangar/equip", "txtCardSkill", static it => it.strBoostCard.dic.Values.Select(static card => card.arr[0])),
        ("hangar/skill-active", "m_SkillName", static it => Skills(it, isActive: true)),
        ("hangar/skill-passive", "m_SkillName", static it => Skills(it, isActive: false)),
        ("battle/speech", "DialogText", Guidance),
        ("tutorial/speech", "DialogText", Guidance),
        ("quests/power-step", "txtItemName", static it => Gifts(it, "APRewardData")),
        ("campaign/star-reward", "txtName", static it => Gifts(it, "StageGroupData")),
        ("quests/task", "txtName", static it => Names(it.strQuest, it.strEventMission, it.strGuildQuest)),
        ("quests/task", "txtComment", static it => Values(it.strQuest, it.strEventMission, it.strGuildQuest)),
        ("collection/mission-item", "m_TxtTitle", static it => Names(it.strCollectionMission)),
        ("collection/mission-item", "txtDesc", static it => Values(it.strCollectionMission)),
        ("scouts/condition", "txtCondition", static it => it.strScout.dic.Values.SelectMany(static row => row.arr)),
        ("items/ware", "txtName", static it => Names(it.strItem, it.strBoostCard)),
        ("items/cell", "txtName", static it => Names(it.strItem)),
        ("shop/chance", "txtName", static it => Names(it.strItem, it.strBoostCard, it.strShip)),
        ("battle/summoned", "m_MessageText", static _ => Sentences("SM_Ingame_Help")),
        ("ships/partner", "txtNickName", static _ => Sentences("SM_Ship_With")),
        ("ships/companion-row", "txtShipName", static it => Names(it.strShip).Select(static name => $"{name} 10,000")),
        ("social/chat", "txtTalk", static _ => Sentences("SM_ChattingFriendName")),
        ("social/letter-row", "txtMessage", Letters),
        (
            "popup/stage-open",
            "txtEx",
            static it =>
                Names(it.strLicense)
                    .Select(static name => Utility.Fill(Text.Strings(PLAY_DATA.SM_Licence_MoveText), name))
        ),
    ];

    /// <summary>
    /// Takes each entry of the list above, builds its file and tries every text on every label of
    /// that name. The texts come from the data that Speak returns, and so are in the language under
    /// test.
    /// </summary>
    [Theory]
    [InlineData("US")]
    [InlineData("KR")]
    [InlineData("JP")]
    public void Labels_have_room_for_each_text_of_their_table(string language)
    {
        var data = Speak(language);
        var canvas = new Node("canvas").Add<Canvas>();
        var cut = new List<string>();
        foreach (var (file, name, texts) in places)
        {
            var root = Template.Make(file, canvas.Node);
            var labels = root.GetAllBelow<Text>().Where(it => it.Name == name).ToList();
            // A label that was renamed in its file would otherwise be skipped without a word, and
            // its texts would count as fitting.
            Assert.NotEmpty(labels);
            foreach (string text in texts(data).Distinct())
            foreach (var label in labels)
            {
                // Gaps in a text are filled with 100, so that a text with numbers is measured with
                // three digits and not with its placeholders.
                label.Value = Utility.Fill(text, 100, 100);
                if (label.IsCut)
                    cut.Add($"{file}, {name}: \"{label.Value}\"");
            }
            World.Destroy(root);
        }
        Assert.True(cut.Count == 0, string.Join('\n', cut));
    }

    // Names may have twelve letters.
    static readonly string[] widest = ["WWWWWWWWWWWW", "뷁뷁뷁뷁뷁뷁뷁뷁뷁뷁뷁뷁", "鷹鷹鷹鷹鷹鷹鷹鷹鷹鷹鷹鷹"];

    /// <summary>The labels with names that players have given to themselves and to guilds.</summary>
    static readonly (string File, string[] Labels)[] named =
    [
        ("events/around-rank", ["txtNickName"]),
        ("guild/create", ["txtJoinGuildName", "txtGuildName", "txtGuildMaster"]),
        ("guild/guild", ["txtGuildName", "txtNickname"]),
        ("guild/heir", ["txtName"]),
        ("guild/member", ["txtName"]),
        ("guild/notice", ["txtGuildName", "txtMemeberName"]),
        ("guild/pilot", ["txtName"]),
        ("guild/setting", ["txtGuildMaster"]),
        ("guild/town", ["txtName", "txtGuildMaster"]),
        ("guild/want", ["txtName"]),
        ("league/user-more", ["txtNickname"]),
        ("lobby/main", ["txtID"]),
        ("popup/friend-accompany-result", ["m_FriendNametext", "m_FriendGuildtext"]),
        ("profile/my-info", ["txtShortName", "txtGuildName"]),
        ("relief/ranker", ["txtName"]),
        ("relief/ranker-line", ["txtName"]),
        ("result/rewards", ["txtAccuntName"]),
        ("scouts/ship", ["txtFriendGuildName"]),
        ("ships/companion-row", ["txtNickName", "txtGuildName"]),
        ("ships/editor", ["txtNickName", "txtGuildName"]),
        ("social/chat", ["txtGuildName"]),
        ("social/chat-friend", ["txtNickName"]),
        ("social/chat-line", ["txtName"]),
        ("hangar/title", ["txtFriendNickName"]),
        ("social/letter", ["txtSender"]),
        ("social/letter-row", ["txtSender"]),
        ("social/person", ["txtNickName", "txtGuildName"]),
        ("social/pilot", ["txtNickname", "txtGuildname"]),
        ("social/ranked", ["txtNickName", "txtGuildName"]),
    ];

    /// <summary>
    /// One language is enough, because the names are the same in all of them. Each label gets a
    /// name of wide Latin, Korean and Chinese letters in turn.
    /// </summary>
    [Fact]
    public void Labels_have_room_for_the_widest_names()
    {
        Speak("US");
        var canvas = new Node("canvas").Add<Canvas>();
        var tooLong = new List<string>();
        foreach (var (file, labels) in named)
        {
            var root = Template.Make(file, canvas.Node);
            var texts = root.GetAllBelow<Text>().Where(it => labels.Contains(it.Name)).ToList();
            // Both sides are sorted, and labels that share a name count once. A name in the list
            // that its file lacks fails here, so the list can't fall behind the files.
            Assert.Equal(labels.Order(), texts.Select(static it => it.Name).Distinct().Order());
            foreach (string name in widest)
            {
                foreach (var text in texts)
                {
                    // Hidden nodes are not laid out, so everything from the label up to the canvas
                    // is switched on. The climb ends at the canvas, which must therefore be above
                    // each label.
                    for (var at = text.Node; at != canvas.Node; at = at.Parent!)
                        at.SetActive(true);
                    text.Value = name;
                }
                // Rows of texts grow with them, and may leave the frame.
                World.Step(1 / 64f);
                // All labels have their names before any is measured, because a long name can push
                // its neighbours in the same row. The pattern with var matches each time and only
                // gives names to the two edges. In a root 720 wide, letters from -5 to 300 fail on
                // the left and letters from 500 to 730 on the right, even if the label itself cuts
                // nothing.
                foreach (var text in texts)
                    if (text.IsCut || PlaceIn(root, text) is var (left, right) && (left < 0 || right > root.Rect.Width))
                        tooLong.Add($"{file}, {text.Name}: \"{name}\"");
            }
            World.Destroy(root);
        }
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
    }

    /// <summary>How far the letters of a text are from the left edge of a node above it.</summary>
    static (float Left, float Right) PlaceIn(Node root, Text text)
    {
        // Goes from the label through the world to the root, so scales and shifts in between are
        // counted. Taking off the left edge of the root's area makes 0 that edge: with an area
        // that begins at -360, a letter at -350 is 10 from the left.
        float From(Vector2 place) => root.ToLocal(text.Node.ToWorld(new(place, 0))).X - root.Rect.Area.X;
        return (From(text.Filled.Min), From(text.Filled.Max));
    }

    /// <summary>
    /// Gives one sentence for each of the widest names, put into the text that the key stands for.
    /// </summary>
    static IEnumerable<string> Sentences(string key) => widest.Select(it => Utility.Fill(Text.Strings(key), it));

    /// <summary>
    /// Four kinds of letters with three names each make twelve texts.
    /// </summary>
    static IEnumerable<string> Letters(PLAY_DATA data) =>
        // Those that name somebody, not an item or a number.
        from id in (int[])[13, 15, 16, 17]
        from name in widest
        select Utility.Fill(data.strMailType.dic[id].Value, name);

    /// <summary>
    /// Takes the short name of each row, where Values takes the longer text of the same rows.
    /// </summary>
    static IEnumerable<string> Names(params STRING_DATA_LIST[] tables) =>
        tables.SelectMany(static it => it.dic.Values).Select(static it => it.name);

    static IEnumerable<string> Values(params STRING_DATA_LIST[] tables) =>
        tables.SelectMany(static it => it.dic.Values).Select(static it => it.Value);

    /// <summary>The lines of pilots for new players, in the lobby and while a battle waits.</summary>
    static IEnumerable<string> Guidance(PLAY_DATA data) =>
        from row in Csv.Rows(TableCheck.Content["SpeechData"])
        where row["TutoType"] != "0"
        select data.strSpeech.dic[Utility.ToId(row["stringID"])].Value;

    /// <summary>The names of special and change skills, or of all others.</summary>
    static IEnumerable<string> Skills(PLAY_DATA data, bool isActive) =>
        from row in Csv.Rows(TableCheck.Content["ShipSkillData"])
        where row["SkillKind"] is "1" or "2" == isActive
        select data.strShipSkill.dic[Utility.ToId(row["StringId"])].name;

    /// <summary>The names of the items that a table gives.</summary>
    static IEnumerable<string> Gifts(PLAY_DATA data, string table) =>
        from row in Csv.Rows(TableCheck.Content[table])
        from column in row
        where column.Key.StartsWith("RewardType") && column.Value == "Item"
        select data.strItem.dic[Utility.ToId(row[column.Key.Replace("RewardType", "RecordId")])].name;

    /// <summary>The texts of the game in a language, before an empty screen.</summary>
    static PLAY_DATA Speak(string language)
    {
        // The world is emptied again, so nothing built earlier can take part in the layout. Nodes
        // made before this call must not be used after it.
        World.Reset();
        var data = new Node("data").Add<PLAY_DATA>();
        // The tables are lent only while the strings are loaded. The package is static, so it is
        // set back to null to keep it from reaching other tests. A table that the content lacks is
        // answered with null.
        TableText.Package = TableCheck.Content.GetValueOrDefault;
        data.LoadString(language);
        TableText.Package = null;
        Screen.Resize(720, 1280);
        return data;
    }

    /// <summary>Lines in battle pass by, so one that is cut off can't be read anywhere.</summary>
    [Theory]
    [InlineData("US")]
    [InlineData("KR")]
    [InlineData("JP")]
    public void Windows_have_room_for_what_pilots_say(string language)
    {
        // Uses one speech window for all lines, as only its text changes. These texts wrap, so
        // their height is compared and not their width.
        var data = Speak(language);
        var speech = Template
            .Make("ui/battle/speech.xml", new Node("canvas").Add<Canvas>().Node)
            .Get<UIShortDialogue>()!;
        var tooLong = new List<string>();
        foreach (var row in Csv.Rows(TableCheck.Content["SpeechData"]))
        {
            // Those in the middle and in the lobby have more room.
            var window =
                row["TutoType"] != "0" ? null
                : row["DirectionType"] == "1" ? speech.txtDialogueL
                : row["DirectionType"] == "2" ? speech.txtDialogueR
                : null;
            // Only rows with TutoType 0 and a direction of 1 or 2 are measured, in the left or the
            // right window. Lines with another TutoType are tried on their labels through
            // Guidance.
            if (window is null)
                continue;
            window.Value = Utility.GetString(Utility.ToId(row["stringID"]), data.strSpeech);
            // Half a unit is allowed for rounding: in a window 80 high, a text of 80.4 passes and
            // one of 80.6 is reported.
            if (window.PreferredHeight > window.Rect.Height + 0.5f)
                tooLong.Add($"{row["Id"]} {row["Desc"]}: \"{window.Value}\"");
        }
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
    }

    /// <summary>
    /// The path must have exactly three parts. So ui/battle/speech.xml is taken, while a file
    /// directly in ui, one a folder deeper, one in the gallery and one that ends in clips.xml are
    /// left out.
    /// </summary>
    static bool IsScreen(string file) =>
        file.EndsWith(".xml") && file.Split('/') is [_, not "gallery", _] && !file.EndsWith("clips.xml");

    /// <summary>The labels with words from the tables, in one line. Hidden ones have not been laid out yet.</summary>
    static IEnumerable<Text> Labels(Node node)
    {
        // Texts that wrap or grow are left out because their width is no limit, and a width of
        // zero means there is nothing to compare with yet. The children are visited in either
        // case, so a label that is skipped doesn't hide those below it.
        if (node.Get<Text>() is { String.Length: > 0, TooLong: not (TooLong.Wraps or TooLong.Grows) } label)
            if (label.Rect.Width > 0)
                yield return label;
        foreach (var child in node.Children)
        foreach (var below in Labels(child))
            yield return below;
    }
}
