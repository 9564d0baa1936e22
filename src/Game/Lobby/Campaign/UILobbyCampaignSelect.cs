using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The campaigns of a side, a card each, turned page by page.</summary>
public sealed class UILobbyCampaignSelect : UILobbyPopupBase, ISideScreen
{
    public Image imgSide;
    public ScrollEpic scrollEpic;

    /// <summary>What the others are copied from.</summary>
    public UICampaignSelectItem item_Ori;
    public Image imgPointOri;

    public override void Init()
    {
        base.Init();
        cards = new(scrollEpic, item_Ori, firstPoint: imgPointOri);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.CampaignMove] = new() { Open = to => Show(to.Side) };
    }

    /// <summary>Without eras a side has one campaign: the player comes straight to its stages.</summary>
    public static bool HasChoice => PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.IS_ERA_SETTING) != 0;

    public override void Show() => Show(side);

    public void Show(SideType sideType)
    {
        side = sideType;
        LobbyManager.ins.uiSideChange.SetSide(side);
        base.Show();
        // The cards need its room.
        LobbyManager.ins.uiTop.HideTop();
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(1, side);
        var campaigns = PLAY_DATA.ins.dataCampaign.m_Dic;
        cards.SetCount(campaigns.Count);
        for (int i = 0; i < campaigns.Count; i++)
        {
            var item = cards.Items[i];
            item.Show(campaigns[i], side);
            // Which stars have been earned is known once the server has told it.
            if (item.IsOpen && !PLAY_DATA.ins.m_StageGroupData.ContainsKey(item.Group))
                NetworkManager.ins.SendUserStageGtoupData(item.Group, item.ShowWay);
        }
        if (HasChoice)
            StartRoutine(ShowUnLockEffect());
        else
            cards.Items[0].ClickCampaign();
    }

    public override void Restore(BeforWindow from) => Show(from.args is [SideType it, ..] ? it : side);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, side));

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbySideSelect>()?.Show(UILobbySideSelect.ShowPage.Campaign);

    PageCards<UICampaignSelectItem> cards = null!;
    SideType side = SideType.LightSide;

    /// <summary>A campaign that has opened since the player was last here shows that, once.</summary>
    IEnumerator<Wait> ShowUnLockEffect()
    {
        try
        {
            for (int i = 0; i < cards.Items.Count; i++)
            {
                if (!cards.Items[i].IsNew)
                    continue;
                InputLock.Hold(this);
                scrollEpic.SetPosition(i, 0.3f);
                yield return Wait.Seconds(0.3f);
                yield return Wait.Seconds(cards.Items[i].StartUnLockAnimation());
            }
        }
        finally
        {
            InputLock.Release(this);
        }
    }
}
