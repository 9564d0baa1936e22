using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fuel that was picked up flies to its gauge.</summary>
public sealed class UIDropItemMoveManager : Component
{
    public Node m_Tran;
    public UIDropItemMoveObj template;
    public readonly List<UIDropItemMoveObj> m_ZentriteItemList = [];

    /// <param name="createpos">In the battle.</param>
    /// <param name="movepos">Among the things that fly.</param>
    [ToBuild]
    public void SetMove(Vector3 createpos, Vector3 movepos, ITEM_DROP_DATA data) { }
}

/// <summary>A thing that flies there.</summary>
public sealed class UIDropItemMoveObj : Component
{
    public Node m_Obj;
    public Node m_Tran;

    /// <summary>The share of the way that is left which it flies in a second.</summary>
    public float m_MoveSpeed = 5;
    public Vector3 m_MovePos;
    public ITEM_DROP_DATA? m_ItemData;

    [ToBuild]
    public void SetMove(Vector3 pos, ITEM_DROP_DATA data) { }

    [ToBuild]
    public IEnumerator<Wait> UpdateMove()
    {
        yield break;
    }

    [ToBuild]
    public void Hide() { }
}
