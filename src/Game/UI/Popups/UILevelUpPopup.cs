using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The account has reached a level: what it was like before, what it is like now, and what has opened.</summary>
public sealed class UILevelUpPopup : UIPopupBase
{
    public Text txtLv = null!;

    // Fuel, the most fuel, the most friends.
    public UILevelUpLine fuel = null!;
    public UILevelUpLine maxFuel = null!;
    public UILevelUpLine maxFriend = null!;

    /// <summary>One for each thing that has opened; as many as are shown at most.</summary>
    public UILabel[] item = [];
    public Node unlockContents = null!;
    public Rect sheet = null!;

    /// <summary>What the account was like. Several levels at once count from the first.</summary>
    public void SetPreviousPlayToken() =>
        before ??= (NetworkManager.ins.CurrentPlayToken, LevelRow(NetworkManager.ins.userData.Level));

    public override void Show()
    {
        int level = NetworkManager.ins.userData.Level;
        var (fuelBefore, old) = before ?? (NetworkManager.ins.CurrentPlayToken, LevelRow(level));
        var now = LevelRow(level);
        before = null;
        LobbyManager.ins?.uiStageOpenPopup.CheckShow_afterLvUp(old.Level);
        txtLv.Value = $"{level}";
        fuel.SetData(fuelBefore, NetworkManager.ins.CurrentPlayToken);
        maxFuel.SetData(old.PlayToken_Max, now.PlayToken_Max);
        maxFriend.SetData(old.Friend_Max, now.Friend_Max);
        ShowOpened(level);
        base.Show();
        SoundManager.Instance.OrNull()?.UIPlaySound(LevelUpSound);
        AttributionManger.Instance.SendLevelUp(level);
    }

    /// <summary>What the campaign has opened comes next.</summary>
    public override void Hide()
    {
        base.Hide();
        if (LobbyManager.ins?.uiStageOpenPopup.OrNull() is { show_reservation: true } stages)
            stages.Show();
    }

    protected override void OnCreated()
    {
        NetworkManager.Screens.Join(ScreenCall.LevelUpComing, this, SetPreviousPlayToken, alsoHidden: true);
        NetworkManager.Screens.Join(ScreenCall.LevelUp, this, Show, alsoHidden: true);
    }

    const int LevelUpSound = 90018;

    // The sheet without anything that has opened, the heading over what has, and each thing.
    const float Low = 560;
    const float Heading = 62;
    const float Line = 66;

    (int Fuel, LV_ACCOUNT_DATA Row)? before;

    static LV_ACCOUNT_DATA LevelRow(int level) =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(level) ?? new LV_ACCOUNT_DATA();

    void ShowOpened(int level)
    {
        var opened = PLAY_DATA
            .ins.dataUnlockContents.list_lv.Where(row => row.GetValue(UNLOCK_CONTENS_CODE.AccountLv) == level)
            // Both sides of a mode have the same name.
            .DistinctBy(static row => row.StringId)
            .ToList();
        unlockContents.SetActive(opened.Count > 0);
        sheet.Height = Low + (opened.Count > 0 ? Heading + Line * Math.Min(opened.Count, item.Length) : 0);
        for (int i = 0; i < item.Length; i++)
        {
            item[i].SetActive(i < opened.Count);
            if (i >= opened.Count)
                continue;
            item[i].img.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(opened[i].Icon);
            item[i].txt.Value = Utility.GetString(opened[i].StringId, PLAY_DATA.ins.strUnlockContents);
        }
    }
}

/// <summary>A value before and after; the first is shown only when it has changed.</summary>
[Holder]
public sealed class UILevelUpLine : Component
{
    public Text txtPre;
    public Node objArrow;
    public Text txtAfter;

    public void SetData(int before, int after)
    {
        txtPre.Value = $"{before:#,0}";
        txtAfter.Value = $"{after:#,0}";
        objArrow.SetActive(before != after);
        txtPre.SetActive(before != after);
    }
}
