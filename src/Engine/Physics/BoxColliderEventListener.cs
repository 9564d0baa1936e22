namespace Vimra.Engine;

/// <summary>
/// Tells its owner what touches the box on its node. Two solid bodies collide; where one of them is a trigger, the other passes
/// through it.
/// </summary>
[Needs(typeof(BoxCollider), typeof(TriggerVolume))]
public sealed class BoxColliderEventListener : Component
{
    public Action<Collider>? m_TriggerEnter;
    public Action<Collider>? m_TriggerExit;

    /// <summary>Called in each frame between the two.</summary>
    public Action<Collider>? m_TriggerStay;

    public Action<Collider>? m_CollisionEnter;
    public Action<Collider>? m_CollisionExit;
    public Action<Collider>? m_CollisionStay;

    protected internal override void OnCreated()
    {
        var box = Get<BoxCollider>()!;
        var volume = Get<TriggerVolume>()!;
        volume.Entered.Add(it => Choose(it, m_CollisionEnter, m_TriggerEnter)?.Invoke(it));
        volume.Stayed.Add(it => Choose(it, m_CollisionStay, m_TriggerStay)?.Invoke(it));
        volume.Left.Add(it => Choose(it, m_CollisionExit, m_TriggerExit)?.Invoke(it));

        Action<Collider>? Choose(Collider it, Action<Collider>? collides, Action<Collider>? passes) =>
            box.IsTrigger || it.IsTrigger ? passes : collides;
    }
}
