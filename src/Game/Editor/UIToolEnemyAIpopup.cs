using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lets the user choose a condition or an action for a rule, or asks for a number.</summary>
public sealed class UIToolEnemyAIpopup : Component
{
    public ButtonObject btnBack;
    public ButtonObject btnClose;
    public Text txtTitle;

    /// <summary>The present choice.</summary>
    public ButtonObject current;
    public ScrollView scroll;

    /// <summary>The template for an entry of the list.</summary>
    public ButtonObject btnCode;
    public Node objCodes;
    public Node objCreate;
    public Text txtCreate;
    public InputFocus if_createAI;
    public Text txtPlaceholderCrate;
    public ButtonObject btnCreateAI;
    public ButtonObject btnCloseCreate;

    public void Init()
    {
        SetActive(false);
        btnCode.SetActive(false);
        btnBack.fncOnClick = btnClose.fncOnClick = btnCloseCreate.fncOnClick = _ => Close();
        btnCreateAI.fncOnClick = _ => Create();
        if_createAI.Submit.Add(_ => Create());
    }

    /// <param name="opener">The button with the present choice. Its colour tells conditions from actions.</param>
    public void Choose<TCode>(
        string title,
        ButtonObject opener,
        IEnumerable<TCode> codes,
        Func<TCode, string> labelOf,
        Action<TCode> take
    )
    {
        var (now, color) = (opener.txt!.Value, opener.txt.Color);
        Open(isNumber: false);
        txtTitle.Value = Text.Strings(title);
        current.txt!.Value = now;
        // Codes with the same words are offered once.
        TCode[] offers = [.. codes.DistinctBy(labelOf)];
        list.ShowCopies(btnCode, offers.Length);
        foreach (var (button, code) in list.Zip(offers))
        {
            string label = labelOf(code);
            button.txt!.Value = label;
            button.ActiveHit(false);
            button.txt.Color = color;
            button.ActiveHit(label == now);
            button.fncOnClick = _ =>
            {
                Close();
                take(code);
            };
        }
        scroll.Offset = default;
    }

    /// <param name="take">Takes the number. Returns false if it can't be used; the question stays open then.</param>
    public void Ask(string title, string hint, Func<int, bool> take)
    {
        Open(isNumber: true);
        create = take;
        txtCreate.Value = Text.Strings(title);
        txtPlaceholderCrate.Value = Text.Strings(hint);
        if_createAI.SetQuietly("");
        if_createAI.MarkWrong(false);
        if_createAI.Focus();
    }

    public void Close() => SetActive(false);

    readonly List<ButtonObject> list = [];
    Func<int, bool> create = static _ => true;

    void Open(bool isNumber)
    {
        SetActive(true);
        objCodes.SetActive(!isNumber);
        objCreate.SetActive(isNumber);
    }

    void Create()
    {
        if (
            int.TryParse(if_createAI.Value, CultureInfo.InvariantCulture, out int number)
            && number > 0
            && create(number)
        )
        {
            Close();
            return;
        }
        if_createAI.MarkWrong(true);
        if (!ToolManager.ins.popup.IsOpen)
            if_createAI.Focus();
    }
}
