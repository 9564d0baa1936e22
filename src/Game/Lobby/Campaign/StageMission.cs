using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A task of a stage, worth a star, and what it brings once.</summary>
public sealed class StageMission : Component
{
    public const string Earned = "Star_MiniMisson_Once";

    public Image img;
    public Animator anim;
    public Text txt;
    public Image imgReward;
    public Text txtReward;

    public void SetData(STAGE_MISSION_DATA? mission, bool isClear)
    {
        Node.SetActive(mission is not null);
        if (mission is null)
            return;
        txt.Value = Utility.GetString(Utility.ToId(mission.StringId), PLAY_DATA.ins.strStageMission);
        imgReward.Sprite = UIModelThumbs.Current?.GetGoodsSprite(mission.RewardType);
        txtReward.Value = $"{mission.Stack}";
        SetClear(isClear);
    }

    public void SetClear(bool isClear)
    {
        img.SpriteName = isClear ? "icon_star_01" : "icon_star_02";
        txt.Color = Color.Named(isClear ? "paper" : "soft");
        // What it has brought is no longer to be had.
        imgReward.SetActive(!isClear);
        txtReward.SetActive(!isClear);
    }

    /// <summary>Lights the star that has just been earned.</summary>
    /// <returns>How long that takes.</returns>
    public float Light()
    {
        SetClear(true);
        anim.Play(Earned);
        return anim.LengthOf(Earned);
    }
}
