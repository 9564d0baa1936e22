using Vimra.Engine;
using static Vimra.Game.UIChattingListData;

namespace Vimra.Game;

/// <summary>A line of the chat, in one of three layouts.</summary>
public sealed class UIChattingItem : UIReuseScrollViewCell<UIChattingListData>
{
    public ChatForm other;
    public ChatForm me;
    public ChatForm system;

    /// <summary>Called when the player presses the picture of another player.</summary>
    public Action<P_UserSimpleData>? Chosen;

    public override void ResetData()
    {
        var form = m_Data.Type switch
        {
            ChatCellType.Me => me,
            ChatCellType.Other => other,
            _ => system,
        };
        other.SetActive(form == other);
        me.SetActive(form == me);
        system.SetActive(form == system);
        form.Show(m_Data);
    }

    public void ClickOtherCard()
    {
        if (m_Data.User is { } user)
            Chosen?.Invoke(user);
    }
}

/// <summary>A layout for a line: of other players, of the player, or for news.</summary>
public sealed class ChatForm : Component
{
    public PlayerPortrait? face;
    public Text? txtName;

    /// <summary>Shown on a private line.</summary>
    public Node? objImgChat;
    public Image? objChatBG;
    public Text txtComment;

    /// <summary>The age of the line. The note about a channel has none.</summary>
    public Text txtTime;

    /// <summary>Marks news.</summary>
    public Node? objNotice;

    public void Show(UIChattingListData row)
    {
        txtComment.FontSize = row.FontSize;
        txtComment.Value = row.Message;
        txtTime.Value = row.Age;
        if (row.Type == ChatCellType.System)
        {
            txtComment.Rect.Height = row.TextHeight + 1;
            txtTime.SetActive(!row.IsEnterLine);
            objNotice!.SetActive(!row.IsEnterLine);
            return;
        }
        objChatBG!.Color = row.IsPrivate ? Color.Named("shield").WithAlpha(PrivateAlpha) : usual;
        var account = NetworkManager.ins.userData;
        face!.Show(row.Type == ChatCellType.Me ? account.Thumbnail : row.User?.Thumbnail ?? "");
        face.Light(row.IsFriend ? Color.Accent : null);
        txtName!.Value = row.Name;
        if (row.Type == ChatCellType.Other)
            txtName.Color = row.IsFriend ? Color.Accent : Color.Named("soft");
        objImgChat!.SetActive(row.IsPrivate);
    }

    protected override void OnCreated() => usual = objChatBG.OrNull()?.Color ?? default;

    /// <summary>The alpha of the bubble of a private line.</summary>
    const float PrivateAlpha = 0.24f;

    /// <summary>The colour of a bubble that everybody can read.</summary>
    [Copied]
    Color usual;
}
