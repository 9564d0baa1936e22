using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The pictures of won time that fly to the clock.</summary>
public sealed class UIDropItemMoveManager : Component
{
    public Node m_Tran;

    /// <summary>The picture that all others are copied from.</summary>
    public UIDropItemMoveObj template;
    public readonly List<UIDropItemMoveObj> m_ZentriteItemList = [];

    /// <summary>Lets a picture fly, if the item is time for the clock.</summary>
    /// <param name="createpos">The start, in the battle.</param>
    /// <param name="movepos">The goal, in the space of the pictures that fly.</param>
    public void SetMove(Vector3 createpos, Vector3 movepos, ITEM_DROP_DATA data)
    {
        if (data.Reward != ITEM_DROP_DATA.RewardType.ChallengeTime)
            return;
        var item = m_ZentriteItemList.Find(static it => !it.m_Obj.IsActive);
        if (item == null)
            m_ZentriteItemList.Add(item = Reserve.Take()!);
        PlayManager.ins.mgrCon.ConvertVecScreen(ref createpos);
        item.m_Tran.LocalPosition = createpos with { Z = 0 };
        item.SetMove(movepos, data);
    }

    protected override void OnStarted() => m_ZentriteItemList.EnsureCapacity(Reserve.Prewarm());

    Reserve<UIDropItemMoveObj> Reserve => field ??= new(template.Name, _ => Node.Copy(template, m_Tran));
}

/// <summary>A picture that flies to the clock, slower and slower.</summary>
public sealed class UIDropItemMoveObj : Component
{
    public Node m_Obj;
    public Node m_Tran;

    /// <summary>Times the seconds of a frame, this is the share of the remaining way that the picture flies in it.</summary>
    public float m_MoveSpeed = 5;
    public Vector3 m_MovePos;
    public ITEM_DROP_DATA? m_ItemData;

    public UIDropItemMoveObj() => flight = UpdateMove();

    public void SetMove(Vector3 pos, ITEM_DROP_DATA data)
    {
        m_Obj.SetActive(true);
        m_MovePos = pos;
        m_ItemData = data;
        StartRoutine(flight);
    }

    public IEnumerable<Wait> UpdateMove()
    {
        while (Vector3.Distance(m_Tran.LocalPosition, m_MovePos) > Near)
        {
            m_Tran.LocalPosition = Vector3.Lerp(
                m_Tran.LocalPosition,
                m_MovePos,
                MathF.Min(1, m_MoveSpeed * PlayManager.ins.mgrTime.GetSmoothDeltaTime())
            );
            yield return Wait.EndOfFrame;
        }
        PlayManager.ins.mgrUI.status.StartChallengeTimeAni();
        Hide();
    }

    public void Hide()
    {
        m_ItemData = null;
        m_Obj.SetActive(false);
    }

    /// <summary>The distance from the goal, on the canvas, at which the picture has arrived.</summary>
    const float Near = 5;

    readonly IEnumerable<Wait> flight;
}
