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
    public void Choose(string title, ButtonObject opener, IEnumerable<(string Label, Action Take)> offers)
    {
        var (now, color) = (opener.txt!.Value, opener.txt.Color);
        Open(isNumber: false);
        txtTitle.Value = Text.Strings(title);
        current.txt!.Value = now;
        int count = 0;
        // Codes with the same words are offered once.
        foreach (var (label, take) in offers.DistinctBy(static it => it.Label))
        {
            if (count == list.Count)
                list.Add(Node.Copy(btnCode, btnCode.Node.Parent));
            var button = list[count++];
            button.SetActive(true);
            button.txt!.Value = label;
            button.ActiveHit(false);
            button.txt.Color = color;
            button.ActiveHit(label == now);
            button.fncOnClick = _ =>
            {
                Close();
                take();
            };
        }
        for (int i = count; i < list.Count; i++)
            list[i].SetActive(false);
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
        if_createAI.Get<InputLook>()?.IsWrong = false;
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
        if_createAI.Get<InputLook>()?.IsWrong = true;
        if (!ToolManager.ins.popup.IsOpen)
            if_createAI.Focus();
    }
}
