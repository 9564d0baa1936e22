using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A star that a flight can earn: its mission, how far that has come, and its reward.</summary>
public sealed class UIGameResultMission : ButtonObject
{
    public Text txtCount;

    // Null where only the progress is shown.
    public Node? objReward;
    public Image? imgReward;
    public Text? txtReward;
    public Node? objClear;

    /// <summary>The name of the star.</summary>
    public Text? txtName;

    /// <summary>The light of a star that has been earned.</summary>
    [NotCopied]
    public Node? objFX;

    /// <summary>Shows the mission of a star that isn't earned yet.</summary>
    public void Show(string what, string name)
    {
        txt!.Value = what;
        txt.Color = Color.Named("soft");
        txtName.OrNull()?.Value = name;
        bgImg!.Sprite = Sprite.Find("star-off");
        txtCount.Value = "";
        objClear.OrNull()?.SetActive(false);
        objReward.OrNull()?.SetActive(false);
        objFX.OrNull()?.SetActive(false);
    }

    /// <summary>Shows how far the mission has come.</summary>
    /// <param name="isLost">Whether the star can't be earned any more in this flight.</param>
    public void ShowCount(string count, bool isLost)
    {
        txtCount.Value = count;
        txtCount.Color = Color.Named(isLost ? "danger" : "paper");
    }

    /// <summary>Shows the star as earned.</summary>
    public void ShowClear(Node? light)
    {
        bgImg!.Sprite = Sprite.Find(UIStatus.STR_STAR01);
        txt!.Color = Color.Named("paper");
        objClear.OrNull()?.SetActive(true);
        Shine(light);
    }

    /// <summary>Shows the star as earned in this flight, with its reward.</summary>
    public void ShowReward(P_RewardedData? reward, Node? light)
    {
        ShowClear(light);
        if (reward is null || objReward == null)
            return;
        objClear.OrNull()?.SetActive(false);
        objReward.SetActive(true);
        UIModelThumbs.Current?.GetSprite(ref imgReward!, reward.Type);
        txtReward.OrNull()?.Value = $"+{reward.Stack:#,0}";
    }

    /// <summary>Lets the light of an earned star pass once more.</summary>
    public void Shine()
    {
        if (objFX.OrNull() is not { IsActive: true } light)
            return;
        light.SetActive(false);
        light.SetActive(true);
    }

    void Shine(Node? template)
    {
        if (objFX == null && template != null && objReward != null)
            objFX = template.Copy(objReward.Parent);
        objFX.OrNull()?.SetActive(true);
        Shine();
    }
}
