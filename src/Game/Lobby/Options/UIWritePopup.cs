using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks the player to type something.</summary>
public sealed class UIWritePopup : UIPopupBase
{
    public Text txtTitle;
    public Text txtSub;
    public InputFocus input;
    public ButtonObject btnCancel;
    public ButtonObject btnOK;

    /// <summary>
    /// Replaces <see cref="btnCancel"/> if a phrase is asked for. The player then loses something for good, so this is the bright
    /// button.
    /// </summary>
    public ButtonObject btnKeep;

    /// <summary>Replaces <see cref="btnOK"/> if a phrase is asked for.</summary>
    public ButtonObject btnDelete;

    /// <param name="sub">A line below the title; empty for none.</param>
    /// <param name="phrase">The phrase to be typed exactly; empty if any text will do.</param>
    /// <param name="done">Gets the text. The popup stays open until the caller closes it.</param>
    public void Show(string title, string sub, string phrase, Action<string> done)
    {
        this.phrase = phrase;
        this.done = done;
        txtTitle.Value = title;
        txtSub.Value = sub;
        input.Value = "";
        bool isPhrase = phrase.Length > 0;
        btnCancel.obj.SetActive(!isPhrase);
        btnOK.obj.SetActive(!isPhrase);
        btnKeep.obj.SetActive(isPhrase);
        btnDelete.obj.SetActive(isPhrase);
        Refresh(input.Value);
        Show();
        Type(input);
    }

    public void ClickOK()
    {
        if (IsRight(input.Value))
            done(input.Value);
    }

    /// <summary>Called for each letter: lets the player confirm once the text is right.</summary>
    public void Refresh(string typed) => btnOK.btn.IsInteractable = btnDelete.btn.IsInteractable = IsRight(typed);

    protected override int BackOrder => WriteOrder;

    string phrase = "";
    Action<string> done = static _ => { };

    bool IsRight(string typed) => phrase.Length == 0 || typed == phrase;
}
