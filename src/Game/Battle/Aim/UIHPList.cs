using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The markers of all enemies. They are used again and again.</summary>
public sealed class UIHPList : Component, IBattleWidget
{
    /// <summary>What the others are copied from.</summary>
    public UIHP objHP;
    public Group groupList;
    public Node tranList;

    [Fresh]
    public List<UIHP> list = [];

    public void Init()
    {
        objHP.Init();
        list.Clear();
        reserve = new(objHP.Name, MakeOne);
        list.EnsureCapacity(reserve.MakeReady());
    }

    /// <summary>A free marker, shown.</summary>
    public UIHP GetUIHP()
    {
        var free = list.Find(static it => !it.obj.IsActive && it.ship == null).OrNull();
        if (free == null)
            list.Add(free = reserve.Take()!);
        free.Init();
        free.obj.SetActive(true);
        return free;
    }

    // They make way for the picture of a special skill.
    public void HideAll()
    {
        foreach (var it in list)
        {
            it.objLayout.SetActive(false);
            it.point.Hide();
        }
    }

    public void ReturnAll()
    {
        foreach (var it in list)
            it.objLayout.SetActive(true);
    }

    // They fade while nobody steers.
    public void TotalHide() => Fade(0);

    public void TotalView() => Fade(1);

    Reserve<UIHP> reserve;

    UIHP MakeOne(string name)
    {
        var made = Node.Copy(objHP, tranList);
        made.point.Init(made);
        return made;
    }

    void Fade(float to)
    {
        Tween.Cancel(tranList);
        Tween.Alpha(groupList, to, 1, Ease.InQuart);
    }
}
