using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Where a squad comes down that has won over open ground.
public partial class BackgroundSpace
{
    /// <summary>The ground to land on; none in open space, between walls and on roads.</summary>
    public Node? IntroGround;

    /// <summary>The landing ground takes the place of all that flowed by. Sky and light stay.</summary>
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
