using System.Numerics;

namespace Vimra.Game;

// How it flies.
public partial class Bullet
{
    [ToBuild]
    public void UpdateBullet() { }

    /// <summary>Begins with a curve through one point to another.</summary>
    [ToBuild]
    public void SetDestination(Vector3 bezier, Vector3 dest, float speed) { }

    /// <summary>Where its path crosses the depth of the leading ship.</summary>
    [ToBuild]
    public Vector3 GetLastPointPosition() => default;

    /// <summary>Fires another skill from where it is, once it has flown so far.</summary>
    [ToBuild]
    public void MoveLinkSkill(
        SKILLFUNCTION_DATA fnc,
        SKILL_DATA skill,
        int org_skill,
        float distance,
        int shot_skill,
        FieldShip ship
    ) { }

    [ToBuild]
    public void HideMoveLinkSkill() { }
}
