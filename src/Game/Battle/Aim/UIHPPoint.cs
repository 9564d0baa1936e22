using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An arrow at the edge of the picture to an enemy that isn't in it.</summary>
public sealed class UIHPPoint : Component
{
    public Color Color_Enemy;
    public Color Color_Item;
    public Node obj;
    public Rect rect;
    public UIObject uiPoint;
    public UIObject2 uiHp;
    public Node objQuest;

    [Fresh]
    public Enemy? enemy;

    [Fresh]
    public UIHP parentHP;
    public bool is_view;

    [ToBuild]
    public void Init(UIHP marker) { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void UpdatePoint() { }
}
