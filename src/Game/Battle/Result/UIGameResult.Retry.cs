using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Another try at the stage.
public sealed partial class UIGameResult
{
    /// <summary>The buttons for another try: first that of a defeat, then that of a victory.</summary>
    public ButtonObject[] btnRewardRetry = [];

    public UIFriendSelectPopup uiFriendSelectPopup;

    /// <summary>The reasons why another try isn't possible.</summary>
    public UIObjectScroll RetryTooltip;

    public void ClickRewardRetry()
    {
        if (RetryTooltip.txt.Value.Length > 0)
        {
            RetryTooltip.obj.SetActive(true);
            return;
        }
        Data.PLAY_RETRAY_STAGE = Data.STAGE_ID;
        var popup = Battle.mgrUI.popup;
        if (Account.Cash >= Data.dataSystem.GetMaxCash())
            AskFirst("SM_CashMaxNotGo");
        else if (Account.Money >= Data.dataSystem.GetMaxMoney())
            AskFirst("SM_MoneyMaxNotGo");
        else if (is_clear && StageManager.TakesCompanion && RetryCheck.Of(Mode, Data.STAGE_ID) is { } entry)
            uiFriendSelectPopup.Show(Data.PLAY_SIDE, Data.PLAY_CHAPTER, entry);
        else
            RetryGame();

        void AskFirst(string question) => popup.ShowSelect(Text.Strings(question), RetryGame);
    }

    /// <summary>Asks for the stage at once. After a victory a companion comes along only if one is chosen anew.</summary>
    public void RetryGame() =>
        InputLock.HoldUntilAnswered(
            this,
            is_clear && StageManager.TakesCompanion
                ? PlayMode.Now.SendRetry("", EPartyType.None, -1)
                : PlayMode.Now.SendRetry()
        );

    // A press anywhere hides the reasons.
    protected override void OnUpdate()
    {
        if (RetryTooltip.obj.IsActive && Input.TouchBegan)
            RetryTooltip.obj.SetActive(false);
    }

    /// <summary>The room around the reasons, both sides together.</summary>
    static readonly Vector2 TooltipMargins = new(40, 24);

    /// <summary>Finds out what speaks against another try, and writes its price on the buttons.</summary>
    void CheckRetry()
    {
        RetryTooltip.txt.Value = "";
        if (RetryCheck.Of(Mode, Data.STAGE_ID) is not { } entry)
            return;
        var text = RetryTooltip.txt;
        text.Value = string.Join('\n', RetryCheck.Reasons(entry, Account).Select(Text.Strings));
        float width = Math.Min(text.PreferredWidth, text.Rect.Width);
        RetryTooltip.rect.Size = new Vector2(width, text.PreferredHeight) + TooltipMargins;
        foreach (var it in btnRewardRetry)
        {
            if (it.Get<PriceTag>() is { } price)
                price.SetData(entry.Coin, entry.Price, entry.FullPrice);
            it.Get<ButtonLook>()?.IsClosed = text.Value.Length > 0;
        }
    }
}
