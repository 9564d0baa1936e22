using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The message box: a notice, or a question with its answers. Messages that come while one is open wait until the player has
/// answered it.
/// </summary>
public sealed partial class UIPopup : UIPopupBase, IMessageBox
{
    public ButtonObject btnCancel;
    public ButtonObject btnOK;
    public ButtonObject btnYes;

    /// <summary>Does something and leaves the box open, see <see cref="ShowSelectNone"/>.</summary>
    public ButtonObject? btnNone;

    /// <summary>The safe answer to questions whose yes loses or skips something. It is the bright button there.</summary>
    public ButtonObject btnKeep;

    /// <summary>Says yes to a question whether to lose something for good.</summary>
    public ButtonObject btnDelete;

    /// <summary>Says yes to a question whether to skip something.</summary>
    public ButtonObject btnSkip;
    public Stack words;
    public Rect sheet;

    /// <summary>The first sentence.</summary>
    public Text txt;

    /// <summary>The rest of the message, written smaller.</summary>
    public Text txtMore;

    /// <summary>Shown if a yes costs something.</summary>
    public Node objMoney;
    public Image imgMoney;
    public Text txtMoneyCount;

    /// <summary>Called whenever a message comes on screen.</summary>
    public Action? fncShow;

    public void Init(Action? valueShow = null) => fncShow = valueShow;

    /// <summary>Shows a notice. An empty text shows nothing.</summary>
    public void Show(string str, Action? valueOK = null) => Add(new Message(str, Buttons.OK) { OK = valueOK });

    /// <summary>Shows a notice that closes with a press beside it, or when the next message comes.</summary>
    public void ShowNoneOk(string str) => Add(new Message(str, Buttons.Nothing));

    /// <param name="strYes">The key of the yes button's text.</param>
    public void ShowSelect(string str, Action? valueOK, string? strYes = null) =>
        ShowSelect(str, valueOK, valueCancel: null, strYes);

    public void ShowSelect(string str, Action? valueOK, Action? valueCancel, string? strYes = null) =>
        Add(
            new Message(str, Buttons.YesAndCancel)
            {
                OK = valueOK,
                Cancel = valueCancel,
                Yes = TextOf(strYes),
            }
        );

    /// <summary>Asks a question. The buttons get these texts, which are no keys here.</summary>
    public void ShowSelect(string str, Action? valueOK, Action? valueCancel, string strYes, string strNo) =>
        Add(
            new Message(str, Buttons.YesAndCancel)
            {
                OK = valueOK,
                Cancel = valueCancel,
                Yes = NullIfEmpty(strYes),
                No = NullIfEmpty(strNo),
            }
        );

    /// <summary>
    /// Asks on the way out whether to save. The cross and the back key take neither answer: the player stays, and so do the
    /// changes.
    /// </summary>
    /// <param name="strSave">The key of the text of the button that saves; empty for the usual one.</param>
    /// <param name="strLeave">The key of the text of the button that gives the changes up; empty for the usual one.</param>
    public void ShowSave(string str, Action save, Action leave, string strSave = "", string strLeave = "") =>
        Add(
            new Message(str, Buttons.YesAndCancel)
            {
                OK = save,
                Cancel = leave,
                Yes = TextOf(strSave),
                No = TextOf(strLeave),
                MayStay = true,
            }
        );

    /// <summary>Asks a question whose yes loses something for good.</summary>
    /// <param name="strYes">The key of the yes button's text.</param>
    public void ShowDelete(string str, Action? valueOK, string strYes) =>
        Add(new Message(str, Buttons.KeepAndDelete) { OK = valueOK, Yes = TextOf(strYes) });

    /// <summary>Asks whether to leave something out: the bright answer goes on with it, and so does the back key.</summary>
    /// <param name="strSkip">The key of the text of the button that skips.</param>
    /// <param name="strGoOn">The key of the text of the button that goes on.</param>
    public void ShowSkip(string str, Action skip, Action goOn, string strSkip, string strGoOn) =>
        Add(
            new Message(str, Buttons.KeepAndSkip)
            {
                OK = skip,
                Cancel = goOn,
                Yes = TextOf(strSkip),
                No = TextOf(strGoOn),
            }
        );

    /// <summary>Asks a question whose second button does something and leaves the box open.</summary>
    public void ShowSelectNone(string str, Action? valueOK, string? strYes = null) =>
        Add(new Message(str, Buttons.ActionAndCancel) { OK = valueOK, Yes = TextOf(strYes) });

    /// <summary>Asks a question whose yes costs something.</summary>
    /// <param name="strYes">The key of the yes button's text; an empty one leaves the button without any.</param>
    public void ShowUseMoney(string str, RewardType type, long moneyCount, Action? valueOK, string? strYes = null) =>
        Add(Cost(str, UIModelThumbs.Current?.GetGoodsSprite(type), moneyCount, valueOK, strYes));

    /// <param name="goods">What a yes costs, such as a ticket.</param>
    public void ShowUseMoney(string str, Sprite? goods, long moneyCount, Action? valueOK, string? strYes = null) =>
        Add(Cost(str, goods, moneyCount, valueOK, strYes));

    public void ClickOK()
    {
        var follow = now?.OK;
        Hide();
        follow?.Invoke();
    }

    public void ClickNone()
    {
        if (now is not { OK: { } follow } message)
            return;
        now = message with { OK = null };
        follow();
    }

    public void ClickCancel()
    {
        var follow = now?.Cancel;
        Hide();
        follow?.Invoke();
    }

    /// <summary>Closes a notice after a press beside it. A question has to be answered.</summary>
    public void ClickLockPlane()
    {
        if (now?.Buttons is Buttons.OK or Buttons.Nothing)
            ClickOK();
    }

    /// <summary>Closes the message without calling its actions, and shows the next one that waits.</summary>
    public override void Hide()
    {
        if (!IsOpen)
            return;
        now = null;
        base.Hide();
        if (list.TryDequeue(out var next))
            Bring(next);
    }

    /// <summary>
    /// Keeps the buttons from leading a guide on: in battle, messages tell of things that no guide has asked for.
    /// </summary>
    public void TutorialDisable()
    {
        foreach (var it in (ButtonObject?[])[btnCancel, btnYes, btnOK, btnNone, btnKeep, btnDelete, btnSkip])
            it.OrNull()?.m_IsTutorial = false;
    }

    protected override int BackOrder => MessageOrder;

    // The back key says yes to a notice, because behind some of them the game has to go on.
    protected override void ClickBack()
    {
        if (now?.Buttons is Buttons.OK or Buttons.Nothing)
            ClickOK();
        else if (now is { MayStay: true })
            Hide();
        else
            ClickCancel();
    }

    enum Buttons
    {
        OK,
        Nothing,
        YesAndCancel,
        ActionAndCancel,
        KeepAndDelete,
        KeepAndSkip,
    }

    sealed record Message(string Text, Buttons Buttons)
    {
        public Action? OK { get; init; }
        public Action? Cancel { get; init; }

        /// <summary>The text of the button that says yes; null for the usual one.</summary>
        public string? Yes { get; init; }

        /// <summary>The text of the button that says no; null for the usual one.</summary>
        public string? No { get; init; }

        /// <summary>Whether a cross and the back key close the question without an answer.</summary>
        public bool MayStay { get; init; }

        /// <summary>The sign of the currency that a yes costs; null for none.</summary>
        public Sprite? Goods { get; init; }

        /// <summary>The amount that a yes costs; null for nothing.</summary>
        public long? Cost { get; init; }
    }

    // The height of the sheet around the words: its edges and buttons.
    const float FrameHeight = 224;

    // The sheet grows with a long message, within these limits.
    const float MinHeight = 384;
    const float MaxHeight = 1160;

    /// <summary>The messages that wait until the one on screen has been answered.</summary>
    readonly Queue<Message> list = [];

    /// <summary>The message on screen; null while the box is closed.</summary>
    Message? now;

    static Message Cost(string text, Sprite? goods, long count, Action? yes, string? strYes) =>
        new(text, Buttons.YesAndCancel)
        {
            OK = yes,
            Yes = strYes is null ? null : Text.Strings(strYes),
            Goods = goods,
            Cost = count,
        };

    static string? NullIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    /// <summary>The text of a key; null for no key.</summary>
    static string? TextOf(string? key) => string.IsNullOrEmpty(key) ? null : Text.Strings(key);

    void Add(Message message)
    {
        if (string.IsNullOrWhiteSpace(message.Text))
            return;
        if (IsOpen && now is { Buttons: not Buttons.Nothing })
            list.Enqueue(message);
        else
            Bring(message);
    }

    /// <summary>Finds the end of the first sentence. That is written large, and the rest explains it.</summary>
    static int EndOfFirstSentence(string text)
    {
        for (int i = 0; i < text.Length - 1; i++)
            if (text[i] == '\n')
                return i;
            else if (text[i] is '。' or '？' || text[i] is '.' or '?' && text[i + 1] is ' ' or '\n')
                return i + 1;
        return text.Length;
    }

    void Bring(Message message)
    {
        now = message;
        fncShow?.Invoke();
        Service<ILoadingIndicator>.Found?.Hide();
        ShowCost(message);
        ShowWords(message.Text.Trim());
        ShowButtons(message);
        Show();
    }

    void ShowCost(Message message)
    {
        objMoney.SetActive(message.Cost is not null);
        txtMoneyCount.Value = $"{message.Cost:#,0}";
        imgMoney.SetActive(message.Goods is not null);
        imgMoney.Sprite = message.Goods;
    }

    /// <summary>Writes the text, and makes the sheet as high as it needs.</summary>
    void ShowWords(string text)
    {
        int end = EndOfFirstSentence(text);
        txt.Value = text[..end];
        txtMore.Value = text[end..].Trim();
        txtMore.Node.SetActive(txtMore.Value.Length > 0);
        sheet.Height = MaxHeight;
        words.LayOut();
        sheet.Height = Math.Clamp(words.Rect.Height + FrameHeight, MinHeight, MaxHeight);
    }

    void ShowButtons(Message message)
    {
        var buttons = message.Buttons;
        btn.OrNull()?.obj.SetActive(message.MayStay);
        btnOK.obj.SetActive(buttons == Buttons.OK);
        btnYes.obj.SetActive(buttons == Buttons.YesAndCancel);
        btnNone.OrNull()?.obj.SetActive(buttons == Buttons.ActionAndCancel);
        btnCancel.obj.SetActive(buttons is Buttons.YesAndCancel or Buttons.ActionAndCancel);
        btnKeep.obj.SetActive(buttons is Buttons.KeepAndDelete or Buttons.KeepAndSkip);
        btnDelete.obj.SetActive(buttons == Buttons.KeepAndDelete);
        btnSkip.obj.SetActive(buttons == Buttons.KeepAndSkip);
        btnOK.txt!.Value = Text.Strings("SM_Btn_OK");
        btnYes.txt!.Value = btnSkip.txt!.Value = message.Yes ?? Text.Strings("SM_Btn_OK");
        btnNone.OrNull()?.txt!.Value = message.Yes ?? Text.Strings("SM_Btn_OK");
        btnDelete.txt!.Value = message.Yes ?? Text.Strings("SM_Btn_Delete");
        btnCancel.txt!.Value = btnKeep.txt!.Value = message.No ?? Text.Strings("SM_Btn_Cancel");
    }
}
