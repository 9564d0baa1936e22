using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks the player to type something.</summary>
public sealed class UIWritePopup : UIPopupBase
{
    public Text txtTitle;
    public Text txtSub;
    public InputFocus input;
    public ButtonObject btnOK;

    /// <param name="phrase">What has to be typed exactly; empty when anything will do.</param>
    public void Show(string title, string sub, string phrase, Action<string> done)
    {
        (txtTitle.Value, txtSub.Value) = (title, sub);
        (this.phrase, this.done) = (phrase, done);
        input.Value = "";
        Refresh(input.Value);
        Show();
        Type(input);
    }

    public void ClickOK()
    {
        if (IsRight(input.Value))
            done(input.Value);
    }

    public void Refresh(string typed) => btnOK.btn.IsInteractable = IsRight(typed);

    protected override int BackOrder => WriteOrder;

    string phrase = "";
    Action<string> done = static _ => { };

    bool IsRight(string typed) => phrase.Length > 0 ? typed == phrase : typed.Length > 0;
}
