using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The choice of a language. It takes effect when the options are saved, and the game then restarts.</summary>
public sealed class UILanguagePopup : UIPopupBase
{
    public Text txtCurrent;
    public Rect sheet;
    public UIReuseGrid grid;

    /// <summary>The marked language; null if there is none.</summary>
    public STRING_DATA? Marked { get; private set; }

    /// <param name="value">The row of the language option.</param>
    public void Show(UILobbyOptionItem value)
    {
        item = value;
        // Languages that this device can't display are left out: the player couldn't find the way back.
        var languages = ins.strLang.dic.Values.Where(static it => Text.CanShow(it.Value)).ToList();
        Marked = Current;
        txtCurrent.Value = Current?.Value ?? "";
        sheet.Height = FrameHeight + Math.Min(languages.Count, MaxRows) * grid.RowStep;
        Show();
        grid.ChangeItem(languages);
    }

    public void Mark(STRING_DATA language)
    {
        Marked = language;
        grid.VisibleCellAllUpdate();
    }

    /// <summary>Asks whether to change to the marked language. The present one only closes the popup.</summary>
    public void ClickYes()
    {
        if (Marked is not { } language || language == Current)
        {
            Hide();
            return;
        }
        LobbyManager.ins?.popup.ShowSelect(
            Utility.Fill(Text.Strings("SM_LanguageChangePopup"), language.Value),
            () =>
            {
                Hide();
                item.Choose(OptionOf(language));
            }
        );
    }

    // With more languages, the list scrolls.
    const int MaxRows = 6;

    // The height of everything above and below the rows, in canvas units.
    const float FrameHeight = 256;

    UILobbyOptionItem item;

    static STRING_DATA? Current => ins.LanguageOf(ins.GetOption(OP_KEY.IS_LANG));
}

/// <summary>A language in the list.</summary>
public sealed class UILanguageCell : UIReuseScrollViewCell<STRING_DATA>
{
    public Text txtName;
    public Node ring;
    public Node objHit;

    public override void ResetData()
    {
        txtName.Value = m_Data.Value;
        bool isMarked = Popup.Marked == m_Data;
        ring.SetActive(isMarked);
        objHit.SetActive(isMarked);
    }

    public void OnClick() => Popup.Mark(m_Data);

    UILanguagePopup Popup => GetAbove<UILanguagePopup>()!;
}
