using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The markers of all enemies, which are used again and again.</summary>
public sealed class UIHPList : Component, IBattleWidget
{
    /// <summary>The marker that all others are copied from.</summary>
    public UIHP objHP;
    public Group groupList;
    public Node tranList;

    [NotCopied]
    public List<UIHP> list = [];

    /// <summary>Prepares the markers. Called once for each battle.</summary>
    public void Init()
    {
        objHP.Init();
        list.Clear();
        reserve = new(objHP.Name, MakeOne);
        list.EnsureCapacity(reserve.Prewarm());
    }

    /// <summary>Prepares more markers for a battle with so many enemies at once.</summary>
    public void Prewarm(int enemies) => list.EnsureCapacity(list.Count + reserve.Prewarm(enemies));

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

    /// <summary>Hides the markers for the show of a special skill.</summary>
    public void HideAll()
    {
        foreach (var it in list)
        {
            it.objLayout.SetActive(false);
            it.point.Hide();
        }
    }

    /// <summary>Brings the markers back after the show.</summary>
    public void ReturnAll()
    {
        foreach (var it in list)
            it.objLayout.SetActive(true);
    }

    /// <summary>Fades the markers out, for as long as the controls are locked.</summary>
    public void TotalHide() => Fade(0);

    /// <summary>Fades the markers in again.</summary>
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
