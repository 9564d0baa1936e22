using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The markers of all enemies. They are used again and again.</summary>
public sealed class UIHPList : Component
{
    /// <summary>The first one, from which the others are copied.</summary>
    public UIHP uiHP;
    public Node objList;
    public Group groupList;
    public Node tranList;

    [Fresh]
    public List<UIHP> list = [];

    [ToBuild]
    public void Init() { }

    /// <summary>A free marker, shown.</summary>
    [ToBuild]
    public UIHP GetUIHP() => default!;

    [ToBuild]
    public void HideAll() { }

    [ToBuild]
    public void ReturnAll() { }

    // All fade out, or in.
    [ToBuild]
    public void TotalHide() { }

    [ToBuild]
    public void TotalView() { }
}
