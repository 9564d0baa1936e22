using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All effects of a battle, in a pool for each kind. Hiding one gives it back.</summary>
[One]
public sealed partial class EffectManager : Component
{
    public Node obj;

    /// <summary>Where effects are that hang on nothing.</summary>
    [Fresh]
    public Node tranParent;

    /// <summary>The battle is over: nothing new is made.</summary>
    [Fresh]
    public bool m_AllHide;

    /// <summary>Whether an effect is the flash of a hit.</summary>
    [ToBuild]
    public bool IsHit(string strKey) => default;

    [ToBuild]
    public void Init() { }

    /// <summary>Shows an effect. It may come some frames later, when its file isn't read yet.</summary>
    /// <param name="result">Always told, with nothing when there is none.</param>
    /// <param name="tranparent">What it hangs on.</param>
    /// <param name="tranTarget">Whose rotation it takes, if it takes any.</param>
    [ToBuild]
    public void ShowEffectBundle(
        string strKey,
        Vector3 pos,
        Action<EffectObject?>? result = null,
        Node? tranparent = null,
        Node? tranTarget = null
    ) { }

    /// <summary>Shows one on an enemy, in its size.</summary>
    /// <param name="isCheck">Not after the end of the battle.</param>
    [ToBuild]
    public void ShowEffectEnemyBundle(
        string strKey,
        Enemy value,
        Action<EffectObject?>? result = null,
        bool isCheck = true
    ) { }

    /// <summary>Shows one at once, if its file has been read.</summary>
    [ToBuild]
    public EffectObject? ShowEffect(string strKey, Vector3 pos, Node? tranParent = null, Node? tranTarget = null) =>
        default;

    [ToBuild]
    public EffectObject? ShowEffectEnemy(string strKey, Enemy value) => default;

    /// <summary>Whether an effect may be shown on a ship: once in a frame.</summary>
    [ToBuild]
    public bool IsEffectPlay(string key, FieldShip? ship) => default;

    /// <summary>Once a frame: all may be shown again.</summary>
    [ToBuild]
    public void SuperpositionsRemove() { }

    [ToBuild]
    public void UpdateEffect() { }

    [ToBuild]
    public void AllHide() { }

    /// <summary>Hides all; what follows them is shown.</summary>
    [ToBuild]
    public void Reset() { }

    /// <summary>Hides all at once but the smoke of damaged ships.</summary>
    [ToBuild]
    public void MustAllHideEffect() { }

    /// <summary>At the end of a battle: they hide soon.</summary>
    [ToBuild]
    public void AllHideEffect() { }

    /// <summary>Destroys them all.</summary>
    [ToBuild]
    public void AllRemoveEffect() { }

    [ToBuild]
    public void NullEffectRemove() { }

    [ToBuild]
    public void SetTimeScale(float scale) { }
}
