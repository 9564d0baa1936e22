using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Clips that show the same in several ways, of which one is drawn.</summary>
public sealed class ClipGroupTests : GameTest
{
    [Fact]
    public void All_clips_whose_names_begin_alike_can_be_drawn() =>
        Assert.Equal(["Start", "Start_2", "Start_Late"], DrawnFrom(ClipGroups.ByName));

    [Fact]
    public void Where_only_numbers_count_a_clip_with_a_word_is_not_drawn() =>
        Assert.Equal(["Start", "Start_2"], DrawnFrom(ClipGroups.ByNumber));

    /// <summary>The clips that come when "Start" is asked for often enough.</summary>
    static IEnumerable<string> DrawnFrom(Func<Animator, ClipGroups> grouped)
    {
        string[] names = ["Start", "Start_2", "Start_Late", "Other_1"];
        var rig = new Node("rig").Add<Animator>();
        rig.Clips = new ClipSet(names.Select(static it => new Clip { Name = it }));
        var groups = grouped(rig);
        return Enumerable.Range(0, 99).Select(_ => groups.Draw("Start")!).Distinct().Order();
    }
}
