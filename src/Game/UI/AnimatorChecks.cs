using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells, once, that its animator is about to finish, so that what follows can begin in time.</summary>
[Needs(typeof(Animator))]
public class AnimatorEndCheck : Component
{
    /// <summary>The state that counts; any when none is named.</summary>
    public string? state;

    public Action? m_Action;

    /// <summary>It has been told.</summary>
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

/// <summary>The same, whenever the state has begun anew: a cut scene gives way to the battle with it.</summary>
public sealed class AnimatorStateCheck : AnimatorEndCheck
{
    protected override void OnCreated() => Get<Animator>()!.Began += name => m_IsAniEnd &= !Counts(name);
}

/// <summary>
/// When a state begins, it draws which clip follows, so that an idle figure doesn't always do the same. Each clip waits for its
/// number: <c>when="idle=2"</c>.
/// </summary>
[Needs(typeof(Animator))]
public sealed class AnimatorRandomIdx : Component
{
    public string state;

    /// <summary>The parameter that the clips wait for, and how many there are, from 0 on.</summary>
    public string RANDOM_IDX;
    public int RANDOM_LENGTH;

    protected override void OnCreated() =>
        Get<Animator>()!.Began += name =>
        {
            if (name == state)
                Get<Animator>()!.Set(RANDOM_IDX, Dice.Loose.Next(RANDOM_LENGTH), isAnew: true);
        };
}
