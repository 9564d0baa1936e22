/*
 * Switches one screen between a menu of rankings and the board of a chosen one: ClickButton hides
 * the menu and opens the board, and ShowMenu does the reverse. A menu row reports its click
 * through Chosen, which Init connects to ClickButton. BackAddBeforeWindow stores the open ranking,
 * and Restore reads it to open that board again.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen of rankings: a menu of all rankings, and the board of the open one.</summary>
public sealed class UILobbyRanking : UILobbyPopupBase
{
    public Node objSelectPage;
    public UIReuseGrid grid;
    public UILobbyRankingBoard rankingBoard;

    public override bool HasStepInside => rankingBoard.IsOpen;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIRankingBtn)it).Chosen = ClickButton;
    }

    public override void Show()
    {
        base.Show();
        ShowMenu();
        grid.ChangeItem(PLAY_DATA.ins.dataRankBoard.dic.Values);
        grid.PlayIntro();
    }

    /// <summary>Opens the ranking again that the player has left for a visit, at its first side.</summary>
    public override void Restore(BeforWindow from)
    {
        // This has to come first: it ends with the menu shown and the board hidden, so calling it
        // after ClickButton would close the restored board.
        Show();
        if (from.args is [RANKING_BOARD_DATA board])
            ClickButton(board);
    }

    /// <summary>
    /// The board remembers its last ranking even when hidden, so IsOpen is tested, too. From the
    /// menu no ranking is stored, and Restore then stays on the menu.
    /// </summary>
    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            rankingBoard.OrNull() is { IsOpen: true, Board: { } board }
                ? new BeforWindow(CURRENT_POPUP, board)
                : new BeforWindow(CURRENT_POPUP)
        );

    /// <summary>
    /// With a board open, a step back leads to the menu and returns false; going home skips that
    /// step.
    /// </summary>
    public override bool Back(bool isHome)
    {
        if (isHome || !rankingBoard.IsOpen)
            return base.Back(isHome);
        Crossfade.Begin();
        ShowMenu();
        return false;
    }

    void ClickButton(RANKING_BOARD_DATA board)
    {
        Crossfade.Begin();
        LobbyManager.ins.uiTop.HideTop();
        objSelectPage.SetActive(false);
        // The first side is LightSide for a Challenge ranking and All for the others.
        rankingBoard.Show(board, UILobbyRankingBoard.SidesOf(board)[0]);
    }

    void ShowMenu()
    {
        LobbyManager.ins.uiTop.ShowTop();
        rankingBoard.Hide();
        objSelectPage.SetActive(true);
    }
}

/// <summary>A ranking in the menu.</summary>
public sealed class UIRankingBtn : UIReuseScrollViewCell<RANKING_BOARD_DATA>
{
    public Image m_Img;
    public Text txtName;
    public Text txtDesc;
    public Action<RANKING_BOARD_DATA>? Chosen;

    public override void ResetData()
    {
        m_Img.SpriteName = m_Data.Image;
        txtName.Value = Utility.GetString(m_Data.StringId, PLAY_DATA.ins.strRankBoard, isName: true);
        txtDesc.Value = Utility.GetString(m_Data.StringId, PLAY_DATA.ins.strRankBoard);
    }

    public void Click() => Chosen?.Invoke(m_Data);
}
