using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The choice of a pilot licence, with a card for each and a row of buttons that lead to them.</summary>
public sealed class UILobbyLicenseSelect : UILobbyPopupBase
{
    public ScrollEpic scrollEpic;

    /// <summary>The first card, from which the others are copied.</summary>
    public UILicenseSelectItem item_Ori;

    /// <summary>The first button, from which the others are copied.</summary>
    public UISelectButton btnSelect;
    public ButtonObject btnLeft;
    public ButtonObject btnRight;

    public override void Init()
    {
        base.Init();
        cards = new(scrollEpic, item_Ori, Gap);
        buttons.Add(btnSelect);
        scrollEpic.Turned.Add(_ => SelectButtion());
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.LicenseMove] = new() { Open = to => Show(to.Number) };
    }

    /// <summary>Opens with the licence that can be earned now.</summary>
    public override void Show() => Show(0);

    /// <param name="id">The id of the licence to show; 0 for the one that can be earned now.</param>
    public void Show(int id)
    {
        base.Show();
        // The cards need the room of the top bar.
        LobbyManager.ins.uiTop.HideTop();
        var licences = PLAY_DATA.ins.dataLicenseData.list;
        cards.SetCount(licences.Count);
        for (int i = 0; i < licences.Count; i++)
        {
            if (i == buttons.Count)
                buttons.Add(Node.Copy(btnSelect, btnSelect.Node.Parent));
            int page = i;
            buttons[i].btn.fncOnClick = _ => scrollEpic.SetPosition(page);
            buttons[i].SetData(licences[i]);
            cards.Items[i].Show(licences[i]);
        }
        if (id == 0)
            id = PLAY_DATA.ins.dataLicenseData.GetConditionCheckID();
        scrollEpic.SetPosition(Math.Max(0, licences.FindIndex(it => it.Id == id)), 0);
        if (scrollEpic.nowPageNum == 0)
            cards.ComeIn();
        SelectButtion();
    }

    public override void Restore(BeforWindow from) => Show(from.args is [int id, ..] ? id : 0);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, cards.Current.Id));

    /// <summary>Opens with a licence that the last flight has made available, if the player wants to earn it.</summary>
    public override bool ReturnFromBattle()
    {
        Show(PLAY_DATA.ins.LICENSE_GO_ID);
        PLAY_DATA.ins.LICENSE_GO_ID = 0;
        return true;
    }

    public void OnClickLeft() => scrollEpic.SetPosition(scrollEpic.nowPageNum - 1);

    public void OnClickRight() => scrollEpic.SetPosition(scrollEpic.nowPageNum + 1);

    const float Gap = 30;
    const float ChosenScale = 1.25f;

    readonly List<UISelectButton> buttons = [];
    Carousel<UILicenseSelectItem> cards = null!;

    void SelectButtion()
    {
        int page = scrollEpic.nowPageNum;
        for (int i = 0; i < buttons.Count; i++)
        {
            buttons[i].objSelect.SetActive(i == page);
            buttons[i].Node.LocalScale = new(i == page ? ChosenScale : 1);
        }
        btnLeft.btn.IsInteractable = page > 0;
        btnRight.btn.IsInteractable = page < buttons.Count - 1;
    }
}

/// <summary>The button that leads to the card of a licence.</summary>
public sealed class UISelectButton : Component
{
    public ButtonObject btn;
    public Image img;
    public Node objSelect;

    /// <summary>Shown if the licence can be earned now.</summary>
    public Node objBubble;

    public void SetData(LICENSE_DATA licence)
    {
        bool isEarnable = licence.IsEarnable;
        img.Sprite = LobbyManager.ins.uiSprites.GetLicenceIcon(licence);
        img.Alpha = licence.IsHeld || isEarnable ? 1 : LockedAlpha;
        objBubble.SetActive(isEarnable);
    }

    const float LockedAlpha = 0.4f;
}
