using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells that the account has reached a level, with its values before and now, and what has opened.</summary>
public sealed class UILevelUpPopup : UIPopupBase
{
    public Text txtLv;
    public UILevelUpLine fuel;

    /// <summary>The fuel to which the tank fills by itself.</summary>
    public UILevelUpLine maxFuel;

    /// <summary>The most friends that the player can have.</summary>
    public UILevelUpLine maxFriend;

    /// <summary>A line for each thing that has opened. No more are shown than there are lines.</summary>
    public UILabel[] item = [];
    public Node unlockContents;
    public Rect sheet;

    /// <summary>The popup that tells afterwards what has opened in the campaign.</summary>
    public UIStageOpenPopup? stages;

    /// <summary>A light that rises behind the upper edge of the sheet, on screens that have one.</summary>
    public Image? light;

    /// <summary>The lead ship at the end of the flight that has led to the level.</summary>
    public Image? lastPicture;

    /// <summary>The height of the sheet if nothing has opened.</summary>
    public float Low = 560;

    /// <summary>The height of the heading over the things that have opened.</summary>
    public float Heading = 62;

    /// <summary>The height of each line of these things.</summary>
    public float Line = 66;

    /// <summary>The number of things in a line.</summary>
    public int Columns = 1;

    /// <summary>
    /// Whether the popup waits until a screen calls <see cref="Show"/>, because that has something else to show first.
    /// </summary>
    public bool waits;

    /// <summary>Called once, when the player has read this popup and the one about the campaign.</summary>
    [NotCopied]
    public Action? fncHide;

    /// <summary>Notes the account's values before a new level. Several levels at once count from the first.</summary>
    public void SetPreviousPlayToken()
    {
        var row = LevelRow(NetworkManager.ins.userData.Level);
        // If the level is the one that was noted, no new one has come since, but the fuel may have changed.
        if (before is null || before.Value.Row == row)
            before = (NetworkManager.ins.CurrentPlayToken, row);
    }

    /// <summary>Forgets the noted values.</summary>
    public void ResetData() => before = null;

    public override void Show()
    {
        int level = NetworkManager.ins.userData.Level;
        var (fuelBefore, old) = before ?? (NetworkManager.ins.CurrentPlayToken, LevelRow(level));
        var now = LevelRow(level);
        ResetData();
        // After a flight its result tells what the cleared stage has opened.
        if (!waits)
            stages.OrNull()?.CheckShow_afterLvUp(old.Level);
        txtLv.Value = $"{level}";
        fuel.SetData(fuelBefore, NetworkManager.ins.CurrentPlayToken);
        maxFuel.SetData(old.PlayToken_Max, now.PlayToken_Max);
        maxFriend.SetData(old.Friend_Max, now.Friend_Max);
        ShowOpened(level);
        base.Show();
        if (light.OrNull() is { } glow)
            Tween.Alpha(glow, LightAlpha, LightInSeconds, Ease.OutQuad);
        SoundManager.Instance.UIPlaySound(LevelUpSound);
        AttributionManger.Instance.SendLevelUp(level);
    }

    /// <summary>Closes the popup, and opens the one about the campaign if that has something to tell.</summary>
    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        if (light.OrNull() is { } glow)
        {
            Tween.Cancel(glow);
            Tween.Alpha(glow, 0, LightOutSeconds);
        }
        var follow = fncHide;
        fncHide = null;
        if (stages.OrNull() is { show_reservation: true } next)
        {
            next.fncOK = follow;
            next.Show();
        }
        else
            follow?.Invoke();
    }

    protected override void OnCreated()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.LevelUpComing, this, SetPreviousPlayToken, alsoHidden: true);
        NetworkManager.Screens.Subscribe(ScreenEvent.LevelUp, this, Announce, alsoHidden: true);
    }

    void Announce()
    {
        if (!waits)
            Show();
    }

    const int LevelUpSound = 90018;
    const string IconOfOthers = "icon_lobby_supply_s";

    const float LightAlpha = 0.5f;
    const float LightInSeconds = 0.8f;
    const float LightOutSeconds = 0.25f;

    /// <summary>The fuel and the row of the level that were noted before a new one; null if none were.</summary>
    (int Fuel, LV_ACCOUNT_DATA Row)? before;

    static LV_ACCOUNT_DATA LevelRow(int level) =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(level) ?? new LV_ACCOUNT_DATA();

    /// <summary>Lists the things that open at a level.</summary>
    void ShowOpened(int level)
    {
        var opened = PLAY_DATA
            .ins.dataUnlockContents.list_lv.Where(row => row.GetValue(UNLOCK_CONTENS_CODE.AccountLv) == level)
            // Both sides of a mode have the same name.
            .DistinctBy(static row => row.StringId)
            .ToList();
        unlockContents.SetActive(opened.Count > 0);
        int lines = (Math.Min(opened.Count, item.Length) + Columns - 1) / Columns;
        sheet.Height = Low + (lines > 0 ? Heading + Line * lines : 0);
        if (light.OrNull() is { } glow)
            glow.Rect.Anchored = glow.Rect.Anchored with { Y = sheet.Height / 2 };
        item.ShowEach(
            opened,
            static (line, row) =>
            {
                line.img.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(row.Icon, IconOfOthers);
                line.txt.Value = Utility.GetString(row.StringId, PLAY_DATA.ins.strUnlockContents);
            }
        );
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
