using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row that is a text, for plain lists and wheels.</summary>
public sealed class UIScrollItem : UIReuseScrollViewCell<string>
{
    public Text txtName;

    /// <summary>Marks the chosen row.</summary>
    public Node? ring;

    /// <summary>Called on a click; null to bring the row to the start of the list, or to the middle of a wheel.</summary>
    public Action<UIScrollItem>? m_OnClick;

    public override void ResetData() => txtName.Value = m_Data;

    public override void SetSelect(bool select)
    {
        ring.OrNull()?.SetActive(select);
        txtName.Style = select ? "strong" : "rest";
    }

    public void OnClick()
    {
        if (m_OnClick is not null)
            m_OnClick(this);
        else
            GetAbove<UIReuseGrid>()!.SetPosition(Index, 0.3f);
    }
}
