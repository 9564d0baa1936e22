using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// A page with the two sides to choose from. Each kind of page knows where a side leads and why it may be locked.
/// </summary>
public abstract class UILobbySideSelectBase : Component
{
    public Node obj;
    public ButtonObject btnLight;
    public ButtonObject btnDark;

    /// <summary>The arrows on the two buttons, Solace's first. On a locked button there is a lock instead.</summary>
    public Node[] next = [];
    public UILicenseDisplay uiLicenseLight;
    public UILicenseDisplay uiLicenseDark;

    /// <summary>Shown while a bonus is running on Solace's side.</summary>
    public Node objLightEvent;

    /// <summary>Shown while a bonus is running on Vigil's side.</summary>
    public Node objDarkEvent;

    /// <summary>Shown if something new has been unlocked on Solace's side.</summary>
    public Node objLightNew;

    /// <summary>Shown if something new has been unlocked on Vigil's side.</summary>
    public Node objDarkNew;

    public abstract string Title { get; }

    /// <summary>The window that shows the chosen side.</summary>
    protected abstract WindowsName SideWindow { get; }

    /// <summary>The kinds of bonuses that apply on the screens behind the choice.</summary>
    protected abstract HotTimeEventType[] Events { get; }

    public void Init()
    {
        Hide();
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, ActiveHotTimeEvent);
    }

    public void Show()
    {
        uiLicenseLight.SetData();
        uiLicenseDark.SetData();
        Fill(btnLight, SideType.LightSide);
        Fill(btnDark, SideType.DarkSide);
        objLightNew.SetActive(HasNews(SideType.LightSide));
        objDarkNew.SetActive(HasNews(SideType.DarkSide));
        ActiveHotTimeEvent();
        obj.SetActive(true);
    }

    public void Hide() => obj.SetActive(false);

    public void ActiveHotTimeEvent()
    {
        objLightEvent.SetActive(HasBonus(SideType.LightSide));
        objDarkEvent.SetActive(HasBonus(SideType.DarkSide));
    }

    /// <summary>Opens the screen of a side. If it is locked, tells why and stays.</summary>
    public void ClickSide(int side)
    {
        var lobby = LobbyManager.ins;
        if (WhyNot((SideType)side) is { Length: > 0 } why)
        {
            lobby.uiTooltip.Refuse(why);
            return;
        }
        lobby.Find<UILobbySideSelect>()!.Hide();
        SoundManager.Instance.UIPlaySound(SideSound);
        lobby.uiTop.Arrive(() => Screen!.Show((SideType)side));
        OnChosen((SideType)side);
    }

    /// <summary>Why the screen of a side can't open; empty if it can.</summary>
    public string WhyNot(SideType side) =>
        WhyClosed(side) is { Length: > 0 } why ? why
        : Screen is null ? Text.Strings(PLAY_DATA.SM_RaderMoveNot)
        : "";

    /// <summary>Called when the player has gone on to the screen of a side.</summary>
    protected virtual void OnChosen(SideType side) { }

    /// <summary>Why the side is locked; empty if it isn't.</summary>
    protected virtual string WhyClosed(SideType side) =>
        side == SideType.DarkSide && Utility.IsShowShipEmpty(side) ? Text.Strings(PLAY_DATA.SM_SideShipNotHave) : "";

    protected virtual bool HasNews(SideType side) => false;

    const int SideSound = 90038;

    // The alpha of the power on a locked button.
    const float ClosedAlpha = 0.5f;

    /// <summary>The screen of the chosen side; null if it doesn't exist.</summary>
    ISideScreen? Screen => LobbyManager.ins.Find(SideWindow) as ISideScreen;

    bool HasBonus(SideType side) => Array.Exists(Events, it => PLAY_DATA.ins.hotTimeEvent.IsSideEventLabel(it, side));

    void Fill(ButtonObject button, SideType side)
    {
        bool isClosed = WhyNot(side).Length > 0;
        button.objAni!.SetActive(isClosed);
        next[side == SideType.DarkSide ? 1 : 0].SetActive(!isClosed);
        button.txt!.Alpha = isClosed ? ClosedAlpha : 1;
        button.txt.Value = $"{NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, side):#,0}";
        button.txt.Node.Parent!.SetActive(PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP));
    }
}

/// <summary>The choice before the campaign. Vigil is unlocked with its first chapter.</summary>
public sealed class UILobbySideSelectCampaign : UILobbySideSelectBase
{
    public override string Title => Text.Strings(PLAY_DATA.SM_CampaignBattleTitle);

    protected override WindowsName SideWindow => WindowsName.Lobby_Campaign;

    protected override HotTimeEventType[] Events { get; } = [HotTimeEventType.CampaignEvent];

    protected override void OnChosen(SideType side)
    {
        if (side == SideType.LightSide)
            AttributionManger.Instance.SendData(AttributionManger.Enter_Freeplay_lightside);
    }

    protected override string WhyClosed(SideType side)
    {
        if (base.WhyClosed(side) is { Length: > 0 } lacksShips)
            return lacksShips;
        // With several eras, the player chooses a campaign after the side, and only that can be locked.
        if (side != SideType.DarkSide || UILobbyCampaignSelect.HasChoice)
            return "";
        var first = PLAY_DATA.ins.dataStageGroup.m_GroupDic.Values.FirstOrDefault(static it =>
            it is { LevelType: Difficulty.Normal, SideType: SideType.DarkSide, EraType: Eras.Classic }
        );
        if (first is null || Utility.IsUnLockContent(first.UnlockCode, first.UnlockValue, first.UnlockAccountLv))
            return "";
        // Never empty: without a text of its own, the side is locked all the same.
        return PLAY_DATA.WhyClosed(Utility.GetString(first.StageGroupID, PLAY_DATA.ins.strStageGroup));
    }
}

/// <summary>The choice before operations.</summary>
public sealed class UILobbySideSelectBattleRecord : UILobbySideSelectBase
{
    public override string Title => Text.Strings(PLAY_DATA.SM_WarRoom);

    protected override WindowsName SideWindow => WindowsName.Lobby_BattleRecord_List;

    protected override HotTimeEventType[] Events { get; } =
    [HotTimeEventType.BattleOperationEvent, HotTimeEventType.BattleRecordEvent, HotTimeEventType.DailyBattleEvent];

    protected override bool HasNews(SideType side) =>
        PLAY_DATA.ins.m_LocalData.m_BattleRecordData?.IsNew(side) ?? false;
}
