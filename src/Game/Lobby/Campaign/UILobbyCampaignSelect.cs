using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The choice of a side's campaign, with a card for each.</summary>
public sealed class UILobbyCampaignSelect : UILobbyPopupBase, ISideScreen
{
    public Image imgSide;
    public ScrollEpic scrollEpic;

    /// <summary>The first card, from which the others are copied.</summary>
    public UICampaignSelectItem item_Ori;
    public Image imgPointOri;

    public override void Init()
    {
        base.Init();
        cards = new(scrollEpic, item_Ori, firstPoint: imgPointOri);
        UILobbySideSelect.Join(RADER_DATA_LIST.RaderCode.CampaignMove, this);
    }

    /// <summary>Whether the option for eras is on. Otherwise a side has only one campaign, and its stages open at once.</summary>
    public static bool HasChoice => PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_ERA_SETTING);

    public override void Show() => Show(side);

    public void Show(SideType sideType)
    {
        side = sideType;
        LobbyManager.ins.uiSideChange.SetSide(side);
        base.Show();
        // The cards need the room of the top bar.
        LobbyManager.ins.uiTop.HideTop();
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, side);
        var campaigns = PLAY_DATA.ins.dataCampaign.m_Dic;
        cards.SetCount(campaigns.Count);
        for (int i = 0; i < campaigns.Count; i++)
        {
            var item = cards.Items[i];
            item.Show(campaigns[i], side);
            // The stars are known only after the server has sent the chapter. The stages ask for it themselves, even before that.
            if (HasChoice && item.IsOpen && !PLAY_DATA.ins.m_StageGroupData.ContainsKey(item.Group))
                NetworkManager.ins.SendUserStageGtoupData(item.Group, item.ShowWay, valueLoading: false);
        }
        if (HasChoice && cards.Items.Any(static it => it.IsNew))
            StartRoutine(IUnlockedCard.ShowUnLockEffect(cards.Items, scrollEpic, this));
        else if (HasChoice)
            cards.ComeIn();
        else
            cards.Items[0].ClickCampaign();
    }

    public override void Restore(BeforWindow from) => Show(from.args is [SideType it, ..] ? it : side);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, side));

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbySideSelect>()?.Show(UILobbySideSelect.ShowPage.Campaign);

    Carousel<UICampaignSelectItem> cards = null!;
    SideType side = SideType.LightSide;
}
