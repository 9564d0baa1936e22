using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The effects of a boost card at one of its grades.</summary>
public sealed class UIBoostCardInfo : Component
{
    public UILobbyBoostCardMini card;
    public Stars imgStars;
    public Text txt;

    public void SetData(BOOSTCARD_DATA data)
    {
        card.SetData(data.Id);
        imgStars.Count = data.Grade;
        txt.Value = string.Join('\n', Utility.GetBoostSkillTexts(data, isDetailed: false).Select(static it => it.Text));
    }
}
