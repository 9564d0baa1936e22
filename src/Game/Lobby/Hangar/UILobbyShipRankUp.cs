using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Presents a ship's new grade: the ship appears before the sun, and its card tells what it is. The next press lets its new star
/// rise and lists the improvements, and the one after that closes the popup.
/// </summary>
[SceneSingleton]
public sealed class UILobbyShipRankUp : ShipShowcasePopup
{
    public UILobbyShipUpgradeEffect card;
    public Text txtShipName;
    public Text txtPilotName;
    public Text txtGrade;

    /// <summary>The stars of the ship's grades, on the horizon.</summary>
    public Image[] rank;

    /// <summary>The light behind the new star.</summary>
    public Animator newStar;
    public Text txtBeforeAP;
    public Text txtAfterAP;
    public UILobbyShipGradeStatus[] status;
    public LeaderBuffLine leaderBuff;

    /// <summary>Lists what the new grade has unlocked.</summary>
    public UIReuseGrid grid;

    /// <summary>All texts about the grade. They appear after the card.</summary>
    public Animator words;

    /// <param name="before">The ship's values before the new grade.</param>
    /// <param name="done">Called when the popup closes, or at once if there is no such ship.</param>
    public void Show(P_ShipData ship, ShipAPValue? before, Action done)
    {
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(ship.RecordID), out var row))
        {
            done();
            return;
        }
        follow = done;
        Show();
        txtShipName.Value = row.ShipName;
        txtPilotName.Value = row.PilotName;
        txtGrade.Value = Utility.Fill(Text.Strings("SM_Hanger_GradeAt"), row.Grade);
        leaderBuff.SetData(row);
        var now = TOTAL_AP_VALUE.Preview(row, ship);
        from = before?.total_ship_ap ?? 0;
        to = now.total_ship_ap;
        grade = row.Grade;
        txtBeforeAP.Value = $"{from:#,0}";
        txtAfterAP.CountTo(from, from, 0);
        foreach (var stat in status)
            stat.SetStat(before ?? now, now);
        for (int i = 0; i < rank.Length; i++)
        {
            rank[i].SpriteName = ShipRarity.StarOf(row);
            rank[i].Node.LocalScale = Vector3.One;
            rank[i].Alpha = i < grade - 1 ? 1 : 0;
        }
        grid.ChangeItem(GradeUnlock.Of(row, ship));
        words.Node.SetActive(false);
        card.SetUpgrade(row, tapes: 0);
        stage.Show(row, isOriginal: false, "Grade", card.ShowStarEffect, row.GetUpgradeCutScene());
    }

    protected override bool HasArrived => card.Node.IsActive || words.Node.IsActive;

    protected override void Next()
    {
        if (words.Node.IsActive)
        {
            Hide();
            return;
        }
        card.SetActive(false);
        ShowWords();
    }

    const int GradeSound = 90082;
    const float StarSeconds = 0.4f;
    const float CountSeconds = 0.7f;

    // The new star grows from FirstSize of its final size to StarSize, larger than the others.
    const float StarSize = 1.86f;
    const float FirstSize = 0.6f;

    /// <summary>The ship's power before the new grade.</summary>
    int from;

    /// <summary>The ship's power now.</summary>
    int to;

    /// <summary>The new grade.</summary>
    int grade;

    /// <summary>Shows the texts, and lets the new star rise.</summary>
    void ShowWords()
    {
        words.Node.SetActive(true);
        SoundManager.Instance.UIPlaySound(GradeSound);
        txtAfterAP.CountTo(from, to, CountSeconds);
        if (rank.ElementAtOrDefault(grade - 1).OrNull() is not { } star)
            return;
        star.Alpha = 1;
        star.Node.LocalScale = Vector3.One * StarSize * FirstSize;
        Tween.Scale(star.Node, Vector3.One * StarSize, StarSeconds, Ease.OutQuart);
        newStar.Node.Position = star.Node.Position;
        newStar.Play("UIFX_StarRank_Upgrade");
    }
}
