using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Clips that show the same in several ways, of which one is drawn.</summary>
public sealed class ClipGroupTests : GameTest
{
    /// <param name="drawn">The clips that can come when "Start" is asked for.</param>
    [Theory]
    [InlineData(false, "Start", "Start_2", "Start_Late")]
    [InlineData(true, "Start", "Start_2")]
    public void One_of_several_clips_is_drawn_and_of_intros_only_numbered_ones(bool areNumbered, params string[] drawn)
    {
        string[] names = ["Start", "Start_2", "Start_Late", "Other_1"];
        var rig = new Node("rig").Add<Animator>();
        rig.Clips = new ClipSet(names.Select(static it => new Clip { Name = it }));
        var groups = new ClipGroups(rig, areNumbered);
        Assert.Equal(drawn, Enumerable.Range(0, 99).Select(_ => groups.Draw("Start")!).Distinct().Order());
    }
}
