using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The choice of a language. Before another one is taken, the player is asked, because the game restarts for it.
/// </summary>
public sealed class UILanguagePopup : UIPopupBase
{
    public Text txtCurrent;
    public Rect sheet;
    public UIReuseGrid grid;

    /// <summary>Called when the player has confirmed another language and the restart.</summary>
    public Action? Agreed;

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
        sheet.Height = Frame + Math.Min(languages.Count, MostRows) * RowStep;
        Show();
        grid.ChangeItem(languages);
    }

    /// <summary>Marks a language and asks whether to change to it. The present one only closes the popup.</summary>
    public void Choose(STRING_DATA language)
    {
        if (language == Current)
        {
            Hide();
            return;
        }
        Mark(language);
        LobbyManager.ins?.popup.ShowSelect(
            Utility.Fill(Text.Strings("SM_LanguageChangePopup"), language.Value),
            () =>
            {
                Hide();
                item.Choose((language.id - 1) * 0.01f);
                Agreed?.Invoke();
            },
            () => Mark(Current),
            "SM_Btn_Change"
        );
    }

    const int MostRows = 6;
    const float RowStep = 72;

    // The height of everything above and below the rows, in canvas units.
    const float Frame = 256;

    UILobbyOptionItem item;

    void Mark(STRING_DATA? language)
    {
        Marked = language;
        grid.VisibleCellAllUpdate();
    }

    static STRING_DATA? Current => ins.strLang.dic.GetValueOrDefault(ToCount(ins.GetOption(OP_KEY.IS_LANG)) + 1);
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

    public void OnClick() => Popup.Choose(m_Data);

    UILanguagePopup Popup => GetAbove<UILanguagePopup>()!;
}
