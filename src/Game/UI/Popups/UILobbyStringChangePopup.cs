using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Lets the player write something that the server keeps: a name, a line about themselves, or a guild's notice.
/// </summary>
public sealed class UILobbyStringChangePopup : UIPopupBase
{
    public enum ChangeMode
    {
        AccountNameChange,
        ProfileChange,
        GuildNoticeChange,
    }

    public InputFocus m_Input;
    public ButtonObject m_Cancel;
    public ButtonObject m_ConFirm;

    /// <summary>Tells what the player should write, or what is wrong with it.</summary>
    public Text m_ChangeInputTitle;

    /// <summary>Tells more about it, such as how long it may be.</summary>
    public Text m_ChangeInputDesc;

    /// <summary>The view with the field to type into.</summary>
    public Node m_ChangeInputObj;

    /// <summary>The view with the new name, when the server has taken it.</summary>
    public Node m_ChangeSuccessObj;
    public Text m_ChangeSuccessTitle;
    public Text m_ChangeSuccessName;

    /// <param name="isFirst">Whether the player has no name yet, and has to choose one.</param>
    /// <param name="valueFncCancel">Called when the player changes nothing, or has read that the new name is taken over.</param>
    /// <param name="valFncConfirm">Gets a guild's new notice. The popup itself sends names and lines to the server.</param>
    /// <param name="message">The guild's present notice.</param>
    public void ShowPopup(
        ChangeMode mode,
        bool isFirst,
        Action? valueFncCancel = null,
        Action<string>? valFncConfirm = null,
        string message = ""
    )
    {
        m_ChangeMode = mode;
        m_is_first = isFirst;
        fncCancel = valueFncCancel;
        fncConfirm = valFncConfirm;
        turn++;
        Ask();
        m_Input.Limit = MaxLength;
        m_Input.Value = mode == ChangeMode.ProfileChange ? NetworkManager.ins.userData.Message : message;
        m_Cancel.obj.SetActive(!isFirst);
        var answer = m_ConFirm.obj.Rect;
        answer.Anchored = answer.Anchored with { X = isFirst ? XAlone : XBesideCancel };
        Show();
        ShowView(m_ChangeInputObj);
        Type(m_Input);
    }

    public void OnClickSendConFirm()
    {
        string text = m_Input.Value;
        if (WhatIsWrong(text) is { } fault)
        {
            Refuse(fault);
            return;
        }
        switch (m_ChangeMode)
        {
            case ChangeMode.AccountNameChange:
                NetworkManager.ins.SendName(text, Answer());
                break;
            case ChangeMode.ProfileChange:
                NetworkManager.ins.SendUserMessage(text, Answer());
                break;
            default:
                PLAY_DATA.ins.dataFiltering.BadTextChange(ref text);
                Hide();
                fncConfirm?.Invoke(text);
                break;
        }
    }

    /// <summary>Closes the popup, except while the player still has to choose a first name.</summary>
    public void OnClickCancel()
    {
        if (m_is_first && !m_ChangeSuccessObj.IsActive)
            return;
        var cancel = fncCancel;
        fncCancel = null;
        Hide();
        cancel?.Invoke();
    }

    protected override int BackOrder => WriteOrder;

    // The first name has to be chosen: the key does nothing then.
    protected override void ClickBack() => OnClickCancel();

    // Where the button that confirms stands: with the other one beside it, or alone in the middle.
    const float XBesideCancel = 456;
    const float XAlone = 312;

    ChangeMode m_ChangeMode;
    bool m_is_first;

    // Counts how often the popup was opened, so that an answer to an earlier text is left out.
    int turn;
    Action? fncCancel;
    Action<string>? fncConfirm;

    /// <summary>The words about a kind of text that the player can write.</summary>
    /// <param name="Title">The key of the sentence that asks for the text. A name's one tells how many changes are left.</param>
    /// <param name="Rules">The key of the rules for it, which may have a place for the most letters.</param>
    /// <param name="TooLong">The key of the message about a text with more letters.</param>
    sealed record Words(string Title, string Rules, string TooLong);

    static readonly Dictionary<ChangeMode, Words> words = new()
    {
        [ChangeMode.AccountNameChange] = new(
            Title: "SM_NickName_Change",
            Rules: "SM_NickName_Limit",
            TooLong: "SM_NickNameExcess"
        ),
        [ChangeMode.ProfileChange] = new(
            Title: "SM_Inatruction_Write",
            Rules: "SM_Inatruction_Limit",
            TooLong: "SM_IntroductionExcess"
        ),
        [ChangeMode.GuildNoticeChange] = new(
            Title: "SM_GuildNoticeWrite",
            Rules: "SM_GuildNoticeWriteCount",
            TooLong: "SM_IntroductionExcess"
        ),
    };

    int MaxLength =>
        m_ChangeMode switch
        {
            ChangeMode.AccountNameChange => PLAY_DATA.ins.dataSystem.GetInt("NickNameMaxCount", CDefine.MaxName),
            ChangeMode.ProfileChange => PLAY_DATA.ins.dataSystem.GetInt("IntroduceMaxCount", CDefine.MaxMessage),
            _ => PLAY_DATA.ins.dataSystem.GetInt("GuildInfoMaxCount", CDefine.MaxMessage),
        };

    void Ask()
    {
        var (title, rules, _) = words[m_ChangeMode];
        int changesLeft =
            PLAY_DATA.ins.dataSystem.GetInt("NickNameChangeCount", 0) - NetworkManager.ins.userData.NameChange;
        m_ChangeInputTitle.Value = m_is_first
            ? Text.Strings("SM_NickName_Write")
            : Utility.Fill(Text.Strings(title), changesLeft);
        m_ChangeInputDesc.Value = Utility.Fill(Text.Strings(rules), MaxLength);
    }

    /// <summary>The key of the message about a text that can't be used; null if it can.</summary>
    string? WhatIsWrong(string text)
    {
        bool isName = m_ChangeMode == ChangeMode.AccountNameChange;
        if (isName)
        {
            // An empty text is too short; it isn't the old name of a player who has none yet.
            if (text.Length > 0 && text == NetworkManager.ins.userData.Name)
                return "SM_SameNickNameNot";
            if (text.Length < PLAY_DATA.ins.dataSystem.GetInt("NickNameMinCount", CDefine.MinName))
                return "SM_NickNameLack";
        }
        if (text.Length > MaxLength)
            return words[m_ChangeMode].TooLong;
        bool hasSigns = isName ? Utility.CheckSpecialString(text) : Utility.CheckSpecialStringAfterRemovingSpaces(text);
        return hasSigns || Utility.HangleCheck(text) ? "SM_WordUseNot" : null;
    }

    /// <summary>Handles the server's answer, unless the popup was closed or opened again meanwhile.</summary>
    Action<string, Result> Answer()
    {
        int thisTurn = turn;
        return (answer, result) =>
        {
            if (IsOpen && thisTurn == turn)
                StringChangeResult(answer, result);
        };
    }

    void StringChangeResult(string answer, Result result)
    {
        if (result == Result.Success && m_ChangeMode == ChangeMode.AccountNameChange)
        {
            m_ChangeSuccessTitle.Value = Text.Strings(m_is_first ? "SM_NickNameSuccese" : "SM_NickNameSucceseChange");
            m_ChangeSuccessName.Value = $"[{answer}]";
            ShowView(m_ChangeSuccessObj);
            MoveAgain();
        }
        else if (result == Result.Success)
            Hide();
        else
            Refuse(result, answer);
    }

    void Refuse(Result result, string answer)
    {
        string typed = m_Input.Value;
        Refuse(
            result switch
            {
                Result.SE_DuplicatedName => "SM_NickNameUseNot2",
                Result.SE_BadWordName or Result.SE_BadWordMessage => "SM_WordUseNot",
                _ => result.ToString(),
            }
        );
        if (result is Result.SE_BadWordName or Result.SE_BadWordMessage)
            // The server has covered the words.
            m_Input.SetQuietly(answer);
        else if (m_ChangeMode == ChangeMode.AccountNameChange)
        {
            m_ChangeInputDesc.Value = $"[{typed}]";
            m_Input.SetQuietly("");
        }
    }

    void Refuse(string key)
    {
        m_ChangeInputTitle.Value = Text.Strings(key);
        m_ChangeInputDesc.Value = "";
        m_Input.MarkWrong(true);
        // The player types on, also after Enter, which ends typing first.
        After(0, TypeOn);
    }

    void TypeOn() => Type(m_Input);

    void ShowView(Node view)
    {
        m_ChangeInputObj.SetActive(view == m_ChangeInputObj);
        m_ChangeSuccessObj.SetActive(view == m_ChangeSuccessObj);
    }
}
