using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A screen that shows one side at a time, opened by the choice of a side.</summary>
public interface ISideScreen
{
    void Show(SideType side);
}

/// <summary>The choice of a side before the campaign and before operations.</summary>
public sealed class UILobbySideSelect : UILobbyPopupBase
{
    /// <summary>The pages, which buttons name by their numbers. Only the campaign and operations have one at present.</summary>
    public enum ShowPage
    {
        None,
        Campaign,
        Epic,
        Guild,
        BattleRecord,
    }

    public ShowPage showPage;
    public UILobbySideSelectCampaign campaign;
    public UILobbySideSelectBattleRecord battleRecord;
    public Text txtTitle;
    public UILobbyButton btnLicense;
    public UILicenseDisplay uiLicenses;

    public override void Init()
    {
        base.Init();
        campaign.Init();
        battleRecord.Init();
    }

    public override void ShowFrom(UILobbyButton button)
    {
        Show((ShowPage)button.idx);
        if (showPage == ShowPage.Campaign)
            AttributionManger.Instance.SendData(AttributionManger.Enter_Freeplay);
    }

    public override void Restore(BeforWindow from) => Show(from.args is [ShowPage page, ..] ? page : ShowPage.Campaign);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, showPage));

    public void Show(ShowPage page)
    {
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        showPage = page;
        campaign.Hide();
        battleRecord.Hide();
        var chosen = PageOf(page);
        if (chosen != null)
            chosen.Show();
        txtTitle.Value = chosen == null ? "" : chosen.Title;
        btnLicense.Refresh();
        btnLicense.objBubble.OrNull()?.SetActive(uiLicenses.SetData() && btnLicense.IsOpen);
    }

    /// <summary>Opens the licences, or tells why they are locked. From there, back leads here again.</summary>
    public void ClickLicense()
    {
        var lobby = LobbyManager.ins;
        if (btnLicense.IsOpen)
            lobby.uiTop.GoOn(() => lobby.uiLobby.Open(btnLicense));
        else
            lobby.uiLobby.Open(btnLicense);
    }

    /// <summary>
    /// Adds a screen that shows one side at a time to the places of shortcuts. A shortcut that names no side leads to the choice
    /// of one.
    /// </summary>
    public static void Join(RADER_DATA_LIST.RaderCode code, ISideScreen screen)
    {
        var page = code == RADER_DATA_LIST.RaderCode.CampaignMove ? ShowPage.Campaign : ShowPage.BattleRecord;
        LobbyManager.ins.Places[code] = new()
        {
            WhyNot = to => to.Number == 0 ? "" : Choice.PageOf(page)!.WhyNot(to.Side),
            Open = to =>
            {
                if (to.Number == 0)
                    Choice.Show(page);
                else
                    screen.Show(to.Side);
            },
        };
    }

    static UILobbySideSelect Choice => LobbyManager.ins.Find<UILobbySideSelect>()!;

    UILobbySideSelectBase? PageOf(ShowPage page) =>
        page switch
        {
            ShowPage.Campaign => campaign,
            ShowPage.BattleRecord => battleRecord,
            _ => null,
        };
}
