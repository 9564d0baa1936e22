using System.Numerics;

namespace Vimra.Game;

// Items, and ships that carry others.
public partial class Enemy
{
    [ToBuild]
    public void SetDropItems(int[] dropitems) { }

    [ToBuild]
    public void SetItemHaveEnemy() { }

    public void SetShuttle() => m_IsShettleDrop = true;

    public bool IsShuttle() => m_IsShettleDrop;

    public void SetShuttleDropItem(bool isSet) => m_IsShettleDropItem = isSet;

    public bool IsShuttleDropItem() => m_IsShettleDropItem;

    /// <summary>The item slides from where it was dropped.</summary>
    [ToBuild]
    public void ShowItemSet(Vector3 movepos, float back_speed, float time) { }

    /// <summary>The item flies to the player.</summary>
    [ToBuild]
    public void ShowItemSetFollowGet(Vector3 movepos) { }

    [ToBuild]
    public override void DropBeingTransportedEnemy(int slot) { }

    [ToBuild]
    public void Scramble_ArcWing() { }
}
