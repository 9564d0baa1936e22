using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The ground from which a squad takes off, and on which it lands after a victory, where a battle is over open ground.
public partial class BackgroundSpace
{
    /// <summary>The ground to stand on; null in open space, between walls and on roads.</summary>
    public Node? IntroGround;

    /// <summary>Shows the ground to stand on and hides the rest of the place, except sky and light.</summary>
    public void ShowLanding()
    {
        if (IntroGround.OrNull() is not { IsActive: false } landing)
            return;
        foreach (var child in tran.Children)
            if (child.IsActive && child.Get<Space>() is null && child.Get<SceneLight>() is null)
            {
                child.SetActive(false);
                hidden.Add(child);
            }
        groundBefore = tranGround;
        tranGround = null;
        Battle.mgrStage.speedEffect.OrNull()?.SetEffect(FlowSpeedEffect.None);
        landing.Position = Vector3.Zero;
        landing.Rotation = Quaternion.Identity;
        landing.SetActive(true);
    }

    /// <summary>Brings the rest of the place back, because the squad has taken off.</summary>
    public void HideLanding()
    {
        if (IntroGround.OrNull() is not { IsActive: true } landing)
            return;
        landing.SetActive(false);
        foreach (var child in hidden)
            child.SetActive(true);
        hidden.Clear();
        tranGround = groundBefore;
        Battle.mgrStage.speedEffect.OrNull()?.SetEffect(FlowSpeedEffect.Usual);
    }

    readonly List<Node> hidden = [];
    Node? groundBefore;
}
