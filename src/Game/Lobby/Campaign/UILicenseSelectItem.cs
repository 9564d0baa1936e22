using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The card of a licence: locked, available or earned. Its ship slides in while the card is in the middle.</summary>
public sealed class UILicenseSelectItem : Component, ICarouselCard
{
    public Group rectLayout;
    public Image imgGround;
    public Group objArcwing;
    public Image imgArcwing;
    public Text txtTitle;
    public Image imgTitle;
    public Image imgSide;
    public Text txtDesc;
    public Node rtCondition;
    public UICondition[] mCondition = [];

    /// <summary>Shown if the player can fly for the licence.</summary>
    public Node rectUnLock;

    /// <summary>Shown if the licence has been earned.</summary>
    public Node rectOperation;
    public Node objLockPlane;

    public int Id => licenseData?.Id ?? 0;

    public void Show(LICENSE_DATA licence)
    {
        licenseData = licence;
        ShowCampaign(licence);
        bool isEarnable = licence.IsEarnable,
            isOpen = licence.IsHeld || isEarnable;
        imgArcwing.Color = isOpen ? Color.White : Closed;
        objLockPlane.SetActive(!isOpen);
        rectUnLock.SetActive(isEarnable);
        rectOperation.SetActive(licence.IsHeld);
        rtCondition.SetActive(!isOpen);
        ShowConditions(licence);
        Tween.Cancel(objArcwing.Node);
        objArcwing.Alpha = 0;
        isShipShown = false;
        ArcwingActive(IsInMiddle);
    }

    void ICarouselCard.SetAway(float away)
    {
        this.away = away;
        float scale = 1 - away * SmallerAside;
        rectLayout.Node.LocalScale = new(scale, scale, 1);
        rectLayout.Alpha = 1 - away;
        ArcwingActive(IsInMiddle);
    }

    public void ClickLicenseStage()
    {
        if (licenseData is { IsEarnable: true } licence && LobbyManager.ins.Find<UILobbyLicenseStageList>() is { } next)
            LobbyManager.ins.uiTop.Arrive(() => next.Show(licence));
    }

    protected override void OnDisabled() => isShipShown = false;

    const float SmallerAside = 0.1f;
    const float FadeOutSeconds = 0.2f;

    // The alpha of the side's emblem behind the card: once the licence has been earned, and before.
    const float HeldEmblemAlpha = 0.3f;
    const float EmblemAlpha = 0.14f;

    // The tint of the ship while the licence is locked.
    static readonly Color Closed = new(0.16f, 0.17f, 0.22f);

    LICENSE_DATA? licenseData;
    ProfileEpisodeIntroData? introObject;

    // The distance from the middle in pages, 1 at most.
    float away;
    bool isShipShown;

    bool IsInMiddle => away < 0.5f;

    /// <summary>Shows the campaign of the licence, with its side and a ship.</summary>
    void ShowCampaign(LICENSE_DATA licence)
    {
        var data = PLAY_DATA.ins;
        bool isDark = licence.SideType == SideType.DarkSide;
        // There is a campaign for each era, in the order of the eras.
        var campaign = data.dataCampaign.m_Dic.ElementAtOrDefault(licence.EraType - 1);
        imgGround.SpriteName = (isDark ? campaign?.Image_Dark : campaign?.Image_Light) ?? "";
        txtTitle.Value = Utility.GetString(campaign?.StringId ?? 0, data.strCampaign, isName: true);
        txtDesc.Value = Utility.GetString(licence.String, data.strLicense);
        imgTitle.Sprite = LobbyManager.ins.uiSprites.GetSpriteSideMark(licence.EraType, licence.SideType);
        var (emblem, intro) = (isDark, licence.EraType) switch
        {
            (false, Eras.Classic) => ("img_solvane", "Intro001"),
            (true, Eras.Classic) => ("img_karrath", "Intro002"),
            (false, _) => ("img_solvane", "Intro003"),
            (true, _) => ("img_oskren", "Intro004"),
        };
        imgSide.SpriteName = emblem;
        imgSide.Color = Color
            .Named(isDark ? "vigil" : "solace")
            .WithAlpha(licence.IsHeld ? HeldEmblemAlpha : EmblemAlpha);
        introObject = data.dataProfileIntro.GetIntro(intro);
        imgArcwing.SpriteName = introObject?.image ?? "";
    }

    void ShowConditions(LICENSE_DATA licence)
    {
        var data = PLAY_DATA.ins;
        var texts = data.strLicense.dic.GetValueOrDefault(licence.String)?.arr;
        for (int i = 0; i < mCondition.Length; i++)
        {
            mCondition[i].SetActive(licence.Condition[i] != UNLOCK_CONTENS_CODE.None);
            mCondition[i]
                .SetData(
                    texts?.ElementAtOrDefault(i) ?? "",
                    data.IsContentOpen(licence.Condition[i], licence.Value[i], licence.Count[i])
                );
        }
    }

    /// <summary>Lets the ship slide in or fade out. The table has the position from which it comes.</summary>
    void ArcwingActive(bool isShown)
    {
        if (isShown == isShipShown)
            return;
        isShipShown = isShown;
        var ship = objArcwing.Node;
        var from = introObject ?? new();
        Tween.Cancel(ship);
        if (!isShown)
        {
            Tween.Alpha(objArcwing, 0, FadeOutSeconds, Ease.OutQuad);
            return;
        }
        Tween.Value(
            ship,
            objArcwing.Alpha,
            1,
            from.introSpeed,
            share =>
            {
                objArcwing.Alpha = share;
                imgArcwing.Rect.Anchored = new(from.introX * (1 - share), from.introY * (1 - share));
                float scale = from.introScale + share * (1 - from.introScale);
                imgArcwing.Node.LocalScale = new(scale, scale, 1);
            },
            Ease.OutQuad
        );
    }
}

/// <summary>A condition of a licence.</summary>
public sealed class UICondition : Component
{
    public Node imgChek;
    public Node objComplete;
    public Text txtCondition;

    public void SetData(string text, bool isMet)
    {
        txtCondition.Value = text;
        imgChek.SetActive(!isMet);
        objComplete.SetActive(isMet);
    }
}
