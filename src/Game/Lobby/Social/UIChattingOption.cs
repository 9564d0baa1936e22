using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The options of the chat: font size and channel.</summary>
public sealed class UIChattingOption : UIPopupBase
{
    /// <summary>A sample text in the chosen size.</summary>
    public Text txtFontSizeValue;
    public CountStepper countFont;
    public Node objChannel;
    public CountStepper countChannel;

    /// <param name="hasChannels">Whether the chat has channels. That of the guild has none.</param>
    public void Show(int fontSize, bool hasChannels)
    {
        Show();
        var system = PLAY_DATA.ins.dataSystem;
        countFont.SetRange(system.GetInt("ChattingFontMin", 20), system.GetInt("ChattingFontMax", 40), fontSize);
        objChannel.SetActive(hasChannels);
        int channel = NetworkManager.ins.ChatChannelNO;
        countChannel.SetRange(0, Math.Max(channel, PLAY_DATA.ins.dataChat.MaxChatChannel - 1), channel);
        txtFontSizeValue.FontSize = countFont.Count;
    }

    public void ClickOK()
    {
        Hide();
        LobbyManager.ins.Find<UIChatting>()!.OptionPopupOK(countFont.Count, countChannel.Count);
    }

    protected override void CreateList() => countFont.Change.Add(it => txtFontSizeValue.FontSize = it);
}
