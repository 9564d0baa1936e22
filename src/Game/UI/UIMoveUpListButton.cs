using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Brings a long list back to its top. There is one in the lobby, which lies in the list that is open.</summary>
public sealed class UIMoveUpListButton : Component
{
    public Node obj;
    public Rect rect;
    public ButtonObject btn;

    /// <summary>The room that a list keeps free below its last row while the button is shown.</summary>
    public int H = 400;

    /// <summary>Set by the screen whose list it is at the moment.</summary>
    public Action? fncClick;

    public void Init()
    {
        SetActive(false);
        btn.btn.Click.Add(ClickBtn);
    }

    public void SetParent(Rect parent)
    {
        if (ReferenceEquals(obj.Parent, parent.Node))
            return;
        obj.SetParent(parent, keepPlace: false);
        obj.LocalPosition = obj.LocalPosition with { Z = 0 };
        rect.Anchored = Vector2.Zero;
        obj.LocalScale = Vector3.One;
    }

    public void SetPosition(float x, float y) => rect.Anchored = new Vector2(x, y);

    public void ClickBtn() => fncClick?.Invoke();
}
