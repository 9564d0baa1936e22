/*
 * Plays one clip on a page, hides and shows the page while the clip runs, and compares the pose of
 * a moving part before and after. Each data row names a page, the node whose animator moves, the
 * clip and the part to watch. PoseOf takes the snapshots, and Pass lets time run between them.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pages that are left while something on them moves. They come back with everything in its place.</summary>
public sealed class LeftMidwayTests : PopupTest
{
    [Theory]
    [InlineData("social/friends", "btnRefresh", "cw360", "icon")]
    [InlineData("items/supplies", "btnRefresh", "cw360", "objAniNew")]
    [InlineData("guild/shop", "btnRefresh", "cw360", "objAniNew")]
    [InlineData("guild/towns", "btnRefresh", "cw360", "icon")]
    [InlineData("league/league", "icon", "cw360", "icon")]
    [InlineData("campaign/stage", "m_ObjSelectFrameFXAni", "Stage_SelectIcon", "m_ObjSelectFrameFXAni")]
    [InlineData("quests/task", "aniGetAllShowClose", "QuestList_Close", "aniGetAllShowClose")]
    public void A_page_that_is_opened_again_shows_nothing_half_moved(
        string file,
        string mover,
        string clip,
        string moved
    )
    {
        Data.LoadCSV();
        var page = Template.Make(file, Canvas.Node);
        var animator = page.GetAllBelow<Animator>().First(it => it.Node.Name == mover && it.Has(clip));
        // Some parts are hidden until there is something to show, and nothing moves on hidden ones.
        for (var it = animator.Node; it != page.Parent; it = it.Parent!)
            it.SetActive(true);
        // The watched part may be the animator's own node, as with aniGetAllShowClose, or an image
        // below it, as with icon under btnRefresh.
        var part =
            animator.Node.Name == moved
                ? animator.Node
                : animator.Node.GetAllBelow<Image>().First(it => it.Node.Name == moved).Node;
        Pass(0.5f);
        var rest = PoseOf(part);

        animator.Play(clip);
        Pass(0.1f);
        // Without this check a clip that moves nothing would let the test succeed for no reason.
        Assert.NotEqual(rest, PoseOf(part));
        page.SetActive(false);
        page.SetActive(true);
        Pass(0.5f);
        Assert.Equal(rest, PoseOf(part));
    }

    readonly record struct Pose(Vector3 Place, Vector3 Angles, Vector3 Scale, float Alpha);

    /// <summary>
    /// First throws if the part has no component that fades, so a watched part needs one.
    /// </summary>
    static Pose PoseOf(Node part) =>
        new(part.LocalPosition, part.LocalEuler, part.LocalScale, part.Components.OfType<IFades>().First().Alpha);
}
