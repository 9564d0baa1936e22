/*
 * Shows the operations of one side in two forms, as a fixed menu and as a row of cards, both
 * filled by RefreshMenu from the same entries. RefreshDay does the same and then requests the
 * results that are still unknown; each reply redraws through RefreshOpen. Clicks in both forms end
 * in OnClickStart, which refuses a closed operation or opens the screen for its type. The side is
 * kept in sideType, which Show sets and everything else reads.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The menu of a side's operations.</summary>
public sealed class UILobbyBattleRecordMenu : UILobbyPopupBase, ISideScreen
{
    public Image imgSide;
    /// <summary>
    /// RefreshMenu finds the menu of an entry by m_Type, so the order here doesn't matter, but two
    /// menus of one type would leave the second unfilled.
    /// </summary>
    public UIBattleRecordMenu[] menus = [];

    /// <summary>The same operations as cards. The player can switch between both.</summary>
    public UILobbyBattleRecordList list;
    public ButtonObject btnList;

    /// <summary>Opens the operations of the chosen card.</summary>
    public ButtonObject btnStart;

    public override void Init()
    {
        base.Init();
        foreach (var menu in menus)
            menu.m_OnClickEnter = OnClickStart;
        list.menu.m_OnClickEnter = OnClickStart;
        list.Chosen = entry => btnStart.Get<ButtonLook>()!.IsClosed = !entry.IsOpen;
        // The button acts as a click on the description of the chosen card, which reaches
        // OnClickStart through the handler set above.
        btnStart.btn.Click.Add(list.menu.OnClickEnter);
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, RefreshMenu);
        NetworkManager.Screens.Subscribe(
            ScreenEvent.Limits,
            this,
            () =>
            {
                // RefreshDay sends requests, so it is held back while the menu is closed.
                if (IsOpen)
                    RefreshDay();
            }
        );
        UILobbySideSelect.Join(RADER_DATA_LIST.RaderCode.BattleRecordMove, this);
    }

    public override void Show() => Show(sideType);

    public void Show(SideType side)
    {
        sideType = side;
        LobbyManager.ins.uiSideChange.SetSide(side);
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        // Must come before RefreshDay: SetItem looks for the card that was chosen before, and with
        // none it falls back to index 0.
        list.Forget();
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, side);
        RefreshDay();
        list.cardList.PlayIntro();
    }

    /// <summary>Switches between the menu and the cards. The choice stays until the player switches again.</summary>
    public void ClickList()
    {
        Crossfade.Begin();
        if (list.IsOpen)
            list.Hide();
        else
            list.Show();
        list.Forget();
        // RefreshMenu reads list.IsOpen to decide on the start button and the cards, so it has to
        // follow Hide or Show.
        RefreshMenu();
        list.cardList.PlayIntro();
    }

    public override void Restore(BeforWindow from) => Show(from.args is [SideType it, ..] ? it : sideType);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, sideType));

    protected override void HideNext() =>
        LobbyManager.ins.Find<UILobbySideSelect>()?.Show(UILobbySideSelect.ShowPage.BattleRecord);

    SideType sideType = SideType.LightSide;

    /// <summary>Shows the menu, and requests the numbers of flights left today that aren't known yet.</summary>
    void RefreshDay()
    {
        // Fills m_Data of the menus, which the loop below checks. Three unknown tabs lead to three
        // requests.
        RefreshMenu();
        foreach (var menu in menus)
            if (menu.m_Data is { IsOpen: true, IsRecord: true, IsKnown: false } entry)
                NetworkManager.ins.SendBattleRecrodTabData(entry.m_TableData.TabId, RefreshOpen, isWaitedFor: false);
    }

    void RefreshOpen()
    {
        if (IsOpen)
            RefreshMenu();
    }

    void RefreshMenu()
    {
        var entries = CreateData(sideType);
        // An entry whose type has no menu is skipped here, but still gets a card.
        foreach (var entry in entries)
            Array.Find(menus, it => it.m_Type == entry.m_TableData.type).OrNull()?.SetData(entry);
        btnStart.SetActive(list.IsOpen);
        btnList.bgImg!.SpriteName = list.IsOpen ? "icon/operations" : "icon/items";
        // SetItem picks an entry by index and would fail on an empty list.
        if (list.IsOpen && entries.Count > 0)
            list.SetItem(entries);
    }

    /// <summary>
    /// Makes new entries on every call, so a chosen card can be found again only by its table row,
    /// not by the entry object.
    /// </summary>
    static List<UIBattleRecordListData> CreateData(SideType side) =>
        [
            .. PLAY_DATA
                .ins.dataBattleRecordTab.m_Dic.Values.Where(it => it.sideType == side)
                .Select(static it => new UIBattleRecordListData(it)),
        ];

    static void OnClickStart(UIBattleRecordListData entry)
    {
        var lobby = LobbyManager.ins;
        var tab = entry.m_TableData;
        if (!entry.IsOpen)
        {
            lobby.uiTooltip.Refuse(entry.WhyClosed);
            return;
        }
        lobby.uiTop.Arrive(() =>
        {
            // Epic and DailyBattle have screens of their own, which take the side. Any other type,
            // such as EliteShip, opens the stage screen with its tab.
            if (tab.type == BattleRecordType.Epic)
                lobby.Find<UILobbyEpic>()!.Show(tab.sideType);
            else if (tab.type == BattleRecordType.DailyBattle)
                lobby.Find<UILobbyDailyBattle>()!.Show(tab.sideType);
            else
                lobby.Find<UILobbyBattleRecordStage>()!.Show(tab);
        });
    }
}
