using Vimra.Engine;
using static Vimra.Game.UIChattingListData;

namespace Vimra.Game;

/// <summary>A line of the chat in one of its three forms.</summary>
public sealed class UIChattingItem : UIReuseScrollViewCell<UIChattingListData>
{
    public ChatForm other;
    public ChatForm me;
    public ChatForm system;

    /// <summary>A press on somebody's head.</summary>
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

/// <summary>One form of a line: what others say, what the player says, or news.</summary>
public sealed class ChatForm : Component
{
    /// <summary>Head and name; they are left out where the same pilot goes on.</summary>
    public Node? head;
    public Rect? room;
    public PilotFace? face;
    public Text? txtName;

    /// <summary>Only the player can read it.</summary>
    public Node? objImgChat;
    public Text txtComment;
    public Text? txtTime;

    public void Show(UIChattingListData row)
    {
        txtComment.FontSize = row.FontSize;
        txtComment.Value = row.Message;
        if (row.Type == ChatCellType.System)
        {
            txtComment.Rect.Height = row.TextHeight + 1;
            return;
        }
        txtTime!.Value = row.Age;
        head!.SetActive(!row.GoesOn);
        // A bubble without a head moves up to where that would stand.
        room!.OffsetMax = room.OffsetMax with
        {
            Y = row.GoesOn ? 8 : -26,
        };
        if (row.GoesOn)
            return;
        var account = NetworkManager.ins.userData;
        face!.Show(row.Type == ChatCellType.Me ? account.Thumbnail : row.User?.Thumbnail ?? "");
        face.Light(row.IsFriend ? Color.Accent : null);
        txtName!.Value = row.Name;
        if (row.Type == ChatCellType.Other)
            txtName.Color = row.IsFriend ? Color.Accent : Color.Named("soft");
        objImgChat.OrNull()?.SetActive(row.IsPrivate);
    }
}
