using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A mission of a stage. It brings a star, and a reward the first time.</summary>
public sealed class StageMission : Component
{
    public Image img;
    public Animator anim;
    public Text txt;
    public Image imgReward;
    public Text txtReward;

    /// <summary>Shows the missions of a stage.</summary>
    /// <param name="state">The player's results in the stage; null before the first flight.</param>
    /// <param name="fresh">The ids of the missions that the last flight has fulfilled; null for none.</param>
    /// <returns>The indexes of the new stars. They stay dark until <see cref="LightUp"/>.</returns>
    public static List<int> Fill(StageMission[] rows, COMMON_STAGE_DATA stage, P_StageBase? state, List<string>? fresh)
    {
        string[] missions = stage.MissionIds;
        var news = new List<int>();
        for (int i = 0; i < rows.Length; i++)
        {
            string id = missions.ElementAtOrDefault(i) ?? "";
            bool isClear = state?.MissionList.ElementAtOrDefault(i) == true,
                isNew = isClear && fresh?.Contains(id) == true;
            if (isNew)
                news.Add(i);
            rows[i]
                .SetData(PLAY_DATA.ins.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(id)), isClear && !isNew);
        }
        return news;
    }

    /// <summary>Whether the player has all stars of a stage, which quick flights need.</summary>
    /// <param name="state">The player's results in the stage; null before the first flight.</param>
    public static bool HasAll(P_StageBase? state) =>
        state?.MissionList is { Count: > 0 } earned && earned.TrueForAll(static it => it);

    /// <summary>Lights the new stars one by one.</summary>
    /// <param name="stars">The indexes of their missions in <paramref name="rows"/>.</param>
    /// <param name="isStageNext">Whether the unlocking of a stage is shown next. It comes after a pause.</param>
    public static IEnumerator<Wait> LightUp(StageMission[] rows, List<int> stars, bool isStageNext)
    {
        if (stars.Count > 0)
            yield return Wait.Seconds(BeforeStars);
        foreach (int star in stars)
        {
            SoundManager.Instance.UIPlaySound(StarSound);
            yield return Wait.Seconds(rows[star].Light() + BetweenStars);
        }
        if (isStageNext)
            yield return Wait.Seconds(stars.Count > 0 ? FromStarsToNewStage : BeforeNewStage);
    }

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
        img.SpriteName = Stars.PictureOf(isClear);
        txt.Color = Color.Named(isClear ? "paper" : "soft");
        // The reward is given only once.
        imgReward.SetActive(!isClear);
        txtReward.SetActive(!isClear);
    }

    /// <summary>Lights the star.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    public float Light()
    {
        SetClear(true);
        anim.Play(Earned);
        return anim.LengthOf(Earned);
    }

    const string Earned = "Star_MiniMisson_Once";

    // The pauses, in seconds.
    const float BeforeStars = 1;
    const float BetweenStars = 0.15f;
    const float FromStarsToNewStage = 0.5f;
    const float BeforeNewStage = 1;

    const int StarSound = 90055;
}
