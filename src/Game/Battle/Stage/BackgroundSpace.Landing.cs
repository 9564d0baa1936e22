using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The ground on which a squad lands after a victory over open ground.
public partial class BackgroundSpace
{
    /// <summary>The ground to land on; null in open space, between walls and on roads.</summary>
    public Node? IntroGround;

    /// <summary>Shows the landing ground and hides the rest of the place, except sky and light.</summary>
    public void ShowLanding()
    {
        if (IntroGround.OrNull() is not { } landing)
            return;
        foreach (var child in tran.Children)
            if (child.Get<Space>() is null && child.Get<SceneLight>() is null)
                child.SetActive(false);
        tranGround = null;
        Battle.mgrStage.speedEffect.OrNull()?.SetEffect(0);
        (landing.Position, landing.Rotation) = (Vector3.Zero, Quaternion.Identity);
        landing.SetActive(true);
    }
}
