namespace Vimra.Game;

/// <summary>The buffs of a ship, or its debuffs. Of each group only the strongest acts; the others wait for its end.</summary>
/// <param name="ship">The ship, which is told when a buff begins to act and when it no longer does.</param>
sealed class BuffSide(ShipSkill ship)
{
    /// <summary>The buffs that act now, one of each group.</summary>
    public readonly List<ShipBuff> Acting = new(Usual);

    public bool HasAny => all.Count > 0;

    /// <summary>The buff with this row, whether it acts or waits; null if the ship doesn't have it.</summary>
    public ShipBuff? Find(int id)
    {
        foreach (var it in all)
            if (it.m_BuffData.id == id)
                return it;
        return null;
    }

    /// <summary>A buff that is still to be filled in and added.</summary>
    public ShipBuff Make(BUFF_DATA row)
    {
        var made = free.TryPop(out var ended) ? ended : new ShipBuff();
        made.Begin(row);
        return made;
    }

    public void Add(ShipBuff buff)
    {
        all.Add(buff);
        Settle();
    }

    public void Remove(ShipBuff buff)
    {
        Drop(all.IndexOf(buff));
        Settle();
    }

    /// <summary>Removes the buffs whose time is over.</summary>
    public void End(double now)
    {
        bool hasEnded = false;
        for (int i = all.Count - 1; i >= 0; i--)
            if (all[i].m_EndTime <= now)
            {
                Drop(i);
                hasEnded = true;
            }
        if (hasEnded)
            Settle();
    }

    public void Clear()
    {
        while (all.Count > 0)
            Drop(all.Count - 1);
        Acting.Clear();
    }

    /// <summary>
    /// Finds out anew which buffs act, after times or members have changed. Those that no longer do are stopped before others
    /// start.
    /// </summary>
    public void Settle()
    {
        all.Sort(order);
        for (int i = 1; i < all.Count; i++)
            if (!IsFirst(i))
                Stop(all[i]);
        Acting.Clear();
        for (int i = 0; i < all.Count; i++)
            if (IsFirst(i))
                Acting.Add(all[i]);
        for (int i = 0; i < Acting.Count; i++)
            if (!Acting[i].IsActing)
            {
                Acting[i].IsActing = true;
                ship.AddBuffEffect(Acting[i]);
            }
    }

    // The number of buffs that a ship can have without garbage.
    const int Usual = 4;

    /// <summary>All buffs, sorted by <see cref="order"/>: the first of each group is the one that acts.</summary>
    readonly List<ShipBuff> all = new(Usual);

    /// <summary>Ended buffs, which are used again.</summary>
    readonly Stack<ShipBuff> free = new(Enumerable.Range(0, Usual).Select(static _ => new ShipBuff()));

    // Sorts buffs by group, the strongest first. Of equal ones, the one that ends sooner comes first.
    static readonly Comparison<ShipBuff> order = static (a, b) =>
    {
        var one = a.m_BuffData;
        var other = b.m_BuffData;
        int result = one.Group.CompareTo(other.Group);
        if (result == 0)
            result = other.Priority.CompareTo(one.Priority);
        if (result == 0)
            result = other.Value1.CompareTo(one.Value1);
        if (result == 0)
            result = a.m_EndTime.CompareTo(b.m_EndTime);
        return result != 0 ? result : one.id.CompareTo(other.id);
    };

    /// <summary>Whether the buff at an index is the strongest of its group.</summary>
    bool IsFirst(int at) => at == 0 || all[at - 1].m_BuffData.Group != all[at].m_BuffData.Group;

    /// <summary>Ends a buff without looking for another one of its group.</summary>
    void Drop(int at)
    {
        var buff = all[at];
        all.RemoveAt(at);
        Stop(buff);
        free.Push(buff);
    }

    void Stop(ShipBuff buff)
    {
        if (!buff.IsActing)
            return;
        buff.IsActing = false;
        ship.ClearBuffEffect(buff);
    }
}
