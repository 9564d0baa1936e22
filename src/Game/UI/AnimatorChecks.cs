using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Calls <see cref="m_Action"/> once, a second before the end of a state, so that what follows can begin in time.
/// </summary>
[Needs(typeof(Animator))]
public class AnimatorEndCheck : Component
{
    /// <summary>The state to watch; null for any.</summary>
    public string? state;

    public Action? m_Action;

    /// <summary>Whether the action has been called.</summary>
    public bool m_IsAniEnd { get; protected set; }

    protected bool Counts(string name) => state is null || state == name;

    protected override void OnUpdate()
    {
        var animator = Get<Animator>()!;
        if (
            m_IsAniEnd
            || animator.StateOf() is not { } now
            || !Counts(now)
            || (1 - animator.ShareNow()) * animator.LengthOf(now) > SecondsLeft
        )
            return;
        m_IsAniEnd = true;
        m_Action?.Invoke();
    }

    const float SecondsLeft = 1;
}

/// <summary>
/// An <see cref="AnimatorEndCheck"/> that calls the action each time the state is played. Cut scenes give way to the battle with
/// it.
/// </summary>
public sealed class AnimatorStateCheck : AnimatorEndCheck
{
    protected override void OnCreated() => Get<Animator>()!.Began += name => m_IsAniEnd &= !Counts(name);
}

/// <summary>
/// Sets a random number whenever a state begins, so that an idle figure doesn't always do the same. The clips that can follow
/// wait for their numbers: <c>when="idle=2"</c>.
/// </summary>
[Needs(typeof(Animator))]
public sealed class AnimatorRandomIdx : Component
{
    /// <summary>The state whose beginning draws a number.</summary>
    public string state;

    /// <summary>The animator's parameter that gets the number, from 0 to <see cref="RANDOM_LENGTH"/> - 1.</summary>
    public string RANDOM_IDX;

    /// <summary>The number of clips to draw from.</summary>
    public int RANDOM_LENGTH;

    protected override void OnCreated() =>
        Get<Animator>()!.Began += name =>
        {
            if (name == state)
                Get<Animator>()!.Set(RANDOM_IDX, Dice.Cosmetic.Next(RANDOM_LENGTH), isAnew: true);
        };
}
