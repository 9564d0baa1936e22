namespace Vimra.Game;

/// <summary>What skills count during a battle, and the special skill.</summary>
public partial class Player
{
    /// <summary>Finds out what the ship's skills count.</summary>
    [ToBuild]
    public void CheckStackSkill(SHIP_DATA shipdata) { }

    [ToBuild]
    public void CheckHitCount() { }

    [ToBuild]
    public void CheckKillCount() { }

    [ToBuild]
    public void CheckDebrisCount() { }

    [ToBuild]
    public void CheckDebrisStack() { }

    [ToBuild]
    public void CheckTagSkack() { }

    /// <summary>Fires the special skill, with the bonus skill if a change of ships was just before.</summary>
    [ToBuild]
    public bool SetVimra() => default;

    [ToBuild]
    public bool CheckBonusSkillPossible() => default;

    // Of several sources of one kind the best counts.
    [ToBuild]
    public void SetKillDebrisUpPer(float val) { }

    [ToBuild]
    public void SetMissileDamageDownPer(float val) { }

    [ToBuild]
    public void SetFromEliteDamageDownPer(float val) { }

    [ToBuild]
    public void SetLastAllySPUpPer(float val) { }

    [ToBuild]
    public void SetLastAllyRecoveryPer(float val) { }

    [ToBuild]
    public void SetLaserDamageDownPer(float val) { }

    [ToBuild]
    public void SetKillScorePer(float val) { }

    /// <summary>What it adds to the score of a kill.</summary>
    [ToBuild]
    public float GetSkillScore(float val) => default;

    /// <summary>How far a weapon aims: 0 and 1 for the guns, 2 for the rest.</summary>
    [ToBuild]
    public int GetTargetDistanceMax(int index) => default;

    [ToBuild]
    public void SetTargetDistanceMaxAll(float val, bool isSet) { }

    [ToBuild]
    public void SetTargetDistanceMaxLaser(float val) { }

    [ToBuild]
    public void SetItemMagneticDegreePer(float val) { }
}
